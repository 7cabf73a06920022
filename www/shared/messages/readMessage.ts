import type { CommonContent, Message, MessageExtra, ReplyType } from '@/contract/message'
import { parseInt } from '@/www/common/util/number'

/** What every drawer reads; leave messages have their own kinds of message but the same contents. */
export type Readable = Pick<Message, 'msgid' | 'contenttype' | 'content'>

type Content = CommonContent & Record<string, unknown>

interface Read {
  content: Content
  extra: MessageExtra
}

const known = new WeakMap<object, Read>()

/** Parses a message once, however often it is drawn; one that can't be read throws. */
export function readMessage(message: Pick<Message, 'content'>): Read {
  let read = known.get(message)
  if (!read) {
    const content = JSON.parse(message.content) as Content
    read = { content, extra: content.extra ? (JSON.parse(content.extra) as MessageExtra) : {} }
    known.set(message, read)
  }
  return read
}

export const replyTypeOf = ({ replytype }: MessageExtra): ReplyType => parseInt(replytype ?? 0) as ReplyType

/** A message that can't be read is left out: the console tells why, and the others are drawn. */
export function orNothing<T>(drawer: string, read: () => T): T | undefined {
  try {
    return read()
  } catch (error) {
    console.error(`${drawer}:`, error)
    return undefined
  }
}
