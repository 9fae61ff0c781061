import { checkIDCard } from '../src/text/validators.ts'
import type { Account, Card, Token } from './records.ts'
import { entryOf, isMobile, refuse, text, type Fields } from './reply.ts'
import { accounts } from './seed/accounts.ts'

/** The reply to a sign-in. */
export const signInRecord = (account: Account, { token, expires }: Token) => ({
  token,
  token_expired_time: expires,
  id: account.id,
  no: account.store_no || account.ffp_no,
  account_no: account.account_no,
  username: account.username,
  login_prefix: account.login_prefix,
  ffp_no: account.ffp_no,
  store_no: account.store_no,
  role_id: account.role_id,
  data_scope: account.data_scope,
  name: account.name,
  mobile: account.mobile,
  head_portrait: account.head_portrait,
  area_name: account.card.area_name,
})

/** What everybody may see of an account. */
export const publicCard = (account: Account) => ({
  account_no: account.account_no,
  prefix: account.login_prefix,
  name: account.name,
  mobile: account.mobile,
  head_portrait: account.head_portrait,
  is_shop_active: account.is_shop_active,
  ...account.card,
})

/** An account as its owner sees it. House lists know their user by `username`, which is the number there. */
export const ownRecord = (account: Account) => ({
  ...publicCard(account),
  id: account.id,
  username: account.mobile,
  login_prefix: account.login_prefix,
  ffp_no: account.ffp_no,
  store_no: account.store_no,
  role_id: account.role_id,
  data_scope: account.data_scope,
  is_auth: account.is_auth,
  idcard: account.idcard,
})

const upTo = (length: number) => (value: unknown) => typeof value === 'string' && value.length <= length
const listOf = (length: number) => (value: unknown) => Array.isArray(value) && value.length <= length
const chatNumber = (value: unknown) => typeof value === 'string' && (value === '' || /^.{6,20}$/.test(value))

type Check = (value: unknown) => boolean

const accountRules: Record<string, Check> = { name: upTo(50), head_portrait: upTo(500), mobile: isMobile }

const cardRules: Record<keyof Omit<Card, 'card'>, Check> = {
  area_code: (value) => typeof value === 'string' || Array.isArray(value),
  area_name: upTo(200),
  share_title: upTo(100),
  service_remark: upTo(150),
  tag: listOf(3),
  tag_business: listOf(10),
  work: listOf(5),
  product: listOf(5),
  weixin_no: chatNumber,
  weixin_qrcode: upTo(500),
  douyin_no: chatNumber,
  douyin_qrcode: upTo(500),
}

const faceRules: Record<keyof Card['card'], Check> = {
  template_no: (value) =>
    ['italic', 'square', 'bgTopCircle', 'bgBottomCircle', 'bgHead'].includes(value as string),
  job: upTo(20),
  company_name: upTo(100),
  entry_duration: (value) => value === '' || !Number.isNaN(Date.parse(text(value))),
  major_score: (value) => value === '' || (Number(value) >= 0 && Number(value) <= 10),
  service_num: (value) => value === '' || Number(value) >= 0,
}

/** The part of the request that the rules know. One wrong value refuses the whole change. */
function checked(sent: Fields, rules: Record<string, Check>): Fields {
  const known = Object.entries(sent).filter(([key]) => entryOf(rules, key))
  if (!known.every(([key, value]) => rules[key]!(value))) refuse('4220007', '填写的内容不符合要求')
  return Object.fromEntries(known)
}

/** Changes the named fields only; the card face comes as a record of its own. */
export function editProfile(account: Account, sent: Fields): void {
  const own = checked(sent, accountRules)
  // A member's number is who they are to the brokers, so it changes with a code only, by authentication.
  if (account.login_prefix === 'member' && own.mobile && own.mobile !== account.mobile)
    refuse('4220007', '手机号需通过实名认证修改')
  const card = checked(sent, cardRules)
  const face = checked((sent.card ?? {}) as Fields, faceRules)
  if (own.mobile && accounts.some((a) => a !== account && a.mobile === own.mobile))
    refuse('4220007', '该手机号已被其他账号使用')
  Object.assign(account, own)
  Object.assign(account.card, card)
  Object.assign(account.card.card, face)
}

export function identityRecord(sent: Fields): Pick<Account, 'name' | 'idcard' | 'mobile'> {
  const identity = { name: text(sent.name), idcard: text(sent.idcard), mobile: text(sent.mobile) }
  if (!identity.name) refuse('4220006', '请输入姓名')
  if (!checkIDCard(identity.idcard)) refuse('4220006', '身份证号不正确')
  if (!isMobile(identity.mobile)) refuse('4220006', '手机号不正确')
  return identity
}
