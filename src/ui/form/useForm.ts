import { inject, provide, ref, toValue, watch, type InjectionKey, type MaybeRefOrGetter, type Ref } from 'vue'
import { isMadeSince, serviceTime, type Dated } from '@/service/clock'
import { ShownError } from '@/service/errors'
import { busy, confirm, toast, type Question } from '@/shell/dialogs'
import { oneAtATime } from '@/shell/oneAtATime'
import { usePage } from '@/shell/page'
import type { Fault } from './checkFields'
import type { Attempt, Draft } from './drafts'
import type { Pictures } from './usePictures'

export interface FormOptions<Values extends object> {
  /** What the user edits: one reactive record or list. Undefined while it is being loaded. */
  values: MaybeRefOrGetter<Values | undefined>
  /** The first thing that is wrong. The user reads it, and its row comes into view and is marked. */
  check?: () => Fault | undefined
  /** Asked before the form is sent; after a failure it is still there, for another try. */
  question?: () => string | Question | Promise<string>
  /** Resolves with whether the service has taken it. */
  send: () => Promise<boolean>
  /**
   * Where sending makes a new record: whether one has come of `sent`. Asked before the next try when a reply got lost,
   * since the record may be there all the same. Older ones like it, for which `isNew` doesn't hold, are others.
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
  const { check, question, send, isThere, sending = '处理中', uploads, draft } = options
  const fault = ref<Fault>()
  provide(faultKey, fault)

  // A form may show one record after another; each has an untouched state of its own.
  const untouched = new WeakMap<Values, string>()
  const current = () => toValue(options.values)
  const settle = (values = current()) => values && untouched.set(values, JSON.stringify(values))
  const begin = (values?: Values) => {
    fault.value = undefined
    if (values && !untouched.has(values)) settle(values)
  }
  watch(current, begin, { immediate: true, flush: 'sync' })
  const isEdited = () => {
    const values = current()
    return !!values && untouched.get(values) !== JSON.stringify(values)
  }
  if (!draft) usePage().guard(isEdited)

  const cover = (work: () => Promise<boolean>) => (sending ? busy(sending, work) : work())
  /** The last sending of each record, while nobody knows whether it has arrived. */
  const attempts = new WeakMap<Values, Attempt<Values>>()
  function note(values: Values, last?: Attempt<Values>) {
    if (draft) draft.write({ attempt: last })
    else if (last) attempts.set(values, last)
    else attempts.delete(values)
  }
  async function makeOnce(find: NonNullable<typeof isThere>) {
    const values = current()!
    const text = JSON.stringify(values)
    const last = draft ? draft.read()?.attempt : attempts.get(values)
    if (last && (await cover(() => find(last.values, (record) => isMadeSince(record, last.time))))) {
      const isSame = JSON.stringify(last.values) === text
      const again = await confirm({
        message: `刚才的提交可能已经成功：已有一条相同的记录${isSame ? '' : '，但不含之后的修改'}。仍要再提交一次吗？`,
        confirmText: '再次提交',
        cancelText: '不再提交',
      })
      if (!again) return true
    }
    note(values, { values: JSON.parse(text) as Values, time: serviceTime() })
    try {
      const sent = await cover(send)
      note(values)
      return sent
    } catch (failure) {
      // What the service has refused in words isn't there.
      if (failure instanceof ShownError && failure.reason) note(values)
      throw failure
    }
  }
  const attempt = () => (isThere ? makeOnce(isThere) : cover(send))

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
    if (sent) settle()
    return sent
  })
  /** Resolves with whether the form has been sent. */
  const save = async () => (await sendOnce()) ?? false
  return { save, isEdited }
}
