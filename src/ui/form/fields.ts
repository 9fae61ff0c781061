/** Fields of forms. A page lists its own as `Field`s; the service defines others as `FormField`s. */
import type { Option } from '../select/options'

export interface Picture {
  name: ''
  /** Where the uploaded picture lies. */
  url: string
  halfUrl: ''
}

/** One row of a form: what it is called, how it is entered, and what has to be true of it. */
export interface Field<Values extends object = Record<string, unknown>> {
  /** Where its value lies in the form's values. */
  key: keyof Values & string
  label: string
  /**
   * What is entered, and the value that it makes: a text for "text", "textarea", "date" (YYYY-MM-DD), "radio"
   * and "choice" (or the option's own value), a list for "checkbox" and the pictures, true or false for "switch".
   * A "choice" has all its options in sight; "radio" is for long lists.
   */
  type: 'text' | 'textarea' | 'radio' | 'choice' | 'checkbox' | 'date' | 'image' | 'moreimage' | 'switch'
  keyboard?: 'tel' | 'digit' | 'number' | 'email'
  placeholder?: string
  /** Stands after what is typed. */
  unit?: string
  /** What a switch turns on. */
  hint?: string
  /** Explains the row below it. */
  note?: string
  /** A phone number that can be called from the row. */
  calls?: boolean
  options?: Option[]
  /** How many characters, choices or pictures there may be. */
  most?: number
  /** Refuses a choice too many in words of its own. */
  surplus?: string
  /** The first and the last day of a date. */
  min?: string
  max?: string
  /** The day that is offered while there is none; else today. */
  offered?: string
  /** Can't be left out. A text says so in its own words. */
  required?: boolean | string
  isShown?: (values: Values) => boolean
  /** What is wrong with a value that isn't empty, in the words that the user reads. */
  check?: (values: Values) => string | undefined | false
}

interface FieldRecord {
  id: number | string
  name: string
  /** Placeholder. */
  tips?: string
  isfill?: boolean | number
  /** What the customer enters is checked. */
  iscus?: boolean | number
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
