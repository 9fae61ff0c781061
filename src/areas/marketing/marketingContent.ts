/** Articles, posters and videos: ready-made, or as the user has shared them. */
import { recordIn } from '@/text/json'

export interface MarketingContent {
  source_no: string
  /** Only of shares. */
  share_no?: string
  category: 0 | 1 | 2
  title: string
  /** What the sharer writes above it. */
  desc_title: string
  topics: string[]
  /** Of posters, the whole picture. */
  picture: string
  create_time: string
  share_num: number
  watch_num: number
  get_num: number
}

interface ContentRow extends Omit<MarketingContent, 'topics' | 'picture'> {
  topic_json?: string[] | null
  cover?: string
  content_json?: string
}

export function toContent(row: unknown): MarketingContent {
  const { topic_json, cover = '', content_json, ...content } = row as ContentRow
  const isTemplate = Number(content.category) === 1 && !content.share_no
  const picture = isTemplate ? String(recordIn(content_json).img ?? '') : cover
  return { ...content, topics: Array.isArray(topic_json) ? topic_json : [], picture }
}
