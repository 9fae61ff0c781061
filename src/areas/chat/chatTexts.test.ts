/*
 * Checks how a conversation is put into rows and words: time labels, notices, file sizes, file
 * kinds and the preview line. Small builders make members and messages, and shown reduces the rows
 * to short strings that can be compared at a glance. Each call of shown creates its own row maker,
 * so no cached rows pass from one expectation to the next.
 */
import { expect, it } from 'vitest'
import type { ChatMessage } from '@/platform/messaging'
import type { TeamMember } from '@/platform/records'
import { createRows } from './chatRows'
import { bytesToSize, cleanLines, formatTime, getFileType, previewOf } from './messageTexts'

const member = (name: string) => ({ name }) as TeamMember
const members = { a1: member('林晓峰'), a2: member('周敏') }

let count = 0
/**
 * The counter gives every message its own idClient, from which the keys of its rows are made.
 */
const said = (from: string, time: number, more: Partial<ChatMessage> = {}): ChatMessage => ({
  idClient: String(++count),
  from,
  to: 'T',
  time,
  type: 'text',
  flow: 'in',
  status: 'sent',
  body: '好',
  ...more,
})

/** Names and notes from top to bottom; the user's own messages in brackets. */
const shown = (messages: ChatMessage[], notices = true) =>
  createRows({ account: 'a1', notices })(messages, members).map((row) => {
    if (row.kind === 'note') return row.key.endsWith('time') ? 'time' : row.text
    return row.own ? `[${row.sender.name}]` : row.sender.name
  })

it('a conversation shows the time after more than a minute, whatever came before', () => {
  const start = Date.now() - 3_600_000
  // The second message comes exactly 60,000 ms after the first, which isn't more than the pause;
  // the third comes 60,001 ms after the second and gets a time.
  expect(shown([said('a1', start), said('a2', start + 60_000), said('a2', start + 120_001)])).toEqual([
    'time',
    '[林晓峰]',
    '周敏',
    'time',
    '周敏',
  ])
  const left = { type: 'notification', attach: { type: 'removeTeamMembers', accounts: ['gone', 'a2'] } }
  const messages = [said('a1', start, left), said('gone', start), said('a2', start + 1, { type: 'tip' })]
  expect(shown(messages)).toEqual(['周敏退出群聊'])
  // The last message has no time above it, because the tip 1 ms earlier counts as what came before
  // although it has no row itself.
  expect(shown([...messages, said('a2', start + 2)], false)).toEqual(['周敏'])
})

it.each([
  ['2026-01-01 00:05', '2026-01-01 09:00', '00:05'],
  ['2025-12-31 23:59', '2026-01-01 00:01', '2025-12-31 23:59'],
  ['2026-03-07 08:00', '2026-03-08 08:00', '03-07 08:00'],
  ['2025-03-08 08:00', '2026-03-08 08:00', '2025-03-08 08:00'],
])('%s, read at %s, is %s', (time, now, text) => {
  expect(formatTime(Date.parse(time), now)).toBe(text)
})

// Three significant digits are kept, so 1000 and 1023, still below the next unit, turn into
// exponent notation.
it.each([
  [0, '0 B'],
  [512, '512 B'],
  [1000, '1.00e+3 B'],
  [1023, '1.02e+3 B'],
  [1024, '1.00 KB'],
  [1536, '1.50 KB'],
])('%d bytes are %s', (size, text) => expect(bytesToSize(size)).toBe(text))

// Without a full stop the whole name is taken for the extension, matches no list and gives 'file'.
it.each([
  ['合同.PDF', 'file'],
  ['照片.JPG', 'image'],
  ['看房.m4v', 'video'],
  ['看房.mov', 'file'],
  ['说明', 'file'],
  ['说明.', undefined],
])('%s is sent as %s', (name, kind) => expect(getFileType(name)).toBe(kind))

it('one empty line stays of several', () => {
  expect(cleanLines('一\n\n\n二\n三')).toBe('一\n二\n三')
  expect(cleanLines('\n\n\n')).toBe('\n')
})

it('the last message names its sender, and nobody when there is none', () => {
  expect(previewOf(said('a2', 1, { type: 'file' }), members)).toBe('周敏:[文件]')
  expect(previewOf(said('a2', 1, { type: 'notification' }), members)).toBe('周敏:')
  expect(previewOf(said('gone', 1), members)).toBe('')
  expect(previewOf(undefined, members)).toBe('')
})
