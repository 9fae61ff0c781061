import { settings } from '@/app/settings'
import { newPicture, newText } from './library'
import type { PosterPage } from './posterPage'

const ground = `${settings.pictureHost}/static/app/marketing/img/share_product.jpg`
const line = { x: 75, fontSize: 14, fontFamily: '隶书' }

/** The poster for a code that leads to a page of ours, such as a product. */
export const codePoster = (): PosterPage => ({
  id: 170,
  type: 'system',
  name: '',
  img: ground,
  url: ground,
  detail: { width: 350, height: 622, background: '#454545', backgroundImage: ground },
  content: [
    newText({ ...line, y: 553, content: '贷款经纪人：{{name}}' }),
    { ...newText({ ...line, y: 577, content: '资讯热线：{{mobile}}' }), id: 1 },
    newPicture({ x: 254, y: 524, width: 160, height: 160, url: '{{qrcode}}', borderRadius: 0 }),
    newPicture({ x: 20, y: 553, width: 90, height: 90, url: '{{head_portrait}}' }),
  ],
})
