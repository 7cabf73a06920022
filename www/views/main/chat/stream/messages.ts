import { mayRead } from '@/contract/conversationRights'
import { contentType, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { inputSection } from '../input/inputSection'
import { ownTranslation, translateAll } from '../messages/translation'
import { viewer } from '../list/viewer'
import { openChat } from '../openChat'
import { confirm } from '../sending/outbox'
import { kindOf, offersActions } from './kinds'
import {
  addEntries,
  addMessage,
  currentMessages,
  findEntry,
  isMessage,
  removeEntry,
  replaceMessage,
  stream,
  MessageEntry,
} from './stream'
import { appendTracks } from './tracks'
import { clearVisitorInputting } from './typing'

const isTrack = ({ msgtype }: Message) => msgtype === msgType.trackmsg

/** The entry for a message of the open conversation; none for other conversations and for pages visited. */
function entryFor(message: Message, key?: number): MessageEntry | undefined {
  const { current } = openChat
  const kind = current?.visitorid === message.visitorid ? kindOf(current, message) : undefined
  return kind && new MessageEntry(kind, message, key)
}

/** Shows a message at the end. A stored copy takes the place of the one that this window showed when sending. */
export function appendMessage(message: Message): MessageEntry | undefined {
  const { msgid, clientmsgid, msgtype, seqid } = message
  const own = clientmsgid ? findEntry(clientmsgid) : undefined
  const shown = own ?? findEntry(msgid)
  if (shown && shown.message.msgid === msgid) {
    // After a lost connection the host repeats what it isn't sure to have delivered.
    replaceMessage(shown, message)
    return shown
  }
  const entry = entryFor(message, own?.key)
  if (!entry) return undefined
  if (msgtype === msgType.visitormsg || msgtype === msgType.collectmsg) clearVisitorInputting()
  if (own) removeEntry(own)
  if (seqid) confirm(clientmsgid)
  addMessage(entry)
  if (offersActions(message)) currentMessages.set(msgid, message)
  return entry
}

const order = ({ id, seqid }: Message) => id ?? seqid

/** Shows messages above all others, oldest first however they came. */
function prependMessages(messages: readonly Message[]): MessageEntry[] {
  const sorted = messages.toSorted((a, b) => a.createtime - b.createtime || order(a) - order(b))
  const entries = sorted.flatMap((message) => entryFor(message) ?? [])
  addEntries(entries, 'top')
  for (const { message } of entries) if (offersActions(message)) currentMessages.set(message.msgid, message)
  return entries
}

/** Shows messages, those of earlier conversations on top, and has visitors' texts translated when the agent wants it. */
export function appendMessages(messages: readonly Message[]): void {
  appendTracks(messages.filter(isTrack))
  const shown = readable(messages)
  translateWanted([
    ...prependMessages(shown.filter(({ id }) => id)),
    ...shown.filter(({ id }) => !id).flatMap((message) => appendMessage(message) ?? []),
  ])
}

/** Messages of the open conversation from before those shown. */
export const prependOlder = (messages: readonly Message[]): void =>
  translateWanted(prependMessages(readable(messages)))

function readable(messages: readonly Message[]): Message[] {
  const { current } = openChat
  const agent = viewer()
  return current ? messages.filter((message) => !isTrack(message) && mayRead(current, message, agent)) : []
}

function translateWanted(entries: readonly MessageEntry[]): void {
  if (inputSection.getTransSettings().recvtr) translateAll(entries.filter(wantsTranslation))
}

export const translateShown = (): void => translateWanted(stream.value.filter(isMessage))

const wantsTranslation = ({ message }: MessageEntry) =>
  message.msgtype === msgType.visitormsg &&
  message.contenttype === contentType.txt &&
  !ownTranslation(message)

/** New messages of the open conversation. */
export const updateMessages = appendMessages
