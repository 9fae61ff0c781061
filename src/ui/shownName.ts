/** What an account is called. Members who have just joined haven't told a name yet. */
export const shownName = ({ name, mobile }: { name?: string; mobile?: string } = {}) =>
  name || `用户${mobile ?? ''}`
