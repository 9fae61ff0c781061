import { computed, ref, shallowRef, type Ref } from 'vue'
import { Aapi, Aapi_s } from '@/service/api'
import { toCase, toPower, type CaseListType, type CaseRecord } from '@/ui/case/caseRecord'
import type { CustomerMap } from '@/ui/case/customer/customerRecord'
import type { FlowData } from '@/ui/case/progress/steps'
import { loadProductTree, type CategoryNode } from '@/ui/case/productTree'
import type { TimelineEntry } from '@/ui/Timeline.vue'
import type { StoredAssets } from './assets'

interface CustomerReply {
  customer_no?: string
  info?: CustomerMap
  infomat?: CustomerMap
  customer_infomat?: CustomerMap
  tag?: string[] | null
}

export interface PlannedProduct {
  product_no: string
  name: string
  bank_logo: string
  loantype?: string
  introduction?: { name: string; value: string }[]
}

/** One case with everything that hangs on it. Its parts arrive and are renewed independently. */
export function useCase(work_no: string, type: Ref<CaseListType>) {
  const record = shallowRef<CaseRecord>()
  const power = shallowRef(toPower({}))
  const customer = shallowRef<CustomerReply>()
  const notes = shallowRef<TimelineEntry[]>([])
  const assets = shallowRef<StoredAssets[]>([])
  const products = shallowRef<PlannedProduct[]>([])
  const tree = shallowRef<CategoryNode[]>([])
  /** null: the case has no steps. */
  const progress = shallowRef<FlowData | null>()
  /** There once both have arrived: an editor opened without the customer's data would save blanks. */
  const work = computed(() => customer.value && record.value)
  const failed = ref(false)

  let rounds = 0
  async function reload() {
    const round = ++rounds
    /** Replies to an earlier reload come too late. */
    const latest =
      <Reply>(take: (reply: Reply) => unknown) =>
      (reply: Reply) =>
        round === rounds ? take(reply) : undefined

    failed.value = false
    const essentials = Promise.all([
      Aapi_s.work_details<{ work_info?: unknown; power_info?: unknown } | null>(work_no).then(
        latest(({ data }) => {
          record.value = toCase(data.data?.work_info)
          power.value = toPower(data.data?.power_info)
        }),
      ),
      Aapi_s.work_customer_info<CustomerReply | null>({ work_no, type: type.value }).then(
        latest(({ data }) => (customer.value = data.data ?? {})),
      ),
    ]).catch((failure: unknown) => {
      failed.value = !work.value
      throw failure
    })

    async function dependants() {
      await essentials
      const customer_no = customer.value?.customer_no
      await Promise.all([
        Aapi_s.get_work_customer_log<TimelineEntry[]>({ customer_no, work_no }).then(
          latest(({ data }) => data.data && (notes.value = data.data)),
        ),
        Aapi_s.get_work_customer_qual<StoredAssets[]>(work_no).then(
          latest(({ data }) => data.data && (assets.value = data.data)),
        ),
      ])
    }

    await Promise.all([
      dependants(),
      Aapi_s.work_flow_info<{ data?: FlowData } | null>(work_no).then(
        latest(({ data }) => (progress.value = data.data?.data ?? null)),
      ),
      Aapi.work_product_list<unknown, PlannedProduct[]>(work_no).then(
        latest(({ data }) => (products.value = data.ext ?? [])),
      ),
      loadProductTree().then(latest((loaded) => (tree.value = loaded))),
    ])
  }

  return {
    work,
    power,
    customer: computed(() => ({
      customer_no: customer.value?.customer_no ?? '',
      info: customer.value?.info ?? {},
      infomat: customer.value?.infomat ?? {},
      customer_infomat: customer.value?.customer_infomat ?? {},
      tag: customer.value?.tag ?? [],
    })),
    notes,
    assets,
    products,
    tree,
    progress,
    failed,
    reload,
  }
}

export type CaseCustomer = ReturnType<typeof useCase>['customer']['value']
