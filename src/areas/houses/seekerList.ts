import type { Response } from '@/service/api'
import { usePagedList, type PageQuery } from '@/ui/list/usePagedList'
import { toSeeker } from './seekerRecord'

/** What the filter panel sets. */
const panel = {
  create_start_time: '',
  create_end_time: '',
  channel: '',
  channel_style: '',
  area_name: '',
}
type Panel = typeof panel

/** A list of customers, or of those who ask for a house. `more` are filters beside the panel's. */
export const useSeekerList = <More extends object>(
  fetchPage: (query: Panel & More & PageQuery) => Promise<Response>,
  more: More,
) => usePagedList(fetchPage, { filters: { ...panel, ...more }, toItem: toSeeker, keyOf: ({ id }) => id })
