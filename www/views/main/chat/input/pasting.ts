/*
 * Sorts a paste into files for the open visitor's next reply or text for the draft.
 */
import { filesOf } from '@/www/shared/replyBox/fileStrip'
import { pastedText } from '@/www/shared/replyBox/pastedText'
import { inputSection } from './inputSection'
import { addFiles } from './pastedFiles'

/** Files go to the strip below the text. */
export function onPaste(event: ClipboardEvent): void {
  const files = event.clipboardData ? filesOf(event.clipboardData) : []
  // Files come first: text on the same clipboard isn't appended here.
  if (files.length) return addFiles(files)
  const text = pastedText(event)
  if (text) inputSection.appendValue(text)
}
