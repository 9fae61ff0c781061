import { shallowRef } from 'vue'
import { Aapi_s } from '@/service/api'
import { extOf } from '@/service/succeeded'

export interface LeadCount {
  all: number
  no_read: number
}

export interface MarketingFigures {
  share_num: number
  get_num: number
  watch_num: number
  /** By side, then by kind: those who have looked, those who are customers. */
  watch_data: LeadCount[][]
}

/** What the user's shares have brought. */
export function useMarketingFigures() {
  const figures = shallowRef<Partial<MarketingFigures>>({})
  async function load() {
    figures.value = extOf(await Aapi_s.share_main(), {})
  }
  return { figures, load }
}
