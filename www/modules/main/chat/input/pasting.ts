import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { countTxtLength } from '@/www/modules/common/util/text'
import { showErrorTip } from '../../prompts'
import { inputSection } from './inputSection'
import { addFiles } from './pastedFiles'

const LONGEST = 1_000

export function filesOf({ items, files }: DataTransfer): File[] {
  const found = [...items].flatMap((item) => (item.kind === 'file' ? (item.getAsFile() ?? []) : []))
  return found.length ? found : [...files]
}

/** Files go to the strip below the text; a text comes in without its looks, and not too long to be sent. */
export function onPaste({ clipboardData }: ClipboardEvent): void {
  if (!clipboardData) return
  const files = filesOf(clipboardData)
  if (files.length) return addFiles(files)
  const text = clipboardData.getData('text/plain')
  if (!text.trim()) return
  const fits = countTxtLength(text) <= LONGEST
  if (!fits) showErrorTip(Chat_MultiLang.getLngStr('chat_206'))
  inputSection.appendValue(fits ? text : text.slice(0, LONGEST))
}
