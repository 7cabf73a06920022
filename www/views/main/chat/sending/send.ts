import { accessway, contentType, msgType } from '@/contract/enums'
import type { ContentType, Message, MsgType } from '@/contract/message'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { api } from '@/www/common/requests/api'
import { serviceTime } from '@/www/common/util/clock'
import { getGuid } from '@/www/common/util/text'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import { quoteOf } from '@/www/shared/messages/plainText'
import { readMessage } from '@/www/shared/messages/readMessage'
import { withLanguage } from '../input/transSettings'
import { moveToTop, setLastMsg } from '../list/sessions'
import { isOpen, openChat } from '../openChat'
import { appendMessage } from '../stream/messages'
import { scrollToBottom } from '../stream/scrolling'
import { findEntry, getLastMessage, removeEntry, replaceMessage } from '../stream/stream'
import { confirm, refuse, remember, takeUp } from './outbox'
import type { Target } from './target'

export function buildMessage(
  msgtype: MsgType,
  contenttype: ContentType,
  content: object,
  visitorid = openChat.current?.visitorid ?? '',
): Message {
  const msgid = getGuid()
  return {
    msgid,
    clientmsgid: msgid,
    seqid: 0,
    msgtype,
    contenttype,
    createtime: serviceTime(),
    content: JSON.stringify(content),
    visitorid,
    sender: Number(getCurrentOperatorId() ?? 0),
    receiver: '',
    state: 1,
  }
}

export interface Outgoing {
  contenttype: ContentType
  /** The content without its `extra`, which comes from the target. */
  content: object
  /** What the list shows of it. */
  lastmsg: string
}

/** The one way in which messages leave: shown at once, handed to the host, and the visitor's item moves up. */
export function sendMessage(target: Target, { contenttype, content, lastmsg }: Outgoing): void {
  const { visitorid, sessionid, extra } = target
  const withExtra = { ...content, extra: JSON.stringify(extra) }
  const message = buildMessage(msgType.operatormsg, contenttype, withExtra, visitorid)
  remember(message, sessionid)
  appendMessage(message)
  handOver(message)
  setLastMsg({ visitorid, lastmsg, lastmsgtime: message.createtime })
  moveToTop(visitorid)
  if (isOpen(visitorid)) scrollToBottom()
}

function handOver({ msgid, clientmsgid, contenttype, content, createtime, visitorid }: Message): void {
  const operation = contenttype === contentType.txt ? 'sendText' : 'sendMsg'
  const msgtype = msgType.operatormsg
  api.send('hostChat', operation, {
    msgid,
    clientmsgid,
    msgtype,
    contenttype,
    content,
    createtime,
    visitorid,
  })
}

/** Sends what was on its way when the page or the program ended; the service takes each message once. */
export function sendUnconfirmed(): void {
  for (const message of takeUp()) handOver(message)
}

type Outcome = Pick<Message, 'clientmsgid' | 'state' | 'code'>

/** A refused message stays and is marked. */
export function onSendCompleted({ clientmsgid, state, code }: Outcome): void {
  if (state !== 3) return confirm(clientmsgid)
  refuse(clientmsgid, code)
  const entry = findEntry(clientmsgid)
  if (entry) replaceMessage(entry, { ...entry.message, state, code })
}

/** Whether the service refused a message, so that this window alone has it. */
export const isUnsent = ({ state, seqid }: Message): boolean => state === 3 && !seqid

/** Takes away what never went out. */
export function withdraw({ clientmsgid, visitorid }: Message): void {
  confirm(clientmsgid)
  const entry = findEntry(clientmsgid)
  if (entry) removeEntry(entry)
  const last = getLastMessage()
  if (last) setLastMsg({ visitorid, lastmsg: plainAsMarkup(quoteOf(last)), lastmsgtime: last.createtime })
}

/** Sends a refused message once more, in the language that the agent wants by now. */
export function sendAgain(message: Message): void {
  const again = { ...message, state: 1, code: undefined, content: contentNow(message) }
  const entry = findEntry(message.clientmsgid)
  if (entry) replaceMessage(entry, again)
  remember(again, openChat.current?.sessionid ?? '')
  handOver(again)
}

function contentNow(message: Message): string {
  if (message.contenttype !== contentType.txt) return message.content
  const { content, extra } = readMessage(message)
  return JSON.stringify({ ...content, extra: JSON.stringify(withLanguage(extra)) })
}

/** A finished recording or synthesis. */
export const sendVoice = (target: Target, url: string, playlength: number): void =>
  sendMessage(target, { contenttype: contentType.voice, content: { url, playlength }, lastmsg: '[VOICE]' })

const cardTypes = new Map<number, ContentType>([
  [accessway.douyin, contentType.dymsgcard],
  [accessway.kuaishou, contentType.kscard],
  [accessway.xiaohongshu, contentType.xhsmsgtool],
])

/** A marketing card; channels without cards send nothing. */
export function sendTools(target: Target, channel: number, card: object): void {
  const contenttype = cardTypes.get(channel)
  if (contenttype !== undefined) sendMessage(target, { contenttype, content: card, lastmsg: '[CARD]' })
}
