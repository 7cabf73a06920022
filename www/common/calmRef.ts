import { customRef, type Ref } from 'vue'

const REST = 500

const waiting = new Set<() => void>()
let isResting = false

function rest(): void {
  if (isResting) return
  isResting = true
  setTimeout(() => {
    isResting = false
    if (!waiting.size) return
    drawNow()
    rest()
  }, REST)
}

/** Draws what waits: an agent who chose something sees it without delay. */
export function drawNow(): void {
  const due = [...waiting]
  waiting.clear()
  for (const draw of due) draw()
}

/**
 * A ref for what a busy company changes fifty times a second. It always holds the newest value, but what shows it is
 * drawn at most twice a second: the first change at once, those that come soon after it together.
 */
export const calmRef = <Value>(value: Value): Ref<Value> =>
  customRef((track, draw) => ({
    get() {
      track()
      return value
    },
    set(newer) {
      value = newer
      if (isResting) return void waiting.add(draw)
      draw()
      // What else the same push brings is drawn with it.
      queueMicrotask(rest)
    },
  }))
