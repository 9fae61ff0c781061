import { emptied, filled, requireFilled, valueOf, type FormField } from './forms.ts'
import type { Case, Step } from './records.ts'
import { refuse, type Fields } from '../reply.ts'

/** The two steps that decide a case, with the names that their fields have everywhere. */
export const approval = {
  step: '审批完成',
  result: '审批结果',
  pass: '通过',
  fail: '不通过',
  amount: '审批金额（万元）',
}
export const lending = {
  step: '放款完成',
  result: '放款结果',
  pass: '成功',
  fail: '不成功',
  amount: '放款金额（万元）',
}
export const reason = '不通过原因'

type Verdict = typeof approval

interface Outcome {
  /** 1 passed, 2 failed, 0 not decided. */
  result: 0 | 1 | 2
  amount: string
  note: string
}

function outcomeOf(content: FormField[], verdict: Verdict): Outcome {
  const word = valueOf(content, verdict.result)
  return {
    result: word === verdict.pass ? 1 : word === verdict.fail ? 2 : 0,
    amount: valueOf(content, verdict.amount),
    note: valueOf(content, reason),
  }
}

interface Standing {
  state: 0 | 6 | 1 | 2 | 3
  examine: Outcome
  loan: Outcome
}

/** Where a case stands follows from its steps alone, so the two can't disagree. */
export function standing({ stage, flow, flow_at }: Case): Standing {
  const outcome = (verdict: Verdict) =>
    outcomeOf(flow.find((step) => step.name === verdict.step)?.content ?? [], verdict)
  const [examine, loan] = [outcome(approval), outcome(lending)]
  const current = flow[flow_at - 1]?.name
  const state = stage !== 1 ? stage : current === lending.step ? 3 : current === approval.step ? 2 : stage
  return { state, examine, loan }
}

/** Which list a case belongs to. "own" is the follower's, before it is handed over. */
export type Place = 'own' | 'undistributed' | 'new' | 'over' | 'back' | 'recycle' | 'sea'

export function placeOf(work: Case): Place {
  if (work.terminator) return 'recycle'
  if (!work.follower) return 'sea'
  const { state, examine, loan } = standing(work)
  if (state === 0) return 'own'
  if (state === 6) return 'undistributed'
  if (state === 3) return loan.result === 1 ? 'over' : 'back'
  return state === 2 && examine.result === 2 ? 'back' : 'new'
}

const amountPattern = /^([1-9]\d*|0)(\.\d{1,2})?$/

/** A passed result has an amount, a failed one a reason; the other of the two doesn't apply and is dropped. */
function decided(content: FormField[], verdict: Verdict): FormField[] {
  const { result, amount } = outcomeOf(content, verdict)
  if (!result) refuse('4220000', `${verdict.result}必填项未填写！`)
  const unused = result === 1 ? reason : verdict.amount
  requireFilled(content.filter((field) => field.name !== unused))
  if (result === 1 && !amountPattern.test(amount))
    refuse('4220000', `${verdict.amount}请输入正确的金额（数字单位万）！`)
  return content.map((field) => (field.name === unused ? emptied(field) : field))
}

/** Makes the step the current one. Results of the steps after it no longer hold. */
export function saveStep(work: Case, at: number, sent: Fields): void {
  const step = work.flow[at]
  if (!step || Number(sent.id) !== step.id) refuse('4220000', '业务流程已变更，请刷新后重试')
  let content = filled(step.content, sent.content)
  const verdict = [approval, lending].find((known) => known.step === step.name)
  if (verdict) content = decided(content, verdict)
  else requireFilled(content)
  work.flow = work.flow.map((known, i): Step => {
    if (i === at) return { ...known, content }
    return i > at && known.fixed ? { ...known, content: known.content.map(emptied) } : known
  })
  work.flow_at = at + 1
}
