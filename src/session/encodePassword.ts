import { Base64 } from 'js-base64'
import { settings } from '@/app/settings'

/** A typed password as it travels. It may hold any characters, so that the browser's own Base64 doesn't do. */
export const encodePassword = (typed: string) => Base64.encode(typed + settings.passwordSuffix)
