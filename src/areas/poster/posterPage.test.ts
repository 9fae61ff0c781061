/*
 * Checks how stored posters are read back and what a finger on a poster does. The cases share one
 * page of 350 by 600 and spread it into new objects instead of changing it, so their order doesn't
 * matter. Pictures are given at twice the size they are seen in: a width of 80 covers 40 px.
 */
import { expect, it } from 'vitest'
import { newPicture, newText } from './library'
import { fillIn, readPage, storedPage, type PosterPage } from './posterPage'
import { broughtIn, buttonPlaces, itemAt, placed } from './touch'

const page: PosterPage = {
  name: '早安',
  type: 'my',
  img: '',
  url: '',
  detail: { width: 350, height: 600, background: '#fff', backgroundImage: '' },
  content: [newText(), newPicture({ url: 'a.png' })],
}

it('doesn’t grow, however often it is stored and read', () => {
  const once = storedPage(page)
  expect(storedPage(readPage(once)!)).toBe(once)
  // Older ones hold a copy for each time.
  const old = { ...page, content: [...page.content, JSON.parse(once), { ...page, type: 'system' }] }
  expect(readPage(JSON.stringify(old))).toEqual(page)
})

it.each(['', '{}', '{', 'null', '{"content":[]}', '{"detail":{}}'])('finds no poster in %s', (text) => {
  expect(readPage(text)).toBeUndefined()
})

it.each([
  ['经纪人：{{name}} {{mobile}}', '经纪人：林 {{mobile}}'],
  ['{{name}}{{name}}', '林林'],
  ['{{ name }} {{toString}} {name}', '{{ name }} {{toString}} {name}'],
])('fills in %s', (text, filled) => {
  // An empty value counts as none, so the name for mobile stays as written; so do names with
  // spaces and inherited ones such as toString.
  expect(fillIn(text, { name: '林', mobile: '' })).toBe(filled)
})

it('takes what is seen under the finger, else what lies close by', () => {
  const at = (x: number, y: number) => newPicture({ url: '', x, y, width: 80, height: 80 })
  const pictures = { ...page, content: [at(0, 0), at(20, 20), at(200, 200)] }
  // The first two pictures both cover this point; the later one lies on top and wins.
  expect(itemAt(pictures, { x: 30, y: 30 })).toBe(1)
  expect(itemAt(pictures, { x: 10, y: 10 })).toBe(0)
  // This is 8 px left of the third picture, within the slack of 12; the next point is about 71 px
  // away from it.
  expect(itemAt(pictures, { x: 192, y: 210 })).toBe(2)
  expect(itemAt(pictures, { x: 150, y: 150 })).toBe(-1)
})

it('keeps what is moved on the poster', () => {
  const small = newPicture({ url: '' })
  expect(placed(small, { x: -30, y: 900 }, page)).toEqual({ x: 0, y: 500 })
  // One that is wider than the poster can still be moved along it.
  const wide = newPicture({ url: '', width: 1000 })
  // Seen 500 wide on a poster of 350, it may have an x from -150 to 0.
  expect(placed(wide, { x: -400, y: 10 }, page)).toEqual({ x: -150, y: 10 })
})

it('keeps everything on a poster that gets lower, in its order', () => {
  const at = (y: number) => newPicture({ url: '', width: 80, height: 80, x: 10, y })
  const lower = { ...page, detail: { ...page.detail, height: 200 }, content: [20, 450, 500].map(at) }
  // The lowest foot is at 540, 340 beyond the new height, so both items that reach below it rise
  // by 340; the first ends at 60 and stays.
  expect(broughtIn(lower).content.map((item) => item.detail.y)).toEqual([20, 110, 160])
})

it('leaves each of the buttons room for a finger', () => {
  const room = { x: -12, y: -20, width: 375, height: 660 }
  for (const box of [
    { x: 0, y: 0, width: 10, height: 10 },
    { x: 340, y: 590, width: 10, height: 10 },
    { x: 0, y: 0, width: 350, height: 600 },
  ]) {
    const places = Object.values(buttonPlaces(box, room))
    for (const [i, one] of places.entries()) {
      expect(one.x).toBeGreaterThanOrEqual(room.x + 22)
      expect(one.x).toBeLessThanOrEqual(room.x + room.width - 22)
      // Squares of 44 px don't overlap once their centres are 44 apart along either axis.
      for (const other of places.slice(i + 1))
        expect(Math.max(Math.abs(one.x - other.x), Math.abs(one.y - other.y))).toBeGreaterThanOrEqual(44)
    }
  }
})
