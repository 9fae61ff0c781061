/**
 * Writes plain documents as PDF. Chinese text stands in a font that every viewer has or replaces, so none is
 * packed into the file.
 */
interface Section {
  title: string
  /** Cells from left to right; all rows of a section have as many. */
  rows: (string | number | undefined)[][]
}

const [width, height, margin] = [595, 842, 48]
const hex = (text: string) => `<${Buffer.from(text, 'utf16le').swap16().toString('hex')}>`
const withMark = (text: string) => hex(`\ufeff${text}`)

/** Latin letters take half the room of Chinese ones. */
const widthOf = (text: string, size: number) =>
  Array.from(text).reduce((total, letter) => total + (letter < '\u2000' ? size / 2 : size), 0)

function broken(text: string, size: number, room: number): string[] {
  const lines = ['']
  for (const letter of text) {
    if (letter === '\n' || widthOf(lines.at(-1)! + letter, size) > room) lines.push('')
    if (letter !== '\n') lines[lines.length - 1] += letter
  }
  return lines
}

function layOut(title: string, note: string, sections: Section[]): string[] {
  const pages: string[] = []
  let top = 0
  const write = (text: string, size: number, left: number, down: number, colour = '0.11 0.14 0.2') => {
    pages[pages.length - 1] +=
      `BT /F1 ${size} Tf ${colour} rg 1 0 0 1 ${left} ${down} Tm ${hex(text)} Tj ET\n`
  }
  const room = (needed: number) => {
    if (pages.length && top - needed >= margin) return
    pages.push('')
    top = height - margin
  }

  room(0)
  write(title, 18, margin, (top -= 18))
  write(note, 9, margin, (top -= 18), '0.4 0.44 0.51')
  for (const { title, rows } of sections) {
    room(60)
    write(title, 12, margin, (top -= 34), '0.14 0.39 0.91')
    top -= 8
    const cell = (width - 2 * margin) / Math.max(1, ...rows.map((row) => row.length))
    for (const row of rows) {
      const cells = row.map((value) => broken(String(value ?? '-'), 9, cell - 8))
      const tall = Math.max(...cells.map((lines) => lines.length)) * 13 + 6
      room(tall)
      for (const [place, lines] of cells.entries())
        for (const [line, text] of lines.entries())
          write(text, 9, margin + place * cell, top - 13 * (line + 1))
      top -= tall
      pages[pages.length - 1] += `0.9 0.92 0.95 RG 0.5 w ${margin} ${top} m ${width - margin} ${top} l S\n`
    }
  }
  return pages
}

/** Lets readers search and copy the text: its codes are those of Unicode. */
const toUnicode = `/CIDInit /ProcSet findresource begin 12 dict begin begincmap /CMapType 2 def
/CMapName /Unicode def 1 begincodespacerange <0000> <ffff> endcodespacerange
${Array.from({ length: 256 }, (_, row) => row.toString(16).padStart(2, '0'))
  .reduce<string[][]>((blocks, row, place) => {
    if (place % 100 === 0) blocks.push([])
    blocks.at(-1)!.push(`<${row}00> <${row}ff> <${row}00>`)
    return blocks
  }, [])
  .map((rows) => `${rows.length} beginbfrange\n${rows.join('\n')}\nendbfrange`)
  .join('\n')}
endcmap end end`

export function writePdf(title: string, note: string, sections: Section[]): Uint8Array<ArrayBuffer> {
  const pages = layOut(title, note, sections)
  const stream = (text: string) => `<< /Length ${text.length} >>\nstream\n${text}\nendstream`
  const firstPage = 7
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, n) => `${firstPage + n * 2} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [4 0 R] /ToUnicode 6 0 R >>',
    `<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /DW 1000 /W [1 95 500]
/CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >>
/FontDescriptor << /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880]
/ItalicAngle 0 /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >> >>`,
    `<< /Title ${withMark(title)} >>`,
    stream(toUnicode),
    ...pages.flatMap((page, n) => [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${width} ${height}] /Contents ${firstPage + n * 2 + 1} 0 R
/Resources << /Font << /F1 3 0 R >> >> >>`,
      stream(page),
    ]),
  ]

  let file = '%PDF-1.4\n'
  const places = objects.map((object, n) => {
    const place = file.length
    file += `${n + 1} 0 obj\n${object}\nendobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  const table = file.length
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`
  file += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R /Info 5 0 R >>\nstartxref\n${table}\n%%EOF\n`
  return new TextEncoder().encode(file)
}
