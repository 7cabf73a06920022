import type { Message } from '@/contract/message'
import type { MessageRow } from '../schema'

/** The record as it travels. Only messages of earlier conversations carry the number of their row. */
export function toMessage(row: MessageRow, isHistory = false): Message {
  const { id, sessionid: _, about: __, sender, receiver, clientmsgid, ...message } = row
  return {
    ...message,
    ...(isHistory && { id }),
    msgid: String(id),
    clientmsgid,
    seqid: id,
    sender: sender || '',
    receiver: receiver || '',
    state: 1,
  } as Message
}
