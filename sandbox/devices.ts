/*
 * Keeps which account each phone is registered to, with at most one account per phone but several
 * phones per account.
 */
import { records, remove } from './store.ts'

const registered = records<{ device_no: string; account_no: string }>()

/** Which account a phone's notifications are for. */
export const devices = {
  register(device_no: string, account_no: string) {
    // Dropping the old entry first moves the phone to the new account instead of leaving it with
    // two.
    devices.forget(device_no)
    registered.push({ device_no, account_no })
  },
  forget(device_no: string) {
    remove(registered, (device) => device.device_no === device_no)
  },
  of: (account_no: string) =>
    registered.filter((device) => device.account_no === account_no).map(({ device_no }) => device_no),
  ownerOf: (device_no: string) => registered.find((device) => device.device_no === device_no)?.account_no,
}
