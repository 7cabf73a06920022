/**
 * Lets the visitor write to the company at once, but where a soft keyboard would cover what there is to read. Other text boxes,
 * as that of a rating, stand above the one for messages. What a form asks first stays in sight until somebody types.
 */
export function startWriting(): void {
  if (matchMedia('(hover: hover)').matches)
    document.querySelector<HTMLElement>('textarea[name="message"]')?.focus({ preventScroll: true })
}

/** Keeps the page, and the field in which somebody types, above the soft keyboard where the browser doesn't. */
export function followKeyboard(): void {
  const screen = window.visualViewport
  screen?.addEventListener('resize', () => {
    // A magnified page is smaller too, but nothing covers it.
    if (screen.scale > 1) return
    document.documentElement.style.setProperty('--screen', `${screen.height}px`)
    if (document.activeElement?.matches('input, textarea'))
      document.activeElement.scrollIntoView({ block: 'nearest' })
    scrollTo(0, 0)
  })
}
