import type { BrokerCard, CardChanges, CardFaceRecord } from '@/session/brokerCard'

/** One row of the card's basics. Each is changed in a sheet and sent by itself. */
export interface CardField {
  label: string
  /** Where the value lies: on the card's face, or beside it. */
  key: keyof CardFaceRecord | 'name' | 'mobile' | 'weixin_no' | 'douyin_no'
  onFace?: true
  editor: 'text' | 'tel' | 'count' | 'job' | 'date' | 'score'
  /** The picture of a code that belongs to the value. */
  code?: 'weixin_qrcode' | 'douyin_qrcode'
  /** In the editor. */
  placeholder?: string
  /** Shown in the row while there is no value. */
  none?: string
}

export const cardFields: CardField[] = [
  { label: '姓名', key: 'name', editor: 'text', none: '请选择' },
  {
    label: '职位',
    key: 'job',
    onFace: true,
    editor: 'job',
    placeholder: '请选择或者输入新的职位',
    none: '请选择',
  },
  { label: '公司名称', key: 'company_name', onFace: true, editor: 'text' },
  { label: '入职时间', key: 'entry_duration', onFace: true, editor: 'date', none: '请选择' },
  { label: '专业评分', key: 'major_score', onFace: true, editor: 'score', none: '请输入例如9.0分' },
  { label: '服务人数', key: 'service_num', onFace: true, editor: 'count' },
  {
    label: '抖音',
    key: 'douyin_no',
    code: 'douyin_qrcode',
    editor: 'text',
    placeholder: '请输入抖音号',
    none: '请输入抖音号',
  },
  {
    label: '微信',
    key: 'weixin_no',
    code: 'weixin_qrcode',
    editor: 'text',
    placeholder: '请输入微信号',
    none: '请输入微信号',
  },
  { label: '电话', key: 'mobile', editor: 'tel' },
]

const valueIn = (card: BrokerCard, { key, onFace }: CardField) =>
  onFace ? card.card[key as keyof CardFaceRecord] : card[key as 'name']

/** 0 is no score and nobody served yet. */
export const textOf = (card: BrokerCard, field: CardField) => String(valueIn(card, field) || '')

/** What is wrong with the value, in the words that the user reads. */
export function faultOf({ key, label, code }: CardField, value: string, mostJob = Infinity) {
  if (key === 'job' && value.length > mostJob) return '职位名称不能超过五个字'
  if (code && (value.length < 6 || value.length > 20)) return `${label}必须介于 6 - 20 个字符之间`
  return ''
}

/** What is sent for a value. */
export function changeOf(
  { key, onFace, editor, code }: CardField,
  value: string,
  picture: string,
): CardChanges {
  if (onFace) return { card: { [key]: editor === 'score' ? Number(value) : value } }
  return { [key]: value, ...(code && { [code]: picture }) }
}
