import { inject, provide, ref, toValue, watch, type InjectionKey, type MaybeRefOrGetter, type Ref } from 'vue'
import { isMadeSince, serviceTime, type Dated } from '@/service/clock'
import { ShownError } from '@/service/errors'
import { busy, choose, confirm, toast, type Question } from '@/shell/dialogs'
import { oneAtATime } from '@/shell/oneAtATime'
import { usePage } from '@/shell/page'
import type { Fault } from './checkFields'
import type { Draft } from './drafts'
import { isSame, isUntouched, settle, statesOf } from './knownStates'
import { mergeChanges } from './mergeChanges'
import type { Pictures } from './usePictures'

export interface FormOptions<Values extends object> {
  /** What the user edits: one reactive record or list. Undefined while it is being loaded. */
  values: MaybeRefOrGetter<Values | undefined>
  /** The first thing that is wrong. The user reads it, and its row comes into view and is marked. */
  check?: () => Fault | undefined
  /** Asked before the form is sent; after a failure it is still there, for another try. */
  question?: () => string | Question | Promise<string>
  /**
   * Where an existing record is changed: how it is now. `send` gets that with the user's changes, so that what
   * colleagues have changed meanwhile stays.
   */
  latest?: () => Promise<Values | undefined>
  /** Fields of which none makes sense without the others: all are the user's, or none is. */
  together?: readonly (readonly (keyof Values)[])[]
  /** Resolves with whether the service has taken it. */
  send: (values: Values) => Promise<boolean>
  /**
   * Where sending makes a new record: whether one has come of `sent`. Asked before the next try when a reply got lost,
   * since the record may be there all the same. Older ones like it, for which `isNew` doesn't hold, are others.
   * The texts of `sent` are trimmed.
   */
  isThere?: (sent: Values, isNew: (record: Dated) => boolean) => Promise<boolean>
  /** Covers the screen meanwhile, unless it is empty. */
  sending?: string
  /** Pictures on their way, which are waited for. */
  uploads?: Pick<Pictures, 'settled'>
  /** Where the page keeps every change, so that leaving loses nothing. */
  draft?: Draft<Values>
}

const faultKey: InjectionKey<Ref<Fault | undefined>> = Symbol('fault')
/** What the user was last told to mend in the form around a row. */
export const useFault = () => inject(faultKey, () => ref<Fault>(), true)

/**
 * A form from the first key to the reply. It is sent once, however often the button is tapped, and can be sent
 * again after any failure. A page asks before it is left with changes that no draft keeps.
 */
export function useForm<Values extends object>(options: FormOptions<Values>) {
  const { check, question, latest, together, send, isThere, sending = '处理中', uploads, draft } = options
  const fault = ref<Fault>()
  provide(faultKey, fault)

  // A form may show one record after another; each has states of its own.
  const current = () => toValue(options.values)
  const begin = (values?: Values) => {
    fault.value = undefined
    if (values) statesOf(values)
  }
  watch(current, begin, { immediate: true, flush: 'sync' })
  const isEdited = () => !!current() && !isUntouched(current()!)
  if (!draft) usePage().guard(isEdited)

  const cover = <T>(work: () => Promise<T>) => (sending ? busy(sending, work) : work())

  async function sendChanges(values: Values) {
    const states = statesOf(values)
    const now = await latest?.()
    if (latest && !now) return false
    const note = (next: typeof states) => {
      const copies = settle(values, next)
      if (draft?.read()) draft.write({ states: copies })
    }
    // Noted first: the app may end before the answer comes.
    note([...states, { values, time: serviceTime() }])
    try {
      const sent = await send(now ? mergeChanges(now, states, values, together) : values)
      note(states)
      return sent
    } catch (failure) {
      // What the service has refused in words isn't there.
      if (failure instanceof ShownError && failure.reason) note(states)
      throw failure
    }
  }

  async function attempt() {
    const values = current()!
    const { values: last, time } = statesOf(values).at(-1)!
    if (isThere && time && (await cover(() => isThere(last, (record) => isMadeSince(record, time))))) {
      const later = isSame(last, values) ? '' : '，但不含之后的修改'
      const question = `刚才的提交可能已经成功：已有一条相同的记录${later}。仍要再提交一次吗？`
      const answer = await choose(['再次提交', '不再提交'], question)
      // Who merely closes the question is still at the form.
      if (answer) return answer === 1
    }
    return cover(() => sendChanges(values))
  }

  const sendOnce = oneAtATime(async () => {
    if (uploads && !(await uploads.settled())) return false
    fault.value = check?.()
    if (fault.value) {
      toast(fault.value.text)
      return false
    }
    const asked = await question?.()
    const sent = asked
      ? await confirm({ ...(typeof asked === 'string' ? { message: asked } : asked), attempt })
      : await attempt()
    // With a draft, sending may merely mean that a section is complete.
    if (sent && !draft) settle(current()!)
    return sent
  })
  /** Resolves with whether the form has been sent. */
  const save = async () => (await sendOnce()) ?? false
  /** Asks before another record takes the place of one that isn't saved. */
  const maySwitch = async () => !isEdited() || confirm('填写的内容还没有保存，确定切换吗？')
  return { save, isEdited, maySwitch }
}
