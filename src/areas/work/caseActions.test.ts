import { expect, test } from 'vitest'
import type { CaseListType } from '@/ui/case/caseRecord'
import { caseActions, canTag } from './caseActions'

const nobody = { is_broker: false, is_main: false, is_power: false }
const main = { ...nobody, is_main: true }
const plain = { state: 0, examine: 0, loan: 0, can_del: false, can_sea: false, can_devolve: false }
const free = { ...plain, can_del: true, can_sea: true, can_devolve: true }

const bar = (type: CaseListType, work = {}, power = nobody, scope: 'my' | 'all' = 'my') =>
  caseActions({ type, work: { ...plain, ...work }, power, scope })
    .map(({ text }) => text)
    .join(' ')

test.each([
  ['own, untouched', bar('my', free), '删除 投放线索 去办理 写新跟进 编辑信息'],
  ['the same among everybody’s', bar('my', free, nobody, 'all'), '删除 投放线索 去办理'],
  ['waiting', bar('undistributed', { state: 6 }), '终止 分配 写新跟进 编辑信息'],
  ['waiting, among everybody’s', bar('undistributed', { state: 6 }, nobody, 'all'), '终止 分配'],
  ['in handling, by its main handler', bar('new', { state: 1 }, main), '终止 对接人 进度 写新跟进 编辑信息'],
  ['in handling, by a helper', bar('new', { state: 1 }), '对接人 进度 写新跟进 编辑信息'],
  ['in handling, among everybody’s', bar('new', { state: 1 }, main, 'all'), '终止 对接人'],
  ['finished, without rights', bar('over', { state: 3, loan: 1 }), '对接人 写新跟进 编辑信息'],
  [
    'finished, by its main handler',
    bar('over', { state: 3, loan: 1 }, main),
    '对接人 进度 写新跟进 编辑信息',
  ],
  [
    'returned, by its main handler',
    bar('back', { state: 2, examine: 2 }, main),
    '终止 对接人 进度 写新跟进 编辑信息',
  ],
  ['terminated', bar('recycle', { state: 1 }), '删除 对接人 恢复'],
  ['terminated before it was distributed', bar('recycle', { state: 6 }), '删除 对接人 恢复'],
  ['own, rejected', bar('my', { state: 2, examine: 2 }), '对接人 重新办理 写新跟进 编辑信息'],
  ['own, loan failed', bar('my', { state: 3, loan: 2 }), '对接人 重新办理 写新跟进 编辑信息'],
  ['own, lent', bar('my', { state: 3, loan: 1 }), '对接人 写新跟进 编辑信息'],
  [
    'own, lent after an old rejection',
    bar('my', { state: 3, examine: 2, loan: 1 }),
    '对接人 写新跟进 编辑信息',
  ],
  ['in the lead pool', bar('sea', free), ''],
  ['from a conversation', bar('message', { state: 1 }, main), '对接人'],
])('%s', (_, shown, wanted) => expect(shown).toBe(wanted))

test.each([
  ['the broker, among their own customers', 'my', { is_broker: true }, true],
  ['the broker, on another list', 'new', { is_broker: true }, false],
  ['a handler', 'my', { is_main: true, is_power: true }, false],
] as const)('who may tag a case: %s', (_, type, power, may) =>
  expect(canTag({ type, power: { ...nobody, ...power } })).toBe(may),
)
