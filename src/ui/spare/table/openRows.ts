import { computed, ref, watch } from 'vue'
import type { Row } from './tableOptions'
import type { FormattedRow } from './tableRows'

/** Which rows of a tree stand open. */
export function useOpenRows(
  rows: () => FormattedRow[],
  idOf: (row: FormattedRow) => string,
  atFirst: boolean,
) {
  const open = ref(new Set<string>())
  const isOpenAll = ref(false)
  const parents = computed(() => rows().filter(({ hasChildren }) => hasChildren))

  const openAll = () => (open.value = new Set(parents.value.map(idOf)))
  const isOpen = (row: FormattedRow) => open.value.has(idOf(row))
  watch(
    parents,
    () => {
      if (atFirst) openAll()
      isOpenAll.value = parents.value.every(isOpen)
    },
    { immediate: true },
  )

  function toggle(row: FormattedRow) {
    const id = idOf(row)
    if (!isOpen(row)) open.value.add(id)
    else {
      open.value.delete(id)
      // What lies below starts closed when the row opens again.
      for (const below of parents.value) if (below.parentIds.includes(id)) open.value.delete(idOf(below))
    }
    // The mark for all rows changes only when the last row has followed.
    isOpenAll.value = isOpenAll.value ? parents.value.some(isOpen) : parents.value.every(isOpen)
  }

  function toggleAll() {
    isOpenAll.value = !isOpenAll.value
    if (isOpenAll.value) openAll()
    else open.value.clear()
  }

  return {
    isOpenAll,
    toggle,
    toggleAll,
    isOpen,
    isTree: computed(() => parents.value.length > 0),
    visible: computed(() =>
      rows().filter(({ parentIds }) => !parentIds.length || open.value.has(parentIds.at(-1)!)),
    ),
  }
}

/** Which groups stand open: as their records say, until they are tapped. */
export function useOpenGroups() {
  const turned = ref(new Set<unknown>())
  return {
    isOpen: (group: Row) => !!group.open !== turned.value.has(group.GroupKey),
    turn({ GroupKey }: Row) {
      if (!turned.value.delete(GroupKey)) turned.value.add(GroupKey)
    },
  }
}
