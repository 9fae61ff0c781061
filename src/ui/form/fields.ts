/** Fields of the forms that the service defines: progress steps, assets, applications. */
export interface Picture {
  name: ''
  /** Where the uploaded picture lies. */
  url: string
  halfUrl: ''
}

interface FieldRecord {
  id: number | string
  name: string
  /** Placeholder. */
  tips?: string
  isfill?: boolean | number
  /** Marks the fields that carry the outcome of a fixed step. */
  isspecial?: boolean | number
  options?: string[]
  validatetype?: string
}

export type FormField = FieldRecord &
  (
    | { type: 'text' | 'textarea' | 'radio' | 'date'; val: string }
    | { type: 'checkbox'; val: string[] }
    | { type: 'image' | 'moreimage'; val: Picture[] }
    /** A form within the form: it has no row of its own, but its fields are checked. */
    | { type: 'qual'; qual_form?: FormField[]; val?: unknown }
  )
