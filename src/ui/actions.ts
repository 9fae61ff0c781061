/** What can be done with a record, as cards, bars and menus offer it. */
export interface Action {
  text: string
  run: () => unknown
  icon?: string
  /** In place of an icon: somebody's portrait. Empty for one who has none. */
  portrait?: string
  /** What most people want to do here. */
  main?: boolean
  /** Takes something away. */
  danger?: boolean
  /** Has a button of its own and takes no other's place. */
  inSight?: boolean
}

/** Of the actions that a row allows, those that it shows as buttons (`arrBtn`) and those behind 更多 (`arrBtnShow`). */
export function sulgBtn<Button>(allowed: readonly Button[]) {
  // 更多 with a single action behind it would take the place of that action.
  const shown = allowed.length === 3 ? 3 : 2
  return { arrBtn: allowed.slice(0, shown), arrBtnShow: allowed.slice(shown) }
}
