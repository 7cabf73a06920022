/*
 * Marks messages as being translated and requests their translations in batches, without waiting
 * for the answers.
 */
import type { MessageContents } from '@/contract/message'
import { api } from '@/www/modules/common/api'
import { formatTxtMsg } from '@/www/modules/common/util/markup'
import { inputSection } from '../input/inputSection'
import type { MessageEntry } from '../stream/stream'

const MOST = 500

/** Asks for translations into the agent's language; each arrives by itself at `onTranslated`. */
export function translateAll(entries: readonly MessageEntry[]): void {
  const { tgtlang: to } = inputSection.getTransSettings()
  for (const entry of entries) entry.translation = 'running'
  const requests = entries.map(({ message: { visitorid, msgid, content } }) => {
    // Reads the content as that of a text message, so callers must pass only such entries.
    const text = (JSON.parse(content) as MessageContents['txt']).content
    return { visitorid, msgid, content: formatTxtMsg(text), form: 'auto', to }
  })
  // With 1,200 entries this sends 500, 500 and 200; an empty list sends nothing.
  for (let start = 0; start < requests.length; start += MOST)
    void api.invoke('hostChat', 'batchTranslate', requests.slice(start, start + MOST))
}
