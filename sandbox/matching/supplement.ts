/** Further answers about a person, by the numbers that the app sends: the labels that they stand for. */
const periods = ['6个月以下（含）', '6个月-12个月（含）', '1年-2年（含）', '2年-3年（含）', '3年以上']
const numbered = (from: number, labels: string[]) =>
  Object.fromEntries(labels.map((label, place) => [from + place, label]))

const answers: Record<string, Record<number, string>> = {
  social_security: { 0: '无社保', ...numbered(156, periods) },
  accumulation_fund: { 0: '无公积金', ...numbered(161, periods) },
  car: { 0: '无车', 205: '有车，无贷款', 206: '有车，有贷款' },
  house: numbered(0, ['无房', '有房，无贷款', '有房，有贷款']),
  credit: { 123: '是', 124: '否' },
}
export const supplementFields = Object.keys(answers)

/** What else an answer says: whether there is any insurance or fund at all, and of whom the banks know nothing. */
const implied: Record<
  string,
  { slug: string; labels: [no: string, yes: string]; isYes: (value: number) => boolean }
> = {
  social_security: { slug: 'social', labels: ['无', '有'], isYes: (value) => value > 0 },
  accumulation_fund: { slug: 'fund', labels: ['无', '有'], isYes: (value) => value > 0 },
  credit: { slug: 'white_account', labels: ['否', '是'], isYes: (value) => value === 123 },
}

/** The two records of a person with the answers put in. */
export function supplemented(info: object, infomat: object, given: Record<string, unknown>) {
  const known: Record<string, unknown> = { ...info }
  const texts: Record<string, unknown> = { ...infomat }
  for (const [field, labels] of Object.entries(answers)) {
    const value = given[field]
    const label = value === '' || value === null ? undefined : labels[Number(value)]
    if (!label) continue
    texts[field] = label
    // Elsewhere an answer is the option's position.
    const { slug, labels: words, isYes } = implied[field] ?? {}
    if (slug) {
      known[slug] = Number(isYes!(Number(value)))
      texts[slug] = words![Number(known[slug])]
    } else known[field] = Object.values(labels).indexOf(label)
  }
  // Nothing is missing any more, whatever was left open.
  return { info: known, infomat: { ...texts, credit: '' } }
}
