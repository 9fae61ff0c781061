const standstill = 60_000

/** Posts a form and resolves with the reply's status. It may take its time, as long as something moves. */
export function sendForm(url: string, form: FormData, onProgress?: (share: number) => void): Promise<number> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    let patience: ReturnType<typeof setTimeout>
    const moved = () => {
      clearTimeout(patience)
      patience = setTimeout(() => request.abort(), standstill)
    }
    request.upload.onprogress = ({ loaded, total }) => {
      moved()
      onProgress?.(loaded / total)
    }
    request.onload = () => resolve(request.status)
    request.onerror = request.onabort = () => reject(new Error('The form could not be sent'))
    request.onloadend = () => clearTimeout(patience)
    request.open('POST', url)
    request.send(form)
    moved()
  })
}
