import { linesOf } from '@/contract/text/markupWords'
import { Main_MultiLang } from '@/www/i18n/main'
import { isLossConfirmed } from '@/www/shared/prompts'

function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return [value]
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(textsIn) : []
}

/** Codes, addresses and stored records say nothing to people; what they write has blanks or letters of their own. */
const isWritten = (text: string) => /\s|\P{ASCII}/u.test(text) && !/^[[{]/.test(text)

/** What somebody has written into a record since it was read, a paragraph for each text. */
export function writtenSince(before: unknown, now: unknown): string {
  const known = new Set(textsIn(before))
  return textsIn(now)
    .filter((text) => !known.has(text))
    .map((text) => linesOf(text).trim())
    .filter(isWritten)
    .join('\n\n')
}

/**
 * Before something is saved whole that colleagues can save too: asks whether their newer work may be replaced, and answers at
 * once where there is none. `theirs` is shown, to be copied. `if (!(await mayReplace(stored !== seen))) return`
 */
export async function mayReplace(isNewer: boolean, theirs = ''): Promise<boolean> {
  const { getLngStr } = Main_MultiLang
  if (!isNewer) return true
  return isLossConfirmed(
    getLngStr('replace_newer_tip'),
    { confirm: getLngStr('replace_newer'), cancel: getLngStr('unsaved_keep') },
    { title: getLngStr('replace_newer_text'), text: theirs },
  )
}
