import { nextTick, onMounted, onUnmounted, type Ref } from 'vue'

/**
 * For what takes the place of a page until the agent goes back: the focus comes along to `place`, unless something in it has taken
 * it, and returns to where this was opened once that shows again.
 */
export function useFocusInPlace(place: Readonly<Ref<HTMLElement | null>>): void {
  const opener = document.activeElement
  onMounted(() => {
    if (!place.value || ![opener, document.body].includes(document.activeElement)) return
    // It is no control: its frame would go around all that stands there.
    place.value.style.outline = 'none'
    place.value.focus({ preventScroll: true })
  })
  onUnmounted(() => nextTick(() => opener instanceof HTMLElement && opener.focus()))
}
