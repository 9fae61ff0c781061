/** The text as a QR code, as the address of a picture. The package is loaded when the first code is drawn. */
export async function qrPicture(text: string): Promise<string> {
  const { toDataURL } = await import('qrcode')
  return toDataURL(text, { width: 400, margin: 2 })
}
