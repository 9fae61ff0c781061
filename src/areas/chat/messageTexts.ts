/** How the parts of a conversation are put into words. */
import dayjs, { type ConfigType } from 'dayjs'
import type { ChatMessage } from '@/platform/messaging'
import type { TeamRecord } from '@/platform/records'
import { mediaTexts } from '@/session/conversations'

export type Members = NonNullable<TeamRecord['members_info']>

/** What stands above a message after a pause. */
export function formatTime(time: number, now?: ConfigType) {
  const [at, today] = [dayjs(time), dayjs(now)]
  if (at.isSame(today, 'day')) return at.format('HH:mm')
  return at.format(at.isSame(today, 'year') ? 'MM-DD HH:mm' : 'YYYY-MM-DD HH:mm')
}

const units = ['B', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB']

export function bytesToSize(size: number) {
  if (!size) return '0 B'
  const unit = Math.floor(Math.log(size) / Math.log(1024))
  return `${(size / 1024 ** unit).toPrecision(3)} ${units[unit]}`
}

/** The conversation list shows it as the team's last message. */
export function previewOf(message: ChatMessage | undefined, members: Members) {
  const name = message && members[message.from]?.name
  return name ? `${name}:${message.type === 'text' ? message.body : (mediaTexts[message.type] ?? '')}` : ''
}

/** Of several empty lines in a row one stays. */
export const cleanLines = (text: string) => text.replace(/\n{2,}/g, '\n')

const extensions: Record<'image' | 'video', string[]> = {
  image: ['png', 'jpg', 'jpeg', 'bmp', 'gif', 'webp'],
  video: ['mp4', 'm4v'],
}

/** Undefined for a name that ends in a full stop. */
export function getFileType(name: string) {
  const extension = name.slice(name.lastIndexOf('.') + 1).toLowerCase()
  if (!extension) return undefined
  return (['image', 'video'] as const).find((kind) => extensions[kind].includes(extension)) ?? 'file'
}
