const steps: Record<string, (at: number, last: number) => number> = {
  ArrowDown: (at, last) => (at === last ? 0 : at + 1),
  ArrowUp: (at, last) => (at <= 0 ? last : at - 1),
  Home: () => 0,
  End: (_at, last) => last,
}

const MENU_ITEMS = '[role^="menuitem"]:not([disabled])'

/** The keydown handler of a list of menu items, or of others: arrow keys, Home and End move the focus in it. */
export function moveFocus(event: KeyboardEvent, itemsIn = MENU_ITEMS): void {
  const step = steps[event.key]
  if (!step) return
  const list = event.currentTarget as Element
  const items = [...list.querySelectorAll<HTMLElement>(itemsIn)]
  event.preventDefault()
  items[step(items.indexOf(document.activeElement as HTMLElement), items.length - 1)]?.focus()
}

/** Beside it, for `focusin`: of all that arrow keys reach, the Tab key stops where the focus was last. */
export function keepStop({ currentTarget, target }: FocusEvent, itemsIn: string): void {
  for (const item of (currentTarget as Element).querySelectorAll<HTMLElement>(itemsIn))
    item.tabIndex = item === target ? 0 : -1
}
