import { Main_MultiLang } from '@/www/i18n/main'
import { showErrorTip } from '@/www/shared/prompts'

function tell({ target, clipboardData, defaultPrevented }: ClipboardEvent): void {
  const isField = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement
  if (!isField || target.maxLength < 0 || defaultPrevented) return
  const { value, maxLength, selectionStart, selectionEnd } = target
  const kept = value.length - ((selectionEnd ?? 0) - (selectionStart ?? 0))
  // Cells of a spreadsheet end in an empty line, which nobody misses.
  const pasted = clipboardData?.getData('text').replaceAll('\r', '').trimEnd() ?? ''
  if (kept + pasted.length > maxLength) showErrorTip(Main_MultiLang.getLngStr('pasted_cut'))
}

/** Has the window say when a field can't hold all of a pasted text: browsers cut off the rest in silence. */
export const tellCutPastes = (): void => document.addEventListener('paste', tell)
