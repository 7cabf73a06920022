export interface OpenEditor {
  readonly isDestroyed: boolean
  readonly selection: unknown
  focus(atEnd: boolean): void
  restoreSelection(): void
  dangerouslyInsertHtml(markup: string): void
}

/** Puts markup of our own where the cursor was, or at the end. */
export function insertMarkup(editor: OpenEditor, markup: string): void {
  if (editor.isDestroyed) return
  if (editor.selection) editor.restoreSelection()
  else editor.focus(true)
  editor.dangerouslyInsertHtml(markup)
}

interface PlacedEditor<Place> extends OpenEditor {
  select(place: Place): void
}

/**
 * The same at the place that `selection` told before a dialog took the focus: that gives it back to the beginning of the text.
 * At the end, where there was none.
 */
export function insertAt<Place>(editor: PlacedEditor<Place>, markup: string, place: Place | null): void {
  if (editor.isDestroyed) return
  editor.focus(!place)
  if (place) editor.select(place)
  editor.dangerouslyInsertHtml(markup)
}
