import { toValue, type MaybeRefOrGetter } from 'vue'
import { checkphone } from '@/text/validators'
import { useForm, type FormOptions } from '@/ui/form/useForm'
import type { CustomerRecord } from './customerRecord'

/** A customer may be kept without a number, but their cases can't be handled. */
export function useCustomerForm(
  record: MaybeRefOrGetter<CustomerRecord | undefined>,
  way: Pick<FormOptions<CustomerRecord>, 'latest' | 'send' | 'isThere'>,
) {
  const entered = (slug: 'name' | 'mobile') => String(toValue(record)?.info[slug] ?? '')
  const mobile = () => entered('mobile')
  return useForm({
    values: record,
    check() {
      // Nobody could tell such a customer from others.
      if (!entered('name').trim() && !mobile()) return { key: 'name', text: '请填写姓名或手机号' }
      return mobile() && !checkphone(mobile()) ? { key: 'mobile', text: '请填写正确的手机号' } : undefined
    },
    question: () => (mobile() ? '确认提交吗？' : '未填写手机号，将无法办理业务，确认提交吗？'),
    ...way,
  })
}
