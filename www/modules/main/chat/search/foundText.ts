/*
 * Chooses the text and the kind label under which a found message or quick reply is listed, and
 * can shorten a long text around the match.
 */
import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { FastReply } from '@/contract/quickReplies'
import { Main_MultiLang } from '@/www/i18n/main'
import { textOf, wordsOf } from '@/www/shared/messages/plainText'
import { readMessage } from '@/www/shared/messages/readMessage'
import { replyWords } from '@/www/shared/quickReplies/replyContent'

const BEFORE = 12

/** Begins a long text shortly before what was found, so that one line shows it. */
export function fromMatch(text: string, word: string): string {
  // A match at 30 gives '…' and the text from 18 on; one at 24 or earlier, or none at all (-1),
  // leaves the text whole.
  const at = text.toLowerCase().indexOf(word.toLowerCase())
  return at > BEFORE * 2 ? `…${text.slice(at - BEFORE)}` : text
}

interface FoundText {
  /** What kind of thing it is; texts have none. */
  kind: string
  text: string
}

const { getLngStr } = Main_MultiLang

export function messageText(message: Message, word: string): FoundText {
  const { content, extra } = readMessage(message)
  const { name, title, description } = content as Record<string, unknown>
  const holdsWord = (text: string) => text.toLowerCase().includes(word.toLowerCase())
  if (message.contenttype === contentType.file) return { kind: getLngStr('string37'), text: String(name) }
  if (message.contenttype !== contentType.imgtxtlink) {
    const text = textOf(message)
    const typed = wordsOf(extra.original_text ?? '')
    // The original text is shown only when the word is found there and not in the text as sent;
    // otherwise the hit would seem to lack the word.
    return { kind: '', text: !holdsWord(text) && holdsWord(typed) ? typed : text }
  }
  // Without a match in the title the description is shown, whether or not it holds the word.
  const inTitle = holdsWord(String(title))
  return { kind: getLngStr('string44'), text: String(inTitle ? title : description) }
}

const replyKinds = { 2: 'string36', 3: 'string37', 4: 'string44', 5: 'string39' } as const

export function replyText(reply: FastReply): FoundText {
  const { contenttype, title } = reply
  // Undefined for any other content type, which is then shown by its words.
  const kind = replyKinds[contenttype as keyof typeof replyKinds]
  return kind ? { kind: getLngStr(kind), text: title } : { kind: '', text: replyWords(reply) }
}
