/** How maps lay the land out on a plane of pixels. */
import type { Point } from '../location'

const tile = 256

const toPlane = ({ lng, lat }: Point, zoom: number) => {
  const size = tile * 2 ** zoom
  const sine = Math.sin((lat * Math.PI) / 180)
  return {
    x: ((lng + 180) / 360) * size,
    y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * size,
  }
}

/** Pixels from the centre to a point, to the right and down. */
export function offsetOf(point: Point, centre: Point, zoom: number) {
  const [to, from] = [toPlane(point, zoom), toPlane(centre, zoom)]
  return { x: to.x - from.x, y: to.y - from.y }
}

/** The point so many pixels away from the centre. */
export function pointAt(offset: { x: number; y: number }, centre: Point, zoom: number): Point {
  const size = tile * 2 ** zoom
  const from = toPlane(centre, zoom)
  const turn = Math.PI - (2 * Math.PI * (from.y + offset.y)) / size
  return {
    lng: ((from.x + offset.x) / size) * 360 - 180,
    lat: (Math.atan(Math.sinh(turn)) * 180) / Math.PI,
  }
}

/** Kilometres, as the crow flies. */
export function distance(one: Point, other: Point) {
  const radians = Math.PI / 180
  const east = (one.lng - other.lng) * Math.cos(((one.lat + other.lat) / 2) * radians)
  return Math.hypot(east, one.lat - other.lat) * 111.2
}
