import { openOtherApp } from './otherApps'

/** Hands the number to the phone's dialler. */
export function call(number: string) {
  openOtherApp(`tel:${number}`)
}
