/*
 * Handles sign-in, devices, SMS codes, profiles and real-name authentication on the shared
 * accounts and tokens, which it changes in place. A sign-in runs through identify, which settles
 * on a password, a code or the registration of a new member, and only then gets a token. A refusal
 * is thrown from any depth, so the helpers return only on success and the handlers need no error
 * branches.
 */
import { Hono } from 'hono'
import { caller, forVisitors, issueToken, signedIn, visitor } from '../access.ts'
import { welcomeMember } from '../cases/cases.ts'
import { devices } from '../devices.ts'
import { editProfile, identityRecord, ownRecord, publicCard, signInRecord } from '../profile.ts'
import type { Account } from '../records.ts'
import { fields, isMobile, ok, refuse, text, type Fields } from '../reply.ts'
import { accounts, newAccount, tokens } from '../seed/accounts.ts'
import { passwordSuffix } from '../settings.ts'
import { sendSms, useSmsCode } from '../sms.ts'
import { nextId } from '../store.ts'

export const account = new Hono()

/**
 * A known account may sign in with codes of these kinds. Only server_login is also among the open
 * types, so an app_login code can't register a new member.
 */
const signInTypes = ['server_login', 'app_login']
/** With codes of these kinds new members register themselves. */
const openTypes = ['server_login', 'h5_login']
const smsTypes = ['server_login', 'app_login', 'h5_login', 'idcard', 'see']

/**
 * An empty name finds nothing, so a request without a username can't match an account whose mobile
 * is empty.
 */
const find = (name: string) => accounts.find((a) => !!name && (a.username === name || a.mobile === name))

/**
 * The decoded text must end with the suffix, which is cut off. With a suffix of 4 characters, 12
 * decoded characters leave a password of 8. Node's Base64 decoder doesn't throw on malformed
 * input, so such input is normally caught by the suffix check.
 */
function decodePassword(sent: string): string {
  const typed = Buffer.from(sent, 'base64').toString('utf8')
  return typed.endsWith(passwordSuffix)
    ? typed.slice(0, -passwordSuffix.length)
    : refuse('4220001', '密码格式不正确')
}

/** An ordinary user signs in by mobile number alone; the first time also registers the number. */
function memberByMobile(mobile: string, code: string): Account {
  // The code comes before the lookup, so what the number is registered as shows only after this
  // step.
  useSmsCode(openTypes, mobile, code)
  const known = accounts.find((a) => a.mobile === mobile && a.login_prefix === 'member')
  if (known) return known
  // Members have returned by now, so a match here is an account of another role, or one whose
  // username equals this number.
  if (find(mobile)) refuse('4220003', '该手机号已注册其他身份，请使用对应入口登录')
  // The empty button list still lets the member in, while null would mean no entry at all. With
  // username and mobile the same, find works by either.
  const member = newAccount(nextId(accounts), {
    username: mobile,
    mobile,
    name: '',
    login_prefix: 'member',
    menu: ['module_finance'],
    button: [],
    is_shop_active: 0,
    head_portrait: '',
  })
  accounts.push(member)
  welcomeMember(member)
  return member
}

/**
 * The presence of sms_code, even an empty one, chooses the code way over the password. An unknown
 * name with a code registers only if the prefix is empty or member: with the prefix broker it
 * falls through to the refusal.
 */
function identify(body: Fields): Account {
  if (Number(body.style) === 3) return memberByMobile(text(body.mobile), text(body.sms_code))
  const found = find(text(body.username))
  const prefix = text(body.prefix)
  if (!found && body.sms_code !== undefined && (!prefix || prefix === 'member'))
    return memberByMobile(text(body.username), text(body.sms_code))
  // An unknown name, a wrong prefix and a wrong password share one code and text.
  if (!found || (prefix && prefix !== found.login_prefix)) refuse('4220001', '账号或密码错误')
  // The code must belong to the account's own mobile, even if the user typed a username.
  if (body.sms_code !== undefined) useSmsCode(signInTypes, found.mobile, text(body.sms_code))
  else if (decodePassword(text(body.password)) !== found.password) refuse('4220001', '账号或密码错误')
  return found
}

account.post('/account/api/site/login/from', forVisitors, async (c) => {
  const name = text((await fields(c)).username)
  // Whoever is new here may become a member.
  if (!find(name) && isMobile(name)) return ok([{ from: 3, prefix: 'member', name: '' }])
  // Unknown mobile numbers have already been answered as future members, so this refuses only
  // names that are no mobile number.
  const found = find(name) ?? refuse('1000000', '账号或密码错误')
  return ok([{ from: found.from, prefix: found.login_prefix, name: found.name }])
})

account.post('/account/api/site/login', forVisitors, async (c) => {
  const found = identify(await fields(c))
  // This comes after identify, so only somebody with the right password or code learns that the
  // account is disabled, and before issueToken, so no token is made.
  if (found.is_disabled) refuse('4010001', '您的账号已禁用或者不存在')
  return ok(signInRecord(found, issueToken(found)))
})

