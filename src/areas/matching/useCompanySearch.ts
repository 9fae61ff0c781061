import { computed, ref, shallowRef, watch } from 'vue'
import { Aapi_s } from '@/service/api'
import { dataOf } from '@/service/succeeded'
import type { RegisteredCompany } from '@/service/replies'

/** The service looks for nothing shorter. */
const leastLetters = 3

/** Finds companies while their name is typed, one search at a time; the last one is for the name as it stands. */
export function useCompanySearch() {
  const name = ref('')
  const companies = shallowRef<RegisteredCompany[]>([])
  let searching: Promise<void> | undefined

  async function search() {
    for (let asked = ''; asked !== name.value && name.value.length >= leastLetters;) {
      asked = name.value
      companies.value = dataOf(await Aapi_s.tax_company_search({ keyword: asked }), [])
    }
  }
  watch(name, () => (searching ??= search().finally(() => (searching = undefined))))

  /** Of the company with exactly this name; an edited name is another company. */
  const creditNo = computed(() => companies.value.findLast((one) => one.name === name.value)?.creditNo ?? '')
  const candidates = computed(() =>
    creditNo.value || name.value.length < leastLetters ? [] : companies.value.map((one) => one.name),
  )
  return { name, creditNo, candidates, settled: async () => searching }
}
