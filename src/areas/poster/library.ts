/** What lies ready to be put on a poster. */
import { settings } from '@/app/settings'
import type { ItemDetail, PictureItem, Slot, TextItem } from './posterPage'

const pictures = `${settings.pictureHost}/static`

/** In the order of their names as texts: 1 stands after 19. */
export const stockPictures = ['', ...Array.from({ length: 49 }, (_, i) => String(i + 1))]
  .map((number) => `%E7%BB%84%201%402x${number}.png`)
  .sort((a, b) => (a.replace('.png', '~') < b.replace('.png', '~') ? -1 : 1))
  .map((name) => `${pictures}/poster/avatar/${name}`)

export const defaultPortrait = `${pictures}/nologin.png`
/** Stand in a template for what its users will have. */
export const slotPictures = {
  home_page: `${pictures}/app/marketing/setqrcode.jpg`,
  head_portrait: `${pictures}/app/marketing/sethead.jpg`,
}

export const isSlot = (type: unknown): type is Slot => type === 'home_page' || type === 'head_portrait'

type Line = Pick<TextItem['detail'], 'content' | 'fontFamily' | 'fontSize' | 'color' | 'x' | 'y'> & {
  label?: string
}

export const sampleLines: readonly Line[] = [
  {
    content: '助力您的事业更进一步',
    fontFamily: '微软雅黑',
    fontSize: '18',
    color: 'rgb(244, 66, 54)',
    x: 38,
    y: 466,
  },
  {
    content: '新年快乐，万事如意',
    fontFamily: '宋体',
    fontSize: '18',
    color: 'rgb(0, 66, 54)',
    x: 76,
    y: 308,
  },
  {
    content: '勤洗手，多通风，保健康',
    fontFamily: '楷体',
    fontSize: '16',
    color: 'rgb(125, 255, 10)',
    x: 109,
    y: 138,
  },
  {
    content: 'Well begun is half done',
    fontFamily: '可爱英文字体',
    fontSize: '14',
    color: 'rgb(28, 187, 255)',
    x: 109,
    y: 138,
  },
  {
    content: 'བཀྲ་ཤིས་བདེ་ལེགས།',
    fontFamily: '岗杰酋玛族藏文',
    fontSize: '18',
    color: 'rgb(235, 66, 173)',
    x: 58,
    y: 161,
  },
  {
    content: 'སྐུ་ཁམས་བཟང་།',
    fontFamily: '珠穆朗玛柏簇体',
    label: '珠穆朗玛·柏簇体',
    fontSize: '18',
    color: 'rgb(0, 140, 255)',
    x: 113,
    y: 211,
  },
]

export const fontNames = [
  '宋体',
  '新宋体',
  '微软雅黑',
  '楷体',
  '黑体',
  '隶书',
  'Arial',
  'Verdana',
  '岗杰酋玛族藏文',
  '珠穆朗玛柏簇体',
]

export const newText = (detail: Partial<TextItem['detail']> = {}): TextItem => ({
  id: 0,
  type: 'text',
  detail: {
    x: 50,
    y: 50,
    fontSize: 24,
    content: '添加文字',
    color: 'rgba(0,0,0,1)',
    fontFamily: '微软雅黑',
    ...detail,
  },
})

export const newPicture = (detail: ItemDetail & { url: string }, id = 2): PictureItem => ({
  id,
  type: 'img',
  detail: {
    x: 130,
    y: 137,
    width: 200,
    height: 200,
    borderRadius: 10,
    bgColor: 'rgba(0,0,0,0.1)',
    ...detail,
  },
})
