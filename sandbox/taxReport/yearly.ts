/** Figures of the ledger's years beside one another. */
import { change, linesTotal, sum, type Figure } from '../companies/figures.ts'
import type { Ledger, Lines, Quarter, Year } from '../companies/ledger.ts'

/** A row for each year, with the year before where the books have one. */
export const yearly = <Row extends object>(
  { years }: Ledger,
  toRow: (year: Year, before: Year | undefined) => Row,
) =>
  years.map((year, place) => ({
    year: year.year,
    year_text: `${year.year}`,
    ...toRow(year, years[place - 1]),
  }))

export const quarterly = <Row extends object>(
  { years }: Ledger,
  toRow: (quarter: Quarter, year: Year, place: number) => Row,
) =>
  years.flatMap((year) =>
    year.quarters.map((quarter, place) => ({
      yr_qt_text: `${year.year}Q${place + 1}`,
      ...toRow(quarter, year, place),
    })),
  )

/** How much a figure has changed since the year before, in percent. */
export const grown = (of: Figure, year: Year, before: Year | undefined) =>
  before && change(of(year), of(before))

type Expense = 'selling' | 'administrative' | 'financial'
export const expense =
  (kind: Expense): Figure =>
  ({ quarters }) =>
    sum(quarters.map((quarter) => linesTotal(quarter[kind])))

/** One named line, wherever it is booked. */
export const expenseLine =
  (name: string): Figure =>
  ({ quarters }) =>
    sum(
      quarters.flatMap((quarter) =>
        [quarter.selling, quarter.administrative, quarter.financial].map((lines) => lines[name] ?? 0),
      ),
    )

export const linesOf = (kind: Expense, { quarters }: Year) => {
  const names = Object.keys(quarters[0][kind])
  return names.map((name) => ({
    name,
    value: sum(quarters.map((quarter) => (quarter[kind] as Lines)[name] ?? 0)),
  }))
}
