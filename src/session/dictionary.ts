import { shallowRef } from 'vue'
import { storage } from '@/platform/storage'
import { hourse_Aapi_s, NetworkError } from '@/service/api'
import { getattr, type AttributeDictionary } from './attributes'

/** The option lists of forms and filters. Whoever opened before they arrived fills in when they do. */
export const dictionary = shallowRef<AttributeDictionary>(storage.attrs ?? {})

// prettier-ignore
const dictionaryCategories = [
  'new', 'new_build', 'new_sale', 'new_structs', 'store_base', 'base', 'sale', 'sale_ec', 'sale_follow', 'promo',
  'order', 'find', 'account',
]

/** The option lists of forms and filters, kept as `attrs`. */
export async function loadAttributes() {
  const { attrs, periods } = await getattr(async (page) => {
    const query = { style: 1, cate_slug: dictionaryCategories, per_page: 50, page }
    return (await hourse_Aapi_s.login_getattr(query)).data
  })
  // An empty answer must not take the place of a good dictionary.
  if (Object.keys(attrs).length) storage.attrs = dictionary.value = attrs
  Object.assign(storage, periods)
}

/** For forms that can't read a record without the option lists. */
export async function needDictionary() {
  if (!Object.keys(dictionary.value).length) await loadAttributes()
  if (!Object.keys(dictionary.value).length) throw new NetworkError('No option lists', '加载失败，请稍后重试')
  return dictionary.value
}
