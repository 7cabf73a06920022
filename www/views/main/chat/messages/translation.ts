import type { Message } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { textToMarkup } from '@/www/common/markup/textToMarkup'
import { api } from '@/www/common/requests/api'
import { formatTxtMsg, removeIllegalTag } from '@/www/common/util/markup'
import { wordsOf } from '@/www/shared/messages/plainText'
import { readMessage } from '@/www/shared/messages/readMessage'
import { isVisitors } from '@/www/shared/messages/side'
import { inputSection } from '../input/inputSection'
import { findEntry, replaceMessage, type MessageEntry } from '../stream/stream'

const MOST = 500

type Translated = Pick<Message, 'msgid' | 'translatelng'> & { code: number; translate: string }

function markupOf(message: Message): string {
  const { content, extra } = readMessage(message)
  const text = String(content.content ?? '')
  return isVisitors(message) ? textToMarkup(text) : formatTxtMsg(extra.edited_content || text)
}

const requestFor = (message: Message, to: string) => {
  const { visitorid, msgid } = message
  return { visitorid, msgid, content: markupOf(message), form: 'auto', to }
}

/** Shows that a translation is on its way. */
export function setTranslateStatus({ msgid }: Pick<Message, 'msgid'>): void {
  const entry = findEntry(msgid)
  if (entry) entry.translation = 'running'
}

/** Asks for translations into the agent's language; each arrives by itself at `onTranslated`. */
async function ask(messages: readonly Message[], isList: boolean): Promise<void> {
  const { tgtlang } = inputSection.getTransSettings()
  for (const message of messages) setTranslateStatus(message)
  const requests = messages.map((message) => requestFor(message, tgtlang))
  try {
    await api.invoke('hostChat', 'batchTranslate', isList ? requests : requests[0]!)
  } catch {
    for (const { msgid } of messages) onTranslated({ msgid, code: 1, translate: '' })
  }
}

export const translate = (message: Message): void => void ask([message], false)

/** The same for all new texts of visitors. */
export function translateAll(entries: readonly MessageEntry[]): void {
  const messages = entries.map(({ message }) => message)
  for (let start = 0; start < messages.length; start += MOST)
    void ask(messages.slice(start, start + MOST), true)
}

export function onTranslated({ msgid, code, ...translated }: Translated): void {
  const entry = findEntry(msgid)
  if (!entry) return
  entry.translation = code === 0 ? undefined : 'failed'
  if (code === 0) replaceMessage(entry, { ...entry.message, ...translated })
}

/** What a message says in the agent's language, as far as that is known; a colleague may read another one. */
export function ownTranslation({ translate, translatelng }: Message): string {
  if (!translate) return ''
  return !translatelng || translatelng === inputSection.getTransSettings().tgtlang ? translate : ''
}

/** The translation below a text, or the agent's own words below what went out translated. */
export function translationOf({ message, translation }: MessageEntry): string {
  if (translation === 'failed') return Main_MultiLang.getLngStr('tsfailedtip')
  const translate = ownTranslation(message)
  // A translated tag is still no markup of the visitor's.
  if (translate) return isVisitors(message) ? textToMarkup(wordsOf(translate)) : removeIllegalTag(translate)
  return isVisitors(message) ? '' : removeIllegalTag(readMessage(message).extra.original_text)
}
