/** The words by which brokers describe themselves and their business. */
export interface CardWords {
  key: 'tag' | 'tag_business'
  title: string
  most: number
  tooMany: string
  /** The sheet's second line. */
  hint: string
  /** In place of the words while there are none. */
  invitation: string
  reason: string
}

export const cardWords: Record<CardWords['key'], CardWords> = {
  tag: {
    key: 'tag',
    title: '印象标签',
    most: 3,
    tooMany: '印象标签不能超过三个',
    hint: '为您自己选择职业标签，让用户为您点赞',
    invitation: '添加您的印象标签',
    reason: '为您自己选择职业标签，让客户为您点赞',
  },
  tag_business: {
    key: 'tag_business',
    title: '主营业务',
    most: 10,
    tooMany: '主营业务不能超过十个',
    hint: '选择您主做的产品分类',
    invitation: '添加主营产品分类',
    reason: '您主做的产品分类，可以显示在您的店铺',
  },
}

/** Longer texts of the card, each written in a sheet of its own. */
export const cardTexts = {
  service_remark: {
    title: '个人简介',
    most: 150,
    placeholder:
      '例如：拥有多年金融行业经验，具有丰富的金融业务知识，熟知各项金融产品，能根据市场变化和客户个人情况，为您提供个性化服务。',
  },
  share_title: { title: '分享语设置', most: 100, placeholder: '例如：****专业经纪人***竭诚为您服务！' },
} as const

/** Own words first, then those that the service offers, each once. */
export const offeredWords = (own: readonly string[], offered: unknown) => [
  ...new Set([...own, ...(Array.isArray(offered) ? (offered as string[]) : [])]),
]
