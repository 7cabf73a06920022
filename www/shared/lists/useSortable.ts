import Sortable, { type SortableEvent } from 'sortablejs'
import { watch, type Ref } from 'vue'

/**
 * Lets the children of an element be dragged by their `.handle` (see `DragHandle.vue`), in lists inside of lists too.
 * The element itself stays as Vue drew it: `move` changes the data, and the children follow. It also runs after a drop
 * at the old place.
 */
export function useSortable(
  list: Readonly<Ref<HTMLElement | null | undefined>>,
  move: (from: number, to: number) => void,
): void {
  /** Vue ends its lists with a mark of its own, which is no element: what stood behind the item tells its place. */
  let behind: ChildNode | null = null
  const start = ({ item }: SortableEvent) => (behind = item.nextSibling)
  const drop = ({
    item,
    from: parent,
    oldDraggableIndex: from = 0,
    newDraggableIndex: to = 0,
  }: SortableEvent) => {
    parent.insertBefore(item, behind?.parentNode === parent ? behind : null)
    move(from, to)
  }
  watch(
    list,
    (element, _before, onCleanup) => {
      if (!element) return
      const sortable = Sortable.create(element, {
        handle: '.handle',
        animation: 150,
        onStart: start,
        onEnd: drop,
      })
      onCleanup(() => sortable.destroy())
    },
    { flush: 'post', immediate: true },
  )
}
