import { ShownError } from './errors'

/** For work that the user isn't waiting for: its failure is no news. */
export function inBackground(work: Promise<unknown>) {
  work.catch((failure) => {
    if (!(failure instanceof ShownError)) console.warn('In the background:', failure)
  })
}
