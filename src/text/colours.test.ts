/*
 * Checks colours by round trips and measured results. Texts are read, written out and taken
 * through a shade and back, while tags are judged by the contrast and hue of what `tagColours`
 * returns. `contrast` computes brightness with its own curve, so it doesn't lean on the formula
 * that picks the words.
 */
import { expect, it } from 'vitest'
import { colourText, fromShade, readColour, tagColours, toShade } from './colours'

it.each([
  ['rgba(0,0,0,0.1)', 'rgba(0,0,0,0.1)'],
  ['rgb(244, 66, 54)', 'rgba(244,66,54,1)'],
  ['#1a2b3c', 'rgba(26,43,60,1)'],
  ['#fff', 'rgba(255,255,255,1)'],
])('reads the colour %s, and finds it again where it is chosen', (text, written) => {
  const colour = readColour(text)!
  expect(colourText(colour)).toBe(written)
  // A shade carries no opacity, so `a` is handed over beside it.
  expect(fromShade(toShade(colour), colour.a)).toEqual(colour)
})
it.each(['', 'red', undefined])('knows no colour %s', (text) => expect(readColour(text)).toBeUndefined())

/** As the guidelines for accessible pages measure it. */
function contrast(one: string, other: string) {
  const [dark, light] = [one, other]
    .map((text) => {
      const { r, g, b } = readColour(text)!
      const [red, green, blue] = [r, g, b]
        .map((part) => part / 255)
        .map((part) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4)) as [
        number,
        number,
        number,
      ]
      // With 0.05 already added, the sorted values divide directly: white on black gives 1.05 /
      // 0.05 = 21.
      return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05
    })
    .sort((one, other) => one - other) as [number, number]
  return light / dark
}
it.each(['#a0cfff', '#a9e08f', '#f56c6c', '#ffff00', '#0000ff', '#00ffff', '#ffffff', '#000000', '#888888'])(
  'makes of %s a tag that can be read, in the same hue',
  (text) => {
    const { words, ground } = tagColours(readColour(text)!)
    expect(contrast(words, ground)).toBeGreaterThan(4.5)
    // Channels are rounded to whole numbers, which can shift the hue a little.
    const hue = toShade(readColour(words)!).hue - toShade(readColour(text)!).hue
    expect(Math.abs(hue)).toBeLessThan(3)
  },
)
