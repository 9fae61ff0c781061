import { Base64 } from 'js-base64'
import { md5 } from 'js-md5'
// Named by its file, since the sandbox uses this module as it stands.
import { settings } from '../app/settings.ts'

// Web host and service scramble in exactly the same way. This hides a text from casual reading, no more.
const alphabet = settings.scramblerAlphabet

/** The part of the digest that shifts the characters; the index character decides which part. */
function keyStream(key: string, index: number) {
  const start = index % 8
  return md5(key + alphabet[index]).slice(start, start + start + 7)
}

function shift(text: string, index: number, key: string, direction: 1 | -1) {
  const stream = keyStream(key, index)
  return Array.from(text, (character, place) => {
    const distance = index + stream.charCodeAt(place % stream.length)
    const position = (alphabet.indexOf(character) + direction * distance) % 64
    return alphabet[position < 0 ? position + 64 : position]
  }).join('')
}

function encrypt(text: string, key = settings.scramblerKey) {
  const index = Math.floor(Math.random() * alphabet.length)
  const body = Base64.encode(encodeURIComponent(text))
  return encodeURIComponent(alphabet[index] + shift(body, index, key, 1))
}

/** Throws on most texts that `encrypt` did not make; the rest give a wrong text. */
function decode(token: string, key = settings.scramblerKey) {
  const scrambled = decodeURIComponent(token)
  const index = scrambled ? alphabet.indexOf(scrambled.charAt(0)) : -1
  if (index < 0) throw new Error('Not a scrambled text')
  return decodeURIComponent(Base64.decode(shift(scrambled.slice(1), index, key, -1)))
}

export const crypt = { encrypt, decode }
