import { watch } from 'vue'
import { tellHost } from '@/platform/hostApp'
import { closeTopLayer, topLayer } from '@/shell/layers'

/** Going back in the app around a hosted page first closes what lies over the page. */
export function followHostBack() {
  watch(
    () => !!topLayer.value,
    (isCovered) => void tellHost({ action: 'covered', covered: isCovered ? '1' : '' }),
  )
  addEventListener('message', ({ source, data }: MessageEvent<{ action?: string } | null>) => {
    if (source === window.parent && data?.action === 'back') closeTopLayer()
  })
}
