export function power_button(slug: string, permissions?: readonly string[] | null) {
  return permissions?.some((permission) => permission === '*' || permission === slug) ?? false
}

/** Whether a role with this `data_scope` may switch its lists between all records and its own. */
export const mayChooseScope = (data_scope: unknown) =>
  [0, 1, 2, 4, 5, 6].some((scope) => scope === data_scope)
