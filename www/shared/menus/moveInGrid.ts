type Place = { top: number; left: number }

const distance = (a: Place, b: Place) => Math.abs(a.left - b.left) + 1_000 * Math.abs(a.top - b.top)

/** The keydown handler of buttons or others that stand in rows: arrow keys move the focus as the eye expects. */
export function moveInGrid(event: KeyboardEvent, itemsIn = 'button'): void {
  const buttons = [...(event.currentTarget as Element).querySelectorAll<HTMLElement>(itemsIn)]
  const at = buttons.indexOf(document.activeElement as HTMLElement)
  const next = { ArrowLeft: at - 1, ArrowRight: at + 1 }[event.key]
  const target = next === undefined ? above(event.key, buttons, at) : buttons[next]
  if (!target) return
  event.preventDefault()
  target.focus()
}

/** The nearest button of the next row, above or below. */
function above(key: string, buttons: HTMLElement[], at: number): HTMLElement | undefined {
  if (at < 0 || (key !== 'ArrowUp' && key !== 'ArrowDown')) return undefined
  const from = buttons[at]!.getBoundingClientRect()
  const others = buttons.map((button) => ({ button, place: button.getBoundingClientRect() }))
  const beyond = others.filter(({ place }) =>
    key === 'ArrowUp' ? place.top < from.top : place.top > from.top,
  )
  beyond.sort((a, b) => distance(a.place, from) - distance(b.place, from))
  return beyond[0]?.button
}
