import { shallowReactive } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { Session } from '@/contract/session'
import { serviceTime } from '@/www/common/util/clock'
import { storage } from '@/www/shared/config/storage'

interface Sent {
  message: Message
  sessionid: string
  refusedtime?: number
  /** Whoever has written on since knows of it: it warns no longer, and stays with its conversation. */
  isPast?: boolean
}

const KEY = 'outbox'
const MINUTE = 60_000
/** An answer that comes later than this may no longer fit: the agent decides. */
const IN_TIME = 10 * MINUTE
const KEPT = 24 * 60 * MINUTE

/** What this agent sent and the service hasn't confirmed, by client id. It outlasts the page. */
const outbox = new Map<string, Sent>()

/** By visitor, the last message that could not be sent. */
const refused = shallowReactive(new Map<string, Message>())

export const refusedTo = (visitorid: string): Message | undefined => refused.get(visitorid)

function changed(): void {
  const sent = [...outbox.values()]
  if (sent.length) storage.set(KEY, sent)
  else storage.remove(KEY)
  const warning = sent.filter(({ message, isPast }) => message.state === 3 && !isPast)
  const now = new Map(warning.map(({ message }) => [message.visitorid, message]))
  for (const visitorid of refused.keys()) if (!now.has(visitorid)) refused.delete(visitorid)
  for (const [visitorid, message] of now) refused.set(visitorid, message)
}

export function remember(message: Message, sessionid: string): void {
  outbox.set(message.clientmsgid, { message, sessionid })
  changed()
}

export function confirm(clientmsgid: string): void {
  const sent = outbox.get(clientmsgid)
  if (!sent) return
  outbox.delete(clientmsgid)
  const { state, visitorid, createtime } = sent.message
  if (state !== 3) {
    for (const other of outbox.values())
      if (other.message.visitorid === visitorid && (other.refusedtime ?? Infinity) <= createtime)
        other.isPast = true
  }
  changed()
}

/** Marks a message as refused, also when its conversation is no longer open. */
export function refuse(clientmsgid: string, code?: number): void {
  const sent = outbox.get(clientmsgid)
  if (!sent) return
  sent.message = { ...sent.message, state: 3, code }
  sent.refusedtime = serviceTime()
  changed()
}

/** Takes up what was on its way when the page ended; gives what is to be sent once more. */
export function takeUp(): Message[] {
  for (const sent of storage.get<Sent[]>(KEY) ?? []) {
    const { clientmsgid, createtime } = sent.message
    const age = serviceTime() - createtime
    if (outbox.has(clientmsgid) || age > KEPT) continue
    outbox.set(clientmsgid, sent)
    if (age > IN_TIME && sent.message.state !== 3) refuse(clientmsgid, enumErrorCode.server_error)
  }
  changed()
  return [...outbox.values()].map(({ message }) => message).filter(({ state }) => state !== 3)
}

/** What a conversation that is opened again has to show below its stored messages. */
export function unconfirmed({ visitorid, sessionid }: Session): Message[] {
  const own = [...outbox.values()].filter(({ message }) => message.visitorid === visitorid)
  return own
    .filter((sent) => sent.sessionid === sessionid || (sent.message.state === 3 && !sent.isPast))
    .map(({ message }) => message)
}
