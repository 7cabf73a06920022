import { shallowRef, watch, type Ref, type ShallowRef } from 'vue'

/** How long a pointer that has come to rest may still be about to press, in milliseconds. */
const AIMING = 2_000

/**
 * The rows of a list that changes by itself. While a pointer is on its way to one of them they keep their places, or it would
 * open another one: `const rows = useSteady(viewport, () => items)`. Who has left the list stays in it for that moment.
 */
export function useSteady<Row>(
  viewport: Readonly<Ref<HTMLElement | null>>,
  newest: () => readonly Row[],
): ShallowRef<readonly Row[]> {
  const rows = shallowRef(newest())
  let aiming = 0

  function follow() {
    clearTimeout(aiming)
    aiming = 0
    rows.value = newest()
  }
  function hold() {
    clearTimeout(aiming)
    aiming = window.setTimeout(follow, AIMING)
  }

  watch(newest, () => void (aiming || follow()))
  watch(
    viewport,
    (element, _before, onCleanup) => {
      element?.addEventListener('pointermove', hold, { passive: true })
      element?.addEventListener('pointerdown', hold, { passive: true })
      element?.addEventListener('wheel', hold, { passive: true })
      element?.addEventListener('pointerleave', follow, { passive: true })
      onCleanup(() => {
        clearTimeout(aiming)
        aiming = 0
        element?.removeEventListener('pointermove', hold)
        element?.removeEventListener('pointerdown', hold)
        element?.removeEventListener('wheel', hold)
        element?.removeEventListener('pointerleave', follow)
      })
    },
    { flush: 'post' },
  )
  return rows
}
