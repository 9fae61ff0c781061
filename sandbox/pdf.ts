import { createRequire } from 'node:module'

interface Section {
  title: string
  /** Cells from left to right; all rows of a section have as many. */
  rows: (string | number | undefined)[][]
}

/** The letters that are used come along in the file: not every reader has Chinese ones. */
const font = '@expo-google-fonts/zcool-xiaowei/400Regular/ZCOOLXiaoWei_400Regular.ttf'

/** A plain document of tables. */
export async function writePdf(
  title: string,
  note: string,
  sections: Section[],
): Promise<Uint8Array<ArrayBuffer>> {
  // Few who start the sandbox ever ask for a file.
  const { default: Pdf } = await import('pdfkit')
  const document = new Pdf({
    size: 'A4',
    margin: 48,
    info: { Title: title },
    font: createRequire(import.meta.url).resolve(font),
  })
  const chunks: Buffer[] = []
  const written = new Promise((resolve) =>
    document.on('data', (chunk: Buffer) => chunks.push(chunk)).on('end', resolve),
  )

  document.fontSize(20).fillColor('#1b2333').text(title)
  document.moveDown(0.3).fontSize(10).fillColor('#666f83').text(note)
  for (const { title, rows } of sections) {
    document.moveDown(1.2).fontSize(13).fillColor('#2463e8').text(title, 48).moveDown(0.4)
    document.fontSize(10).fillColor('#1b2333')
    document.table({
      defaultStyle: { border: [0, 0, 0.5, 0], borderColor: '#d5dae4', padding: 5 },
      data: rows.map((row) => row.map((value) => String(value ?? '-'))),
    })
  }
  document.end()
  await written
  return new Uint8Array(Buffer.concat(chunks))
}
