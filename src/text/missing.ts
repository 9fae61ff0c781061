/** Whether a value tells nothing. 0 and "no" are answers. */
export const isMissing = (value: unknown) =>
  value === undefined || value === null || value === '' || Number.isNaN(value)
