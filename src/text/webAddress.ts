/** The address if it is one of the web, or of a file chosen on this device: others may act when opened. */
export const webAddress = (address: string | undefined) =>
  address && /^(https?|blob):/i.test(address) ? address : undefined
