import { isMissing } from './missing'

/** Words of one list, as a sentence has them. What is empty is left out. */
export const listed = (words: readonly unknown[] | null | undefined) =>
  (words ?? []).filter((word) => !isMissing(word)).join('、')
