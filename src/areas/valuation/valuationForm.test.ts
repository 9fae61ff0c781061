import { expect, test } from 'vitest'
import { conditions, emptyForm, toBody } from './valuationForm'

const options = {
  hourse_types: [
    ['1室', '2室'],
    ['0厅', '1厅', '2厅'],
    ['0卫', '1卫'],
  ],
  orientation: ['南', '北'],
  ventilate: ['好'],
  daylighting: ['好'],
  position: ['中间'],
  landscape: ['公园'],
  noise: ['安静'],
  facility: ['无'],
}

test('an untouched form has its region and nothing else', () => {
  const { valuation_json, ...body } = toBody(emptyForm(), options)
  const given = Object.entries(body).filter(([, value]) => value !== '')
  expect(Object.fromEntries(given)).toEqual({
    province_code: '610000',
    city_code: '610100',
    district_code: '610104',
    provinceName: '陕西省',
    cityName: '西安市',
    areaName: '莲湖区',
  })
  expect(Object.values(valuation_json)).toEqual(conditions.map(() => ({ key: -1, name: '' })))
})

test('the first of every list is a choice', () => {
  const chosen = { ...emptyForm(), layout: [0, 0, 0], orientation: 0, noise: 0 } as const
  expect(toBody({ ...chosen, layout: [...chosen.layout] }, options)).toMatchObject({
    room_num: 0,
    hall_num: 0,
    rest_room_num: 0,
    room_name: '1室',
    hall_name: '0厅',
    orientation: '南',
    orientation_key: 0,
    valuation_json: { noise: { key: 0, name: '安静' }, facility: { key: -1 } },
  })
})

test('rooms, living rooms and bathrooms keep their places', () => {
  expect(toBody({ ...emptyForm(), layout: [0, 2, 1] }, options)).toMatchObject({
    room_num: 0,
    hall_num: 2,
    rest_room_num: 1,
    room_name: '1室',
    hall_name: '2厅',
    rest_room_name: '1卫',
  })
})
