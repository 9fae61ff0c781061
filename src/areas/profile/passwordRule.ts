const kinds = [/[A-Z]/, /[a-z]/, /[0-9]/, /[^A-Za-z0-9]/]

/** 8 to 30 characters of at least three kinds: capitals, small letters, digits, and whatever else there is. */
export const isSafePassword = (password: string) =>
  /^.{8,30}$/s.test(password) && kinds.filter((kind) => kind.test(password)).length >= 3
