/** Colours as texts, as numbers and as they are chosen. */
interface Colour {
  r: number
  g: number
  b: number
  /** 0 is clear, 1 covers. */
  a: number
}

export const colourText = ({ r, g, b, a }: Colour) => `rgba(${r},${g},${b},${a})`

/** Of rgb(), rgba() and hexadecimal texts; undefined for all others. */
export function readColour(text = ''): Colour | undefined {
  const [, digits] = /^#([\da-f]{6}|[\da-f]{3})$/i.exec(text.trim()) ?? []
  if (digits) {
    const pairs = digits.length === 3 ? [...digits].map((digit) => digit + digit) : digits.match(/../g)!
    const [r, g, b] = pairs.map((pair) => parseInt(pair, 16)) as [number, number, number]
    return { r, g, b, a: 1 }
  }
  const [r, g, b, a = 1] = (text.match(/[\d.]+/g) ?? []).map(Number)
  return b === undefined ? undefined : { r: r!, g: g!, b, a }
}

/** The same colour by where it lies: hue in degrees, strength and light from 0 to 1. */
export interface Shade {
  hue: number
  strength: number
  light: number
}

export function toShade({ r, g, b }: Colour): Shade {
  const most = Math.max(r, g, b)
  const span = most - Math.min(r, g, b)
  const turn =
    span === 0 ? 0 : most === r ? (g - b) / span : most === g ? 2 + (b - r) / span : 4 + (r - g) / span
  return { hue: (turn * 60 + 360) % 360, strength: most && span / most, light: most / 255 }
}

export function fromShade({ hue, strength, light }: Shade, a: number): Colour {
  const part = (place: number) => {
    const step = (place + hue / 60) % 6
    return Math.round(255 * light * (1 - strength * Math.max(0, Math.min(step, 4 - step, 1))))
  }
  return { r: part(5), g: part(3), b: part(1), a }
}

/** How light it looks, from 0 to 1. */
function luminance({ r, g, b }: Colour) {
  const [red, green, blue] = [r, g, b].map((part) => (part / 255) ** 2.2) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/**
 * Any colour as those of a tag: a soft ground, and words of the same hue, just dark enough to be read on it (4.5:1).
 * Pale colours get stronger, or they would end as greys.
 */
export function tagColours(colour: Colour) {
  const soften = (part: number) => Math.round(255 - (255 - part) * 0.13)
  const ground = { r: soften(colour.r), g: soften(colour.g), b: soften(colour.b), a: 1 }
  const { hue, strength, light } = toShade(colour)
  const wordsOf = (light: number) => fromShade({ hue, strength: Math.sqrt(strength), light }, 1)
  let darker = light
  while (luminance(ground) + 0.05 < 4.6 * (luminance(wordsOf(darker)) + 0.05)) darker -= 0.02
  return { ground: colourText(ground), words: colourText(wordsOf(darker)) }
}
