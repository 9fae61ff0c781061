/** Rejects when the browser lets nobody write to the clipboard. */
export async function copy(text: string) {
  if (navigator.clipboard) return navigator.clipboard.writeText(text)
  // Addresses without encryption have no clipboard interface, but a selected text can still be copied.
  const field = document.body.appendChild(document.createElement('textarea'))
  field.value = text
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  if (!copied) throw new Error('The clipboard is closed')
}
