/*
 * Turns an event message into its line of text by the reader for its message type, and remembers
 * the result for each message object, undefined included.
 */
import { msgType } from '@/contract/enums'
import type { Message, MsgType } from '@/contract/message'
import { eventReaders, type Event, type EventLine, type Reader } from '@/contract/languages/eventTexts'
import { Main_MultiLang } from '@/www/i18n/main'
import { sameId } from '@/www/common/ids'
import { removeIllegalTag } from '@/www/common/util/markup'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import { orNothing, readMessage } from './readMessage'

/**
 * Built once when the module loads. The current operator is asked for at each comparison, so
 * signing in later still counts.
 */
const readers = eventReaders(Main_MultiLang.getLngStr, (id) => sameId(id, getCurrentOperatorId()))

const nameOf = new Map<MsgType, string>(Object.entries(msgType).map(([name, code]) => [code, name]))
const known = new WeakMap<Message, EventLine | undefined>()

/** The line of an event; nothing for events that agents aren't told of and for one that can't be read. */
export function eventLineOf(message: Message): EventLine | undefined {
  if (!known.has(message)) {
    const read = readers[nameOf.get(message.msgtype) as Event] as Reader<Event> | undefined
    const line = orNothing('buildCenterMessage', () => {
      if (!read) return undefined
      const { content, extra } = readMessage(message)
      const line = read(content as never, extra)
      // Markup is filtered before it is cached, so callers get the filtered form. A line without
      // markup passes as it is.
      return line.markup === undefined ? line : { ...line, markup: removeIllegalTag(line.markup) }
    })
    known.set(message, line)
  }
  return known.get(message)
}
