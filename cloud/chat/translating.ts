import { mayRead } from '@/contract/conversationRights'
import { accessway, contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { engine } from '../engines'
import { wordsOf } from '../engines/changeWords'
import { isChinese } from '../languages/detect'
import type { Desk } from '../office'
import { demand, sessionFor } from './access'
import { extraOf, withExtra } from './forVisitor'
import { findRow } from './messages'
import { isOver, type Outgoing } from './sending'
import { toMessage } from './toMessage'
import { TranslationQueue } from './translationQueue'

/**
 * A text that is to go out in the visitor's language, with what the agent typed beside it; nothing for others. It belongs
 * to the conversation in which it was written, if there is one.
 */
export function translated(desk: Desk, message: Outgoing): Promise<Outgoing> | undefined {
  const { to_lang, replytype, ...extra } = extraOf(message.content)
  if (!to_lang || message.contenttype !== contentType.txt || Number(replytype) === 1) return undefined
  const session = sessionFor(desk, message.visitorid)
  // Colleagues read what was typed.
  if (session.accessway === accessway.colleague) return undefined
  const given = JSON.parse(message.content) as MessageContents['txt']
  const sessionid = isOver(session) ? undefined : session.sessionid
  return translate(desk, given.content, to_lang).then((text) => {
    const content = JSON.stringify({ ...given, content: text })
    const marks = { ...extra, replytype, to_lang, original_text: given.content }
    return { ...message, sessionid, content: withExtra(content, marks) }
  })
}

/** Another wording of a text, in the language in which that went out; nothing where it went out as it was typed. */
export function translatedAgain(
  desk: Desk,
  visitorid: string,
  msgid: string,
  text: string,
): Promise<string> | undefined {
  sessionFor(desk, visitorid)
  const { to_lang } = extraOf(findRow(desk, visitorid, msgid)?.content ?? '')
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
    const { visitorid, msgid, content, to } = one
    const session = sessionFor(desk, visitorid)
    const row = findRow(desk, visitorid, msgid)
    demand(!row || mayRead(session, toMessage(row), chat.sync.watcher(agent.id)!))
    const known = isChosen ? undefined : knownTranslation(desk, one)
    if (known !== undefined) return tell(one, 0, known)
    const translate = engine(desk, 'translate')
    const ask = async () => {
      try {
        const text = await translate(content, 'auto', to)
        keepTranslation(desk, one, text)
        return text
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

/** What needs no translation, or has one since the page was drawn. */
function knownTranslation(desk: Desk, { visitorid, msgid, content, to }: Wanted): string | undefined {
  if (['cn', 'big5'].includes(to) && isChinese(wordsOf(content))) return ''
  const { translate, translatelng } = findRow(desk, visitorid, msgid) ?? {}
  return (!translatelng || translatelng === to) && translate ? translate : undefined
}

function keepTranslation(desk: Desk, { visitorid, msgid, to }: Wanted, text: string): void {
  const row = findRow(desk, visitorid, msgid)
  const change = 'UPDATE messages SET translate = ?, translatelng = ? WHERE id = ?'
  if (row) desk.store.statement(change).run(text, to, row.id)
}
