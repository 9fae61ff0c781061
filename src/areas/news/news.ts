export interface NewsColumn {
  id?: number
  name: string
  /** 0: one article per row, 1: two. */
  style?: number
}

export interface ArticleEntry {
  id: number
  content: { cover: string; title: string; time: string }
}

export interface Article {
  title: string
  type: 'news' | 'image' | ''
  time: string
  /** HTML. */
  content: string
  image: string[]
}

/** Stand in the header until the service's own are there. */
export const usualColumns: NewsColumn[] = ['新闻中心', '政策指南', '服务案例'].map((name) => ({ name }))
