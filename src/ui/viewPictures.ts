import { showImagePreview, type ImagePreviewOptions } from 'vant'
import { openLayer } from '@/shell/layers'

/** Shows pictures on the whole screen, beginning with one of them. Going back or to another page closes them. */
export function viewPictures(images: string[], startPosition = 0) {
  const viewer = showImagePreview({
    images,
    startPosition,
    closeable: true,
    closeOnPopstate: false,
    onClose: () => gone(),
    'aria-label': '查看图片',
  } as ImagePreviewOptions) as { close(): void }
  const gone = openLayer(() => viewer.close(), { passing: true })
}
