/**
 * A canvas outside the document whose words look as they do in it: browsers choose the font behind `sans-serif`
 * by the language, which such a canvas would not have.
 */
export function writingCanvas(width = 0, height = 0) {
  const canvas = document.createElement('canvas')
  canvas.lang = document.documentElement.lang
  return Object.assign(canvas, { width, height })
}
