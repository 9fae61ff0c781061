/*
 * Derives a register record from one ledger company, reading the area and number fields out of its
 * credit code and the city and district out of its address.
 */
import { closedOn, type Company } from '../companies/ledger.ts'

const industries: Record<string, [industry: string, industryCode: string, subCode: string]> = {
  通用设备制造业: ['制造业', 'C', '34'],
  '计算机、通信和其他电子设备制造业': ['制造业', 'C', '39'],
  批发业: ['批发和零售业', 'F', '51'],
  零售业: ['批发和零售业', 'F', '52'],
}

/** What the public register says about a company. */
export function registrationOf(company: Company) {
  // An industry outside the table leaves all three undefined; the sub-industry code below then
  // stays undefined instead of being glued together from missing parts.
  const [industry, industryCode, subIndustryCode] = industries[company.industry] ?? []
  // Both matches are the shortest possible: 浙江省杭州市西湖区 gives 杭州市 and 西湖区. An address without 省, 市
  // and 区 in this order leaves both empty.
  const [, city = '', district = ''] = /省(.+?市)(.+?区)/.exec(company.address) ?? []
  // Characters 3 to 8 of the credit code: 330106 gives province 330000, city 330100 and district
  // 330106.
  const area = company.creditNo.slice(2, 8)
  return {
    companyName: company.name,
    creditCode: company.creditNo,
    orgNumber: `${company.creditNo.slice(8, 16)}-${company.creditNo[16]}`,
    companyType: company.kind,
    keyPersonName: company.legalPerson,
    keyPersonType: '自然人',
    regCapital: `${company.capital}万元人民币`,
    actualCapital: `${company.paidIn}万元人民币`,
    province: company.province,
    provinceCode: `${area.slice(0, 2)}0000`,
    city,
    cityCode: `${area.slice(0, 4)}00`,
    district,
    districtCode: area,
    regNumber: `${area}1000${company.creditNo.slice(11, 16).replace(/\D/g, '0')}`,
    authority: company.registry,
    regLocation: company.address,
    regStatus: company.state,
    businessScope: company.scope,
    establishTime: company.founded,
    approvedTime: company.changes[0]?.date ?? company.founded,
    termStart: company.founded,
    termEnd: '长期',
    lastUpdatedTime: closedOn,
    historyNames: '',
    industry: {
      industry,
      industryCode,
      subIndustry: company.industry,
      subIndustryCode: subIndustryCode && `${industryCode}${subIndustryCode}`,
      middleCategory: '',
      middleCategoryCode: '',
      smallCategory: '',
      smallCategoryCode: '',
    },
    contacts: {
      address: [{ value: company.address }],
      phoneNumber: [{ value: company.phone }],
      email: [],
    },
  }
}
