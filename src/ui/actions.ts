/** What can be done with a record, as cards, bars and menus offer it. */
export interface Action {
  text: string
  run: () => unknown
  icon?: string
  /** What most people want to do here. */
  main?: boolean
}
