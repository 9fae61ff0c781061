interface Choice {
  /** As in an input's `accept`; everything when absent. */
  accept?: string
  /** Straight from the camera. */
  camera?: boolean
  most?: number
}

/** Asks for files of the phone. None when the user thinks better of it. */
export function chooseFiles({ accept = '', camera = false, most = 1 }: Choice = {}): Promise<File[]> {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: most > 1, hidden: true })
  if (camera) input.capture = 'environment'
  // Some browsers forget an input that isn't in the document while the camera is open.
  document.body.append(input)
  return new Promise((resolve) => {
    const end = () => {
      input.remove()
      resolve([...(input.files ?? [])].slice(0, most))
    }
    input.addEventListener('change', end)
    input.addEventListener('cancel', end)
    input.click()
  })
}
