import { insertAtCaret } from '@/www/common/util/caret'

/**
 * Writes a ready text into a text box in place of what is selected, or of everything, as if it were typed: undo knows it
 * and the box tells of the change.
 */
export function writeIn(box: HTMLTextAreaElement, text: string, { all }: { all: boolean }): void {
  box.focus()
  if (all) box.select()
  const limit = box.getAttribute('maxlength')
  // Only typing has a limit.
  box.removeAttribute('maxlength')
  const hasFocus = document.activeElement === box
  const written = hasFocus && document.execCommand?.(text ? 'insertText' : 'delete', false, text)
  if (!written) {
    insertAtCaret(box, text)
    box.dispatchEvent(new Event('input', { bubbles: true }))
  }
  if (limit !== null) box.setAttribute('maxlength', limit)
}
