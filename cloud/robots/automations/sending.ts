/*
 * Turns the settings of a message node into messages in the visitor's conversation, said as the
 * service. sayable reads each stored content through a table of kinds and drops what doesn't fit
 * the channel or can't be read. hasToSay and sendMessages both build on it, so asking beforehand
 * and sending go by the same choice. sendMessages then says the messages in order and tells the
 * run whether the visitor has been asked something.
 */
import { sentContent, type MessageSettings } from '@/contract/flows/automations'
import { channelTakes } from '@/contract/channelRules'
import { accessway, contentType } from '@/contract/enums'
import { withoutEmptyEnd } from '@/contract/text/markupWords'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { say } from '@/cloud/conversations/chat/acts/say'
import { asSaid, forChannel } from '@/cloud/conversations/chat/messages/forChannel'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { isExpired } from '@/cloud/conversations/chat/messages/reach'
import { joinButtons } from '../flows/feedbacks'
import { keptCard } from '@/cloud/platforms/marketing/cards'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import type { OtherWay, Run } from './running'

/**
 * Text that isn't JSON gives undefined, and sayable then leaves the message out like a card that
 * is gone.
 */
function record(content: string): object | undefined {
  try {
    return JSON.parse(content) as object
  } catch {
    return undefined
  }
}

interface Content {
  contenttype: number
  /** Nothing for one that can't be read or is gone. */
  read: (content: string, store: Store, appid: string) => object | undefined
  /** The only channel that has it. */
  channel?: number
}

const card = (channel: number, contenttype: number): Content => ({
  contenttype,
  channel,
  read: (content, store, appid) => keptCard(store, { channel, appid }, content),
})

/** What a node sends, as messages hold it. */
const contents: Record<number, Content> = {
  [sentContent.text]: {
    contenttype: contentType.txt,
    read: (content) => ({ content: withoutEmptyEnd(content) }),
  },
  [sentContent.picture]: { contenttype: contentType.img, read: record },
  [sentContent.file]: { contenttype: contentType.file, read: record },
  [sentContent.video]: { contenttype: contentType.video, read: record },
  [sentContent.xiaohongshuCard]: card(accessway.xiaohongshu, contentType.xhsmsgtool),
  [sentContent.douyinCard]: card(accessway.douyin, contentType.dymsgcard),
  [sentContent.kuaishouCard]: card(accessway.kuaishou, contentType.kscard),
}

/** What of a message node can be said in the conversation. */
function sayable(office: Office, session: LiveSession, { messages = [] }: MessageSettings) {
  // An expired session looks like a node without messages: hasToSay is false and sendMessages says
  // nothing.
  if (isExpired(office, session)) return { known: [], last: -1 }
  const { store } = office
  const { accessway, appid } = session
  const known = messages.flatMap(({ contenttype, content, buttons }) => {
    const kind = contents[contenttype]
    // A kind without a channel of its own is compared with the session's and so fits everywhere.
    const isTaken = kind && (kind.channel ?? accessway) === accessway
    const said = isTaken && kind.read(content, store, appid)
    return said ? [{ contenttype: kind.contenttype, said, buttons }] : []
  })
  // Counts in known, not in the node's messages. With a text at 0 and a video at 1 that the
  // channel doesn't take, last is 0, and the feedback buttons go below the text. Where none is
  // taken it is -1, which no place equals.
  return { known, last: known.findLastIndex(({ contenttype }) => channelTakes(accessway, contenttype)) }
}

export const hasToSay = (office: Office, session: LiveSession, settings: MessageSettings): boolean =>
  sayable(office, session, settings).last >= 0

/**
 * One after the other. A message that the channel doesn't take keeps back none of the others. With buttons the visitor's
 * answer decides how it goes on; where nothing could be sent, nobody was asked and nothing follows.
 */
export function sendMessages(
  office: Office,
  session: LiveSession,
  settings: MessageSettings,
  { node }: Pick<Run, 'node'>,
): OtherWay | undefined {
  const { feedbacks = [] } = settings
  const { known, last } = sayable(office, session, settings)
  let isAsked = false
  for (const [place, { contenttype, said, buttons }] of known.entries()) {
    const isLast = place === last
    const below = joinButtons(buttons, isLast ? feedbacks : [])
    const extra = below.length ? { buttons: below, ...(isLast && feedbacks.length && { node }) } : undefined
    const parts = forChannel(session.accessway, { contenttype, content: said, extra })
    // One attempt for all parts of a message: an error ends this message and is logged, and the
    // loop goes on to the next.
    const error = office.store.attempt(() => {
      for (const part of parts) say(office, session, SERVICE, asSaid(part))
    })
    if (error) office.log.error('message of an automation', error)
    else isAsked ||= isLast
  }
  // Without feedbacks the run gets no other way. With them there is no next node, and isAsked is
  // true only if the last message that the channel takes went out without an error.
  return feedbacks.length ? { to: null, isAsked } : undefined
}
