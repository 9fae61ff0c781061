/** The tools of the home's templates, and what a tap on one does. */
import { settings } from '@/app/settings'
import { toast } from '@/shell/dialogs'
import { jeepRouter, openWebPage } from '@/shell/router'
import type { Route } from '@/shell/routes'

/**
 * Holds either kind of target or none; openTool tells the two apart by which key is there, so a
 * target must not carry both.
 */
export interface Tool {
  text: string
  /** A picture of art/tool. */
  picture: string
  /** An outside page, one of ours, or nothing yet. */
  opens?: { web: string } | { page: Route }
}

const outside = settings.toolPages
/**
 * The tools with a constant of their own can stand in several lists as one object, so a new label
 * or address here shows in everydayTools and appletTools alike.
 */
const propertyCheck: Tool = {
  text: '房权核验',
  picture: 'property-check',
  opens: { web: outside.propertyCheck },
}
const taxStatus: Tool = { text: '税局状态', picture: 'tax-status', opens: { web: outside.taxStatus } }
const notary: Tool = { text: '在线公证', picture: 'notary', opens: { web: outside.notary } }
const enforcement: Tool = { text: '执行查询', picture: 'enforcement', opens: { web: outside.enforcement } }
const credit: Tool = { text: '信用信息', picture: 'credit', opens: { web: outside.credit } }
const housePrice: Tool = { text: '查房价', picture: 'house-price', opens: { web: outside.housePrice } }
const valuation: Tool = { text: '房屋评估', picture: 'valuation', opens: { page: '/PageB/public/evaluate' } }
/**
 * Shared by appletTools and showcaseMenu.
 */
const filter: Tool = { text: '产品筛选', picture: 'filter', opens: { page: '/subpkgs/product/filter' } }

export const everydayTools: Tool[] = [
  propertyCheck,
  taxStatus,
  { text: '在线预约', picture: 'booking', opens: { page: '/pages/product/product' } },
  notary,
  enforcement,
  credit,
  housePrice,
  { text: '查企业', picture: 'company', opens: { web: outside.company } },
]

/**
 * The second entry has no target, so a tap on it ends in the toast of openTool.
 */
export const appletTools: Tool[] = [
  filter,
  { text: '发圈素材', picture: 'moments' },
  { text: '计算器', picture: 'calculator', opens: { web: outside.calculator } },
  credit,
  { text: '房产中心', picture: 'house-centre', opens: { page: '/subpages/my/index/index' } },
  housePrice,
  valuation,
  propertyCheck,
  taxStatus,
  notary,
  enforcement,
]

export const showcaseMenu: Tool[] = [
  filter,
  { text: '资讯中心', picture: 'news', opens: { page: '/pages/news/news' } },
  { text: '合作机构', picture: 'partners', opens: { page: '/subpkgs/index/partners' } },
  { text: '关于我们', picture: 'about', opens: { page: '/subpkgs/aboutUs/aboutUs' } },
]

export async function openTool({ opens }: Tool) {
  // This test has to come first: the `in` of the next branch throws a TypeError on undefined.
  if (!opens) toast('正在开发中.....', 2000)
  else if ('web' in opens) await openWebPage(opens.web)
  else await jeepRouter.navigateTo(opens.page)
}
