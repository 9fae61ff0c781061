import { Aapi_s, ShownError, type Response } from '@/service/api'
import { dataOf, perform } from '@/service/succeeded'
import { busy } from '@/shell/dialogs'
import { toCase, type CaseRecord } from './caseRecord'

/**
 * Takes a case from one list to another, with a note why. The answer to an earlier try may have got lost: after a
 * refusal it is done if the case has the note by now, and has moved since `work` was read: notes may repeat.
 */
export async function moveCase(
  work: CaseRecord,
  kind: keyof CaseRecord['notes'],
  note: string,
  send: () => Promise<Response>,
) {
  try {
    if (await perform(send)) return true
  } catch (failure) {
    if (!(failure instanceof ShownError) || failure.expired) throw failure
  }
  const reply = await busy('处理中', () => Aapi_s.work_details(work.work_no))
  const { notes, update_time } = toCase(dataOf(reply)?.work_info)
  return notes[kind] === note.trim() && update_time !== work.update_time
}
