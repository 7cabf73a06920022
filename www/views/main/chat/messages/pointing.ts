import { shallowRef } from 'vue'

/** The entry of the stream that shows its actions: the one under the pointer or with the focus, by its key. */
export const pointed = shallowRef<number>()

const rowOf = (target: EventTarget | null) => (target as Element | null)?.closest<HTMLElement>('[data-key]')

/** A message whose menu is open keeps its actions until then. */
const menuIsOpen = (stream: Element) => stream.querySelector('[data-key] [aria-expanded="true"]') !== null

function point(event: Event): void {
  const row = rowOf(event.target)
  if (row && !menuIsOpen(event.currentTarget as Element)) pointed.value = Number(row.dataset.key)
}

/** With the focus in the stream, the arrow keys go from message to message; the actions follow by Tab. */
function step(event: KeyboardEvent): void {
  const isArrow = event.key === 'ArrowUp' || event.key === 'ArrowDown'
  if (!isArrow || event.ctrlKey || event.altKey || event.metaKey || event.shiftKey) return
  const stream = event.currentTarget as HTMLElement
  const rows = [...stream.querySelectorAll<HTMLElement>('[data-key]:has(article)')]
  const at = rows.indexOf(rowOf(document.activeElement) as HTMLElement)
  const next = at < 0 ? rows.at(-1) : rows[at + (event.key === 'ArrowUp' ? -1 : 1)]
  if (!next) return
  event.preventDefault()
  next.tabIndex = -1
  next.focus()
}

/** What the stream listens to, once for all its messages: `v-on="pointing"`. */
export const pointing = {
  pointerover: point,
  focusin: point,
  pointerleave(event: PointerEvent) {
    if (!menuIsOpen(event.currentTarget as Element)) pointed.value = undefined
  },
  keydown: step,
}
