import { Main_MultiLang } from '@/www/i18n/main'
import { showErrorTip } from '@/www/shared/prompts'

/**
 * The texts below each other after a paste into one of their fields, if it held several lines: each is a text of its own, as
 * in a column of a spreadsheet. A field alone would join them.
 */
export function pasteLines(
  event: ClipboardEvent,
  texts: readonly string[],
  { most = Infinity, maxlength = Infinity } = {},
): string[] | undefined {
  const pasted =
    event.clipboardData
      ?.getData('text')
      .trim()
      .split(/\s*\n\s*/) ?? []
  if (pasted.length < 2) return undefined
  event.preventDefault()
  // Rows above keep their places, by which stored choices are known.
  const typed = texts.slice(0, texts.findLastIndex(Boolean) + 1)
  const all = [...typed, ...pasted.map((line) => line.slice(0, maxlength))]
  if (all.length > most) showErrorTip(Main_MultiLang.getLngStr('pasted_partly', most, all.length - most))
  return all.slice(0, most)
}
