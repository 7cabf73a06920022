/** From one row of a table to the next or the one before, by the arrow keys. */
export function focusRow({ currentTarget }: KeyboardEvent, step: 1 | -1): void {
  const row = currentTarget as HTMLElement
  const next = step > 0 ? row.nextElementSibling : row.previousElementSibling
  ;(next as HTMLElement | null)?.focus()
}

/** A control inside of a cell has its own clicks and keys. */
export const isControl = ({ target, currentTarget }: Event): boolean =>
  target !== currentTarget && (target as Element).closest('button, input, label, a, .lead') !== null

/** What is cut off in a cell shows as its tooltip. */
export function tellWhole({ target }: Event): void {
  const cell = (target as Element).closest<HTMLElement>('.cell')
  if (cell) cell.title = cell.scrollWidth > cell.clientWidth ? cell.innerText : ''
}
