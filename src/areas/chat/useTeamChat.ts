import { computed, onUnmounted, shallowRef, type Ref } from 'vue'
import type { ChatMessage } from '@/platform/messaging'
import { saveAndOpen } from '@/platform/openFile'
import { tenantStorage } from '@/platform/storage'
import { Aapi_s } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { message as teams } from '@/session/conversations'
import { toast } from '@/shell/dialogs'
import { emit, listen } from '@/shell/events'
import { usePage } from '@/shell/page'
import { jeepRouter } from '@/shell/router'
import { webAddress } from '@/text/webAddress'
import { viewPictures } from '@/ui/viewPictures'
import { createRows } from './chatRows'
import type { Members } from './messageTexts'
import { useConversation } from './useConversation'

export interface ChatParams {
  tid: string
  type: string
  work_no: string
  work_type: string
}

/** What every chat page does: shows a team's messages, opens what came with them, and counts them as read. */
export function useTeamChat(
  tid: string,
  { members, full }: { members: Ref<Members>; /** With comings, goings and recalls. */ full: boolean },
) {
  const page = usePage()
  const conversation = useConversation(tid, { recalls: full })
  /** Known once the messaging service is connected: right after a sign-in that comes later than the page. */
  const account = shallowRef(tenantStorage.yx_token?.accid ?? '')
  onUnmounted(listen('initlo', () => void (account.value = tenantStorage.yx_token?.accid ?? '')))
  const toRows = computed(() => createRows({ account: account.value, notices: full }))
  const { received, leaving } = conversation
  // Apart, so that a message on its way doesn't lead through thousands of others at each of its steps.
  const receivedRows = computed(() => toRows.value(received.value, members.value))
  const rows = computed(() => [
    ...receivedRows.value,
    ...toRows.value(leaving.value, members.value, received.value.at(-1)),
  ])

  async function markRead() {
    if (!tid) return
    teams.message_read(tid)
    await Aapi_s.read_team(tid)
    emit('update_unread', { msg: '' })
  }
  page.onHide(() => inBackground(markRead()))
  page.onUnload(() => inBackground(markRead()))

  async function open({ idClient, type, attach }: ChatMessage) {
    if (type === 'image') {
      const pictures = [...received.value, ...leaving.value].filter((one) => one.type === 'image')
      const addresses = pictures.map((one) => one.attach?.url ?? '')
      return viewPictures(
        addresses,
        pictures.findIndex((one) => one.idClient === idClient),
      )
    }
    const url = webAddress(attach?.url)
    if (!url) return toast('文件地址有误')
    if (type === 'video') return jeepRouter.navigateTo('/subpkgs/message/nvideo', { url })
    try {
      await saveAndOpen(url, attach?.name ?? '', () => toast('文件已保存到手机', 2000))
    } catch (failure) {
      console.warn('File not opened:', failure)
    }
  }

  return { ...conversation, account, rows, open }
}
