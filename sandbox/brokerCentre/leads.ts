import { timeText } from '../store.ts'

const names = '许安然 马骏 宋佳怡 唐宇轩 韩雪 冯伟杰 于思远 董晓琳 萧一鸣 程雨桐 曹建平 袁诗涵 邓子昂'.split(
  ' ',
)
const nicknames =
  '安然无恙 骏马奔腾 佳佳爱看房 轩哥在西安 雪落长安 老冯说事 远方来信 琳琳子 一鸣惊人 桐桐的家 曹叔 诗和远方 昂首向前'.split(
    ' ',
  )

/** Who has allowed a broker of the short-video side to write to them, the latest first. */
export const seedLeads = () =>
  names.map((name, index) => ({
    id: index + 1,
    account_no: 'A10003',
    member: {
      name,
      nickname: nicknames[index]!,
      mobile: `1391${String(2080016 + index * 4127)}`,
      head_portrait: index % 3 ? `/static/portrait/${(index % 9) + 1}.svg` : '',
    },
    update_time: timeText(new Date(Date.now() - (index * 7 + 1) * 3600_000)),
  }))
