/** How promising a customer is: the tag that stands first on a case. */
export const levelColours: Record<string, string> = {
  意向客户: '#00C580',
  重要客户: '#F66400',
  无效客户: '#FE5F5F',
}
export const levels = Object.keys(levelColours)
