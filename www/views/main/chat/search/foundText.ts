/*
 * Turns a search hit into the one line that is shown for it, with a label for its kind where it
 * isn't plain text. Messages and quick replies are read differently but give the same shape, and
 * fromMatch then shortens a long text so that the hit stays in view.
 */
import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { FastReply } from '@/contract/quickReplies'
import { cutAt, mentions } from '@/contract/text/accents'
import { Main_MultiLang } from '@/www/i18n/main'
import { textOf, wordsOf } from '@/www/shared/messages/plainText'
import { readMessage } from '@/www/shared/messages/readMessage'
import { replyWords } from '@/www/shared/quickReplies/replyContent'

const BEFORE = 12

/** Begins a long text shortly before what was found, so that one line shows it. */
export function fromMatch(text: string, word: string): string {
  const [before = '', found] = cutAt(text, word)
  const at = found ? before.length : 0
  // With the hit at 40 the text begins at 28, after an ellipsis; up to 24 it stays whole. Without
  // a hit the position is 0, so nothing is cut.
  return at > BEFORE * 2 ? `…${text.slice(at - BEFORE)}` : text
}

interface FoundText {
  /** What kind of thing it is; texts have none. */
  kind: string
  text: string
}

const { getLngStr } = Main_MultiLang

const holds = (text: unknown, word: string) => mentions(String(text), word.toLowerCase())

/** What a text says, in the language in which it was found. */
function saidText(message: Message, word: string): string {
  const text = textOf(message)
  const others = [message.translate, readMessage(message).extra.original_text]
  // The message's own text is tried first, then the translation, then the original; if none holds
  // the word, its own text is shown.
  return [text, ...others.map((markup) => wordsOf(markup ?? ''))].find((one) => holds(one, word)) ?? text
}

export function messageText(message: Message, word: string): FoundText {
  const { name, title, description } = readMessage(message).content as Record<string, unknown>
  if (message.contenttype === contentType.file) return { kind: getLngStr('string37'), text: String(name) }
  if (message.contenttype !== contentType.imgtxtlink) return { kind: '', text: saidText(message, word) }
  // The description is also what is shown when neither of the two holds the word.
  return { kind: getLngStr('string44'), text: String(holds(title, word) ? title : description) }
}

const replyKinds = { 2: 'string36', 3: 'string37', 4: 'string44', 5: 'string39' } as const

export function replyText(reply: FastReply): FoundText {
  const { contenttype, title } = reply
  // Content types that aren't in the table have no label and are shown by their words.
  const kind = replyKinds[contenttype as keyof typeof replyKinds]
  return kind ? { kind: getLngStr(kind), text: title } : { kind: '', text: replyWords(reply) }
}
