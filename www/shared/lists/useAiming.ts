import { watch, type Ref } from 'vue'

interface Aim {
  begin?(): void
  end(): void
}

/**
 * Tells when a pointer is on its way to press something in an element, and when it no longer is: it has left, or rested for so
 * many milliseconds. What moves by itself must keep its place meanwhile, or the click meets something else.
 */
export function useAiming(
  viewport: Readonly<Ref<HTMLElement | null>>,
  rest: number,
  { begin, end }: Aim,
): { isAiming(): boolean; endAiming(): void } {
  let timer = 0

  function endAiming() {
    if (!timer) return
    clearTimeout(timer)
    timer = 0
    end()
  }
  function aim() {
    const isNew = !timer
    clearTimeout(timer)
    timer = window.setTimeout(endAiming, rest)
    if (isNew) begin?.()
  }

  watch(
    viewport,
    (element, _before, onCleanup) => {
      const listening = new AbortController()
      const options = { passive: true, signal: listening.signal }
      for (const type of ['pointermove', 'pointerdown', 'wheel'])
        element?.addEventListener(type, aim, options)
      element?.addEventListener('pointerleave', endAiming, options)
      onCleanup(() => {
        clearTimeout(timer)
        timer = 0
        listening.abort()
      })
    },
    { flush: 'post' },
  )
  return { isAiming: () => timer !== 0, endAiming }
}
