import { storage } from '@/platform/storage'
import { hourse_Aapi_s } from '@/service/api'

/** Keeps the company of the signed-in account for the pages that ask for it. */
export async function loadCompanyRecord() {
  const { code, data } = (await hourse_Aapi_s.company_info()).data
  if (code === '2000000') storage.companyInfoGet = data
}
