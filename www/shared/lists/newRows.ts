import { nextTick, watch, type Ref } from 'vue'
import type { Id } from '@/contract/sharedConfig'

interface Watched<Row> {
  rows: () => readonly Row[] | undefined
  loading: () => boolean
  rowKey: (row: Row) => Id
  /** The ticks that are for the shown rows alone. */
  ticked?: Ref<Id[] | undefined>
  toTop: () => void
}

/** Begins at the top without ticks when a table shows other rows. */
export function useNewRows<Row>({ rows, loading, rowKey, ticked, toTop }: Watched<Row>): void {
  watch([rows, loading], async ([now, _isAwaited], [before, wasAwaited]) => {
    if (now === before) return
    const there = new Set((now ?? []).map(rowKey))
    // A list that renews itself unasked leaves the agent's ticks and place.
    const isRenewed = !wasAwaited && (before ?? []).some((row) => there.has(rowKey(row)))
    // Other ticks were meant for the rows that stood there.
    if (ticked?.value?.length) ticked.value = isRenewed ? ticked.value.filter((id) => there.has(id)) : []
    // The same list again, as after a change to one of its rows, stays where the agent reads it.
    const isSame = now?.[0] && before?.[0] && rowKey(now[0]) === rowKey(before[0])
    if (isRenewed || isSame) return
    await nextTick()
    toTop()
  })
}
