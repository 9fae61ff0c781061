const matches = (pattern: RegExp) => (text: string) => pattern.test(text)

/** Any number of the right length, as forms accept it. */
export const checkphone = matches(/^1\d{10}$/)
/** A number that can receive an SMS code. */
export const isMobile = matches(/^1[3-9]\d{9}$/)
export const checkemail = matches(/^[a-zA-Z0-9][\w-]+@[a-zA-Z0-9]+\.[a-zA-Z]{2,4}$/)
/** A positive number, at least 1. */
export const checknumberz = matches(/^[1-9]\d*(\.\d+)?$/)
/** A percentage above 0 with at most two decimals. */
export const checkproportion = matches(/^(100|[1-9]\d?|(0|[1-9]\d?)\.\d{1,2})$/)

const isIdentityNumber = matches(
  /^[1-9]\d{5}(19\d\d|20[01]\d)(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/,
)
const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]

/** A mainland identity number, by its structure and its check character (ISO 7064 MOD 11-2). */
export function checkIDCard(text: string) {
  if (!isIdentityNumber(text)) return false
  const sum = weights.reduce((total, weight, place) => total + weight * Number(text[place]), 0)
  return text[17] === '10X98765432'[sum % 11]
}
