/** What the sections of the listing editor ask, as data. */
import type { AttributeDictionary } from '@/session/attributes'
import { checkIDCard, checknumberz, checkphone, checkproportion } from '@/text/validators'
import { listed } from '@/text/words'
import { findFault, type Fault } from '@/ui/form/checkFields'
import type { Field } from '@/ui/form/fields'
import { byPosition } from '@/ui/select/options'
import type { ListingForm } from './listingForm'
import type { ListingTerms } from './listingTerms'

type ListName = keyof AttributeDictionary

/**
 * A field whose options may still have to be looked up: `from` names the list, and withOptions
 * fills it in.
 */
export interface EditorField extends Field<ListingForm> {
  /** The option list that the value is a position in; of a double list the first or the second. */
  from?: ListName | ['floor' | 'hold', 0 | 1]
  /** Stands after the value where it is only read; the unit when not given. */
  readUnit?: string
}

/** Several values that belong together share a row. */
export interface EditorGroup {
  label: string
  parts: EditorField[]
  /** Between the values where they are only read. */
  joint: string
}

/**
 * The two are told apart by `parts`, so a single field must never have a key of that name.
 */
export type EditorRow = EditorField | EditorGroup

/**
 * Lets checking and reading treat a single field as a group of one.
 */
const partsOf = (row: EditorRow) => ('parts' in row ? row.parts : [row])

/** The rows with their options as the dictionary has them now. */
export const withOptions = (rows: EditorRow[], lists: AttributeDictionary): EditorRow[] => {
  // Returns a copy, because rows such as otherRowsOfSale are constants of the module and must not
  // keep the options of an earlier dictionary.
  const fill = (field: EditorField): EditorField => {
    // Fields without a list keep the options they came with, as radio_t does.
    if (!field.from) return field
    // ['floor', 1] reads the second list of `floor`, a plain name the list itself. The optional
    // chaining covers a double list that isn't there.
    const entries = (
      Array.isArray(field.from) ? lists[field.from[0]]?.[field.from[1]] : lists[field.from]
    ) as (string | number | { name: string })[] | undefined
    // Entries may be texts, numbers or objects with a name; all become labels, so 5 turns into
    // '5'. A missing list leaves the field without options.
    const names = (entries ?? []).map((entry) => (typeof entry === 'object' ? entry.name : String(entry)))
    // A checkbox stores the chosen labels themselves, every other field the position of its
    // choice. Changing a type therefore changes what the form's value means.
    return { ...field, options: field.type === 'checkbox' ? names : byPosition(names) }
  }
  return rows.map((row) => ('parts' in row ? { ...row, parts: row.parts.map(fill) } : fill(row)))
}

/** The first thing to mend. What is left out comes first. */
export const faultIn = (rows: EditorRow[], form: ListingForm): Fault | undefined =>
  findFault(rows.flatMap(partsOf), form)

/**
 * Expects a field that has been through withOptions; without its options a stored position would
 * be shown as a bare number.
 */
function textOf(field: EditorField, form: ListingForm): string {
  const value = form[field.key]
  // Only these two count as empty. A plain test for falsy values would also swallow 0 and a switch
  // that is off.
  if (value === '' || value === undefined) return ''
  // A switch reads as its hint and yes or no, such as '用户端是否显示：否'.
  if (typeof value === 'boolean') return `${field.hint}：${value ? '是' : '否'}`
  // Plain text options are skipped here, since their value is already the label. The comparison is
  // strict: a '2' in the form doesn't find the option with value 2.
  const option = field.options?.find((entry) => typeof entry === 'object' && entry.value === value)
  // The label of the option found, else the chosen labels as a list, else the value as typed.
  const text =
    typeof option === 'object' ? option.text : Array.isArray(value) ? listed(value) : String(value as string)
  // A room is edited with '号' but read with '室'. The ?? lets an empty readUnit suppress the unit.
  return text + (field.readUnit ?? field.unit ?? '')
}

/**
 * Joins the texts of a group: floors '3' and '18' become '3  18'. With both empty only the joint
 * would remain, which trim() removes. A group never offers a call, even if one of its parts does.
 */
