import { computed, reactive, type Ref } from 'vue'
import { Aapi, Aapi_s } from '@/service/api'
import { dataOf, extOf } from '@/service/succeeded'
import { useFirstLoad } from '@/shell/firstLoad'
import { toCase, toPower, type CaseListType } from '@/ui/case/caseRecord'

/** Its value is read as `notes.value`, in templates too. */
const part = <T>(read: () => Promise<T>) => reactive(useFirstLoad(read))

/**
 * One case with everything that hangs on it. Its parts arrive by themselves, each with a frame that says how far
 * it is. `customer_no` spares the notes a wait where the opener knows it.
 */
export function useCase(work_no: string, type: Ref<CaseListType>, customer_no?: string) {
  // Both at once or nothing: an editor opened without the customer's data would save blanks.
  const essentials = useFirstLoad(async () => {
    const [details, customer] = await Promise.all([
      Aapi_s.work_details(work_no),
      Aapi_s.work_customer_info({ work_no, type: type.value }),
    ])
    const { work_info, power_info } = dataOf(details, null) ?? {}
    return { work: toCase(work_info), power: toPower(power_info), customer: dataOf(customer, null) ?? {} }
  })

  let number = Promise.resolve(customer_no)
  const notes = part(async () => {
    const query = { customer_no: await number, work_no }
    return dataOf(await Aapi_s.get_work_customer_log(query), [])
  })
  const assets = part(async () => dataOf(await Aapi_s.get_work_customer_qual(work_no), []))
  /** null: the case has no steps. */
  const progress = part(async () => dataOf(await Aapi_s.work_flow_info(work_no), null)?.data ?? null)
  const products = part(async () => extOf(await Aapi.work_product_list(work_no), []))

  function reload() {
    const first = essentials.load()
    if (!customer_no) number = first.then(() => essentials.value.value?.customer.customer_no)
    // A lead shows its customer and nothing else.
    const others = type.value === 'sea' ? [] : [notes, assets, progress, products]
    return Promise.all([first, ...others.map(({ load }) => load())])
  }

  return {
    frame: essentials.frame,
    work: computed(() => essentials.value.value?.work),
    power: computed(() => essentials.value.value?.power ?? toPower({})),
    customer: computed(() => {
      const { customer } = essentials.value.value ?? {}
      return {
        customer_no: customer?.customer_no ?? '',
        info: customer?.info ?? {},
        infomat: customer?.infomat ?? {},
        customer_infomat: customer?.customer_infomat ?? {},
        tag: customer?.tag ?? [],
      }
    }),
    notes,
    assets,
    progress,
    products,
    reload,
  }
}

export type CaseCustomer = ReturnType<typeof useCase>['customer']['value']
