/*
 * Pins down the city and counties read from an area; one that names no county comes back whole.
 */
import { expect, it } from 'vitest'
import { cityIn, countiesIn } from './areaName'

it.each([
  ['陕西省 西安市 莲湖区 碑林区', '西安', '莲湖区、碑林区'],
  ['北京市 北京市 朝阳区', '北京', '朝阳区'],
  ['陕西省 西安市', '西安', '陕西省 西安市'],
  ['西安', '', '西安'],
  [undefined, '', ''],
])('finds city and counties in "%s"', (area, city, counties) => {
  expect([cityIn(area), countiesIn(area)]).toEqual([city, counties])
})
