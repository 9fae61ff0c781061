/** Search by what a customer can meet: the questions, the answers so far, and what fits them. */
import { computed, reactive, ref } from 'vue'
import { Aapi } from '@/service/api'
import { usePagedList } from '@/ui/list/usePagedList'
import type { ProductItem } from '@/ui/product/products'

export interface Question {
  id: number | string
  name: string
  /** One of the options, or a region down to the district or the city. */
  value_type: string
  children?: { id: number | string; name: string }[] | null
}

export interface QuestionGroup {
  name: string
  children?: Question[] | null
}

interface Answer {
  question: Question
  value: string
  /** A region's name; options have theirs. */
  text?: string
}

export function useAdmission() {
  const answers = reactive(new Map<Question['id'], Answer>())
  /** The question in view. */
  const current = ref<Question>()
  const list = usePagedList(({ attr }) => Aapi.select_product({ attr }), {
    filters: { attr: {} as Record<string, string> },
    toItem: (row) => row as ProductItem,
    keyOf: ({ product_no }) => product_no,
  })
  const searched = ref(false)

  function search() {
    searched.value = true
    list.filters.attr = Object.fromEntries([...answers].map(([id, { value }]) => [id, value]))
    return list.reload()
  }

  return {
    list,
    searched,
    current,
    answers: computed(() => [...answers.values()]),
    answerTo: ({ id }: Question) => answers.get(id),
    answer(value: string | number, text?: string) {
      const question = current.value!
      answers.set(question.id, { question, value: String(value), text })
      return search()
    },
    drop({ id }: Question) {
      answers.delete(id)
      return search()
    },
    reset() {
      answers.clear()
      current.value = undefined
      searched.value = false
      list.clear()
    },
  }
}
