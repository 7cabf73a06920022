import { computed, ref, watch, type ComputedRef, type Ref } from 'vue'
import { rowWindow, type RowWindow } from './rowWindow'

export interface Rows {
  count: number
  heightOf: (index: number) => number
}

/**
 * The rows of a long list that its viewport shows now. Draw `rows.start` up to `rows.end` between two fillers of the
 * heights `rows.above` and `rows.below`. `top` may be set to have other rows drawn before the list is scrolled there.
 */
export function useVisibleRows(
  viewport: Readonly<Ref<HTMLElement | null>>,
  list: () => Rows,
  /** What is drawn above and below, so that scrolling meets no gap. */
  margin = 600,
): { rows: ComputedRef<RowWindow>; top: Ref<number> } {
  const top = ref(0)
  const height = ref(0)

  const rows = computed<RowWindow>((before) => {
    const { count, heightOf } = list()
    const now = rowWindow(count, heightOf, top.value, height.value, margin)
    // The same rows needn't be drawn again for each pixel that is scrolled.
    return before && isSame(before, now) ? before : now
  })

  watch(
    viewport,
    (element, _before, onCleanup) => {
      if (!element) return
      const follow = () => (top.value = element.scrollTop)
      const sizes = new ResizeObserver(() => (height.value = element.clientHeight))
      element.addEventListener('scroll', follow, { passive: true })
      sizes.observe(element)
      height.value = element.clientHeight
      onCleanup(() => {
        element.removeEventListener('scroll', follow)
        sizes.disconnect()
      })
    },
    { flush: 'post' },
  )
  return { rows, top }
}

const isSame = (a: RowWindow, b: RowWindow) =>
  a.start === b.start && a.end === b.end && a.above === b.above && a.below === b.below
