import { nextTick, onMounted, type Ref } from 'vue'

/** Takes the focus into a panel as soon as it is open, to the first element that fits. */
export function useFocusFirst(panel: Readonly<Ref<HTMLElement | null>>, selector = 'button:enabled'): void {
  onMounted(async () => {
    // A popover shows itself only after what it holds was mounted.
    await nextTick()
    panel.value?.querySelector<HTMLElement>(selector)?.focus()
  })
}
