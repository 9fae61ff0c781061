/** What the progress of a case says: where it stands and how its fixed steps came out. */
import type { FormField } from '@/ui/form/fields'

export interface FlowStep {
  id: number | string
  name: string
  /** Set for the steps that carry an outcome. */
  fixed?: boolean | number
  content: FormField[]
}

export interface FlowData {
  /** The current step, counted from 1; 0 while none is reached. */
  flow_at: number
  flow: FlowStep[]
}

/** The fields of the fixed steps that the outcome is read from, and the words for it. */
const approval = {
  step: '审批完成',
  result: '审批结果',
  pass: '通过',
  fail: '不通过',
  amount: '审批金额（万元）',
  passed: { title: '审批通过', detail: '审批金额：' },
  failed: { title: '审批驳回', detail: '驳回原因：' },
}
const disbursement = {
  step: '放款完成',
  result: '放款结果',
  pass: '成功',
  fail: '不成功',
  amount: '放款金额（万元）',
  passed: { title: '放款成功', detail: '放款金额：' },
  failed: { title: '放款失败', detail: '失败原因：' },
}
const fixedSteps = [approval, disbursement]
const reason = '不通过原因'

export const isAmount = (field: FormField) => fixedSteps.some(({ amount }) => amount === field.name)

const specialField = (step: FlowStep, name: string) =>
  step.content.find((field) => field.isspecial && field.name === name)
const resultField = (step: FlowStep) =>
  step.content.find((field) => field.isspecial && fixedSteps.some(({ result }) => result === field.name))

/** How a fixed step came out; undecided while its result is open, and missing when it has none. */
function outcomeOf(step: FlowStep): 'pass' | 'fail' | 'undecided' | undefined {
  const field = resultField(step)
  if (!field) return undefined
  if (fixedSteps.some(({ pass }) => pass === field.val)) return 'pass'
  return fixedSteps.some(({ fail }) => fail === field.val) ? 'fail' : 'undecided'
}

/** A fixed step asks for its amount or its reason, as its result demands. */
export function isShownIn(step: FlowStep, field: FormField) {
  if (!step.fixed || field.type !== 'text') return true
  const outcome = outcomeOf(step)
  if (isAmount(field)) return outcome === 'pass'
  return field.name === reason && (outcome === 'fail' || !outcome)
}

export type StepLook = 'ahead' | 'passed' | 'current' | 'done' | 'failed'

/** `place` counts from 1, like `flow_at`. */
export function lookOf({ flow, flow_at }: FlowData, place: number): StepLook {
  if (place !== flow_at) return place > flow_at ? 'ahead' : 'passed'
  const step = flow[place - 1]!
  const outcome = step.fixed ? outcomeOf(step) : undefined
  if (!outcome) return 'current'
  return outcome === 'pass' ? 'done' : 'failed'
}

export const currentStep = ({ flow, flow_at }: FlowData): FlowStep | undefined => flow[flow_at - 1]

/** The result of the current step, when it is one that ends the approval or the loan. */
export function resultOf(progress: FlowData) {
  const step = currentStep(progress)
  const kind = step?.fixed ? fixedSteps.find((fixed) => fixed.step === step.name) : undefined
  if (!step || !kind) return undefined
  const passed = specialField(step, kind.result)?.val === kind.pass
  const { title, detail } = passed ? kind.passed : kind.failed
  const value = specialField(step, passed ? kind.amount : reason)?.val ?? ''
  if (passed) return { passed, title, detail: `${detail}${String(value)}万元` }
  return { passed, title, detail: value ? detail + String(value) : '' }
}

/** What was noted at the current step, unless it is a fixed one. */
export function notedFields(progress: FlowData): FormField[] {
  const step = currentStep(progress)
  return step && !step.fixed ? step.content : []
}
