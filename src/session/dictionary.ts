import { shallowRef } from 'vue'
import { storage } from '@/platform/storage'
import type { AttributeDictionary } from './attributes'

/** The option lists of forms and filters. Whoever opened before they arrived fills in when they do. */
export const dictionary = shallowRef<AttributeDictionary>(storage.attrs ?? {})

export function keepDictionary(attrs: AttributeDictionary) {
  storage.attrs = dictionary.value = attrs
}
