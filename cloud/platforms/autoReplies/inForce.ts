import { periodsOf, replyKind, type ReplyKind } from '@/contract/autoReplies'
import { accessway, contentType } from '@/contract/enums'
import type { Message, MessageContents } from '@/contract/message'
import { hoursOfMarkedDays, isWithin } from '@/contract/rules/hours'
import type { SettingName } from '@/contract/settings'
import { isShortVideo, shortVideoRoutes } from '@/contract/shortVideos'
import { saysKeyword } from '@/contract/text/accents'
import { isGone } from '@/cloud/channels/articles/articleSets'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { isExpired } from '@/cloud/conversations/chat/messages/reach'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { replyMessages, type ReplyMessage } from './contents'
import { rulesOf, type StoredRule } from './rules'

type Switch = Extract<
  SettingName,
  `wechat${string}` | `wxk${string}` | `${string}keywordswitch` | `video${string}`
>

const shortVideo = {
  1: 'videowelcome',
  2: 'videokeywordreply',
  3: 'videomessagereply',
  5: 'videocommentreply',
} as const

/** The channels that answer by themselves, with the switch of each kind. */
const switches = new Map<number, Partial<Record<ReplyKind, Switch>>>([
  [
    accessway.mp,
    { 1: 'wechatsubscribereply', 2: 'wechatkeywordreply', 3: 'wechatmessage', 4: 'wechatlocationreply' },
  ],
  [accessway.wxkefu, { 1: 'wxkfwelcomeopen', 2: 'wxkfkeywordreply', 3: 'wxkefumessage' }],
  [accessway.line, { 2: 'linekeywordswitch' }],
  [accessway.telegram, { 2: 'telegramkeywordswitch' }],
  ...Object.values(shortVideoRoutes).map((channel) => [channel, shortVideo] as const),
])

export const answersByItself = (session: LiveSession | undefined): session is LiveSession =>
  session !== undefined && !session.isblack && switches.has(session.accessway)

/**
 * The rule that a message or comment sets off by a keyword: one whose keyword it is goes before one whose keyword it contains,
 * and the newest before others.
 */
export function keywordRule(office: Office, session: LiveSession, message: Message): StoredRule | undefined {
  const { contenttype, content } = message
  const isComment = contenttype === contentType.xhscommentmsg
  if (contenttype !== contentType.txt && !isComment) return undefined
  const text = plain((JSON.parse(content) as MessageContents['txt']).content)
  const keywords = ({ keyword }: StoredRule) => keyword.split(',').map(plain).filter(Boolean)
  const isIt = (rule: StoredRule) => keywords(rule).some((keyword) => saysKeyword(text, keyword, true))
  const isThere = (rule: StoredRule) =>
    isIt(rule) || (rule.mode === 1 && keywords(rule).some((keyword) => saysKeyword(text, keyword)))
  const hit = rulesFor(office, session, isComment ? replyKind.comment : replyKind.keyword, isThere)
  return hit.findLast(isIt) ?? hit.at(-1)
}

/** Phones begin a message with a capital. */
const plain = (text: string) => text.trim().toLowerCase()

/** Whether a message has its answer from a rule, so that nobody else gives one. */
export const hasKeywordReply = (office: Office, session: LiveSession, message: Message): boolean =>
  answersByItself(session) && keywordRule(office, session, message) !== undefined

/** What is in force for the account through which the customer came. Rules that have nothing left to say are passed over. */
export function rulesFor(
  office: Office,
  account: Pick<LiveSession, 'accessway' | 'appid'>,
  kind: ReplyKind,
  isMeant: (rule: StoredRule) => boolean = () => true,
): StoredRule[] {
  const { store } = office
  const { accessway: channel, appid } = account
  const name = switches.get(channel)?.[kind]
  if (!name || !accountOf(store, channel, appid) || !readSetting(store, name, appid)) return []
  if (isExpired(office, account)) return []
  const isLeft = ({ content }: StoredRule) =>
    leading(office, replyMessages(channel, content, kind)).length > 0
  return rulesOf(store, channel, appid, kind).filter((rule) => rule.isopen && isMeant(rule) && isLeft(rule))
}

/** What a channel usually replies to messages at this hour. */
export function usualRules(office: Office, session: LiveSession): StoredRule[] {
  const rules = rulesFor(office, session, replyKind.received)
  if (isShortVideo(session.accessway)) return rules
  return rules.filter(({ weektime, replytime }) =>
    isWithin(hoursOfMarkedDays(weektime, periodsOf(replytime)), office.clock.now()),
  )
}

/** Articles that were deleted are left out. */
export const leading = (office: Office, messages: readonly ReplyMessage[]) =>
  messages.filter(
    ({ contenttype, content }) =>
      contenttype !== contentType.imgtxtlink ||
      !isGone(office, (JSON.parse(content) as MessageContents['imgtxtlink']).linkurl),
  )
