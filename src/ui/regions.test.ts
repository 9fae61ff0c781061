import { expect, test } from 'vitest'
import { citydata, cityGroups, region_table } from './regions'

test('both forms hold the same complete tree', async () => {
  const tree = await citydata()
  const table = await region_table()
  expect(tree).toHaveLength(34)
  expect(tree.every((province) => province.children!.every((city) => city.children!.length))).toBe(true)
  const shaanxi = tree.findIndex(({ label }) => label === '陕西省')
  expect(tree[shaanxi]!.children![0]).toMatchObject({ label: '西安市', value: '610100' })
  expect(table[shaanxi]!.city[0]!.county).toContainEqual({ countyName: '雁塔区', countyCode: '610113' })
})

test.each([
  ['长沙市', 'C'],
  ['重庆市', 'C'],
  ['厦门市', 'X'],
  ['西安市', 'X'],
  ['仙桃市', 'X'],
  ['北京市', 'B'],
  ['日照市', 'R'],
  ['三亚市', 'S'],
  ['广州市', 'G'],
])('%s stands under %s', async (name, initial) => {
  const group = (await cityGroups()).find(({ list }) => list.some((city) => city.name === name))
  expect(group?.initial).toBe(initial)
})
