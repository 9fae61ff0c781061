import { computed, onUnmounted, shallowReactive, shallowRef } from 'vue'
import type { ChatMessage } from '@/platform/messaging'
import { inBackground } from '@/service/inBackground'
import { nim } from '@/session/conversations'
import { listen } from '@/shell/events'
import { dropArrived, outbox } from './outbox'

const pageSize = 15

/** The messages of one team, oldest first: what has been read of its history, and what comes in meanwhile. */
export function useConversation(tid: string, { recalls = true } = {}) {
  const received = shallowRef<ChatMessage[]>([])
  /** Each message is told of several times, and a recalled one may be told of once more. */
  const seen = shallowReactive(new Set<string>())
  let complete = false
  let reading = false

  const isNew = ({ idClient }: ChatMessage) => !seen.has(idClient)
  function take(messages: ChatMessage[]) {
    const fresh = messages.filter(isNew)
    for (const { idClient } of fresh) seen.add(idClient)
    return fresh
  }

  async function readPage(before?: ChatMessage) {
    const page = { endTime: before?.time ?? 0, lastMsgId: before?.idServer, limit: pageSize }
    const messages = (await nim()?.history(tid, page)) ?? []
    dropArrived(messages)
    return messages
  }

  /** One request at a time. Without a connection nothing is asked: there will be a call when it stands. */
  async function read(work: () => Promise<void>) {
    if (!tid || reading || !nim()) return
    reading = true
    try {
      await work()
    } catch (failure) {
      // Scrolling to the top asks again.
      console.warn('History not read:', failure)
    } finally {
      reading = false
    }
  }

  const readOlder = () =>
    read(async () => {
      if (complete) return
      const page = await readPage(received.value[0])
      received.value = [...take(page).reverse(), ...received.value]
      complete = page.length < pageSize
    })

  /** After an interruption: what has come in meanwhile, however much it is, and what has been taken back. */
  const catchUp = () =>
    read(async () => {
      const known = received.value
      const recent: ChatMessage[] = []
      let page: ChatMessage[]
      do {
        page = await readPage(recent.at(-1))
        recent.push(...page)
      } while (page.length === pageSize && page.every(isNew))
      const since = page.length < pageSize ? 0 : page.at(-1)!.time
      const there = new Set(recent.map(({ idClient }) => idClient))
      const recalled = new Set(
        recalls ? known.filter(({ idClient, time }) => time > since && !there.has(idClient)) : [],
      )
      received.value = [
        ...received.value.filter((message) => !recalled.has(message)),
        ...take(recent).reverse(),
      ].sort((a, b) => a.time - b.time)
    })

  const remove = (idClient: string) => {
    received.value = received.value.filter((message) => message.idClient !== idClient)
  }

  const stops = [
    listen('initlo', () => inBackground(received.value.length || complete ? catchUp() : readOlder())),
    listen('msg_list_push', ({ res }) => {
      if (res.to !== tid || !take([res]).length) return
      // What was sent from here is still at hand.
      const attach = outbox.find(({ idClient }) => idClient === res.idClient)?.attach ?? res.attach
      received.value = [...received.value, { ...res, attach }]
    }),
    listen('msg_recall', ({ tid: team, idClient }) => {
      if (recalls && team === tid) remove(idClient)
    }),
  ]
  onUnmounted(() => stops.forEach((stop) => stop()))
  inBackground(readOlder())

  /** On their way, and not told of yet by the service. */
  const leaving = computed(() => outbox.filter((message) => message.to === tid && isNew(message)))
  return { received, leaving, readOlder, remove }
}
