import type { Message } from '@/contract/message'
import type { MessageRow } from '../schema'

/** The record as it travels. Only messages of earlier conversations carry the number of their row. */
export function toMessage(row: MessageRow, isHistory = false): Message {
  const { id, visitorid, clientmsgid, msgtype, contenttype, content, createtime } = row
  const { sender, receiver, nickname, avatar, translate, translatelng } = row
  const message = {
    visitorid,
    msgtype,
    contenttype,
    content,
    createtime,
    nickname,
    avatar,
    translate,
    translatelng,
    msgid: String(id),
    clientmsgid,
    seqid: id,
    sender: sender || '',
    receiver: receiver || '',
    state: 1,
  } as Message
  return isHistory ? { ...message, id } : message
}
