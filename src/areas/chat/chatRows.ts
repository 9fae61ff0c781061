/** A conversation as it is read: messages with their senders, times after a pause, comings and goings. */
import type { ChatMessage } from '@/platform/messaging'
import type { TeamMember } from '@/platform/records'
import { mediaTexts } from '@/session/conversations'
import { formatTime, type Members } from './messageTexts'

export type ChatRow =
  | { key: string; kind: 'note'; text: string }
  | { key: string; kind: 'message'; message: ChatMessage; sender: TeamMember; own: boolean }

const pause = 60_000
const changes: Record<string, string> = { addTeamMembers: '加入群聊', removeTeamMembers: '退出群聊' }

const isShown = ({ type }: ChatMessage) => type === 'text' || type in mediaTexts

function noticesOf({ idClient, attach }: ChatMessage, members: Members): ChatRow[] {
  const change = changes[attach?.type ?? '']
  if (!change) return []
  return (attach?.accounts ?? [])
    .filter((account) => members[account])
    .map((account) => ({
      key: `${idClient} ${account}`,
      kind: 'note',
      text: `${members[account]!.name}${change}`,
    }))
}

/** Whether the time stands above a message: after a pause, whatever came before. */
const isLabelled = (message: ChatMessage, before?: ChatMessage) =>
  isShown(message) && (!before || message.time - before.time > pause)

interface Reader {
  /** The user's own messaging account. */
  account?: string
  /** Shows who came and went. */
  notices: boolean
}

/** Who isn't a member of the team any more isn't shown either. */
function rowsOf(
  message: ChatMessage,
  labelled: boolean,
  members: Members,
  { account, notices }: Reader,
): ChatRow[] {
  const { idClient, time, type, from } = message
  if (type === 'notification') return notices ? noticesOf(message, members) : []
  const sender = members[from]
  if (!isShown(message) || !sender) return []
  const row: ChatRow = { key: idClient, kind: 'message', message, sender, own: from === account }
  return labelled ? [{ key: `${idClient} time`, kind: 'note', text: formatTime(time) }, row] : [row]
}

/** A long conversation changes by one message at a time: what was said before keeps its rows. */
export function createRows(reader: Reader) {
  let known = new WeakMap<ChatMessage, { labelled: boolean; rows: ChatRow[] }>()
  let knownMembers: Members | undefined

  return (messages: ChatMessage[], members: Members, before?: ChatMessage): ChatRow[] => {
    if (members !== knownMembers) known = new WeakMap()
    knownMembers = members
    const all: ChatRow[] = []
    for (const message of messages) {
      const labelled = isLabelled(message, before)
      before = message
      let entry = known.get(message)
      if (entry?.labelled !== labelled) {
        entry = { labelled, rows: rowsOf(message, labelled, members, reader) }
        known.set(message, entry)
      }
      for (const row of entry!.rows) all.push(row)
    }
    return all
  }
}
