import type { Message } from '@/contract/message'
import type { Session } from '@/contract/session'

interface Sent {
  message: Message
  sessionid: string
}

/** What this window sent and the service hasn't confirmed, by client id. */
const outbox = new Map<string, Sent>()

export const remember = (message: Message, sessionid: string): void =>
  void outbox.set(message.clientmsgid, { message, sessionid })

export const confirm = (clientmsgid: string): void => void outbox.delete(clientmsgid)

/** Marks a message as refused, also when its conversation is no longer open. */
export function refuse(clientmsgid: string): Message | undefined {
  const sent = outbox.get(clientmsgid)
  if (sent) sent.message = { ...sent.message, state: 3 }
  return sent?.message
}

/** What a conversation that is opened again has to show below its stored messages. */
export function unconfirmed({ visitorid, sessionid }: Session): Message[] {
  const own = [...outbox.values()].filter(({ message }) => message.visitorid === visitorid)
  return own
    .filter((sent) => sent.message.state === 3 || sent.sessionid === sessionid)
    .map(({ message }) => message)
}
