/** Who may handle a case, and what a distribution sends. */
import { shallowReactive } from 'vue'
import { Aapi_s, type Response } from '@/service/api'
import { dataOf } from '@/service/succeeded'
import { getlogininfo } from '@/session/loginInfo'
import type { CategoryNode, ProductChoice } from './productTree'

export interface HandlingRole {
  id: number | string
  name: string
  /** 1: somebody must be chosen. */
  is_main: number | string
  /** 1: chosen among the resident staff of the product's bank. */
  is_resident: number | string
}

export interface Handler {
  name: string
  mobile: string
  account_no: string
  /** Residents have these two. */
  subname?: string
  bank?: string
}

export interface Distribution {
  tree: CategoryNode[]
  roles: HandlingRole[]
  residents: Handler[]
  staff: Handler[]
}

const isOne = (value: unknown) => Number(value) === 1
export const isMain = (role: HandlingRole) => isOne(role.is_main)
export const isResident = (role: HandlingRole) => isOne(role.is_resident)

/** The text by which a person is picked. */
export const handlerTitle = ({ name, mobile, subname }: Handler) =>
  subname === undefined ? `${name} ${mobile}` : `${name} ${mobile}(${subname})`

const everybody = { is_all: 1, total: 0, page: 1, per_page: 999999, menu_slugs: ['finance_work'] }

/** What the distribution dialog offers. Each list is there as soon as it has arrived. */
export function useDistribution() {
  const options = shallowReactive<Distribution>({ tree: [], roles: [], residents: [], staff: [] })

  async function fill<Name extends keyof Distribution>(
    name: Name,
    reply: Promise<Response<Distribution[Name] | null>>,
  ) {
    options[name] = dataOf(await reply, [] as unknown as Distribution[Name])
  }

  async function load() {
    const staff = ['saas', 'roc'].includes(getlogininfo().role) ? Aapi_s.admin : Aapi_s.broker
    await Promise.all([
      fill('tree', Aapi_s.local_product_tree()),
      fill('roles', Aapi_s.local_role()),
      fill('residents', Aapi_s.local_resident()),
      fill('staff', staff(everybody)),
    ])
  }
  return { options, load }
}

interface Chosen {
  work_no: string
  product?: Pick<ProductChoice, 'product_no'>
  note: string
  roles: HandlingRole[]
  /** The person chosen for a role, by the role's id. */
  handlers: Partial<Record<string, Handler>>
}

/** The request, or what is missing from it. */
export function distributionBody({ work_no, product, note, roles, handlers }: Chosen) {
  if (!product) return '请选择产品'
  const role: Record<string, object> = {}
  for (const wanted of roles) {
    const handler = handlers[wanted.id]
    if (!handler && isMain(wanted)) return `请选择${wanted.name}`
    // A resident role may stay empty; the other roles are always told, with nobody if need be.
    if (!handler && isResident(wanted)) continue
    role[wanted.id] = {
      role_name: wanted.name,
      name: handler?.name ?? '',
      mobile: handler?.mobile ?? '',
      account_no: handler?.account_no ?? '',
      is_main: wanted.is_main,
      is_resident: wanted.is_resident,
    }
  }
  if (!note.trim()) return '请填写备注'
  return { distribute_node: note, product_no: product.product_no, work_no, role }
}
