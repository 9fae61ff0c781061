/*
 * Checks that the fields of a sharer count together or not at all, and that only the first pixel
 * size in a text is scaled.
 */
import { expect, test } from 'vitest'
import { fitted } from './product'
import { sharerIn } from './sharer'

test('only a sharer who is fully named counts', () => {
  const named = { share_store_no: 'S1', share_id: '1', share_account_no: 'A1', share_prefix: 'broker' }
  expect(sharerIn(named)).toMatchObject({ ...named, share_name: '' })
  expect(new Set(Object.values(sharerIn({ ...named, share_id: '' })))).toEqual(new Set(['']))
})

test('the first size of a text fits the screen, the others stay', () => {
  const html = '<img style="width:750px"><p style="font-size:15px">'
  // 750 of 750 is the full 100vw, held to 480 px.
  expect(fitted(html)).toBe('<img style="width:min(100vw, 480px)"><p style="font-size:15px">')
})
