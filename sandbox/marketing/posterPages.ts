/** Posters as the editor knows them, and the pictures that they are made of. */
import { readFileSync } from 'node:fs'

/**
 * Content in double braces, such as {{name}}, is passed on as it is; nothing here fills it in.
 */
const text = (x: number, y: number, fontSize: number, content: string, color: string) => ({
  id: 0,
  type: 'text',
  detail: { x, y, fontSize, content, color, fontFamily: '微软雅黑' },
})
/**
 * One side serves as width and height, so these pictures are square.
 */
const picture = (x: number, y: number, side: number, url: string, type: string) => ({
  id: 2,
  type: 'img',
  detail: { x, y, width: side, height: side, url, type, borderRadius: 10, bgColor: 'rgba(0,0,0,0.1)' },
})

/** The design with this number, and below it room for who shares it. Every other one leads to their shop. */
export const posterPage = (design: number, name: string) => ({
  id: design,
  name,
  type: 'system',
  url: `/static/poster/${design}.svg`,
  img: `/static/poster/${design}.svg`,
  detail: {
    width: 350,
    height: 607,
    background: 'rgba(255,255,255,1)',
    backgroundImage: `/static/poster/page/${design}.svg`,
  },
  content: [
    picture(18, 538, 112, '{{head_portrait}}', 'head_portrait'),
    text(86, 541, 18, '{{name}}', 'rgba(27,35,51,1)'),
    text(86, 565, 14, '{{mobile}}', 'rgba(102,111,131,1)'),
    ...(design % 2 ? [] : [picture(270, 533, 132, '{{home_page}}', 'home_page')]),
  ],
})

/** The design on longer paper. */
export const posterGround = (design: number) =>
  readFileSync(new URL(`../static/poster/${design}.svg`, import.meta.url), 'utf8')
    .replace('height="450" viewBox="0 0 300 450">', 'height="520" viewBox="0 0 300 520">')
    .replace(
      '</svg>',
      '<path fill="#fff" d="M0 450h300v70H0z"/><path fill="#eceff5" d="M16 450h268v1H16z"/></svg>',
    )

/**
 * Ten words times five looks make the fifty signs.
 */
const words = ['热门', '推荐', '限时', '低息', '快速放款', '额度高', '材料少', '欢迎咨询', '好房', '感谢信任']
/**
 * The shapes name no colour of their own and take it from the group around them. Each is centred
 * on (100, 100), where the word goes.
 */
const looks = [
  ['#cf2e35', '<rect x="10" y="60" width="180" height="80" rx="40"/>'],
  ['#2463e8', '<circle cx="100" cy="100" r="90"/>'],
  ['#12a37a', '<rect x="14" y="50" width="172" height="100" rx="14"/>'],
  [
    '#f2994a',
    '<path d="M100 8l27 32 42-5 2 42 21 23-21 23-2 42-42-5-27 32-27-32-42 5-2-42-21-23 21-23 2-42 42 5z"/>',
  ],
  ['#7b61d9', '<path d="M6 62h188l-22 38 22 38H6l22-38z"/>'],
] as const

/** Ready-made signs for posters, fifty of them. */
export function sticker(number: number): string {
  // The last digit picks the word and the tens pick the look: 23 gives 低息 on the green one. From
  // 50 on the signs repeat.
  const word = words[number % words.length]!
  const [colour, shape] = looks[Math.floor(number / words.length) % looks.length]!
  // Keeps the word within about 128 units, so that it fits the shape: two characters get 46, three
  // about 42.7, four 32.
  const size = Math.min(46, 128 / word.length)
  // The y of a text is its baseline, so it is set below the middle by 0.36 of the font size, at
  // 116.56 for size 46, to make the word look centred.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200">
  <g fill="${colour}">${shape}</g>
  <text x="100" y="${100 + size * 0.36}" font-size="${size}" font-weight="700" fill="#fff" text-anchor="middle" font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif">${word}</text>
</svg>`
}
