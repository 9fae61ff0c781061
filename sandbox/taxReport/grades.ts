/** How the report judges a figure, and says why. */
import { change, round } from '../companies/figures.ts'

type Grade = '高风险' | '中风险' | '低风险' | ''

export interface Judged {
  risk_assess: { grade: Grade }
  hint: string
}

export const judged = (grade: Grade, hint: string): Judged => ({ risk_assess: { grade }, hint })
/** Nothing to judge, or nothing known. */
export const ungraded = judged('', '')

/** A fifth off is worth a look, half is a risk. */
const gradeOf = (off: number): Grade => (off > 50 ? '高风险' : off > 20 ? '中风险' : '低风险')
const verdicts: Record<Grade, string> = {
  高风险: '偏离较大，请尽快核实原因并准备说明材料。',
  中风险: '有一定偏离，建议核实原因。',
  低风险: '处于合理范围。',
  '': '',
}

type Worse = 'above' | 'below' | 'either'
const offBy = (difference: number, worse: Worse) =>
  worse === 'either' ? Math.abs(difference) : worse === 'above' ? difference : -difference

/** Against what is usual in the trade. */
export function againstTrade(
  year: number,
  name: string,
  value: number | undefined,
  reference: number,
  worse: Worse,
): Judged {
  if (value === undefined) return ungraded
  const grade = gradeOf(offBy(change(value, reference) ?? 0, worse))
  return judged(grade, `${year}年${name}为${value}%，行业参考值为${reference}%，${verdicts[grade]}`)
}

/** Against the year before. */
export function againstYearBefore(
  year: number,
  name: string,
  now: number | undefined,
  before: number | undefined,
  worse: Worse,
): Judged {
  const changed = now === undefined || before === undefined ? undefined : change(now, before)
  if (changed === undefined) return ungraded
  const grade = gradeOf(offBy(changed, worse))
  const way = changed ? `较上年${changed < 0 ? '下降' : '上升'}${round(Math.abs(changed))}%` : '与上年持平'
  return judged(grade, `${year}年${name}${way}，${verdicts[grade]}`)
}
