import { countTxtLength } from '@/www/common/util/text'
import { LONGEST } from './replyBox'

/** Whether a text can still be sent with what is typed in place of the selection. */
export function hasRoomFor({ value, selectionStart, selectionEnd }: HTMLTextAreaElement, typed: string) {
  return countTxtLength(value.slice(0, selectionStart) + typed + value.slice(selectionEnd)) <= LONGEST
}

/** Takes so much off the end of what was just typed before the caret that the text can be sent. */
export function cutTyped(field: HTMLTextAreaElement, typed: string): void {
  const { value, selectionStart: caret } = field
  const begin = caret - typed.length
  const around = countTxtLength(value.slice(0, begin) + value.slice(caret))
  const letters = [...typed]
  while (letters.length && around + countTxtLength(letters.join('')) > LONGEST) letters.pop()
  const kept = begin + letters.join('').length
  if (kept < caret) field.setRangeText('', kept, caret, 'end')
}
