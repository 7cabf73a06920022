import { computed, nextTick, shallowRef, triggerRef, watch, type ObjectDirective, type Ref } from 'vue'
import { useAiming } from '@/www/shared/lists/useAiming'
import { useVisibleRows } from '@/www/shared/lists/useVisibleRows'
import { loadOlder, older } from './older'
import { scrolling } from './scrolling'
import { findEntry, stream } from './stream'

/** What a row is thought to take before it was drawn. */
const ESTIMATE = 76
const NEAR_END = 5
const MARKED = 2_000
/** Older messages are asked for while that many rows are still above. */
const AHEAD = 80
/** So long the stream waits for who rests on a message to press one of its actions, in milliseconds. */
const CHOOSING = 1_000

/**
 * Shows the part of the stream that fits, and keeps its place: at the end while the agent is there, else at the message
 * being read, whatever comes above or below. The browser holds that message still while rows above it get their height.
 */
export function useStreamWindow(viewport: Readonly<Ref<HTMLElement | null>>) {
  const heights = shallowRef(new Map<number, number>())
  const marked = shallowRef<number>()

  /** Taken out of the entries once, since following ten thousand of them would slow each scroll. */
  const keys = computed(() => stream.value.map(({ key }) => key))
  const { rows, top } = useVisibleRows(viewport, () => {
    const known = heights.value
    const order = keys.value
    return { count: order.length, heightOf: (index) => known.get(order[index]!) ?? ESTIMATE }
  })
  const shown = computed(() => stream.value.slice(rows.value.start, rows.value.end))

  const rowOf = (key: number) => viewport.value?.querySelector<HTMLElement>(`[data-key="${key}"]`)
  const toEnd = () => {
    const element = viewport.value
    if (element && !isAiming()) element.scrollTop = element.scrollHeight
  }

  /** The room that keeps messages under the pointer: above a short conversation, and in place of what went away below. */
  const held = shallowRef<{ above: number; below: number }>()
  const { isAiming, endAiming } = useAiming(viewport, CHOOSING, {
    begin() {
      const element = viewport.value!
      if (!scrolling.atBottom) return
      top.value = element.scrollTop
      held.value = { above: (element.firstElementChild as HTMLElement).offsetTop, below: 0 }
    },
    end() {
      held.value = undefined
      if (scrolling.atBottom) follow()
    },
  })
  function follow() {
    top.value = Infinity
    void nextTick(toEnd)
  }
  async function fillUp() {
    const element = viewport.value
    if (!element || !held.value) return
    const missing = lastTop + element.clientHeight - element.scrollHeight
    if (missing <= 0) return
    const place = lastTop
    held.value = { ...held.value, below: held.value.below + missing }
    await nextTick()
    element.scrollTop = place
  }

  const sizes = new ResizeObserver((changes) => {
    const known = heights.value
    let changed = false
    for (const { target, borderBoxSize } of changes) {
      const key = Number((target as HTMLElement).dataset.key)
      const height = borderBoxSize[0]!.blockSize
      if (!target.isConnected || known.get(key) === height) continue
      known.set(key, height)
      changed = true
    }
    if (!changed) return
    triggerRef(heights)
    if (scrolling.atBottom) toEnd()
  })
  const vRow: ObjectDirective<HTMLElement> = {
    mounted: (element) => sizes.observe(element),
    unmounted: (element) => sizes.unobserve(element),
  }

  // A reply that grows takes its room from here.
  const room = new ResizeObserver(() => scrolling.atBottom && toEnd())
  const screen = new IntersectionObserver((changes) => (scrolling.isShown = changes.at(-1)!.isIntersecting))
  watch(viewport, (element, before) => {
    for (const observer of [room, screen]) {
      if (before) observer.unobserve(before)
      if (element) observer.observe(element)
    }
    if (!element) scrolling.isShown = false
  })

  let lastTop = 0
  function onScroll() {
    const { scrollTop, scrollHeight, clientHeight } = viewport.value!
    const isNearEnd = scrollHeight <= scrollTop + clientHeight + NEAR_END
    // Content that grows below doesn't take the agent away from the end; only scrolling up does.
    if (isNearEnd || scrollTop < lastTop) scrolling.atBottom = isNearEnd
    lastTop = scrollTop
  }

  /** Has a row drawn that is far away, and then puts it where `place` wants it. */
  async function bring(key: number, place: (row: HTMLElement, element: HTMLElement) => void) {
    const above = keys.value.slice(0, keys.value.indexOf(key))
    top.value = above.reduce((sum, other) => sum + (heights.value.get(other) ?? ESTIMATE), 0)
    await nextTick()
    const row = rowOf(key)
    if (row) place(row, viewport.value!)
  }

  /** Keeps the row at the upper edge where it is while others come above it. */
  function stay() {
    const element = viewport.value
    const rows = [...(element?.querySelectorAll<HTMLElement>('[data-key]') ?? [])]
    const isThere = (row: HTMLElement) => stream.value.some(({ key }) => key === Number(row.dataset.key))
    // The line that brought them stands there still, but goes with this change.
    const anchor = rows.find((row) => row.offsetTop + row.offsetHeight > element!.scrollTop && isThere(row))
    if (!anchor) return
    const offset = anchor.offsetTop - element!.scrollTop
    void bring(Number(anchor.dataset.key), (row) => {
      const moved = row.offsetTop - offset
      if (Math.abs(moved - element!.scrollTop) > 1) element!.scrollTop = moved
    })
  }

  let firstKey = stream.value[0]?.key
  watch(stream, (entries) => {
    const grewAbove = firstKey !== entries[0]?.key
    firstKey = entries[0]?.key
    if (scrolling.atBottom && !isAiming()) follow()
    else if (grewAbove) stay()
    else void nextTick(fillUp)
  })

  watch(rows, ({ start }) => {
    if (start < AHEAD && older.hasmore && !scrolling.atBottom) void loadOlder()
  })

  watch(
    () => scrolling.target,
    (target) => {
      if (!target) return
      const entry = target.msgid === undefined ? undefined : findEntry(target.msgid)
      if (target.msgid === undefined) {
        scrolling.atBottom = true
        endAiming()
        follow()
      } else if (entry) void showInMiddle(entry.key)
    },
  )

  async function showInMiddle(key: number) {
    const scrollTo = (row: HTMLElement, element: HTMLElement, behavior?: ScrollBehavior) => {
      const middle = Math.max(0, row.offsetTop + (row.offsetHeight - element.clientHeight) / 2)
      // Near the end the stream stays there, and goes on following new messages.
      scrolling.atBottom = middle + element.clientHeight + NEAR_END >= element.scrollHeight
      row.scrollIntoView({ block: 'center', behavior })
    }
    scrolling.atBottom = false
    const near = rowOf(key)
    if (near) scrollTo(near, viewport.value!, 'smooth')
    else await bring(key, scrollTo)
    marked.value = key
    setTimeout(() => {
      if (marked.value === key) marked.value = undefined
    }, MARKED)
  }

  return { shown, rows, held, marked, vRow, onScroll }
}
