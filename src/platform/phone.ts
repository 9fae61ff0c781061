/** Hands the number to the phone's dialler. */
export function call(number: string) {
  location.href = `tel:${number}`
}
