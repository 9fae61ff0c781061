import type { Response } from '@/service/api'
import { ShownError } from '@/service/errors'
import { perform } from '@/service/succeeded'
import { confirm, type Question } from '@/shell/dialogs'

/**
 * Asks, and changes a record of the list. Colleagues work on the same records: also after a refusal the list shows
 * how things stand. Only where no answer came does the question stay, for another try. Resolves with whether the
 * service has made the change.
 */
export async function changeRow(
  list: { refresh(): Promise<void> },
  question: Omit<Question, 'attempt'>,
  send: () => Promise<Response>,
  run: typeof perform = perform,
): Promise<boolean> {
  let made = false
  const attempt = async () => {
    try {
      made = await run(send)
    } catch (failure) {
      if (!(failure instanceof ShownError) || failure.expired) throw failure
    }
  }
  if (await confirm({ ...question, attempt })) void list.refresh()
  return made
}
