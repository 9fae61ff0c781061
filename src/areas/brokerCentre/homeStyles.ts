/** The looks of a broker's homepage, by the number under which the broker chooses one. */
export interface HomeStyle {
  name: 'coast' | 'gold' | 'garden'
  /** Where the way to call the broker stands. */
  call: 'page' | 'card'
  showsWechat: boolean
  /** Lines of the service remark before it is unfolded. */
  remarkLines: number
  /** The chosen tab has a line below it. */
  underlined: boolean
}

export const homeStyles: Record<string, HomeStyle> = {
  T_N227272396310666: { name: 'coast', call: 'page', showsWechat: true, remarkLines: 2, underlined: false },
  T_N227272630951505: { name: 'gold', call: 'card', showsWechat: true, remarkLines: 3, underlined: false },
  T_N227272736935129: { name: 'garden', call: 'page', showsWechat: false, remarkLines: 3, underlined: true },
}
