/*
 * Ties the route of a page to the one text of the broker's record that it edits, with the label,
 * placeholder and limit of its input. A route that isn't listed gives undefined, which callers
 * have to handle.
 */
import type { Route } from '@/shell/routes'
import type { Field } from '@/ui/form/fields'

type TextKey = 'name' | 'mobile' | 'weixin_no' | 'douyin_no' | 'service_remark'
/**
 * The intersection holds key to the five names above, whatever Field itself allows there.
 */
type ProfileText = Field<Partial<Record<TextKey, string>>> & { key: TextKey }

/** What brokers tell about themselves in one text each, by the page that changes it. */
export const profileTexts: Partial<Record<Route, ProfileText>> = {
  '/brock/info/my_name': { key: 'name', label: '姓名', type: 'text', placeholder: '请输入姓名', most: 15 },
  '/brock/info/my_mobile': {
    key: 'mobile',
    label: '联系电话',
    type: 'text',
    keyboard: 'tel',
    placeholder: '请输入联系电话',
    most: 15,
  },
  '/brock/info/my_wechat_no': {
    key: 'weixin_no',
    label: '微信号',
    type: 'text',
    placeholder: '请输入微信号',
    most: 20,
  },
  '/brock/info/my_tiktok_no': {
    key: 'douyin_no',
    label: '抖音号',
    type: 'text',
    placeholder: '请输入抖音号',
    most: 16,
  },
  '/brock/info/my_introduce': {
    key: 'service_remark',
    label: '服务简介',
    type: 'textarea',
    placeholder: '请输入您的服务简介',
    most: 150,
  },
}
