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

export const isShown = ({ type }: ChatMessage) => type === 'text' || type in mediaTexts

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

/** Who isn't a member of the team any more isn't shown either. */
export function chatRows(
  messages: ChatMessage[],
  members: Members,
  { account, notices }: { account?: string; notices: boolean },
): ChatRow[] {
  return messages.flatMap((message, index): ChatRow[] => {
    const { idClient, time, type, from } = message
    if (type === 'notification') return notices ? noticesOf(message, members) : []
    const sender = members[from]
    if (!isShown(message) || !sender) return []
    const row: ChatRow = { key: idClient, kind: 'message', message, sender, own: from === account }
    const before = messages[index - 1]
    if (before && time - before.time <= pause) return [row]
    return [{ key: `${idClient} time`, kind: 'note', text: formatTime(time) }, row]
  })
}
