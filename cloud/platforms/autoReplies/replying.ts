import { replyKind, type ReplyKind } from '@/contract/autoReplies'
import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import type { MsgType } from '@/contract/message'
import { isShortVideo } from '@/contract/shortVideos'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { deliver } from '@/cloud/conversations/chat/acts/say'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import { isTalking } from '@/cloud/conversations/chat/turn/lastWord'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { isExpired } from '@/cloud/conversations/chat/messages/reach'
import { beginWithoutVisit } from '@/cloud/conversations/chat/visitors/visits'
import { awayReply } from '@/cloud/conversations/chat/acts/welcome'
import { job } from '@/cloud/ground/jobs'
import type { EventTypes } from '../../events'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { replyMessages, type ReplyMessage } from './contents'
import { answersByItself, keywordRule, leading, rulesFor, usualRules } from './inForce'
import { withIntroduction } from './introduction'
import { withNickname } from './nickname'
import type { StoredRule } from './rules'

const isWithRobot = ({ status, currentoperatortype }: LiveSession) =>
  status === visitorStatus.chat && currentoperatortype === 1

const kinds = new Map<number, ReplyKind>([
  [msgType.mpsubscribe, replyKind.followed],
  [msgType.wechatLocation, replyKind.location],
])

/** Answers a customer within the change that stores what they did: neither is there without the other. */
export function replyToAct(office: Office, { visitorid, message }: ChatEvents['message']): void {
  const session = office.chat.live.get(visitorid)
  const kind = kinds.get(message.msgtype)
  if (kind && answersByItself(session)) answer(office, session, rulesFor(office, session, kind))
}

/** The same for what they write. */
export function reply(office: Office, { visitorid, message, original, by }: EventTypes['asked']): void {
  const session = office.chat.live.get(visitorid)
  if (!answersByItself(session)) return
  const said = original ?? message
  if (by === 'rule') return answer(office, session, [keywordRule(office, session, said)!])
  if (by || said.contenttype === contentType.xhscommentmsg || isWithRobot(session)) return
  answer(office, session, receivedRules(office, session))
}

/**
 * The usual replies to a message, as far as it is their turn: "We are closed" isn't said beside an agent who works late, nor beside
 * "I am at lunch".
 */
export function receivedRules(office: Office, session: LiveSession): StoredRule[] {
  const rules = usualRules(office, session)
  if (!rules.length) return rules
  const isTurn = isShortVideo(session.accessway)
    ? isTheirTurn(office, session)
    : !isTalking(office, session) && !awayReply(office, session)
  return isTurn ? rules : []
}

const HOUR = 3_600_000

/** Where not every message is answered, the next one is in an hour. */
function isTheirTurn({ store, clock }: Office, { visitorid, appid }: LiveSession): boolean {
  const now = clock.now().getTime()
  const { changes } = store
    .statement(
      `INSERT INTO auto_welcomes (visitorid, time, answered) VALUES (?, 0, ?)
       ON CONFLICT (visitorid) DO UPDATE SET answered = excluded.answered WHERE answered <= ?`,
    )
    .run(visitorid, now, readSetting(store, 'videomessageeach', appid) ? now : now - HOUR)
  return changes > 0
}

export function answer(office: Office, session: LiveSession, rules: readonly StoredRule[]): void {
  for (const rule of rules) {
    if (rule.delay) answerLater(office, session, rule)
    else give(office, session, rule)
  }
}

interface Waiting {
  visitorid: string
  account: Pick<LiveSession, 'accessway' | 'appid'>
  rule: Pick<StoredRule, 'id' | 'kind'>
}

/** Given after its delay, if it is still in force then. */
export const waitingReply = job<Waiting>({
  name: 'automatic reply',
  change(office, { visitorid, account, rule: { id, kind } }) {
    const rule = rulesFor(office, account, kind).find((one) => one.id === id)
    const known = office.chat.live.get(visitorid)
    const isOver = !known || known.endtime > 0
    // A conversation that has ended meanwhile needs no answer; who was welcomed begins one.
    if (!rule || (isOver && kind !== replyKind.followed)) return
    const session = isOver ? beginWithoutVisit(office, visitorid) : known
    if (!session.isblack) give(office, session, rule)
  },
})

export function answerLater(
  { jobs, clock }: Office,
  { visitorid, accessway: channel, appid }: Pick<LiveSession, 'visitorid' | 'accessway' | 'appid'>,
  { id, kind, delay }: StoredRule,
): void {
  const waiting = { visitorid, account: { accessway: channel, appid }, rule: { id, kind } }
  jobs.add(waitingReply, waiting, { at: clock.now().getTime() + delay * 1_000 })
}

function give(office: Office, session: LiveSession, { kind, content, replytype }: StoredRule): void {
  const { accessway: channel, appid, nickname } = session
  const messages = replyMessages(channel, content, kind).map((one) => {
    if (channel === accessway.mp && kind === replyKind.followed) return withIntroduction(one, appid)
    return channel === accessway.xiaohongshu ? withNickname(one, nickname) : one
  })
  send(office, session, messages, {
    // One comment never gets several answers.
    random: replytype === 1 || kind === replyKind.comment,
    msgtype: kind === replyKind.keyword ? msgType.keywordmsg : msgType.autoreply,
  })
}

/**
 * Sends all messages of a reply, or one at random. A platform that still takes the account's messages takes these: they answer what
 * the customer just did.
 */
export function send(
  office: Office,
  session: LiveSession,
  all: readonly ReplyMessage[],
  { random = false, msgtype = msgType.autoreply as MsgType } = {},
): void {
  if (isExpired(office, session)) return
  const messages = leading(office, all)
  const chosen = random ? [messages[Math.floor(Math.random() * messages.length)]] : messages
  for (const message of chosen) if (message) deliver(office, session, SERVICE, { ...message, msgtype })
}