export const readRow = (row: EditorRow, form: ListingForm) => ({
  label: row.label,
  call: 'calls' in row && row.calls,
  value: partsOf(row)
    .map((field) => textOf(field, form))
    .join('joint' in row ? row.joint : '')
    .trim(),
})

type More = Partial<EditorField>
/**
 * One name serves as form key and list name, so this fits only where both are called the same; the
 * type of `key` enforces it.
 */
const choice = (key: keyof ListingForm & ListName, label: string): EditorField => ({
  key,
  label,
  type: 'choice',
  from: key,
  required: true,
})
/**
 * `more` is spread last, so a caller can override what stands before it, as idcard does with
 * `required`.
 */
const text = (key: EditorField['key'], label: string, more: More = {}): EditorField => ({
  key,
  label,
  type: 'text',
  required: true,
  placeholder: '请输入',
  ...more,
})
/**
 * The limit of 30 is a default that `more` may replace; the area, for one, allows 10.
 */
const number = (key: EditorField['key'], label: string, more: More = {}) =>
  text(key, label, { keyboard: 'number', most: 30, ...more })
/** Half a row, with what it asks in place of a label. */
const half = (key: EditorField['key'], label: string, from: EditorField['from']): EditorField => ({
  key,
  label,
  type: 'radio',
  placeholder: label,
  from,
  required: true,
})

/**
 * Only lettings are asked for the kind of letting and the use, right after the layout.
 */
const basicRows = ({ isLetting }: ListingTerms): EditorRow[] => [
  {
    key: 'tag',
    label: '添加标签',
    type: 'checkbox',
    from: 'tag',
    most: 3,
    surplus: '最多添加三个标签',
    required: true,
  },
  choice('struct', '房屋户型'),
  ...(isLetting ? [choice('rent_type', '出租类型'), choice('using', '用途')] : []),
  number('square', '房屋面积', {
    unit: '㎡',
    most: 10,
    placeholder: '请输入房屋面积',
    check: ({ square }) => !checknumberz(square) && '房屋面积需为正数',
  }),
  choice('toward', '房屋朝向'),
  choice('fix', '装修情况'),
  choice('lift', '有无电梯'),
  { key: 'year', label: '房屋年代', type: 'radio', from: 'year', required: true },
  choice('situation', '房屋现状'),
  {
    label: '楼层',
    joint: '  ',
    parts: [
      {
        ...half('new_fix1', '所在第几层', ['floor', 0]),
        // Number() matters if the values are texts, where '9' would come after '10'. Equal values
        // pass, so the top floor is allowed.
        check: ({ new_fix1, new_fix2 }) => Number(new_fix1) > Number(new_fix2) && '楼层不能高于总楼层',
      },
      half('new_fix2', '共几层', ['floor', 1]),
    ],
  },
  {
    label: '楼栋',
    joint: '  ',
    parts: [
      text('Building', '楼栋号', { unit: '栋' }),
      text('unit', '单元号', { unit: '单元' }),
      text('room', '房号', { unit: '号', readUnit: '室' }),
    ],
  },
]

/**
 * The wording of the price and its unit come from the trade's terms, in the label as well as in
 * the message.
 */
const ownerRows = ({ asking, unit }: ListingTerms): EditorRow[] => [
  text('name', '业主姓名', { most: 30 }),
  text('mobile', '手机号', {
    keyboard: 'tel',
    most: 11,
    calls: true,
    check: ({ mobile }) => !checkphone(mobile) && '手机号格式不合规！',
  }),
  text('idcard', '身份证号码', {
    most: 18,
    required: false,
    check: ({ idcard }) => !checkIDCard(idcard) && '身份证格式不合规！',
  }),
  number('amount', `${asking}(${unit})`, {
    check: ({ amount }) => !checknumberz(amount) && `${asking}需为正数`,
  }),
  choice('cycle_date', '期望周期'),
  number('lower_amount', `底价(${unit})`, {
    check: ({ lower_amount }) => !checknumberz(lower_amount) && '底价需为正数',
  }),
]

