import { isMissing } from '@/text/missing'

type Answers = Record<string, unknown>

/** What a person has said, as far as it says something. */
export function personalFacts(info: Answers, texts: Answers) {
  const { city } = texts
  const isInsured = Number(info.have_policy) === 1
  const rows: [label: string, value: unknown, isShown?: boolean][] = [
    ['工作城市', Array.isArray(city) && city.length === 2 ? city.join(' ') : ''],
    ['学历', texts.education],
    ['身份', texts.career],
    ['单位类型', texts.nature],
    ['税前收入(年)', texts.annual_income],
    ['是否有保单', texts.have_policy],
    ['保单', texts.policy_brand, isInsured],
    ['缴纳方式', texts.payment_method, isInsured],
    ['年缴金额', texts.payment_price, isInsured],
    ['已交年限', texts.payment_periods, isInsured],
    ['社保', texts.social_security || texts.social, !isMissing(texts.social)],
    ['公积金', texts.accumulation_fund || texts.fund, !isMissing(texts.fund)],
    ['车辆信息', texts.car],
    ['房产信息', texts.house],
    ['征信信息（是否白户）', texts.white_account],
  ]
  return rows
    .filter(([, value, isShown = true]) => isShown && !isMissing(value))
    .map(([label, value]) => ({ label, value: String(value) }))
}