account.post('/account/api/site/logout', forVisitors, (c) => {
  signedIn(c)
  const token = tokens.find((t) => t.token === c.req.header('x-token'))
  if (token) token.revoked = true
  return ok()
})

/** The app reports which account this device now works with; notifications go there. */
account.put('/account/api/site/login/change', forVisitors, (c) => {
  const { account_no } = signedIn(c)
  const device_no = c.req.header('x-device-no')
  if (device_no) devices.register(device_no, account_no)
  return ok()
})

account.put('/account/api/site/device', forVisitors, async (c) => {
  const owner = visitor(c)
  const old_device_no = text((await fields(c)).old_device_no)
  const device_no = c.req.header('x-device-no')
  // Whoever knows a phone's number must not be able to silence it.
  if (owner && devices.ownerOf(old_device_no) === owner.account_no) devices.forget(old_device_no)
  // Registering comes after forgetting: if the old and the new number are the same, the phone
  // stays registered.
  if (owner && device_no) devices.register(device_no, owner.account_no)
  return ok()
})

account.get('/message/api/notice/device/status', forVisitors, (c) => {
  const owner = signedIn(c)
  // A phone that works with another account counts as not registered for this one.
  const known = devices.ownerOf(c.req.header('x-device-no') ?? '') === owner.account_no
  return ok({ status: known ? '正常接收通知' : '未登记' })
})

account.post('/account/api/site/pwd', forVisitors, async (c) => {
  const owner = signedIn(c)
  const password = decodePassword(text((await fields(c)).password))
  // The suffix is already cut off here and doesn't count towards the six characters.
  if (password.length < 6) refuse('4220004', '密码至少6位')
  owner.password = password
  // Whoever knew the old one is out, on every device.
  for (const token of tokens) if (token.account_no === owner.account_no) token.revoked = true
  // The token of this very request is among the revoked ones.
  return ok()
})

account.post('/tools/api/sms/code', forVisitors, async (c) => {
  const body = await fields(c)
  const [type, mobile] = [text(body.type), text(body.mobile)]
  if (!smsTypes.includes(type)) refuse('4220005', '短信类型不正确')
  // This is stricter than isMobile: 12000000000 passes there but not here, because the second
  // digit must be 3 to 9.
  if (!/^1[3-9]\d{9}$/.test(mobile)) refuse('4220005', '手机号码格式不正确')
  if (type === 'idcard') caller(c)
  // The other kinds may go to unknown numbers, since some of them serve to register.
  if (type === 'app_login' && !accounts.some((a) => a.mobile === mobile)) refuse('4220005', '该手机号未注册')
  sendSms(type, mobile)
  return ok()
})

account.get('/permission/api/scan/button', forVisitors, (c) =>
  ok(signedIn(c).button ?? refuse('0000000', '暂无权限')),
)
account.get('/permission/api/scan/menu', forVisitors, (c) => ok(signedIn(c).menu))

account.get('/account/api/info', forVisitors, (c) => ok(ownRecord(signedIn(c))))
for (const path of ['/account/api/info', '/account/api/info/part', '/account/api/update']) {
  account.put(path, async (c) => {
    const owner = caller(c)
    // editProfile checks all parts before it assigns the first, so a refused change leaves the
    // account as it was.
    editProfile(owner, await fields(c))
    return ok(ownRecord(owner))
  })
}

account.get('/account/api/card/detail', forVisitors, (c) => {
  const viewer = visitor(c)
  // An empty account_no falls back to the viewer's own, which ?? would not do. A visitor who names
  // none ends at the refusal below.
  const account_no = c.req.query('account_no') || viewer?.account_no
  const owner = accounts.find((a) => a.account_no === account_no) ?? refuse('4040000', '名片不存在')
  return ok(owner === viewer ? ownRecord(owner) : publicCard(owner))
})

account.put('/account/api/active', (c) => {
  const owner = caller(c, 'broker', 'store', 'roc', 'saas')
  owner.is_shop_active = 1
  return ok()
})

/** Real-name authentication. A code is needed only for a number that isn't the account's own yet. */
account.put('/account/api/auth', async (c) => {
  const owner = caller(c, 'member')
  const body = await fields(c)
  const identity = identityRecord(body)
  if (owner.is_auth) {
    // The app asks again when storing the profile failed after this step had succeeded.
    if (owner.idcard === identity.idcard && owner.name === identity.name) return ok()
    refuse('4220006', '您已完成实名认证')
  }
  if (identity.mobile !== owner.mobile && accounts.some((a) => a.mobile === identity.mobile))
    refuse('4220006', '该手机号已被其他账号使用')
  // An own number passes without a code, but a code that is sent for it is still checked.
  if (identity.mobile !== owner.mobile || text(body.sms_code))
    useSmsCode(['idcard'], identity.mobile, text(body.sms_code))
  Object.assign(owner, identity, { is_auth: true })
  return ok()
})
