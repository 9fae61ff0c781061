import type { SignInReply, UploadPolicy } from '@/platform/records'
import { reply, type Methods } from '../row'

/** Account calls that the broker, store, operation centre and platform roles share. */
// prettier-ignore
export const roleMethods = {
  login: ['post', '/account/api/site/login', 'body', reply<SignInReply>()],
  CodeMa: ['post', '/tools/api/sms/code', 'body'],
  sign: ['get', '/tools/api/oss/sign', 'query', reply<UploadPolicy>()],
  base_sign: ['get', '/tools/api/oss/base_sign', 'query'],
  upload: ['uploadFile', '/oss_proxy', 'file'],
  update_info: ['put', '/account/api/info', 'body'],
  update_info_part: ['put', '/account/api/info/part', 'body'],
  company_info: ['get', '/company/api/info', 'query'],
  pwd: ['post', '/account/api/site/pwd', 'body'],
  getattr: ['post', '/tools/api/attr', 'body'],
} as const satisfies Methods
