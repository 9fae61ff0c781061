import { call } from '@/platform/phone'
import type { BrokerCard } from '@/session/brokerCard'
import { toast } from '@/shell/dialogs'
import { yearsSince } from '@/text/dates'
import { copyText } from '../copyText'

/** How a card can look, in the order of the chooser, and whether it shows the WeChat code. */
export const cardTemplates = [
  { no: 'italic', name: '斜纹', code: false },
  { no: 'square', name: '方正', code: false },
  { no: 'bgTopCircle', name: '上弧', code: true },
  { no: 'bgBottomCircle', name: '下弧', code: true },
  { no: 'bgHead', name: '名头', code: true },
] as const

/** What a card counts. */
export function cardFigures({ card: { entry_duration, major_score, service_num } }: BrokerCard) {
  return [
    { label: '从业时长', value: `${yearsSince(entry_duration)}年` },
    { label: '专业评分', value: `${Number(major_score) ? major_score : '0.0'}分` },
    { label: '服务人数', value: service_num || '0' },
  ]
}

export function callBroker(mobile: string) {
  if (/^\d+$/.test(mobile)) call(mobile)
  else toast('电话号码不正确', 2000)
}

export const copyWeChat = (weixin_no: string) => weixin_no && copyText(weixin_no)
