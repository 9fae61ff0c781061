/** What app and service have agreed on. */

/** Sign-in pages append this to the typed password before they encode it. */
export const passwordSuffix = ',hvr'

/** The one SMS code that the sandbox "sends". */
export const smsCode = '123456'

export const hotline = '400-820-6060'

export const sessionSeconds = 7 * 24 * 3600
