import { attributionFields, type ShareAttribution } from '@/platform/records'

const needed = ['share_store_no', 'share_id', 'share_account_no', 'share_prefix'] as const

/** Who has shared the page, by its parameters. One who isn't fully named is nobody: all fields are empty. */
export function sharerIn(params: Partial<ShareAttribution>) {
  const isNamed = needed.every((field) => params[field])
  return Object.fromEntries(attributionFields.map((field) => [field, (isNamed && params[field]) || '']))
}
