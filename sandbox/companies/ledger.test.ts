/*
 * Checks that the generated books agree with themselves. The first group runs for each company of
 * the directory and compares balance, cash flow, monthly taxes and shares through the functions of
 * figures.ts; the last test pins the exact figures of the first company, so changing its plan
 * means changing them too.
 */
import { lastYear } from './ledger.ts'
import { describe, expect, test } from 'vitest'
import { directory, ledgerOf } from './companies.ts'
import {
  amountOf,
  assets,
  cashIncrease,
  equity,
  expenses,
  grossProfit,
  liabilities,
  netProfit,
  operatingProfit,
  revenue,
  sum,
  taxPaid,
  vat,
} from './figures.ts'

describe.each(directory.map(({ name, creditNo }) => [name, creditNo]))('the books of %s', (_, creditNo) => {
  const ledger = ledgerOf(creditNo)!

  test('balance, and account for their cash', () => {
    for (const year of ledger.years) {
      expect(assets(year.closing)).toBeCloseTo(liabilities(year.closing) + equity(year.closing), 4)
      expect(year.cash.opening + cashIncrease(year)).toBeCloseTo(year.closing.cash, 4)
      expect(year.closing.cash).toBeGreaterThan(0)
      expect(year.cash.otherPaid).toBeGreaterThan(0)
    }
  })

  test('say the same of months, quarters and years', () => {
    for (const [place, year] of ledger.years.entries()) {
      // Numbers the year's January as monthOf does: with four years, place 0 starts at -36 and
      // place 3 at 0.
      const first = (place + 1 - ledger.years.length) * 12
      const paid = Array.from({ length: 12 }, (_, month) => taxPaid(ledger, first + month))
      expect(sum(paid.map((month) => month.vat))).toBeCloseTo(vat(year), 4)
      // Exact equality holds because split gives its last part whatever the rounding of the
      // earlier ones left over.
      expect(sum(paid.map((month) => month.income))).toBe(year.incomeTax.tax)
    }
    expect(sum(ledger.company.shareholders.map(({ rate }) => rate))).toBe(100)
  })
})

test('the full example has the figures that its reports are checked by', () => {
  const { years, invoices } = ledgerOf(directory[0]!.creditNo)!
  const year = years.at(-1)!
  // Dates compare as text, and a full date sorts after its bare year, so January 1 of lastYear is
  // included.
  const sales = invoices.filter(
    (one) => one.direction === 'sale' && one.state === 'valid' && one.date >= `${lastYear}`,
  )
  expect({
    revenue: revenue(year),
    gross: grossProfit(year),
    expenses: expenses(year),
    vat: vat(year),
    operating: operatingProfit(year),
    incomeTax: year.incomeTax.tax,
    net: netProfit(year),
    invoiced: amountOf(sales),
    otherTaxes: year.otherTaxes,
  }).toMatchObject({
    revenue: 12_000_000,
    gross: 3_000_000,
    expenses: 1_620_000,
    vat: 520_000,
    operating: 1_226_820,
    incomeTax: 62_341,
    net: 1_164_479,
    invoiced: 12_600_000,
    otherTaxes: {
      construction: 36_400,
      education: 15_600,
      localEducation: 10_400,
      stamp: 6780,
      property: 84_000,
    },
  })
})
