import { computed, ref, shallowRef } from 'vue'
import type { VideoRecord } from '@/platform/records'
import { storage } from '@/platform/storage'
import { hourse_Aapi } from '@/service/api'
import { dataOf } from '@/service/succeeded'

interface FeedQuery {
  /** Where the videos come from. */
  type?: string
  /** The video to start with. */
  id?: string
  /** The page of the city's feed that it stands on. */
  page?: string
}

/** A ring of short videos, of which one is on the screen. The city's feed grows at both ends. */
export function useVideoFeed({ type, id, page }: FeedQuery) {
  const videos = shallowRef<VideoRecord[]>([])
  const position = ref(0)
  const current = computed(() => videos.value[position.value])

  /** The fetched part of the feed. Without a page there is nothing to go on from. */
  let [first, last] = [Number(page) || 1, Number(page) || Infinity]
  let lastPage = 0

  async function fetchPage(number?: number) {
    const query = { area_name: storage.city_name, page: number }
    const reply = await hourse_Aapi.video_video(query)
    const rows = dataOf(reply, [])
    lastPage = reply.data.meta?.last_page ?? 0
    return rows
  }

  async function growBehind() {
    const earlier = await fetchPage(first - 1)
    first--
    videos.value = [...earlier, ...videos.value]
    // The same video stays on the screen.
    position.value += earlier.length
  }

  async function growAhead() {
    const later = await fetchPage(last + 1)
    last++
    videos.value = [...videos.value, ...later]
  }

  let growing = false
  async function grow() {
    const behind = position.value === 0 && first > 1
    const ahead = position.value === videos.value.length - 1 && last < lastPage
    if (growing || !(behind || ahead)) return
    growing = true
    try {
      await (behind ? growBehind() : growAhead())
    } finally {
      growing = false
    }
  }

  const sources: Record<string, () => Promise<VideoRecord[]> | VideoRecord[]> = {
    broker: () => storage.broker_videos ?? [],
    details_videos: () => storage.details_videos ?? [],
    list: () => fetchPage(Number(page) || undefined),
    async details() {
      const { code, data } = (await hourse_Aapi.video_detail(id!)).data
      return code === '2000000' && data ? [data] : []
    },
  }

  return {
    current,
    position,
    videos,
    /** Whether the video to start with is there. */
    async load() {
      videos.value = (id && (await sources[type ?? '']?.())) || []
      const found = videos.value.findIndex((video) => String(video.id) === id)
      position.value = Math.max(0, found)
      if (found >= 0 && type === 'list' && first > 1) await growBehind()
      return found >= 0
    },
    /** The video so many places on, around the ring. */
    neighbour(steps: number) {
      const count = videos.value.length
      return videos.value[(position.value + steps + count) % count]
    },
    async move(steps: 1 | -1) {
      const count = videos.value.length
      position.value = (position.value + steps + count) % count
      await grow()
    },
  }
}
