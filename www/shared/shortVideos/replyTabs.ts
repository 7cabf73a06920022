/*
 * Describes the tabs on which an account's automatic replies are edited: their texts, fields,
 * limits and offered contents. `replyTabs` sends Xiaohongshu to a list of its own and builds one
 * for Douyin and Kuaishou together, with differences chosen in place. The setting names are kept
 * apart from the tabs and are found by reply kind.
 */
import { replyKind, type ReplyKind } from '@/contract/autoReplies'
import { accessway } from '@/contract/enums'
import type { SettingName } from '@/contract/settings'
import type { ReplyTab } from '@/www/shared/autoReplies/replyTab'
import type { OfferedKind } from '@/www/shared/replyContents/contents'
import { MOST_CONTENTS, MOST_KEYWORDS, delays, offersOfLibrary, words, type VideoChannel } from './replies'

/** The switch of each kind, and what can be ticked beside it. */
export const switchNames = {
  [replyKind.followed]: 'videowelcome',
  [replyKind.keyword]: 'videokeywordreply',
  [replyKind.received]: 'videomessagereply',
  [replyKind.comment]: 'videocommentreply',
} as const satisfies Partial<Record<ReplyKind, SettingName>>
/**
 * Keyword and comment replies have no entry, as their tabs carry no tick.
 */
export const tickNames = {
  [replyKind.followed]: 'videowelcomenew',
  [replyKind.received]: 'videomessageeach',
} as const satisfies Partial<Record<ReplyKind, SettingName>>

const limits = { keywords: MOST_KEYWORDS, contents: MOST_CONTENTS }
const ruleFields = ['name', 'keywords', 'mode', 'contents'] as const
const replyFields = ['place', 'contents', 'delay'] as const
/**
 * Spread into the tabs for timed replies, where it caps the number of replies; `limits` instead
 * caps what a single rule holds.
 */
const most = { most: 3, full: '最多添加3条' }

/**
 * What the keyword tabs of all three channels share; each adds its own texts.
 */
const keywords = (offers: readonly OfferedKind[]) => ({
  kind: replyKind.keyword,
  note: '用户发送的消息命中关键词规则时，将自动回复对应内容。',
  fields: ruleFields,
  limits,
  offers,
})
const forNew = { text: '仅对新访客生效' }

/** What an account answers by itself, in the order of its tabs. */
export function replyTabs(channel: VideoChannel, appid: string, offers: readonly OfferedKind[]): ReplyTab[] {
  if (channel === accessway.xiaohongshu) return xiaohongshuTabs(offers)
  const isDouyin = channel === accessway.douyin
  // The offers start with text and picture, so `slice(0, 2)` leaves Douyin's keyword replies
  // without cards. Its welcome keeps the cards but takes pictures from the account's library.
  return [
    {
      ...keywords(isDouyin ? offers.slice(0, 2) : offers),
      text: '关键词回复',
      add: '添加关键词回复',
      edit: '编辑关键词回复',
    },
    {
      kind: replyKind.followed,
      text: '点击私信回复',
      note: '开启后，访客点击私信进入对话后自动回复，发送时间范围0秒~30秒，最多添加3条。',
      tick: isDouyin ? undefined : forNew,
      fields: replyFields,
      add: '添加点击私信回复',
      edit: '编辑点击私信回复',
      offers: isDouyin ? offersOfLibrary(appid, offers) : offers,
      delays,
      ...most,
    },
  ]
}

/**
 * Comments are answered with text alone, the first offer, and with any number of contents, so the
 * words about three contents and the choice of reply mode are replaced. The last tab has neither
 * fields nor offers.
 */
const xiaohongshuTabs = (offers: readonly OfferedKind[]): ReplyTab[] => [
  { ...keywords(offers), text: '私信关键词回复', add: '添加私信关键词', edit: '编辑私信关键词' },
  {
    kind: replyKind.received,
    text: '收到消息回复',
    note: '访客说话后的自动回复，发送时间范围0秒~30秒，最多添加3条。',
    tick: { text: '每条消息都回复 (不勾选则每小时限回复一次)' },
    fields: replyFields,
    add: '添加收到消息回复',
    edit: '编辑收到消息回复',
    offers,
    delays: { ...delays, before: '访客发送消息' },
    several: true,
    ...most,
  },
  {
    kind: replyKind.comment,
    text: '评论关键词回复',
    note: '当订阅用户的行为符合评论关键词回复规则的时候，就会收到自动回复的消息',
    fields: ruleFields,
    add: '添加评论关键词',
    edit: '编辑评论关键词',
    offers: offers.slice(0, 1),
    limits: { ...limits, contents: Infinity },
    words: { ...words, mostContents: '当设置多条回复内容时，将随机选择一条回复', replytype: undefined },
  },
  {
    kind: replyKind.followed,
    text: '点击私信回复',
    note: '访客点击私信进入对话后的自动回复，发送时间范围0秒~30秒。',
    tick: forNew,
  },
]
