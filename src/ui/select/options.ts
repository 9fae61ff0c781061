/** Something to choose: what the user reads, and what the form keeps. A text is both. */
export type Option<Value extends string | number = string | number> = string | { text: string; value: Value }

export const toOption = (option: Option) =>
  typeof option === 'string' ? { text: option, value: option } : option

/** For forms that keep the position of the chosen text. */
export const byPosition = (texts: readonly string[] = []) => texts.map((text, value) => ({ text, value }))
