/*
 * Supplies what the page of automatic replies for one official account works with: switches,
 * wording and the host calls behind its rules. accountReplies hands the calls and the offered
 * contents to the shared weChatReplies, then adds the reply to a location, which is a rule of its
 * own kind stored through the same service. Contents are written in the form that accountContents
 * defines.
 */
import { replyKind, type ReplyKind, type ReplyRule } from '@/contract/autoReplies'
import type { SettingName } from '@/contract/settings'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { MOST_CONTENTS, MOST_KEYWORDS } from '@/www/shared/autoReplies/drafts'
import { weChatReplies } from '@/www/shared/autoReplies/weChat'
import type { RuleWords, TimeWords } from '@/www/shared/autoReplies/words'
import type { ContentKind, OfferedKind, ReplyContent } from '@/www/shared/replyContents/contents'
import { accountContents } from '@/www/shared/replyContents/officialAccount'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'

const { getLngStr } = WechatOA_MultiLang
/**
 * Texts shared by the whole main window; the channel's own come from getLngStr.
 */
const common = Main_MultiLang.getLngStr

/** The switch of each kind. */
export const switchNames = {
  [replyKind.followed]: 'wechatsubscribereply',
  [replyKind.keyword]: 'wechatkeywordreply',
  [replyKind.received]: 'wechatmessage',
  [replyKind.location]: 'wechatlocationreply',
} as const satisfies Partial<Record<ReplyKind, SettingName>>

/**
 * The appid goes along as `op` in both directions, so a switch is read under the same pair of name
 * and account under which it was saved.
 */
export const useSwitches = (appid: string) =>
  useNamedSettings({
    owner: appid,
    // Only the names are sent, each with the appid; a null answer becomes undefined.
    read: async (wanted) =>
      (await api.invoke('hostWxMp', 'wechatGetParameters', {
        data: wanted.map(({ paramname }) => ({ paramname, op: appid })),
      })) ?? undefined,
    save: async ({ paramname, paramvalue }) =>
      Number(
        (await api.invoke('hostWxMp', 'wechatUpdateParam', { paramvalue, op: appid, paramname } as never))
          .code,
      ) === 1,
  })

/**
 * Looked up at each call. The limits for keywords and contents are passed into one and the same
 * text, so the wording follows the constants when they change.
 */
export function ruleWords(): RuleWords & TimeWords {
  return {
    place: getLngStr('index'),
    name: getLngStr('autoreply_14'),
    nameHint: getLngStr('autoreply_22'),
    keywords: getLngStr('autoreply_15'),
    keywordHint: common('input_tip5'),
    mostKeywords: getLngStr('autoreply_23', MOST_KEYWORDS),
    mode: getLngStr('autoreply_16'),
    exact: getLngStr('autoreply_17'),
    contains: getLngStr('autoreply_18'),
    contents: getLngStr('autoreply_12'),
    mostContents: getLngStr('autoreply_23', MOST_CONTENTS),
    replytype: getLngStr('wechatoamenu_19').replace('*', ''),
    all: getLngStr('wechatoamenu_20'),
    random: getLngStr('wechatoamenu_21'),
    isOn: common('btnstate_4'),
    isOff: common('btnstate_3'),
    days: getLngStr('autoreply_20'),
    times: getLngStr('autoreply_21'),
    mostTimes: getLngStr('autoreply_30'),
  }
}

/** The order in which lists count contents. */
const counted: ContentKind[] = ['text', 'picture', 'article', 'audio', 'card', 'video']

/** The automatic replies of an official account: `const replies = accountReplies(appid, offers)` for its page. */
export function accountReplies(appid: string, offers: readonly OfferedKind[]) {
  // The offers are put into the order of `counted`, whatever order the page gave them in. All six
  // kinds have to be among them: the `!` checks nothing at run time, and a kind left out would put
  // undefined into the list. Kinds that `counted` lacks are dropped.
  const replies = weChatReplies({
    appid,
    operations: {
      load: (wanted) => api.invoke('hostWxMp', 'wechatLoadAutoReplyRule', wanted),
      add: (rule) => api.invoke('hostWxMp', 'wechatAddAutoReplyRule', rule),
      update: (rule) => api.invoke('hostWxMp', 'wechatUpAutoReplyRule', rule),
      remove: (rule) => api.invoke('hostWxMp', 'wechatDelAutoReplyRule', rule),
    },
    codes: accountContents,
    offers: counted.map((kind) => offers.find((offer) => offer.kind === kind)!),
    missing: {
      name: getLngStr('autoreply_27'),
      keywords: getLngStr('autoreply_28'),
      mostKeywords: getLngStr('autoreply_23', MOST_KEYWORDS),
      contents: getLngStr('wechatoamenu_63'),
      days: getLngStr('autoreply_31'),
      times: getLngStr('autoreply_32'),
    },
    askRemove: Channels_MultiLang.getLngStr('del_tip1'),
  })

  // Everything that weChatReplies returns stays available; the two functions for the location are
  // added to it.
  return {
    ...replies,

    /** The one reply to a place; nothing after a refusal. */
    async loadLocation(): Promise<{ rule?: ReplyRule } | undefined> {
      // One page is enough, as the first rule of the kind is taken for the reply. No stored rule
      // gives an object whose `rule` is undefined, while a refused request gives undefined itself.
      const found = await replies.service.find(replyKind.location, 1, 20)
      return found && { rule: found.rows[0] }
    },

    // Takes a single content as it is edited, not a list.
    saveLocation: (content: ReplyContent, id?: number): Promise<boolean> => {
      // The content is first brought into its stored form and then turned into JSON, because
      // `service` is given the content as a string.
      const rule = { content: JSON.stringify(accountContents.write(content)), kind: replyKind.location }
      // An id changes the known rule; without one, or with 0, a new rule is added beside those
      // that exist.
      return id ? replies.service.change(id, rule) : replies.service.add(rule)
    },
  }
}

export type AccountReplies = ReturnType<typeof accountReplies>
