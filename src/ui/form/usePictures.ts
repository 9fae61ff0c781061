import { onScopeDispose, shallowReactive, toRaw } from 'vue'
import { compress } from '@/platform/compress'
import { Aapi_s, NetworkError, ShownError } from '@/service/api'
import { loadUploadPolicy } from '@/service/uploadPolicy'
import { busy, confirm } from '@/shell/dialogs'
import type { Picture } from './fields'

/** A picture on its way to the service. */
interface Upload {
  file: File
  /** Shows the picture until the service has it. */
  preview: string
  /** The list that the picture joins once it is stored, whatever the screen shows by then. */
  into: unknown[]
  state: 'running' | 'failed' | 'unreadable'
  /** How much of it has left, from 0 to 1. */
  share: number
}

const toPicture = (url: string): Picture => ({ name: '', url, halfUrl: '' })

/**
 * Takes the pictures of one page to the service. One that fails stays with its form, to be tried again. `maxSize`
 * bounds their longer side in pixels; `toEntry` makes of an address what the form keeps.
 */
export function usePictures<Entry = Picture>({
  maxSize,
  upload = Aapi_s.upload,
  renewPolicy = () => loadUploadPolicy('finance/work_annex'),
  toEntry = toPicture as (url: string) => Entry,
}: {
  maxSize?: number
  upload?: typeof Aapi_s.upload
  /** Fetches the permission to upload, before the first picture. */
  renewPolicy?: () => Promise<unknown>
  toEntry?: (url: string) => Entry
} = {}) {
  const uploads = shallowReactive<Upload[]>([])
  const all = new Set<Promise<void>>()
  let policy: Promise<unknown> | undefined

  async function permit() {
    try {
      await (policy ??= renewPolicy())
    } catch (failure) {
      policy = undefined
      throw failure
    }
  }

  function remove(one: Upload) {
    const place = uploads.indexOf(one)
    if (place >= 0) uploads.splice(place, 1)
    URL.revokeObjectURL(one.preview)
  }

  async function store(one: Upload) {
    one.state = 'running'
    one.share = 0
    try {
      await permit()
      const prepare = maxSize ? (file: File) => compress(file, maxSize) : undefined
      const url = await upload(one.file, prepare, (share) => (one.share = share))
      one.into.push(toEntry(url))
      remove(one)
    } catch (failure) {
      // The picture itself says so.
      const mayWork = failure instanceof ShownError || failure instanceof NetworkError
      one.state = mayWork ? 'failed' : 'unreadable'
    }
  }

  function start(one: Upload) {
    const work = store(one).finally(() => all.delete(work))
    all.add(work)
    return work
  }

  onScopeDispose(() => uploads.forEach(({ preview }) => URL.revokeObjectURL(preview)))

  return {
    toEntry,
    of: (list: unknown[]) => uploads.filter(({ into }) => toRaw(into) === toRaw(list)),
    add(files: File[], into: Entry[]) {
      const added = files.map((file) =>
        shallowReactive<Upload>({
          file,
          into,
          preview: URL.createObjectURL(file),
          state: 'running',
          share: 0,
        }),
      )
      uploads.push(...added)
      return Promise.all(added.map(start))
    },
    retry: start,
    remove,
    /** For a form that starts over: whatever is still on its way no longer concerns it. */
    forget: () => [...uploads].forEach(remove),
    /**
     * For whoever saves: waits until nothing is being uploaded any more. False when pictures have failed and the
     * user would rather see to them first.
     */
    async settled() {
      if (all.size) await busy('图片上传中...', () => Promise.allSettled(all))
      const failed = uploads.length
      return !failed || confirm(`有${failed}张图片上传失败，确定不带这些图片保存吗？`)
    },
  }
}

export type Pictures<Entry = Picture> = ReturnType<typeof usePictures<Entry>>
