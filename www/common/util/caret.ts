import { cleanMarkup } from '../markup/cleanMarkup'

const isBreak = (node: Node | null | undefined) => node?.nodeName === 'BR'

/** Inserts markup at the caret of an editable element and leaves the caret behind it. */
export function insertHtmlAtCaret(markup: string, savedRange?: Range | null): void {
  const selection = window.getSelection()
  if (!selection) return
  if (savedRange) {
    selection.removeAllRanges()
    selection.addRange(savedRange)
  }
  if (!selection.rangeCount) return

  const range = selection.getRangeAt(0)
  const fragment = range.createContextualFragment(cleanMarkup(markup, 'editor'))
  while (isBreak(fragment.lastChild) && isBreak(fragment.lastChild?.previousSibling))
    fragment.lastChild!.remove()
  const last = fragment.lastChild
  range.insertNode(fragment)
  if (last) range.setStartAfter(last)
  range.collapse(!!last)
  selection.removeAllRanges()
  selection.addRange(range)
}

/** Replaces the selected text of a field, or inserts at its caret; the field raises no input event. */
export function insertAtCaret(field: HTMLInputElement | HTMLTextAreaElement, text: string): void {
  field.setRangeText(text, field.selectionStart ?? 0, field.selectionEnd ?? 0, 'end')
}
