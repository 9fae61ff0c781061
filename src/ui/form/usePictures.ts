import { ref } from 'vue'
import { compress } from '@/platform/compress'
import { Aapi_s, NetworkError, ShownError } from '@/service/api'
import { loadUploadPolicy } from '@/service/uploadPolicy'
import { busy, toast } from '@/shell/dialogs'
import type { Picture } from './fields'

interface Upload {
  file: File
  /** The list that the picture joins once it is stored, whatever the screen shows by then. */
  into: Picture[]
}

/** Takes the pictures of one page to the service. `maxSize` bounds their longer side in pixels. */
export function usePictures({ maxSize }: { maxSize?: number } = {}) {
  const running = ref<Upload[]>([])
  const all: Promise<void>[] = []
  /** Told when the last upload has ended: the next picture's success would take the words off the screen. */
  let trouble = ''
  let policy: Promise<unknown> | undefined
  let compression: Promise<unknown> = Promise.resolve()

  async function renewPolicy() {
    try {
      await loadUploadPolicy('finance/work_annex')
    } catch (failure) {
      policy = undefined
      throw failure
    }
  }

  /** One at a time: phones run out of memory over several large pictures. */
  function small(file: File) {
    const turn = compression.then(() => compress(file, maxSize!))
    compression = turn.catch(() => {})
    return turn
  }

  async function store({ file, into }: Upload) {
    try {
      await (policy ??= renewPolicy())
      const url = await Aapi_s.upload(file, maxSize ? small : undefined)
      into.push({ name: '', url, halfUrl: '' })
    } catch (failure) {
      if (failure instanceof ShownError) return
      trouble = failure instanceof NetworkError ? failure.message : `图片“${file.name}”无法读取，已跳过`
    } finally {
      running.value = running.value.filter((upload) => upload.file !== file)
      if (trouble && !running.value.length) {
        toast(trouble)
        trouble = ''
      }
    }
  }

  return {
    running,
    add(files: File[], into: Picture[]) {
      const uploads = files.map((file) => ({ file, into }))
      running.value.push(...uploads)
      all.push(...uploads.map(store))
    },
    /** Resolves when nothing is being uploaded any more; whoever saves waits for it. */
    async settled() {
      if (running.value.length) await busy('图片上传中...', () => Promise.all(all))
    },
  }
}

export type Pictures = ReturnType<typeof usePictures>
