import { msgType } from '@/contract/enums'
import type { CommonContent, EventContents, Message, MessageExtra } from '@/contract/message'
import type { Office } from '../../../office'
import type { VisitorNews } from '../events'
import type { LiveSession } from '../liveSessions'

/** Options of a message, from the JSON text inside its content. What can't be read has none. */
export function extraOf(content: string): MessageExtra {
  try {
    const { extra } = JSON.parse(content) as { extra?: string }
    return extra ? ((JSON.parse(extra) as MessageExtra | null) ?? {}) : {}
  } catch {
    return {}
  }
}

/** The content with other options. */
export const withExtra = (content: string, extra: MessageExtra): string =>
  JSON.stringify({ ...(JSON.parse(content) as object), extra: JSON.stringify(extra) })

/**
 * The content as pages may send it. All other marks, and names beside the text, are the service's own: whoever sends them
 * isn't believed.
 */
export function withoutMarks(text: string): string {
  const { replytype, reply_msgid, to_lang, buttons } = extraOf(text)
  const { nickname: _, avatar: __, sendertype: ___, ...content } = JSON.parse(text) as CommonContent
  if (!content.extra) return JSON.stringify(content)
  const known = Array.isArray(buttons) ? buttons.filter((one) => one instanceof Object) : undefined
  return withExtra(JSON.stringify(content), { replytype, reply_msgid, to_lang, buttons: known })
}

/** Only what agents say, be it by their automatic replies, can be a note or be held back. */
const hideable: readonly number[] = [msgType.operatormsg, msgType.autoreply]

/**
 * A message as its visitor may see it: nothing of notes among agents and of what was held back, nor of their recall, and
 * anonymous replies under the name of the agent who was serving then.
 */
export function forVisitor(message: Message): Message | undefined {
  if (message.msgtype === msgType.undomsg)
    return (JSON.parse(message.content) as EventContents['undomsg']).inside ? undefined : message
  if (!hideable.includes(message.msgtype)) return message
  const { replytype, entsenshit, sendas } = extraOf(message.content)
  if (Number(replytype) === 1 || entsenshit) return undefined
  return sendas ? { ...message, sender: sendas } : message
}

/** Whether an AI employee has said it, be it as an automatic reply to somebody whom they have handed over. */
export const isRobots = ({ msgtype, content }: Pick<Message, 'msgtype' | 'content'>): boolean =>
  msgtype === msgType.robotmsg ||
  (msgtype === msgType.autoreply && Number((JSON.parse(content) as CommonContent).sendertype) === 1)

/** An option of a message `m`, for SQL. */
export const extraIn = (name: keyof MessageExtra): string =>
  `CASE WHEN json_valid(m.content) AND json_valid(m.content ->> 'extra') THEN m.content ->> 'extra' ->> '${name}' END`
const option = (name: keyof MessageExtra) => `coalesce(CAST(${extraIn(name)} AS INTEGER), 0)`

/** For SQL: whether the visitor may see what somebody has said, a message `m`, by the rule of `forVisitor`. */
export const IS_SHOWN = `(m.msgtype NOT IN (${hideable.join(', ')}) OR NOT (${option('replytype')} = 1 OR ${option('entsenshit')}))`

/** Tells the visitor's page that an agent types, has read, edited or recalled something, once it is stored. */
export const tellVisitor = (
  { events }: Pick<Office, 'events'>,
  { visitorid, sessionid }: LiveSession,
  news: VisitorNews,
): void => events.tell('news', { visitorid, sessionid, news })
