import { expect, test } from 'vitest'
import { badgeText, formatNumber, readAmounts } from './numbers'

test.each([
  [12345, '12,345'],
  ['1234567.5', '1,234,567.5'],
  [0.12345, '0.123'],
  [undefined, '0'],
  ['暂无', '0'],
])('formats %j as %s', (value, text) => {
  expect(formatNumber(value)).toBe(text)
})

test.each([
  [undefined, ''],
  [0, ''],
  [99, '99'],
  [100, '99+'],
])('a counter of %j has the badge "%s"', (count, text) => {
  expect(badgeText(count)).toBe(text)
})

test.each([
  ['41472000元', '', '41,472,000元'],
  ['12600000.0元', '', '12,600,000元'],
  ['-元', '', '-元'],
  ['2024年开票收入12600000元，少申报-1234.50元', '', '2024年开票收入12,600,000元，少申报-1,234.50元'],
  ['注册资本1000万元，电话13800000000', '', '注册资本1,000万元，电话13800000000'],
  ['-38600', '利润总额(元)', '-38,600'],
  ['0.25', '金额(万元)', '0.25'],
  ['20240001', '发票号码', '20240001'],
  ['2024-12-31', '金额(元)', '2024-12-31'],
])('reads %s below "%s" as %s', (text, heading, shown) => expect(readAmounts(text, heading)).toBe(shown))
