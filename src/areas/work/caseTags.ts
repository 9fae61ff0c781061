/** The tags of a case: up to three, and a level always comes first. */
import { levels } from '@/ui/case/caseLevels'

export const longestTag = 4
const most = 3

/** The case's tags after one was chosen; undefined when there is no room for it. */
export function withTag(tags: string[], chosen: string): string[] | undefined {
  if (tags.includes(chosen)) return tags
  if (levels.includes(chosen)) return [chosen, ...tags.slice(1)]
  return tags.length < most ? [...tags, chosen] : undefined
}
