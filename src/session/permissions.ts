export function power_button(slug: string, permissions?: readonly string[] | null) {
  return permissions?.some((permission) => permission === '*' || permission === slug) ?? false
}

/** Whether a role with this `data_scope` may switch its lists between all records and its own. */
export const mayChooseScope = (data_scope: unknown) =>
  [0, 1, 2, 4, 5, 6].some((scope) => scope === data_scope)

/**
 * Gives each item the actions that its row shows as buttons (`arrBtn`) and those behind "更多" (`arrBtnShow`).
 * `fits` hides actions that make no sense for the item.
 */
export function sulgBtn<Item extends object, Button extends { slug: string }, Context>(
  items: Item[],
  buttons: readonly Button[],
  context: Context,
  permissions: readonly string[] | null | undefined,
  fits: (item: Item, slug: string, context: Context) => boolean,
) {
  const granted = buttons.filter(({ slug }) => power_button(slug, permissions))
  for (const item of items) {
    const allowed = granted.filter(({ slug }) => fits(item, slug, context))
    // "更多" with a single action behind it would take the place of that action.
    const shown = allowed.length === 3 ? 3 : 2
    Object.assign(item, { arrBtn: allowed.slice(0, shown), arrBtnShow: allowed.slice(shown) })
  }
  return items as (Item & { arrBtn: Button[]; arrBtnShow: Button[] })[]
}
