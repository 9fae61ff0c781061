/*
 * Checks the conversation list without a service or a page: the order of the rows, the lists each
 * role gets, the title a reader sees and the tag of a case. Everything under test works on plain
 * records passed in, so no session has to be set up.
 */
import { expect, it } from 'vitest'
import type { TeamMember } from '@/platform/records'
import { inOrder, kindsOf, stateTag, titleFor } from './conversationList'

it('puts pinned conversations first, and the latest first among equals', () => {
  const teams = [
    { tid: 'old', time: 1 },
    { tid: 'new', time: 9 },
    { tid: 'pinned', time: 2, top: 1 },
    { tid: 'same', time: 9, msgs: [] },
    { tid: 'told', time: 1, msgs: [{ time: 10 }] },
    { tid: 'latest pinned', time: 3, top: 1 },
  ]
  // 'told' counts as 10, its message's time, not its own 1. 'same' has no messages and falls back
  // to 9, level with 'new', and the stable sort keeps those two as they came in.
  expect(inOrder(teams).map(({ tid }) => tid)).toEqual([
    'latest pinned',
    'pinned',
    'told',
    'new',
    'same',
    'old',
  ])
})

it.each([
  ['member', [], ['my']],
  ['broker', ['*'], ['customer', 'work']],
  ['saas', ['finance_customer'], ['work']],
  ['store', ['finance_work'], ['work']],
  ['broker', [], []],
] as const)('a %s who sees %j has the lists %j', (role, menu, kinds) => {
  expect(kindsOf(role, menu)).toEqual(kinds)
})

it("names a borrower's conversation after whoever answers", () => {
  const [member, broker] = [
    { account_no: 'A7', name: '吴思怡' },
    { account_no: 'A1', name: '林晓峰' },
  ].map((one, id) => ({ ...one, id, head_portrait: '', mobile: '' })) as [TeamMember, TeamMember]
  const team = { tid: 'T', title: '吴思怡·按揭贷', members_info: { a7: member, a1: broker } }
  const reader = { role: 'member', info: { account_no: 'A7' } } as const
  // The reader's own name and the dot after it are cut from the title, leaving '按揭贷' to follow the
  // broker's name.
  expect(titleFor(team, reader)).toBe('林晓峰·按揭贷')
  expect(titleFor({ ...team, title: '吴思怡' }, reader)).toBe('林晓峰')
  expect(titleFor({ ...team, title: '我的贷款', set_title: '我的贷款' }, reader)).toBe('我的贷款')
  expect(titleFor({ ...team, members_info: { a7: member } }, reader)).toBe('吴思怡·按揭贷')
  expect(titleFor(team, { role: 'broker', info: { account_no: 'A1' } })).toBe('吴思怡·按揭贷')
})

// State 2 is looked up together with examine and state 3 together with loan: 3 with loan 2 gives
// '3-2', whatever examine says. A pair without an entry, such as '2-0', has no tag.
it.each([
  [{ recycle: 1, state: 2, examine: 1, loan: 0 }, '[已终止]'],
  [{ recycle: 0, state: 6, examine: 0, loan: 0 }, '[待分配]'],
  [{ recycle: 0, state: 2, examine: 2, loan: 0 }, '[审批驳回]'],
  [{ recycle: 0, state: 2, examine: 0, loan: 1 }, undefined],
  [{ recycle: 0, state: 3, examine: 1, loan: 2 }, '[放款失败]'],
  [{ recycle: 0, state: 0, examine: 0, loan: 0 }, undefined],
])('a case at %j reads %s', (work_state, text) => {
  expect(stateTag({ tid: 'T', type: 'work', work_state })?.[0]).toBe(text)
  expect(stateTag({ tid: 'T', type: 'customer', work_state })).toBeUndefined()
})
