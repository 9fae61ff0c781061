/*
 * Calls the sandbox through the test client to check what strangers get from a house's page and
 * when a viewing can be booked.
 */
import { expect, it } from 'vitest'
import { dayFromNow } from '../store.ts'
import { useSandbox } from '../testClient.ts'

const { call, tokenOf } = useSandbox()

it.each(['/secondhourse/api', '/renthourse/api'])(
  'shows strangers the house at %s but neither its owner nor its door',
  async (base) => {
    // The whole answer is searched as one string, so a secret is caught at any depth; the
    // community's name proves that a house was really shown.
    const shown = JSON.stringify((await call('GET', `${base}/home/1/show`)).data)
    expect(shown).toContain('锦业华庭')
    for (const secret of ['13902911037', '王建国', 'floor_number']) expect(shown).not.toContain(secret)
    // The one that is still being entered has no page.
    expect((await call('GET', `${base}/home/25/show`)).code).toBe('0000000')
  },
)

it('lets somebody book under a number that is theirs', async () => {
  const booking = { name: '钱先生', mobile: '13912345678', see_cycle_date: dayFromNow(0) }
  const book = async (more: object, token = '') =>
    (await call('POST', '/renthourse/api/my/see/1', { ...booking, ...more }, token)).code
  // The order matters: the same code is refused until one has been requested for this mobile. The
  // last booking sends no code and relies on the member's token instead.
  expect(await book({ sms_code: '123456' })).toBe('4220002')
  await call('POST', '/tools/api/sms/code', { type: 'see', mobile: booking.mobile })
  expect(await book({ sms_code: '123456' })).toBe('2000000')
  expect(await book({ see_cycle_date: dayFromNow(-1) })).toBe('4220000')
  expect(await book({ mobile: '13800000007' }, await tokenOf('member'))).toBe('2000000')
})
