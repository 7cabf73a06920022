import { insertAtCaret } from '@/www/modules/common/util/caret'

let box: HTMLTextAreaElement | undefined

/** The text box that is on the screen; a new one takes the place of the former. */
export const useBox = (shown: HTMLTextAreaElement | undefined): void => void (box = shown)

export const focusBox = (): void => box?.focus()

/**
 * Writes a ready text in place of what is selected, as if it were typed: undo knows it and the box tells of the change.
 * False while no box is on the screen.
 */
export function writeInBox(text: string, { all }: { all: boolean }): boolean {
  if (!box) return false
  box.focus()
  if (all) box.select()
  const { maxLength } = box
  // Only typing has a limit.
  box.removeAttribute('maxlength')
  const hasFocus = document.activeElement === box
  const written = hasFocus && document.execCommand?.(text ? 'insertText' : 'delete', false, text)
  if (!written) {
    insertAtCaret(box, text)
    box.dispatchEvent(new Event('input', { bubbles: true }))
  }
  box.maxLength = maxLength
  return true
}
