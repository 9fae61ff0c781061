import { expect, test } from 'vitest'
import { withTag } from './caseTags'

test.each([
  [['意向客户', 'A'], '重要客户', ['重要客户', 'A']],
  [['A', 'B'], '无效客户', ['无效客户', 'B']],
  [['意向客户', 'A', 'B'], 'C', undefined],
  [['意向客户', 'A', 'B'], '重要客户', ['重要客户', 'A', 'B']],
  [['A'], 'A', ['A']],
  [[], '意向客户', ['意向客户']],
])('%j and %s', (tags, chosen, wanted) => expect(withTag(tags, chosen)).toEqual(wanted))
