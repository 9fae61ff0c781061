/*
 * Runs each validator over texts it must accept and texts it must refuse. A new validator needs
 * only an entry in `cases`, whose key becomes the test's name.
 */
import { expect, test } from 'vitest'
import { checkemail, checkIDCard, checknumberz, checkphone, checkproportion, isMobile } from './validators'

/**
 * In the first good identity number the weighted digits add up to 167; 167 % 11 is 2, and place 2
 * of the check characters is X.
 */
const cases = {
  checkphone: {
    check: checkphone,
    good: ['13800000001', '10000000000'],
    bad: ['', '23800000001', '1380000000', '138000000011', '+8613800000001', '13800000001\n'],
  },
  isMobile: { check: isMobile, good: ['13800000001', '19900000001'], bad: ['12800000001', '1380000000'] },
  checkemail: {
    check: checkemail,
    good: ['ab@c.cn', 'a_b-1@mail1.info'],
    bad: [
      'a@mail.com',
      '_ab@mail.com',
      'ab@mail.com.cn',
      'ab@mail.c',
      'ab@mail.store',
      'a.b@mail.com',
      'ab@.com',
    ],
  },
  checknumberz: { check: checknumberz, good: ['10', '1.50'], bad: ['', '0', '0.5', '01', '1.', '-1', '1e3'] },
  checkproportion: {
    check: checkproportion,
    good: ['100', '99', '1', '0.5', '12.25'],
    bad: ['', '0', '100.0', '05', '12.345', '101', '5.'],
  },
  checkIDCard: {
    check: checkIDCard,
    good: ['11010519491231002X', '110101201902310007'],
    bad: [
      '',
      '11010519491231002x',
      '110105194912310021',
      '110101202001010001',
      '110101199013010004',
      '010105194912310026',
      '110105491231002',
    ],
  },
}

test.each(Object.entries(cases))('%s', (_, { check, good, bad }) => {
  // Comparing the leftovers with an empty list makes a failure show the very texts that were
  // misjudged.
  expect(good.filter((text) => !check(text))).toEqual([])
  expect(bad.filter(check)).toEqual([])
})
