/** What tells listings for sale from those to let, as the public sees them. */
import { publicHouses } from '@/service/api'
import { usePage } from '@/shell/page'
import type { Route } from '@/shell/routes'
import { money } from '@/text/numbers'
import type { Fact } from '@/ui/Facts.vue'
import type { HouseRecord } from './houseRecord'

interface PublicTrade {
  api: (typeof publicHouses)['second' | 'rent']
  /** The pages of the trade; each keeps the listing's id in its query. */
  routes: Record<'detail' | 'facts' | 'booking', Route>
  asking: { label: string; unit: '万' | '元/月' }
  /** The short facts on the listing's page, below its number. */
  facts: (house: HouseRecord) => Fact[]
  /** The full list, around those that both trades have. */
  firstFacts: (house: HouseRecord) => Fact[]
  lastFacts: (house: HouseRecord) => Fact[]
  /** Takes the promotion code out of the page's address. */
  capturesPromotion: boolean
  /** Visitors see the kinds of places around before the first of them has been found. */
  surroundingsAtOnce: boolean
}

export const floorOf = ({ attr }: HouseRecord, joint: string) =>
  [attr.floor?.first, attr.floor?.second].filter(Boolean).join(joint)

const second: PublicTrade = {
  api: publicHouses.second,
  routes: {
    detail: '/PageA/duties/details',
    facts: '/PageA/duties/details-s',
    booking: '/PageA/duties/seehouse',
  },
  asking: { label: '售价', unit: '万' },
  facts: (house) => [
    { label: '单价', value: money(house.price, '/㎡') },
    { label: '朝向', value: house.attr.toward },
    { label: '小区', value: house.zonule },
    { label: '电梯', value: house.attr.lift },
    { label: '楼层', value: floorOf(house, '/') },
    { label: '楼型', value: house.attr.type },
    { label: '类型', value: house.attr.type },
    { label: '装修', value: house.attr.fix },
  ],
  firstFacts: ({ price }) => [{ label: '单价', value: money(price, '/㎡') }],
  lastFacts: ({ ec }) => [
    { label: '产证日期', value: ec.pd },
    { label: '产权性质', value: ec.ecp },
    { label: '满二满三', value: ec.sit },
    { label: '学区', value: ec.school },
    { label: '房源等级', value: ec.h_level },
  ],
  capturesPromotion: false,
  surroundingsAtOnce: false,
}

const rent: PublicTrade = {
  api: publicHouses.rent,
  routes: { detail: '/rentRoom/details', facts: '/rentRoom/details-s', booking: '/rentRoom/seehouse' },
  asking: { label: '租金', unit: '元/月' },
  facts: (house) => [
    { label: '出租类型', value: house.attr.rent_type?.name },
    { label: '房屋类型', value: house.attr.type },
    { label: '房屋年代', value: house.attr.year },
    { label: '用途', value: house.attr.using },
    { label: '小区', value: house.zonule },
    { label: '楼层', value: floorOf(house, '-') },
    { label: '朝向', value: house.attr.toward },
    { label: '电梯', value: house.attr.lift },
    { label: '装修', value: house.attr.fix },
    // Water is kept under the name that elsewhere means power, and the other way round.
    { label: '供水', value: house.ec.elec },
    { label: '供电', value: house.ec.w_sup },
    { label: '供暖', value: house.ec.hpac },
  ],
  firstFacts: () => [],
  lastFacts: () => [],
  capturesPromotion: true,
  surroundingsAtOnce: true,
}

/** The trade that the page's route belongs to. */
export function usePublicTrade(): PublicTrade {
  const { route } = usePage()
  return Object.values(rent.routes).includes(route) ? rent : second
}
