/**
 * The house work is the same in three trades. What tells them apart stands here: the pages ask their trade and
 * never which one it is. A further difference becomes a value of the definition.
 */
import { storage } from '@/platform/storage'
import { brokerHouses, type TradeName } from '@/service/api'
import { power_button } from '@/session/permissions'
import { usePage } from '@/shell/page'
import { pages } from '@/shell/router'
import { newHomeCustomers, rentCustomers, saleCustomers, type CustomerTerms } from './customerTerms'
import { rentTerms, saleTerms, type ListingTerms } from './listingTerms'

/** What the buttons of the lists ask for, by the trade's own prefix. */
const permissions = (prefix: string) => ({
  showListing: `${prefix}_hourse_sale:show`,
  editListing: `${prefix}_hourse_sale:update`,
  putOnSale: `${prefix}_hourse_sale:online`,
  applyForListing: `${prefix}_hourse_sale:apply`,
  distributeListing: `${prefix}_hourse_sale:gave`,
  handOverListing: `${prefix}_hourse_sale:first`,
  createListing: `${prefix}_hourse_sale:add`,
  claimListing: `${prefix}_hourse_plat:cliam`,
  showPoolListing: `${prefix}_hourse_open:show`,

  addCustomer: `${prefix}_custom:add`,
  editCustomer: `${prefix}_custom:update`,
  deleteCustomer: `${prefix}_custom:delete`,
  restoreCustomer: `${prefix}_recycle:update`,
  claimCustomer: `${prefix}_custom_plat:cliam`,
  readCustomerLog: `${prefix}_custom_follow:list`,

  handleFind: `${prefix}_find:status`,
  turnFind: `${prefix}_find:turn`,
  distributeFind: `${prefix}_find:gave`,
  handOverFind: `${prefix}_find:first`,
  readFindLog: `${prefix}_custom_follow:list`,

  showSee: `${prefix}_see:show`,
  handleSee: `${prefix}_see:status`,
  turnSee: `${prefix}_see:turn`,
  distributeSee: `${prefix}_see:gave`,
  handOverSee: `${prefix}_see:first`,
  readSeeLog: `${prefix}_see_follow:list`,

  writeCustomerLog: `${prefix}_custom_follow:add`,
  writeFindLog: `${prefix}_find_follow:add`,
  writeSeeLog: `${prefix}_see_follow:add`,
})
export type Permission = keyof ReturnType<typeof permissions>

export interface MenuTile {
  text: string
  /** Brokers work on their own records, everybody else on the store's. */
  brokerText?: string
  hint: string
  icon: string
  /** Menu permission. */
  slug: string
  /** Below the trade's root. */
  page: string
}

export interface Trade {
  name: TradeName
  /** Its pages lie below this. */
  root: string
  api: (typeof brokerHouses)[TradeName]
  can: Record<Permission, string>
  menu: { title: string; tiles: MenuTile[] }[]
  /** The option lists are read anew whenever the menu opens. */
  renewsOptions?: true
  /** New homes are listed by the platform alone. */
  listing?: ListingTerms
  customers: CustomerTerms
}

const listingTiles = (prefix: string): MenuTile[] => [
  {
    text: '门店房源',
    brokerText: '我的房源',
    hint: '录入、上架与分配',
    icon: 'wap-home-o',
    slug: `${prefix}_hourse:view`,
    page: 'hourse/list',
  },
  {
    text: '房源线索',
    hint: '平台派出的房源',
    icon: 'fire-o',
    slug: `${prefix}_hourse_plat:view`,
    page: 'hourse/clue',
  },
  {
    text: '公海房源',
    hint: '同事在售的房源',
    icon: 'cluster-o',
    slug: `${prefix}_hourse_open:view`,
    page: 'hourse/sea',
  },
]

const customerTiles = (prefix: string, see: string): MenuTile[] => [
  {
    text: '门店客源',
    brokerText: '我的客源',
    hint: '客户与跟进记录',
    icon: 'friends-o',
    slug: `${prefix}_custom:view`,
    page: 'customer/list',
  },
  {
    text: '帮我找房',
    hint: '客户的找房需求',
    icon: 'search',
    slug: `${prefix}_find:view`,
    page: 'customer/find',
  },
  {
    text: '预约看房',
    hint: '客户约好的看房',
    icon: 'calendar-o',
    slug: `${prefix}_see:view`,
    page: see,
  },
]

const bin = (slug: string): Trade['menu'][number] => ({
  title: '回收站',
  tiles: [{ text: '客源回收站', hint: '找回删除的客源', icon: 'delete-o', slug, page: 'recycle/customer' }],
})

function menuWithListings(prefix: string): Trade['menu'] {
  const [list, ...requests] = customerTiles(prefix, 'customer/see')
  const leads = {
    text: '客源线索',
    hint: '平台派出的客源',
    icon: 'fire-o',
    slug: `${prefix}_custom_plat:view`,
    page: 'customer/clue',
  }
  return [
    { title: '房源', tiles: listingTiles(prefix) },
    { title: '客源', tiles: [list!, leads, ...requests] },
    bin(`${prefix}_recycle:view`),
  ]
}

const trades: Record<TradeName, Trade> = {
  second: {
    name: 'second',
    root: '/subpages/hourse/second',
    api: brokerHouses.second,
    can: permissions('second'),
    menu: menuWithListings('second'),
    listing: saleTerms,
    customers: saleCustomers,
  },
  rent: {
    name: 'rent',
    root: '/rentRoom',
    api: brokerHouses.rent,
    // The pool of both trades is opened by one permission.
    can: { ...permissions('rent'), showPoolListing: 'second_hourse_open:show' },
    menu: menuWithListings('rent'),
    listing: rentTerms,
    customers: rentCustomers,
  },
  new: {
    name: 'new',
    root: '/new_hourse',
    api: brokerHouses.new,
    can: {
      ...permissions('broker_new'),
      restoreCustomer: 'broker_new_custom_recycle:update',
      handleFind: 'second_find:status',
      turnFind: 'second_find:turn',
      distributeFind: 'second_find:gave',
      handOverFind: 'second_find:first',
      readFindLog: 'second_custom_follow:list',
      readSeeLog: 'broker_new_custom_follow:list',
    },
    menu: [
      { title: '客源', tiles: customerTiles('broker_new', 'customer/see_new') },
      bin('broker_new_custom_recycle:view'),
    ],
    renewsOptions: true,
    customers: newHomeCustomers,
  },
}

/** The trade that the page belongs to, and what the user may do in it as rights stand when the page opens. */
export function useTrade() {
  const { route } = usePage()
  const trade = Object.values(trades).find(({ root }) => route.startsWith(root))!
  const buttons = storage.scanbutton_s
  return {
    trade,
    may: (permission: Permission) => power_button(trade.can[permission], buttons),
    /** Opens a page of the same trade. */
    open: (path: string) => pages.push(`${trade.root}/${path}`),
  }
}

/** Pages of a trade that has listings. */
export function useListingTrade() {
  const { trade, ...rest } = useTrade()
  return { trade, terms: trade.listing!, ...rest }
}
