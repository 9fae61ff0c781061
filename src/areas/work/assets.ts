/** What a customer owns and can prove, by the kinds that the back office has defined. */
import type { FormField } from '@/ui/form/fields'

export interface AssetKind {
  id: number | string
  name: string
  /** 1: holds several entries. */
  type: number | string
  content: FormField[]
}

type Stored = { val?: unknown } | unknown[]
export interface StoredAssets extends AssetKind {
  /** The entries by their number, counted from 1, each with its values by the fields' ids. */
  val?: Record<string, Record<string, Stored>> | null
}

export const holdsSeveral = ({ type }: AssetKind) => Number(type) === 1

/** The stored entries of a kind, each as a filled form. */
export const entriesOf = ({ content, val }: StoredAssets) =>
  Object.entries(val ?? {}).map(([order, values]) => ({
    order: Number(order),
    fields: content.map((field) => {
      const stored = values[field.id]
      return { ...field, val: Array.isArray(stored) ? stored : stored?.val } as FormField
    }),
  }))
