import { computed } from 'vue'
import { saveAndOpen } from '@/platform/openFile'
import { Aapi } from '@/service/api'
import { toast } from '@/shell/dialogs'
import { useFirstLoad } from '@/shell/firstLoad'
import { usePage } from '@/shell/page'
import { reportValue } from './reportValue'
import { matchShares, shareMatch } from './shareMatch'

/** What tells the reports of the two kinds apart. */
const kinds = {
  bankTax: { pdf: 'report_link', company: 'company_basic_info/company_name' },
  taxRisk: { pdf: 'report_url', company: 'business_info/company_name' },
} as const

/**
 * The report that the page was opened for. Whoever has its id may read it, signed in or not. `frame` is for
 * ReportFrame, together with the two ways to pass it on.
 */
export function useMatchReport(kind: keyof typeof kinds) {
  const page = usePage<{ id: string }>()
  const { id } = page.params
  const { pdf, company } = kinds[kind]

  const { value, frame, load } = useFirstLoad(async () => {
    const { code, data } = (await Aapi.match_info_nologin(id!, {})).data
    if (code !== '2000000') await page.done()
    return data?.match_info
  })
  const report = computed(() => value.value?.content_json || undefined)
  const companyName = () => {
    const name = reportValue(report.value, company)
    return name === '-' ? '' : name
  }

  async function download() {
    const address = value.value?.[pdf] ?? ''
    if (!/^https?:/i.test(address)) return
    // Nothing is said of a failure; the button can be tapped again.
    await saveAndOpen(address, `${companyName() || '客户方案'}.pdf`, () => toast('报告已保存到本地')).catch(
      () => {},
    )
  }
  const share = () => shareMatch(matchShares[kind], { id }, companyName())

  void (id ? load() : page.done())
  return { report, frame, download, share }
}
