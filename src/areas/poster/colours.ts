/** Colours as the poster keeps them, and as they are chosen. */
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
