import Sortable, { type SortableEvent } from 'sortablejs'
import { watch, type Ref } from 'vue'

/**
 * Lets the children of an element be dragged by their `.handle`. The element itself stays as Vue drew it: `move` changes
 * the data, and the children follow. It also runs after a drop at the old place.
 */
export function useSortable(
  list: Readonly<Ref<HTMLElement | null>>,
  move: (from: number, to: number) => void,
): void {
  const drop = ({ item, oldIndex: from = 0, newIndex: to = 0 }: SortableEvent) => {
    const parent = item.parentElement!
    item.remove()
    parent.insertBefore(item, parent.children[from] ?? null)
    move(from, to)
  }
  watch(
    list,
    (element, _before, onCleanup) => {
      if (!element) return
      const sortable = Sortable.create(element, { handle: '.handle', animation: 150, onEnd: drop })
      onCleanup(() => sortable.destroy())
    },
    { flush: 'post' },
  )
}
