import { onUnmounted, shallowRef } from 'vue'

const SHOW_AFTER = 300
const HIDE_AFTER = 150

/**
 * One card for a long list, shown beside the entry under the pointer. The pointer can go on to the card.
 * Entries call `enter(item, event)` and `leave()`; so does the card, with `stay()` and `leave()`.
 */
export function useHoverCard<Item>() {
  const shown = shallowRef<{ item: Item; anchor: Element }>()
  let timer: ReturnType<typeof setTimeout> | undefined

  const after = (time: number, next: (typeof shown)['value']) => {
    clearTimeout(timer)
    timer = setTimeout(() => (shown.value = next), time)
  }
  const close = () => {
    clearTimeout(timer)
    shown.value = undefined
  }
  onUnmounted(close)

  return {
    shown,
    enter: (item: Item, { currentTarget }: Event) =>
      after(SHOW_AFTER, { item, anchor: currentTarget as Element }),
    stay: () => clearTimeout(timer),
    leave: () => after(HIDE_AFTER, undefined),
    close,
  }
}

export type HoverCard<Item> = ReturnType<typeof useHoverCard<Item>>
