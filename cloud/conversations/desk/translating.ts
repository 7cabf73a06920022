import { accessway, contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { fromVisitor } from '@/contract/messageSides'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { ServiceError } from '@/contract/serviceError'
import { engine } from '@/cloud/ground/engines'
import { wordsOf } from '@/cloud/channels/textTools/changeWords'
import { isChinese } from '@/cloud/language/languages/detect'
import type { Desk } from '../../office'
import { sessionFor } from './access'
import { extraOf, withExtra } from '../chat/messages/forVisitor'
import { indexAgain } from '../chat/messages/messageSearch'
import { readableRow } from './readable'
import type { MessageRow } from '../chat/schema'
import { isOver, type Outgoing } from './sending'
import { TranslationQueue } from './translationQueue'

/** The content of a text that is to go out in the visitor's language, with what the agent typed beside it; nothing for others. */
export function translatedContent(
  desk: Desk,
  { contenttype, content }: Pick<Outgoing, 'contenttype' | 'content'>,
): Promise<string> | undefined {
  const { to_lang, replytype, ...extra } = extraOf(content)
  if (!to_lang || contenttype !== contentType.txt || Number(replytype) === 1) return undefined
  const given = JSON.parse(content) as MessageContents['txt']
  return translate(desk, given.content, to_lang).then((text) => {
    const marks = { ...extra, replytype, to_lang, original_text: given.content }
    return withExtra(JSON.stringify({ ...given, content: text }), marks)
  })
}

/** The same for a message of the chat. It belongs to the conversation in which it was written, if there is one. */
export function translated(desk: Desk, message: Outgoing): Promise<Outgoing> | undefined {
  if (!extraOf(message.content).to_lang) return undefined
  const session = sessionFor(desk, message.visitorid)
  // Colleagues read what was typed.
  if (session.accessway === accessway.colleague) return undefined
  const sessionid = isOver(session) ? undefined : session.sessionid
  return translatedContent(desk, message)?.then((content) => ({ ...message, sessionid, content }))
}

/** Another wording of a text, in the language in which that went out; nothing where it went out as it was typed. */
export function translatedAgain(
  desk: Desk,
  visitorid: string,
  msgid: string,
  text: string,
): Promise<string> | undefined {
  const row = readableRow(desk, sessionFor(desk, visitorid), msgid)
  const { to_lang } = extraOf(row?.content ?? '')
  return to_lang ? translate(desk, text, to_lang) : undefined
}

const translate = (desk: Desk, text: string, to: string): Promise<string> =>
  engine(desk, 'translate')(text, 'auto', to).catch((error: unknown) => {
    desk.log.error('A translation failed', error)
    // Pages take the usual code for a broken connection.
    throw new ServiceError('error')
  })

interface Wanted {
  visitorid: string
  msgid: string
  /** What the window shows; of what is stored, that counts alone. */
  content: string
  to: string
}

const queues = new WeakMap<Desk['chat'], TranslationQueue>()

/**
 * Translates messages, the last of them first; each result, or failure, arrives at the window by itself. `isChosen`: an
 * agent has clicked for it, and didn't only open the conversation.
 */
export function translateEach(desk: Desk, wanted: readonly Wanted[], isChosen: boolean): void {
  const { hub, agent, chat, log } = desk
  const queue = queues.get(chat) ?? new TranslationQueue()
  queues.set(chat, queue)
  const tell = ({ msgid, to }: Wanted, code: number, translate = '') =>
    hub.toSid(agent.sid, 'JSChat.onTranslated', { msgid, code, translate, translatelng: to })

  const add = (one: Wanted) => {
    const { visitorid, msgid, to } = one
    const row = readableRow(desk, sessionFor(desk, visitorid), msgid)
    const content = row ? markupOf(row) : one.content
    const known = isChosen ? undefined : knownTranslation(content, to, row)
    if (known !== undefined) return tell(one, 0, known)
    const translate = engine(desk, 'translate')
    const ask = async () => {
      try {
        const text = await translate(content, 'auto', to)
        return !row || keepTranslation(desk, row, text, to) ? text : ''
      } catch (error) {
        log.error('A translation failed', error)
        throw error
      }
    }
    queue.add(`${visitorid} ${msgid} ${to}`, { ask, atOnce: translate.atOnce, isChosen }).then(
      (text) => tell(one, 0, text),
      () => tell(one, new ServiceError('server_error').code),
    )
  }
  for (const one of wanted) {
    try {
      add(one)
    } catch (error) {
      if (!(error instanceof ServiceError)) throw error
      tell(one, error.code)
    }
  }
  queue.start()
}

/** The words of a text as they read now. */
function markupOf({ msgtype, contenttype, content }: MessageRow): string {
  const isText = contenttype === contentType.txt || contenttype === contentType.xhscommentmsg
  const { content: text } = JSON.parse(content) as Partial<MessageContents['txt']>
  // What tells of an event is stored as a text, too.
  if (!isText || text === undefined) throw new ServiceError('format_error')
  const markup = fromVisitor.includes(msgtype) ? plainAsMarkup(text) : extraOf(content).edited_content || text
  return markup.replace(/\r\n|\r|\n/g, '<br>')
}

/** What needs no translation, or has one since the page was drawn. */
function knownTranslation(
  markup: string,
  to: string,
  { translate = '', translatelng = '' }: Partial<MessageRow> = {},
): string | undefined {
  if (['cn', 'big5'].includes(to) && isChinese(wordsOf(markup))) return ''
  return (!translatelng || translatelng === to) && translate ? translate : undefined
}

/** One that was worded anew meanwhile keeps none of its former words. */
const keepTranslation = ({ store }: Desk, { id, content }: MessageRow, text: string, to: string): boolean =>
  store.write(() => {
    const { changes } = store
      .statement('UPDATE messages SET translate = ?, translatelng = ? WHERE id = ? AND content = ?')
      .run(text, to, id, content)
    if (changes) indexAgain(store, id)
    return changes > 0
  })
