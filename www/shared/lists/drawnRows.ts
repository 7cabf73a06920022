import { computed, type ComputedRef, type Ref } from 'vue'
import { useVisibleRows } from './useVisibleRows'

interface DrawnRows<Row> {
  rows: readonly Row[]
  /** The place of the first one in the whole list. */
  start: number
  /** The room that the others take. */
  above: number
  below: number
}

/** A row of a table has much to draw. */
const MARGIN = 300

/** What a table draws of its rows: those in sight where their heights are known, otherwise all. */
export function useDrawnRows<Row>(
  viewport: Readonly<Ref<HTMLElement | null>>,
  all: () => readonly Row[],
  heightOf: () => ((row: Row) => number) | undefined,
): ComputedRef<DrawnRows<Row>> {
  const { rows: inSight } = useVisibleRows(
    computed(() => (heightOf() ? viewport.value : null)),
    () => ({ count: all().length, heightOf: (index) => heightOf()!(all()[index]!) }),
    MARGIN,
  )
  return computed(() => {
    if (!heightOf()) return { rows: all(), start: 0, above: 0, below: 0 }
    const { start, end, above, below } = inSight.value
    return { rows: all().slice(start, end), start, above, below }
  })
}
