import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import type { FromVisitorPage, Rating } from '@/contract/visitorLink'
import { addMessage, findMessage } from '../chat/messages'
import { visitorWrites } from '../chat/visitorActions'
import type { Caller } from './door'
import { sentContent } from './sentContent'
import { toShown } from './shown'

type Frame<Kind extends FromVisitorPage['kind']> = Extract<FromVisitorPage, { kind: Kind }>

/** Takes a message; every open page of the visitor then gets the stored copy, which tells the sender it arrived. */
export function send(caller: Caller, visitorid: string, { clientmsgid, body }: Frame<'send'>): void {
  const { office, lines, guard, origin } = caller
  if (!guard.messages.take(visitorid) || !guard.messagesOfAddress.take(origin.ip)) {
    throw new ServiceError('ratelimit_error')
  }
  const stored = visitorWrites(office, visitorid, { ...sentContent(office, body), clientmsgid })
  lines.tell(visitorid, { kind: 'message', message: toShown(office, stored)! })
  const session = office.chat.live.get(visitorid)
  if (session?.status === visitorStatus.chat && !session.unread) {
    lines.tell(visitorid, { kind: 'read', id: stored.seqid })
  }
}

/** Takes a rating, once for each invitation; the conversation may be over. */
export function rate(caller: Caller, visitorid: string, { clientmsgid, rating }: Frame<'rate'>): void {
  const { office, lines } = caller
  const known = findMessage(office, visitorid, clientmsgid)
  const session = office.chat.live.get(visitorid)
  if (!known && !(session && isInvited(caller, session.sessionid))) throw new ServiceError('param_error')
  const content: MessageContents['score'] = rating satisfies Rating
  const stored =
    known ??
    addMessage(office, session!, {
      msgtype: msgType.visitormsg,
      contenttype: contentType.score,
      content: JSON.stringify(content),
      clientmsgid,
      receiver: session!.lastchatotype ? 0 : session!.lastchatoid,
    })
  lines.tell(visitorid, { kind: 'message', message: toShown(office, stored)! })
}

const LAST_OF_RATING = `SELECT msgtype FROM messages
  WHERE sessionid = ? AND (msgtype = ${msgType.operatorinvitescore} OR contenttype = ${contentType.score})
  ORDER BY id DESC LIMIT 1`

/** Whether the last invitation has no answer yet. */
function isInvited({ office }: Caller, sessionid: string): boolean {
  const last = office.store.statement(LAST_OF_RATING).get(sessionid) as { msgtype: number } | undefined
  return last?.msgtype === msgType.operatorinvitescore
}
