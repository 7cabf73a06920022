/*
 * Turns an event message into the line that tells of it. The type code leads to the event's name,
 * the name to a reader, and the reader picks the text from the parsed content. `eventLineOf` is
 * the way in and remembers its result for each message object, so a message is read once.
 */
import { msgType } from '@/contract/enums'
import type { EventContents, Message, MsgType } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { sameId } from '@/www/modules/common/ids'
import { removeIllegalTag } from '@/www/modules/common/util/markup'
import { getCurrentOperatorId } from '../lookups'
import { orNothing, readMessage } from './readMessage'

/** What happened in a conversation, in one line. */
export interface EventLine {
  text?: string
  /** A notice of the service, which may be formatted. */
  markup?: string
  /** Stands out behind the text. */
  marked?: string
  /** A summary, in a box below. */
  summary?: string
}

type Event = keyof EventContents
/**
 * The event's key ties a reader to the content of that same event, so a reader can't be entered
 * under the wrong name unnoticed.
 */
type Reader<E extends Event> = (content: EventContents[E], extra: { chatendtype?: number }) => EventLine

const { getLngStr } = Main_MultiLang
const isMe = (id: number | '') => sameId(id, getCurrentOperatorId())
const nameOr = (nickname: string) => nickname || getLngStr('sysname')

const reasons = ['string111', 'string127', 'string126'] as const

function transferred({
  sender,
  receiver,
  nickname,
  targetname,
  remark,
}: EventContents['operatortransferchat']) {
  // When the agent is both sender and receiver, the text leaves out the target's name. In the
  // other cases both names are told, each time with a variant for a remark.
  if (isMe(sender) && isMe(receiver))
    return remark ? getLngStr('string68', nickname, remark) : getLngStr('string67', nickname)
  return remark
    ? getLngStr('string73', nickname, targetname, remark)
    : getLngStr('string70', nickname, targetname)
}

function blocked({ isblack, nickname, reason }: EventContents['blacklist']) {
  const name = nameOr(nickname)
  if (!isblack) return getLngStr('string118', name)
  return reason ? getLngStr('string119', name, reason) : getLngStr('string117', name)
}

/** The events that are told; all others leave no line. */
const readers: { [E in Event]?: Reader<E> } = {
  visitorrequestchat: () => ({ text: getLngStr('string72') }),
  operatordirectchat: ({ nickname }) => ({ text: getLngStr('string108', nickname) }),
  operatoracceptchat: ({ nickname }) => ({ text: getLngStr('string109', nickname) }),
  operatorclosechat: ({ nickname }) => ({ text: getLngStr('string110', nickname) }),
  // The reason is an index into `reasons`: 1 or "1" gives string127, while a missing one or 5
  // falls back to string111.
  robottooperator: ({ reason }) => ({ text: getLngStr(reasons[Number(reason)] ?? 'string111') }),
  // `Number` lets 10 and "10" count alike; a missing type becomes NaN and gets string113.
  systemclosechat: (_, { chatendtype }) => ({
    text: getLngStr(Number(chatendtype) === 10 ? 'string112' : 'string113'),
  }),
  visitorendchat: () => ({ text: getLngStr('string114') }),
  // The only reader that fills `markup`, hence the content passes through `removeIllegalTag`
  // first.
  systemmsg: ({ content }) => ({ markup: removeIllegalTag(content) }),
  operatorinvitescore: ({ sender, nickname }) => ({
    text: getLngStr('string71', sender ? nickname : getLngStr('sysname')),
  }),
  operatortransferchat: (content) => ({ text: transferred(content) }),
  undomsg: ({ sender, nickname }) => ({
    text: isMe(sender) ? getLngStr('string115') : getLngStr('string66', nickname),
  }),
  // Without a summary the reader gives a line with no fields, which differs from the undefined of
  // an event that has no reader.
  sessionsummary: ({ nickname, summary }) =>
    summary ? { text: getLngStr('string116', nickname), summary } : {},
  blacklist: (content) => ({ text: blocked(content) }),
  formmenuclick: ({ content }) => ({ text: getLngStr('string122', content) }),
  chatautoback: () => ({ text: getLngStr('string74') }),
  offlineclosechat: ({ nickname }) => ({ text: getLngStr('string135', nickname) }),
  // The text is fetched with an empty filling and its trailing space cut, because the content
  // follows separately: "abc" becomes `marked` "[abc]".
  chatexplain: ({ content }) => ({ text: getLngStr('string138', '').trimEnd(), marked: `[${content}]` }),
}

/**
 * Turns the enum round, from code to name. If two names shared a code, the later one would win.
 */
const nameOf = new Map<MsgType, string>(Object.entries(msgType).map(([name, code]) => [code, name]))
/**
 * Keyed by the message object itself: a changed message needs a new object to be read again, and
 * an entry doesn't keep its message in memory.
 */
const known = new WeakMap<Message, EventLine | undefined>()

/** The line of an event; nothing for events that agents aren't told of and for one that can't be read. */
export function eventLineOf(message: Message): EventLine | undefined {
  // Asks with `has`, since undefined is a result too: messages without a line aren't read again
  // each time.
  if (!known.has(message)) {
    const read = readers[nameOf.get(message.msgtype) as Event] as Reader<Event> | undefined
    const line = orNothing('buildCenterMessage', () => {
      // Leaves before the parsing, so the content of events that aren't told is never read.
      if (!read) return undefined
      const { content, extra } = readMessage(message)
      return read(content as never, extra)
    })
    known.set(message, line)
  }
  return known.get(message)
}
