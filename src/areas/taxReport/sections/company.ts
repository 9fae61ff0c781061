/** Who the company is, and whether it files its returns. */
import { reportRows, reportValue, shown } from '@/ui/report/reportValue'
import { chart, counter, head, table, type Block, type Column, type Section } from '../blocks'

/**
 * Builds the sections on the company itself and on its returns as plain data: a title, an icon and
 * an ordered list of blocks. The paths are put together when the module loads, while basics and
 * creditLevels look up their values only when they are called with a report. The tables come from
 * shared builders, which get a path under the company or declaration prefix and the columns to
 * show.
 */
const company = 'business_info'

/**
 * Label and key pairs in display order. The key goes into the path exactly as spelled here, and as
 * const makes each entry a fixed pair for the destructuring in basics.
 */
const facts = [
  ['所属行业', 'industry_type'],
  ['企业类型', 'econ_kind'],
  ['纳税人类型', 'type_of_taxpyer'],
  ['成立日期', 'registered_date'],
  ['登记机关', 'belong_org'],
  ['登记状态', 'enterprise_status'],
  ['纳税信用等级', 'tax_credit_rating'],
  ['法定代表人', 'legal_person_name'],
  ['注册资本', 'register_capital'],
  ['实缴资本', 'rec_cap'],
  ['是否小微企业', 'is_small_enterprise'],
  ['是否已上市', 'is_ipo_enterprise'],
  ['是否高新技术企业', 'is_high_technology_enterprise'],
  ['是否存在长期投资', 'is_long_term_investments'],
] as const
const longFacts = [
  ['注册地址：', 'register_address'],
  ['企业经营范围：', 'business_scope'],
] as const

/**
 * The facts are drawn from the two lists above and not from the report, so each label keeps its
 * place whatever the report holds. The long ones come last and are marked wide.
 */
const basics: Block = (report) => {
  const known = (label: string, key: string) => ({ label, value: reportValue(report, `${company}/${key}`) })
  return [
    {
      kind: 'facts',
      facts: [
        ...facts.map(([label, key]) => known(label, key)),
        ...longFacts.map(([label, key]) => ({ ...known(label, key), wide: true })),
      ],
    },
  ]
}

/** The three latest levels, oldest first. */
const creditLevels: Block = (report) => {
  const at = `${company}/las_3y_tcr_list`
  // Places 2, 1, 0 turn the list round: years stored as 2023, 2022, 2021 come out as 2021, 2022,
  // 2023. Three levels are returned even if the list is shorter, whereas the hints follow the
  // length of their own list.
  return [
    {
      kind: 'credit',
      hints: reportRows(report, `${at}/hint`).map(({ title, content }) => ({
        title: shown(title),
        content: shown(content),
      })),
      levels: [2, 1, 0].map((place) => ({
        level: reportValue(report, `${at}/info_list/${place}/level`),
        year: reportValue(report, `${at}/info_list/${place}/year`),
      })),
    },
  ]
}

/**
 * The numbers are written by hand in the titles and again in chart('1.2'), so moving a section
 * means changing both. In 1.6 the third place of a column is filled just so that 'lines' lands in
 * the fourth.
 */
export const companySections: Section[] = [
  { title: '1.1 基本信息', icon: 'shop-o', blocks: [basics] },
  {
    title: '1.2 投资方情况',
    icon: 'friends-o',
    blocks: [
      chart('1.2'),
      table(
        `${company}/shareholder_info`,
        [
          counter,
          ['投资方名称', 'shareholder_name'],
          ['投资比例(%)', 'shares_rate', '(%)'],
          ['投资金额(万元)', 'shares_amount', '(万元)'],
        ],
        { isLegend: true },
      ),
    ],
  },
  { title: '1.3 近三年每年纳税信用等级', icon: 'medal-o', blocks: [creditLevels] },
  {
    title: '1.4 税务处罚情况',
    icon: 'warning-o',
    blocks: [
      table(`${company}/tax_penalty`, [
        ['立案日期', 'lian_date'],
        ['违法违章状态', 'status'],
        ['违法违章信息', 'info'],
        ['违法违章事实', 'detail'],
      ]),
    ],
  },
  {
    title: '1.5 行政处罚情况',
    icon: 'warning-o',
    blocks: [
      table(`${company}/administrative_penalty`, [
        ['处罚日期', 'punish_date'],
        ['处罚决定文书', 'doc_no'],
        ['处罚事由', 'punish_reason'],
        ['处罚结果', 'punish_result'],
      ]),
    ],
  },
  {
    title: '1.6 企业变更信息',
    icon: 'records-o',
    blocks: [
      table(`${company}/enterprise_change_info`, [
        counter,
        ['变更时间', 'change_date'],
        ['变更事项', 'project_name_std'],
        ['变更前内容', 'before_info', '', 'lines'],
        ['变更后内容', 'after_info', '', 'lines'],
      ]),
    ],
  },
]

const declared = 'declaration_of_main_data'
/**
 * Shared by the three tables of 2.1. Two columns read declaration_date, so a key does not identify
 * a column here.
 */
const filing: Column[] = [
  ['年份', 'year_text'],
  ['申报日期', 'declaration_date'],
  ['所属时期起', 'begin_date'],
  ['所属时期止', 'end_date'],
  // The report knows no other date of a return.
  ['申报期限', 'declaration_date'],
  ['申报状态', 'status'],
]

/**
 * Blocks form one flat list, and a head belongs to the table after it by position alone; move the
 * two together.
 */
export const declarationSections: Section[] = [
  {
    title: '2.1 报表申报状态',
    icon: 'description-o',
    blocks: [
      head('2.1.1', '财务报表申报状态'),
      table(`${declared}/declaration_of_financial_statements_for_4y`, filing),
      head('2.1.2', '增值税申报表申报状态'),
      table(`${declared}/declaration_of_value_added_tax_statements_for_4y`, filing),
      head('2.1.3', '企业所得税申报表申报状态'),
      table(`${declared}/declaration_of_enterprise_income_tax_statements_for_4y`, filing),
    ],
  },
  {
    title: '2.2 报表申报准确性',
    icon: 'description-o',
    blocks: [
      head('2.2.1', '资产负债表勾稽情况'),
      table(`${declared}/balance_sheet_audit_for_4y`, [
        ['年份', 'year_text'],
        ['所属时期起', 'begin_date'],
        ['所属时期止', 'end_date'],
        ['资产总额期末余额', 'zczj_qm'],
        ['负债和所有者权益合计期末余额', 'fzhsyzqyzj_qm'],
        ['勾稽情况', 'situation'],
      ]),
    ],
  },
]
