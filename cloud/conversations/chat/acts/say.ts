import { msgType } from '@/contract/enums'
import type { Message, MsgType } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../../office'
import { forVisitor } from '../messages/forVisitor'
import type { LiveSession } from '../liveSessions'
import { addMessage } from '../messages/messages'
import { checkChannel } from '../messages/reach'
import { answered } from '../turn/turn'
import { isPuttingOff } from '../turn/unanswered'
import { takePart } from './assign'
import type { By } from './by'

export interface Said {
  contenttype: number
  /** A record of `MessageContents` as JSON text. */
  content: string
  clientmsgid?: string
  /** Of automatic messages, where it is no plain `autoreply`. */
  msgtype?: MsgType
  /** The work order in which an agent wrote it. */
  workorderid?: number
  /** When that came which it answers, where that isn't what the visitor wrote last. */
  about?: number
}

/**
 * Puts a message into the visitor's conversation or visit, as it stands; it begins none. What agents and AI employees
 * say answers the visitor. What rules, welcomes and flows send under `SERVICE` answers nobody.
 */
export function say(office: Office, session: LiveSession, by: By, said: Said): Message {
  if (session.isblack) throw new ServiceError('block_error')
  checkChannel(office, session, said.contenttype)
  return deliver(office, session, by, said)
}

/** The same for what was tested already. */
export function deliver(office: Office, session: LiveSession, by: By, said: Said): Message {
  return office.store.write(() => {
    const message = keep(office, session, by, said)
    // What was held back makes nobody one of those who serve.
    if (!by.id || !forVisitor(message)) return message
    if (by.type === 0) takePart(office, session, by.id)
    answered(office, session, by, { about: said.about, isToCome: isPuttingOff(message) })
    return message
  })
}

/** Stores what is said, without anybody having an answer by it: a note makes no colleague one of those who serve. */
export const keep = (office: Office, session: LiveSession, by: By, said: Said): Message =>
  addMessage(office, session, { msgtype: typeFor(by), ...said, sender: by.id })

function typeFor({ id, type }: By): MsgType {
  if (type === 1) return msgType.robotmsg
  return id ? msgType.operatormsg : msgType.autoreply
}
