import { expect, test } from 'vitest'
import type { FormField } from '@/ui/form/fields'
import { isShownIn, lookOf, notedFields, resultOf, type FlowStep } from './steps'

const special = (name: string, val: string, type = 'text') =>
  ({ id: name, name, type, val, isspecial: 1 }) as FormField
const ordinary: FlowStep = {
  id: 1,
  name: '资料收集',
  content: [{ id: 1, name: '说明', type: 'text', val: '齐' }],
}
const approval = (result: string, amount = '', why = ''): FlowStep => ({
  id: 2,
  name: '审批完成',
  fixed: 1,
  content: [
    special('审批结果', result, 'radio'),
    special('审批金额（万元）', amount),
    special('不通过原因', why),
  ],
})
const loan = (result: string, why = ''): FlowStep => ({
  id: 3,
  name: '放款完成',
  fixed: 1,
  content: [
    special('放款结果', result, 'radio'),
    special('放款金额（万元）', '48'),
    special('不通过原因', why),
  ],
})

const looks = (flow_at: number, ...flow: FlowStep[]) =>
  flow.map((_, index) => lookOf({ flow, flow_at }, index + 1)).join(' ')

test.each([
  [0, ordinary, 'ahead ahead ahead'],
  [2, ordinary, 'passed current ahead'],
  [2, approval('通过'), 'passed done ahead'],
  [2, approval('不通过'), 'passed failed ahead'],
  [2, approval(''), 'passed failed ahead'],
  [2, { ...approval(''), content: [] }, 'passed current ahead'],
  [9, ordinary, 'passed passed passed'],
])('at step %i', (at, second, wanted) => expect(looks(at, ordinary, second, ordinary)).toBe(wanted))

test.each([
  [approval('通过', '50'), { passed: true, title: '审批通过', detail: '审批金额：50万元' }],
  [approval('不通过', '', '征信'), { passed: false, title: '审批驳回', detail: '驳回原因：征信' }],
  [
    { ...approval(''), content: [] },
    { passed: false, title: '审批驳回', detail: '' },
  ],
  [loan('成功'), { passed: true, title: '放款成功', detail: '放款金额：48万元' }],
  [loan('不成功'), { passed: false, title: '放款失败', detail: '' }],
  [{ ...approval('通过'), name: '复审' }, undefined],
  [ordinary, undefined],
])('the result of %j', (step, wanted) => expect(resultOf({ flow: [step], flow_at: 1 })).toEqual(wanted))

test('a fixed step asks for what its result needs', () => {
  const shown = (step: FlowStep) =>
    step.content.filter((field) => isShownIn(step, field)).map(({ name }) => name)
  expect(shown(approval(''))).toEqual(['审批结果'])
  expect(shown(approval('通过'))).toEqual(['审批结果', '审批金额（万元）'])
  expect(shown(approval('不通过'))).toEqual(['审批结果', '不通过原因'])
})

test('only ordinary steps show their fields', () => {
  expect(notedFields({ flow: [ordinary], flow_at: 1 })).toHaveLength(1)
  expect(notedFields({ flow: [approval('通过')], flow_at: 1 })).toEqual([])
  expect(notedFields({ flow: [ordinary], flow_at: 0 })).toEqual([])
})