/**
 * Together with `sum` this makes two pairs of fields of which radio_t shows at most one. A text in
 * `required` takes the place of true and carries the field's own message.
 */
const share = (key: 'point0' | 'point1', level: string) =>
  number(key, `${level}佣金(%)`, {
    placeholder: '请输入佣金比例',
    note: '备注：订单交易成功后给上级返佣的比例0 - 100\n例:5 = 返订单成交金额的5%',
    required: `${level}佣金比例不合规`,
    // Has to match a value of commissionKinds exactly; a number 1 would hide the field.
    isShown: ({ radio_t }) => radio_t === '1',
    check: (form) => !checkproportion(form[key]) && `${level}佣金比例不合规`,
  })
const sum = (key: 'regular0' | 'regular1', level: string) =>
  number(key, `${level}佣金(元)`, {
    placeholder: '请输入佣金金额',
    note: '备注：订单交易成功后给上级返佣的固定金额',
    required: `${level}佣金金额需为正数`,
    isShown: ({ radio_t }) => radio_t === '2',
    check: (form) => !checknumberz(form[key]) && `${level}佣金金额需为正数`,
  })
/**
 * The values are texts on purpose, as isShown in `share` and `sum` compares them strictly.
 */
const commissionKinds = [
  { text: '佣金比例', value: '1' },
  { text: '佣金固定值', value: '2' },
]
/**
 * radio_t brings its own options and names no list, so withOptions leaves it alone.
 */
const commissionRows = (): EditorRow[] => [
  { key: 'radio_t', label: '佣金设置', type: 'choice', required: true, options: commissionKinds },
  share('point0', '一级'),
  share('point1', '二级'),
  sum('regular0', '一级'),
  sum('regular1', '二级'),
]

const holds: EditorRow = {
  label: '梯户',
  joint: ' ',
  parts: [half('hold1', '共多少电梯', ['hold', 0]), half('hold2', '一层多少户', ['hold', 1])],
}
const flag = (key: 'is_light' | 'is_mean', label: string): EditorField => ({
  key,
  label,
  type: 'switch',
  hint: '用户端是否显示',
})
const remark = (key: 'light_remark' | 'mean_remark' | 'remark', label: string): EditorField => ({
  key,
  label,
  type: 'textarea',
  most: 255,
  placeholder: '请输入',
})
/**
 * Used by sales and lettings alike; a change here reaches both editors.
 */
const highlights = [flag('is_light', '小区亮点'), remark('light_remark', '亮点说明')]

export const otherRowsOfSale: EditorRow[] = [
  holds,
  choice('build', '建筑结构'),
  choice('see_style', '看房方式'),
  choice('school', '学区'),
  choice('h_level', '房源等级'),
  ...highlights,
  choice('ec', '房产证'),
  { key: 'pd', label: '产权日期', type: 'date', required: true },
  choice('sit', '标签'),
  choice('ecp', '产权性质'),
  text('ecy', '产权年限', { keyboard: 'digit', most: 30 }),
  choice('fop', '是否抵押'),
  choice('is_haunted', '是否凶宅'),
  choice('is_leak', '是否漏水'),
  flag('is_mean', '业主心态'),
  remark('mean_remark', '心态说明'),
  remark('remark', '备注'),
]

export const otherRowsOfRent: EditorRow[] = [
  holds,
  choice('school', '学区'),
  // The names of these two lists are the wrong way round; every page shows them so.
  choice('elec', '供水类型'),
  choice('w_sup', '供电类型'),
  choice('hpac', '供暖类型'),
  ...highlights,
]

export const sectionNames = ['basic', 'owner', 'broker', 'other'] as const
export type SectionName = (typeof sectionNames)[number]

/**
 * Gives the rows still without options from the dictionary; pass them through withOptions before
 * they are shown or read. The Record type demands an entry for each name in sectionNames.
 */
export const rowsOf: Record<SectionName, (terms: ListingTerms) => EditorRow[]> = {
  basic: basicRows,
  owner: ownerRows,
  broker: commissionRows,
  // The one section whose rows come ready-made from the trade's terms instead of being built here.
  other: ({ otherRows }) => otherRows,
}
