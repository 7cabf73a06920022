import { contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { engine } from '../engines'
import type { Desk } from '../office'
import { sessionFor } from './access'
import { extraOf, withExtra } from './forVisitor'
import { findRow } from './messages'
import type { Outgoing } from './sending'

/** A text that is to go out in the visitor's language, with what the agent typed beside it; nothing for others. */
export function translated(desk: Desk, message: Outgoing): Promise<Outgoing> | undefined {
  const { to_lang, replytype, ...extra } = extraOf(message.content)
  if (!to_lang || message.contenttype !== contentType.txt || Number(replytype) === 1) return undefined
  const given = JSON.parse(message.content) as MessageContents['txt']
  const translate = engine(desk, 'translate')
  return translate(given.content, 'auto', to_lang).then((text) => {
    const content = JSON.stringify({ ...given, content: text })
    const marks = { ...extra, replytype, to_lang, original_text: given.content }
    return { ...message, content: withExtra(content, marks) }
  })
}

interface Wanted {
  visitorid: string
  msgid: string
  content: string
  to: string
}

/** Translates messages one after the other; each result, or failure, arrives at the window by itself. */
export async function translateEach(desk: Desk, wanted: readonly Wanted[]): Promise<void> {
  const { hub, agent, log } = desk
  for (const { visitorid, msgid, content, to } of wanted) {
    try {
      sessionFor(desk, visitorid)
      const translate = await engine(desk, 'translate')(content, 'auto', to)
      keepTranslation(desk, visitorid, msgid, translate)
      hub.toSid(agent.sid, 'JSChat.onTranslated', { msgid, code: 0, translate })
    } catch (error) {
      const known = error instanceof ServiceError ? error : new ServiceError('server_error')
      if (known !== error) log.error('A translation failed', error)
      hub.toSid(agent.sid, 'JSChat.onTranslated', { msgid, code: known.code, translate: '' })
    }
  }
}

function keepTranslation(desk: Desk, visitorid: string, msgid: string, text: string): void {
  const row = findRow(desk, visitorid, msgid)
  if (row) desk.store.statement('UPDATE messages SET translate = ? WHERE id = ?').run(text, row.id)
}
