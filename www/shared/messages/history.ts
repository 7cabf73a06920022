import { accessway, msgType } from '@/contract/enums'
import type { Message, MessageExtra, ReplyType } from '@/contract/message'
import type { Session } from '@/contract/session'
import type { EventLine } from '@/contract/languages/eventTexts'
import { sameId } from '@/www/common/ids'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import { checkPermissions } from '@/www/shared/config/permissions'
import { bodyOf, type Body } from './body'
import type { ShownButton } from './ButtonChip.vue'
import { buttonsBelow } from '@/contract/messageButtons'
import { eventLineOf } from './events'
import { quoteOf } from './plainText'
import { orNothing, readMessage, replyTypeOf } from './readMessage'
import { leftSender, rightSender, type Sender } from './senders'
import { isVisitors, sideOf } from './side'

/** What an agent may read who mustn't see the conversations of others. */
function isOwnPart({ accessway: channel, initiator, receiver }: Session, message: Message): boolean {
  const isMine = (id: number | '') => sameId(id, getCurrentOperatorId())
  if (channel === accessway.colleague) return isMine(initiator) || isMine(receiver)
  if (message.msgtype === msgType.visitormsg) return !message.receiver || isMine(message.receiver)
  return message.msgtype !== msgType.operatormsg || isMine(message.sender)
}

/** The messages of a past conversation that the agent may read, oldest first however they came. */
export function readableMessages(session: Session, messages: readonly Message[]): Message[] {
  const readable = checkPermissions('k5')
    ? messages
    : messages.filter((message) => isOwnPart(session, message))
  return readable.toSorted((a, b) => (a.seqid ?? 0) - (b.seqid ?? 0) || a.createtime - b.createtime)
}

interface PastLine {
  side: 'centre'
  id: string
  time: number
  line: EventLine
}

interface PastBubble {
  side: 'left' | 'right'
  id: string
  time: number
  sender: Sender
  replytype: ReplyType
  extra: MessageExtra
  body: Body
  /** What it answers, where that is among the same messages. */
  quote?: string
  buttons: ShownButton[]
}

function quoteIn(among: readonly Message[], { reply_msgid }: MessageExtra): string | undefined {
  const quoted =
    reply_msgid && among.find(({ msgid, clientmsgid }) => [msgid, clientmsgid].includes(reply_msgid))
  return quoted ? orNothing('quote', () => quoteOf(quoted)) : undefined
}

/** The look of a stored message `among` others; nothing for what leaves no trace or can't be read. */
export function pastEntry(
  session: Session,
  message: Message,
  among: readonly Message[] = [],
): PastLine | PastBubble | undefined {
  const side = sideOf(session, message)
  const { msgid: id, createtime: time } = message
  if (!side) return undefined
  if (side === 'centre') {
    const line = eventLineOf(message)
    return line && { side, id, time, line }
  }
  const body = bodyOf(message, isVisitors(message))
  if (!body) return undefined
  const { extra } = readMessage(message)
  if (side === 'left')
    return { side, id, time, sender: leftSender(session, message), replytype: 0, extra, body, buttons: [] }
  // Whoever has left the company since is still known by the name of that time.
  const sender = rightSender(message)
  const name = message.nickname || sender.name
  return {
    side,
    id,
    time,
    sender: { ...sender, name },
    replytype: replyTypeOf(extra),
    extra,
    body,
    quote: quoteIn(among, extra),
    buttons: buttonsBelow(extra, session.accessway),
  }
}
