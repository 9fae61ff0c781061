/** What a finger on a poster means. */
import { itemBox, type Box } from './paintPage'
import type { PosterItem, PosterPage } from './posterPage'

interface Point {
  x: number
  y: number
}

/** How far beside an item a finger may land. */
const slack = 12

const distance = ({ x, y, width, height }: Box, point: Point) =>
  Math.hypot(Math.max(x - point.x, 0, point.x - x - width), Math.max(y - point.y, 0, point.y - y - height))

/** The place of the item that the finger means: what is seen there, else the nearest. -1 for none. */
export function itemAt({ content }: PosterPage, point: Point): number {
  const distances = content.map((item) => {
    const box = itemBox(item)
    return box ? distance(box, point) : Infinity
  })
  const least = Math.min(...distances)
  return least <= slack ? distances.lastIndexOf(least) : -1
}

const within = (value: number, size: number, room: number) =>
  Math.min(Math.max(value, Math.min(0, room - size)), Math.max(0, room - size))

/** Where an item comes to lie that is moved there: it can't leave the poster. */
export function placed(item: PosterItem, { x, y }: Point, { detail }: PosterPage): Point {
  const box = itemBox(item)!
  const [left, top] = [box.x - item.detail.x, box.y - item.detail.y]
  return {
    x: Math.round(within(x + left, box.width, detail.width) - left),
    y: Math.round(within(y + top, box.height, detail.height) - top),
  }
}

/**
 * What a lower ground leaves below the poster's edge, out of reach. It moves up together, so that a name still stands
 * above its number.
 */
export function broughtIn(page: PosterPage): PosterPage {
  const foot = (item: PosterItem) => {
    const box = itemBox(item)
    return box ? box.y + box.height : 0
  }
  const beyond = Math.max(...page.content.map(foot)) - page.detail.height
  const moved = (item: PosterItem) => {
    const { x, y } = item.detail
    return { ...item, detail: { ...item.detail, ...placed(item, { x, y: y - beyond }, page) } } as PosterItem
  }
  return {
    ...page,
    content: page.content.map((item) => (foot(item) > page.detail.height ? moved(item) : item)),
  }
}

const apart = 44

/**
 * The buttons of the chosen item: 编辑 at its left, 删除 and 复制 at its right. They keep out of each other's way on small
 * items, and stay on the screen.
 */
export function buttonPlaces(
  { x, y, width, height }: Box,
  room: Box,
): Record<'edit' | 'remove' | 'copy', Point> {
  const clamp = (value: number, from: number, size: number, rest: number) =>
    Math.min(Math.max(value, from + apart / 2), from + size - apart / 2 - rest)
  // On a flat item they would hide what it says.
  const out = height < apart ? apart / 2 : 0
  const left = clamp(x - out, room.x, room.width, apart)
  const right = Math.max(clamp(x + width + out, room.x, room.width, 0), left + apart)
  const top = clamp(y - out, room.y, room.height, apart)
  return { edit: { x: left, y: top }, remove: { x: right, y: top }, copy: { x: right, y: top + apart } }
}
