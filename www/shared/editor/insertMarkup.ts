export interface OpenEditor {
  readonly isDestroyed: boolean
  readonly selection: unknown
  focus(atEnd: boolean): void
  restoreSelection(): void
  dangerouslyInsertHtml(markup: string): void
}

/** Puts markup of our own where the cursor was, or at the end. */
export function insertMarkup(editor: OpenEditor, markup: string, atEnd = false): void {
  if (editor.isDestroyed) return
  if (editor.selection && !atEnd) editor.restoreSelection()
  else editor.focus(true)
  editor.dangerouslyInsertHtml(markup)
}
