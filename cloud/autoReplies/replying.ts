import { periodsOf, replyKind, type ReplyKind } from '@/contract/autoReplies'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Message, MessageContents } from '@/contract/message'
import { hoursOfMarkedDays, isWithin } from '@/contract/rules/hours'
import type { SettingName } from '@/contract/settings'
import { SERVICE } from '../chat/acts/by'
import { deliver } from '../chat/acts/say'
import type { ChatEvents } from '../chat/events'
import type { LiveSession } from '../chat/liveSessions'
import { accountOf } from '../channels/accounts'
import type { Office } from '../office'
import { readSetting } from '../settings/records'
import { replyMessages, type ReplyMessage } from './contents'
import { withIntroduction } from './introduction'
import { rulesOf, type StoredRule } from './rules'

type Switch = Extract<SettingName, `wechat${string}` | `wxk${string}` | `${string}keywordswitch`>

/** The channels that answer by themselves, with the switch of each kind. */
const switches = new Map<number, Partial<Record<ReplyKind, Switch>>>([
  [
    accessway.mp,
    { 1: 'wechatsubscribereply', 2: 'wechatkeywordreply', 3: 'wechatmessage', 4: 'wechatlocationreply' },
  ],
  [accessway.wxkefu, { 1: 'wxkfwelcomeopen', 2: 'wxkfkeywordreply', 3: 'wxkefumessage' }],
  [accessway.line, { 2: 'linekeywordswitch' }],
  [accessway.telegram, { 2: 'telegramkeywordswitch' }],
])

/** Answers a customer within the change that stores what they did: neither is there without the other. */
export function reply(office: Office, { visitorid, message }: ChatEvents['message']): void {
  const session = office.chat.live.get(visitorid)
  if (!session || session.isblack || !switches.has(session.accessway)) return
  const { mpsubscribe, wechatLocation, visitormsg } = msgType
  if (message.msgtype === mpsubscribe) answer(office, session, rulesFor(office, session, replyKind.followed))
  else if (message.msgtype === wechatLocation)
    answer(office, session, rulesFor(office, session, replyKind.location))
  else if (message.msgtype === visitormsg) {
    const hit = ruleHit(rulesFor(office, session, replyKind.keyword), message)
    answer(office, session, hit ? [hit] : receivedRules(office, session))
  }
}

/** What is in force for the account through which the customer came. */
export function rulesFor(
  { store }: Office,
  { accessway: channel, appid }: Pick<LiveSession, 'accessway' | 'appid'>,
  kind: ReplyKind,
): StoredRule[] {
  const name = switches.get(channel)?.[kind]
  if (!name || !accountOf(store, channel, appid) || !readSetting(store, name, appid)) return []
  return rulesOf(store, channel, appid, kind).filter(({ isopen }) => isopen)
}

/** The rule whose keyword the message is goes before one whose keyword it contains, and the newest before others. */
function ruleHit(rules: readonly StoredRule[], { contenttype, content }: Message): StoredRule | undefined {
  if (contenttype !== contentType.txt) return undefined
  const text = plain((JSON.parse(content) as MessageContents['txt']).content)
  const keywords = ({ keyword }: StoredRule) => keyword.split(',').map(plain).filter(Boolean)
  return (
    rules.findLast((rule) => keywords(rule).includes(text)) ??
    rules.findLast((rule) => rule.mode === 1 && keywords(rule).some((keyword) => text.includes(keyword)))
  )
}

/** Phones begin a message with a capital. */
const plain = (text: string) => text.trim().toLowerCase()

const receivedRules = (office: Office, session: LiveSession) =>
  rulesFor(office, session, replyKind.received).filter(({ weektime, replytime }) =>
    isWithin(hoursOfMarkedDays(weektime, periodsOf(replytime)), office.clock.now()),
  )

export function answer(office: Office, session: LiveSession, rules: readonly StoredRule[]): void {
  for (const { kind, content, replytype } of rules) {
    const messages = replyMessages(session.accessway, content, kind)
    const isGreeting = session.accessway === accessway.mp && kind === replyKind.followed
    const sent = isGreeting ? messages.map((one) => withIntroduction(one, session.appid)) : messages
    send(office, session, sent, {
      random: replytype === 1,
      msgtype: kind === replyKind.keyword ? msgType.keywordmsg : msgType.autoreply,
    })
  }
}

/** Sends all messages of a reply, or one at random. The platform takes them: they answer what the customer just did. */
export function send(
  office: Office,
  session: LiveSession,
  messages: readonly ReplyMessage[],
  { random = false, msgtype = msgType.autoreply as number } = {},
): void {
  const chosen = random ? [messages[Math.floor(Math.random() * messages.length)]] : messages
  for (const message of chosen) if (message) deliver(office, session, SERVICE, { ...message, msgtype })
}
