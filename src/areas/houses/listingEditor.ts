/**
 * The editor of one listing: six pages that work on one form. It is kept as a draft with every change, so that
 * nothing is lost when the user leaves, or the phone ends the app.
 */
import { computed, ref, watch } from 'vue'
import { hourse_Aapi_s } from '@/service/api'
import { succeeded } from '@/service/succeeded'
import { loadHousePolicy } from '@/service/uploadPolicy'
import { dictionary, needDictionary } from '@/session/dictionary'
import { confirm } from '@/shell/dialogs'
import { usePage } from '@/shell/page'
import { shared } from '@/shell/shared'
import { accountDraft } from '@/ui/form/drafts'
import { usePictures } from '@/ui/form/usePictures'
import { isUntouched, settle, statesOf } from '@/ui/form/knownStates'
import { mergeChanges } from '@/ui/form/mergeChanges'
import { faultIn, rowsOf, sectionNames, withOptions, type SectionName } from './editorRows'
import { emptyForm, toForm, together, type ListingForm } from './listingForm'
import { useListingTrade, type Trade } from './trades'

interface EditorQuery {
  /** add, update or details. */
  type?: string
  /** The listing's; "add" for a new one, its number where it is found by that. */
  id?: string
  /** Whose detail is read: the broker's own listing, one of the pool or of the leads, or one told by its number. */
  api?: string
}

const sources: Record<
  string,
  'hourse_detail' | 'hourse_detail_sea' | 'hourse_detail_clue' | 'hourse_detail_see'
> = {
  list: 'hourse_detail',
  sea: 'hourse_detail_sea',
  clue: 'hourse_detail_clue',
  see: 'hourse_detail_see',
}

function makeEditor(trade: Trade, { type, id = '', api = 'list' }: EditorQuery) {
  const terms = trade.listing!
  const isReadOnly = type === 'details'
  const draft = accountDraft<ListingForm>(terms.draftStore, id)
  const form = ref<ListingForm>()

  function keep(values?: ListingForm) {
    if (!values) return
    if (isUntouched(values)) draft.drop()
    else draft.write({ values, states: statesOf(values) })
  }
  if (!isReadOnly) watch(form, keep, { deep: true })

  /** The cover is one picture, which the uploads add to a list. */
  const cover = ref<string[]>([])
  watch(cover, ([address = '']) => form.value && (form.value.img = address), { deep: true })
  watch(form, (values) => (cover.value = values?.img ? [values.img] : []))

  const rows = computed(
    () =>
      Object.fromEntries(
        sectionNames.map((name) => [name, withOptions(rowsOf[name](terms), dictionary.value)]),
      ) as Record<SectionName, ReturnType<typeof withOptions>>,
  )

  const isAlbumComplete = computed(() => {
    const { key } = terms.neededAlbum
    const count = form.value?.imglist[key]?.length ?? 0
    return count > 0 && count <= terms.albums.find((album) => album.key === key)!.most
  })
  const complete = computed(() => ({
    ...(Object.fromEntries(
      sectionNames.map((name) => [name, !!form.value && !faultIn(rows.value[name], form.value)]),
    ) as Record<SectionName, boolean>),
    images: isAlbumComplete.value,
  }))

  /** The listing as it is now. Undefined when there is none; the service says why. */
  async function read(): Promise<ListingForm | undefined> {
    const reply = await trade.api[sources[api] ?? 'hourse_detail'](id)
    const { data } = reply.data
    return succeeded(reply) && data ? toForm(data, terms, dictionary.value) : undefined
  }

  const uploads = usePictures<string>({
    maxSize: 800,
    upload: hourse_Aapi_s.upload,
    renewPolicy: loadHousePolicy,
    toEntry: (url) => url,
  })

  /** Whoever comes back to the editor goes on from what was left unfinished, if they want that. */
  async function start(afresh: boolean) {
    // Options are positions in these lists; without them nothing could be read or chosen.
    await needDictionary()
    const left = isReadOnly ? undefined : draft.read()
    const goesOn = left && (!afresh || (await confirm({ title: '询问', message: '是否加载之前的草稿?' })))
    if (left && !goesOn) draft.drop()
    if (type === 'add') {
      const values = { ...emptyForm(terms), ...(goesOn && left.values) }
      settle(values, (goesOn && left.states) || [{ values: emptyForm(terms) }])
      form.value = values
      return true
    }
    const latest = await read()
    if (!latest) return false
    const mine = goesOn
      ? mergeChanges(latest, left.states ?? [{ values: latest }], left.values, together)
      : latest
    settle(mine, [{ values: latest }])
    form.value = mine
    return true
  }
  let started: Promise<boolean> | undefined

  return {
    form,
    cover,
    rows,
    complete,
    isReadOnly,
    uploads,
    draft,
    read,
    /** The hub starts a listing; a section that comes first, after a reload, finds it where it was left. */
    load({ afresh }: { afresh: boolean }) {
      started ??= start(afresh)
      started.catch(() => (started = undefined))
      return started
    },
  }
}

export function useListingEditor() {
  const { trade, terms, open } = useListingTrade()
  const query = usePage().query as EditorQuery
  const { type, id, api = 'list' } = query
  const editor = shared(`${trade.name} listing ${type} ${api} ${id}`, () => makeEditor(trade, query))
  return { trade, terms, open, query, ...editor }
}
