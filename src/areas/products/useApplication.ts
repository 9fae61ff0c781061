/** The application for a product: its form from the first key to the case that comes of it. */
import { computed, ref, shallowRef, type Ref } from 'vue'
import type { ShareAttribution } from '@/platform/records'
import { Aapi_s } from '@/service/api'
import { succeeded } from '@/service/succeeded'
import type { CaseRecord } from '@/ui/case/caseRecord'
import { latestCases } from '@/ui/case/ownCases'
import { checkFields } from '@/ui/form/checkFields'
import type { FormField } from '@/ui/form/fields'
import { useForm } from '@/ui/form/useForm'
import { usePictures } from '@/ui/form/usePictures'
import type { Product } from './product'

/** The new case and the conversations about it. */
export interface Application {
  work_no?: string
  customer_tid?: string
  role_tid?: string
}

const lists: FormField['type'][] = ['checkbox', 'image', 'moreimage']
/** Whatever the service sends as values isn't the applicant's. Its fields may come without numbers. */
const blank = ({ formdata }: Product) =>
  (formdata ?? []).map((field, place) => ({
    ...field,
    id: field.id ?? place,
    val: lists.includes(field.type) ? [] : '',
  })) as FormField[]

const texts = {
  required: '：必填项！',
  phone: '：请填写正确的手机号！',
  email: '：请填写正确的邮箱！',
  idcard: '：请填写正确的身份证号！',
}

export function useApplication(product: Ref<Product | undefined>, share: Partial<ShareAttribution>) {
  /** Undefined while nobody applies. */
  const fields = ref<FormField[]>()
  const agreed = ref(false)
  const uploads = usePictures()
  const made = shallowRef<Application>()
  /** As it went out. The form may stay open after that, and must not make the same case again. */
  const sent = ref('')
  const isSent = computed(() => !!sent.value && sent.value === JSON.stringify(fields.value))

  function reset() {
    uploads.forget()
    sent.value = ''
    agreed.value = false
    fields.value = blank(product.value!)
  }

  function check() {
    if (product.value!.agreements_data?.length && !agreed.value)
      return { key: 'agreement', text: '未同意协议' }
    return checkFields(fields.value!, { applies: ({ iscus }) => !!iscus, texts, formatsEmpty: true })
  }

  async function send() {
    const reply = await Aapi_s.submit_work({
      form_data: fields.value,
      product_no: product.value!.product_no,
      share,
    })
    if (!succeeded(reply)) return false
    made.value = reply.data.ext ?? {}
    return true
  }

  /** The form is the service's own: whichever of its texts is the applicant's number. */
  async function isThere(sent: FormField[], isNew: (work: CaseRecord) => boolean) {
    const { product_no } = product.value!
    const cases = await latestCases({ product_no })
    const entered = sent.map(({ val }) => val)
    const same = cases.find(
      (work) =>
        isNew(work) && work.product.product_no === product_no && entered.includes(work.customer.mobile),
    )
    if (!same) return false
    const { work_no, customer_tid, role_tid } = same
    made.value = { work_no, customer_tid, role_tid }
    return true
  }

  const { save } = useForm({
    values: fields,
    uploads,
    check,
    question: () => ({
      title: '资料确认',
      message: '请仔细检查申请资料确认无误，点击确定申请办理',
    }),
    send,
    isThere,
  })

  return {
    fields,
    agreed,
    uploads,
    isSent,
    reset,
    /** Resolves with what came of the application; undefined when it wasn't sent. */
    async submit() {
      if (!(await save())) return
      sent.value = JSON.stringify(fields.value)
      return made.value
    },
    /** Back to the product; the form is gone. */
    end: () => (fields.value = undefined),
  }
}
