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

/** The two records of a person with the answers put in. */
export function supplemented(info: object, infomat: object, given: Record<string, unknown>) {
  const result = {
    info: { ...info } as Record<string, unknown>,
    infomat: { ...infomat } as Record<string, unknown>,
  }
  for (const [field, labels] of Object.entries(answers)) {
    const value = given[field]
    const label = value === '' || value === null || value === undefined ? undefined : labels[Number(value)]
    if (label === undefined) continue
    result.infomat[field] = label
    // Elsewhere an answer is the option's position.
    const position = Object.values(labels).indexOf(label)
    if (field === 'credit') {
      Object.assign(result.info, { white_account: label === '是' ? 1 : 0 })
      Object.assign(result.infomat, { white_account: label })
    } else result.info[{ social_security: 'social', accumulation_fund: 'fund' }[field] ?? field] = position
  }
  // Nothing is missing any more, whatever was left open.
  result.infomat.credit = ''
  return result
}
