import { afterEach, expect, test, vi } from 'vitest'
import { settings } from '@/app/settings'
import { crypt } from './crypt'

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllEnvs()
})

const samples = [
  '',
  'a',
  '~~~~~~', // gives "+" in Base64
  '100% + 1 = ? / & #',
  JSON.stringify({ prefix: 'broker', ffp_no: 'F1', store_no: 'S1', path: '/pages/home/index', params: '{}' }),
  '张三的店铺，欢迎光临 🏠',
]

test('every index character brings every text back', () => {
  for (let index = 0; index < 65; index++) {
    vi.spyOn(Math, 'random').mockReturnValue((index + 0.5) / 65)
    for (const text of samples) {
      const token = crypt.encrypt(text)
      expect(decodeURIComponent(token)[0]).toBe(settings.scramblerAlphabet[index])
      expect(token).toMatch(/^[\w%-]+$/)
      expect(crypt.decode(token)).toBe(text)
    }
  }
})

test('random texts come back', () => {
  const characters = Array.from('abcXYZ019 -_.!~*\'()%"{}:,/?&=+\n中文房产贷款é🏠')
  for (let round = 0; round < 2000; round++) {
    const text = Array.from(
      { length: round % 60 },
      () => characters[Math.floor(Math.random() * characters.length)],
    )
    expect(crypt.decode(crypt.encrypt(text.join('')))).toBe(text.join(''))
  }
})

test.each(['', '*abc', '中文', '%'])('refuses the foreign text %j', (token) => {
  expect(() => crypt.decode(token)).toThrow()
})

test('another key does not open the text', () => {
  const token = crypt.encrypt('{"prefix":"broker"}', 'one_key')
  expect(crypt.decode(token, 'one_key')).toBe('{"prefix":"broker"}')
  let opened = ''
  try {
    opened = crypt.decode(token, 'other_key')
  } catch {
    // A wrong key may also fail outright.
  }
  expect(opened).not.toBe('{"prefix":"broker"}')
})

test('opens what another system scrambled with the same alphabet and key', async () => {
  vi.stubEnv('VITE_SCRAMBLER_ALPHABET', 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789=+-')
  vi.stubEnv('VITE_SCRAMBLER_KEY', 'first_second_third')
  vi.resetModules()
  const { crypt: fixed } = await import('./crypt')
  for (const token of [
    'ArEQk824UMZng8C2j%2BEHWA0FluV41vDIkDVFj9134wy3zBkHb%3D5pYuWrVvlDg',
    'NHUgI4CFxLqIbXTX47RRyAWXgKjYL8BSBA2YvKDYL8xSB%3DGXmMY7r7SFk94Ts',
    '-6DRn5I7jLaqdOFFiAHEoDDEmxSK4%3DCJnAnIy8261C1GyCnEtBIoZxT9Y%3DkEj',
  ]) {
    expect(fixed.decode(token)).toBe('{"name":"张三~"}')
  }
})
