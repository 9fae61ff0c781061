/**
 * For answers that may come in another order than they were asked for. Each call makes those before it old, and gives
 * a function that tells whether its own is still the newest:
 *
 *     const begin = newest()
 *     const isNewest = begin()
 *     const found = await search(text)
 *     if (isNewest()) results.value = found
 */
export function newest() {
  let latest = 0
  return () => {
    const mine = ++latest
    return () => mine === latest
  }
}
