/** What tells the trades apart in the work with customers, and with those who ask for a house. */
import type { AttributeDictionary } from '@/session/attributes'
import { area, type MoneyUnit } from '@/text/numbers'
import type { Fact } from '@/ui/Facts.vue'
import type { AddKind } from '@/ui/filter/filterKinds'
import type { HouseSummary } from './components/HouseSummary.vue'
import { rentTerms, saleTerms } from './listingTerms'
import { known, wishFacts, type Seeker } from './seekerRecord'

/** A house that is to be shown, as the card of the appointment describes it. */
export interface WantedHouse {
  no: string
  title: string
  summary: HouseSummary
  /** Where a tap on the card leads. */
  route: string
}

/** Whether a broker may pass an appointment on, as far as the page can tell. */
type PassingTest = (appointment: { isMine: boolean; isAssigned: boolean }) => boolean
const forHolders: PassingTest = ({ isMine }) => isMine
const unlessAssigned: PassingTest = ({ isAssigned }) => !isAssigned

export interface CustomerTerms {
  /** The cell that adds a customer. */
  add: AddKind
  /** Labels of the budgets to choose from. */
  budgets: (lists: AttributeDictionary) => string[] | undefined
  /** The house a customer has in mind is one of the pool. Otherwise it is a project, whose name is typed. */
  picksListing: boolean
  /** What the service calls the number of that house. */
  houseKey: 'hourse_no' | 'hourse_new_no'
  /** Lists say what a customer wants also when that is nothing yet. */
  showsEmptyWishes: boolean
  /** What lists tell of the house in mind. */
  interest: (customer: Seeker) => Fact[]
  /** Turning a request into a customer is counted. */
  countsTurns: boolean
  find: {
    hasTabs: boolean
    showsNo: boolean
    callsFromCard: boolean
    /** How many budgets and layouts a card names. */
    mostWishes: number
    /** The log has a button of its own, which opens with the customers' permission, too. */
    keepsLogInSight: boolean
  }
  see: {
    hasTabs: boolean
    houseLabel: string
    house: (appointment: Seeker) => WantedHouse
    /** Not there: appointments stay with whom they came to. */
    passing?: { gave: PassingTest; first: PassingTest }
  }
  /** What the follow-up log tells of its subject. Some have a house in mind, the others are looking for one. */
  logFacts: (subject: Seeker, hasHouse: boolean) => Fact[]
}

const interestOf = ({ attr, ...subject }: Seeker): Fact[] => [
  { label: '房源名称', value: attr.title || subject.title, wide: true },
  { label: '小区名称', value: attr.zonule || subject.zonule },
  { label: '房源编号', value: subject.hourse_no },
  { label: '看房日期', value: attr.see_cycle_date || subject.see_cycle_date },
]
/** Of a customer only what was written down there counts. */
export const listingInterest = ({ attr, hourse_no }: Seeker) =>
  known(interestOf({ attr, hourse_no } as Seeker))

const districtOf = ({ area_name }: Seeker) => area_name?.split(' ')[2]

const listingOf =
  (unit: MoneyUnit, root: string, unitPrice?: (attr: Seeker['attr']) => HouseSummary['unitPrice']) =>
  (appointment: Seeker): WantedHouse => {
    const { attr, hourse_no, title, zonule } = appointment
    return {
      no: hourse_no ?? '',
      title: title ?? '',
      summary: {
        facts: [attr.struct, area(attr.square), attr.toward, attr.type],
        place: [districtOf(appointment), zonule],
        amount: attr.amount,
        unit,
        unitPrice: unitPrice?.(attr),
      },
      route: `${root}/hourse/info/info?api=see&type=details&id=${hourse_no}`,
    }
  }

/** The listing's own, or else made of whole numbers. Without an area there is none. */
export function unitPriceOf({ price: own, amount, square }: Seeker['attr']) {
  if (own) return own
  const price = (10_000 * Math.trunc(Number(amount))) / Math.trunc(Number(square))
  return Number.isFinite(price) ? price.toFixed(2) : undefined
}

const listingSubject = (subject: Seeker, hasHouse: boolean): Fact[] => [
  { label: '来源', value: subject.channel_text },
  ...known([{ label: '类型', value: subject.type_text }]),
  ...wishFacts(subject),
  ...(hasHouse
    ? interestOf(subject)
    : [
        { label: '客户姓名', value: subject.name },
        { label: '客户联系方式', value: subject.mobile, call: true, wide: true },
        { label: '找房地区', value: subject.area_name, wide: true },
        { label: '状态', value: subject.status_text },
      ]),
]

const ofListings = {
  picksListing: true,
  houseKey: 'hourse_no',
  interest: listingInterest,
  countsTurns: true,
  logFacts: listingSubject,
} as const
const findingHouses = { hasTabs: true, showsNo: true, callsFromCard: true, keepsLogInSight: false }

export const saleCustomers: CustomerTerms = {
  ...ofListings,
  add: 'touristAdd',
  budgets: saleTerms.priceRanges,
  showsEmptyWishes: false,
  find: { ...findingHouses, mostWishes: Infinity },
  see: {
    hasTabs: true,
    houseLabel: '房源编号',
    house: listingOf(saleTerms.unit, '/subpages/hourse/second', unitPriceOf),
    passing: { gave: unlessAssigned, first: forHolders },
  },
}

export const rentCustomers: CustomerTerms = {
  ...ofListings,
  add: 'rentTouristAdd',
  budgets: rentTerms.priceRanges,
  showsEmptyWishes: true,
  find: { ...findingHouses, mostWishes: 1 },
  see: {
    hasTabs: true,
    houseLabel: '房源编号',
    house: listingOf(rentTerms.unit, '/rentRoom'),
    // The other way round than for sales.
    passing: { gave: forHolders, first: unlessAssigned },
  },
}

export const newHomeCustomers: CustomerTerms = {
  add: 'newTouristAdd',
  budgets: saleTerms.priceRanges,
  picksListing: false,
  houseKey: 'hourse_new_no',
  showsEmptyWishes: true,
  interest: ({ attr }) => known([{ label: '意向楼盘', value: attr.title }]),
  countsTurns: false,
  find: {
    hasTabs: false,
    showsNo: false,
    callsFromCard: false,
    mostWishes: Infinity,
    keepsLogInSight: true,
  },
  see: {
    hasTabs: false,
    houseLabel: '楼盘编号',
    house(appointment) {
      const { hourse_new_no, hourse_no, build_name, show_attr } = appointment
      return {
        no: hourse_new_no ?? '',
        title: build_name ?? '',
        summary: {
          facts: [show_attr?.new_build_type, show_attr?.new_build_square, show_attr?.new_build_status],
          place: [districtOf(appointment), build_name],
          amount: show_attr?.new_amount,
          unit: '万',
          unitPrice: show_attr?.new_price,
        },
        route: `/PageB/public/look?id=${hourse_no}`,
      }
    },
  },
  logFacts: (subject, hasProject) => [
    { label: '来源', value: subject.channel_text },
    ...known([{ label: '类型', value: subject.type_text }]),
    { label: '区域', value: subject.area_name, wide: true },
    ...(hasProject
      ? [{ label: '意向楼盘', value: subject.attr.title || subject.title || subject.short_title }]
      : wishFacts(subject)),
  ],
}
