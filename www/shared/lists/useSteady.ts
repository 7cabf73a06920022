import { shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { useAiming } from './useAiming'

/** Who reads a row before they press it rests on it so long, in milliseconds. */
const READING = 2_000

/**
 * The rows of a list that changes by itself. While a pointer is on its way to one of them they keep their places, or it would
 * open another one: `const rows = useSteady(viewport, () => items)`. Who has left the list stays in it for that moment.
 */
export function useSteady<Row>(
  viewport: Readonly<Ref<HTMLElement | null>>,
  newest: () => readonly Row[],
): ShallowRef<readonly Row[]> {
  const rows = shallowRef(newest())
  const follow = () => void (rows.value = newest())
  const { isAiming } = useAiming(viewport, READING, { end: follow })
  watch(newest, () => void (isAiming() || follow()))
  return rows
}
