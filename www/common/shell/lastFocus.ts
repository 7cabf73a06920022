let last: Element | undefined

/** Keeps what had the focus last: a button that rests while its dialog is prepared has lost it before that opens. */
export const followFocus = (): void =>
  document.addEventListener('focusin', ({ target }) => (last = target as Element), { capture: true })

/** What has the focus, or had it last where nothing has. */
export const focusedLast = (): Element | null => {
  const { activeElement, body } = document
  return activeElement === body ? (last ?? body) : activeElement
}
