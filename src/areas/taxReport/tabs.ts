/*
 * Joins the section lists into the tabs of the tax report, in the order they are shown. It holds
 * no report data: the blocks inside the sections are called with a report later.
 */
import type { ReportTab } from '@/ui/report/ReportFrame.vue'
import type { Section } from './blocks'
import { arrearsSections, combinedSections } from './sections/combined'
import { companySections, declarationSections } from './sections/company'
import { financeSections } from './sections/finance'
import { invoiceSections } from './sections/invoices'
import { capabilitySections, statementSections } from './sections/statements'
import { taxSections } from './sections/taxes'

/**
 * The tests pick tabs by position, 3 and 7 among them, so moving or inserting a tab shifts what
 * they check.
 */
export const taxReportTabs: (ReportTab & { sections: Section[] })[] = [
  { name: '基本信息', pictures: 6, sections: companySections },
  { name: '主要数据申报情况', pictures: 4, sections: declarationSections },
  { name: '发票数据', pictures: 23, sections: invoiceSections },
  { name: '财务涉税风险评估', pictures: 20, sections: financeSections },
  { name: '税务风险评估', pictures: 23, sections: taxSections },
  { name: '财税票综合风险评估', pictures: 5, sections: combinedSections },
  { name: '欠税风险提示', pictures: 4, sections: arrearsSections },
  { name: '财务报表分析', pictures: 4, sections: statementSections },
  { name: '经营能力状况分析', pictures: 13, sections: capabilitySections },
]
