/*
 * Supplies what the page of automatic replies for one enterprise works with: its switches, its
 * wording, the contents on offer and the host calls behind the rules. serviceReplies hands the
 * calls, codes and offers to the shared weChatReplies and adds the welcome, which is a rule of the
 * kind `followed` and goes through the same service. An article is chosen by way of
 * articleRequest: writeArticle puts a callback there, and whoever shows the dialog answers through
 * it.
 */
import { IconLink } from '@tabler/icons-vue'
import { shallowRef } from 'vue'
import { replyKind, type ReplyKind, type ReplyRule } from '@/contract/autoReplies'
import type { SettingName } from '@/contract/settings'
import { Main_MultiLang } from '@/www/i18n/main'
import { WechatCS_MultiLang } from '@/www/i18n/main/channels/wechatCS'
import { api } from '@/www/common/requests/api'
import { weChatReplies } from '@/www/shared/autoReplies/weChat'
import type { RuleWords, TimeWords } from '@/www/shared/autoReplies/words'
import {
  storedContents,
  typedWebLink,
  type Material,
  type OfferedKind,
} from '@/www/shared/replyContents/contents'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'
import { uploadOne } from '@/www/shared/uploads/uploadOne'

const { getLngStr } = WechatCS_MultiLang

/** The switch of each kind. */
export const switchNames = {
  [replyKind.followed]: 'wxkfwelcomeopen',
  [replyKind.keyword]: 'wxkfkeywordreply',
  [replyKind.received]: 'wxkefumessage',
} as const satisfies Partial<Record<ReplyKind, SettingName>>

/**
 * Reading and saving both name a setting by `paramname` together with the appid as `op`, so the
 * two have to stay alike for a saved switch to be found again.
 */
export const useSwitches = (appid: string) =>
  useNamedSettings({
    owner: appid,
    // A null answer is turned into undefined, the one value that stands for no answer here.
    read: async (wanted) =>
      (await api.invoke('hostWxKeFu', 'wxKeFuGetParameters', {
        data: wanted.map(({ paramname }) => ({ paramname, op: appid })),
      })) ?? undefined,
    // Number() lets a code that arrives as the text '1' count as success too.
    save: async ({ paramname, paramvalue }) =>
      Number(
        (await api.invoke('hostWxKeFu', 'wxKeFuUpdateParam', { paramvalue, op: appid, paramname } as never))
          .code,
      ) === 1,
  })

/**
 * The texts are looked up at each call and not once when the module loads, which is why this is a
 * function.
 */
export const serviceWords = (): RuleWords & TimeWords => ({
  name: getLngStr('autoreply_29'),
  nameHint: getLngStr('autoreply_30'),
  keywords: getLngStr('autoreply_31'),
  keywordHint: Main_MultiLang.getLngStr('input_tip5'),
  mostKeywords: getLngStr('autoreply_32'),
  mode: getLngStr('autoreply_33'),
  exact: getLngStr('autoreply_34'),
  contains: getLngStr('autoreply_35'),
  contents: getLngStr('autoreply_7'),
  mostContents: getLngStr('autoreply_36'),
  replytype: getLngStr('autoreply_37'),
  all: getLngStr('autoreply_38'),
  random: getLngStr('autoreply_39'),
  isOn: getLngStr('autoreply_84'),
  isOff: Main_MultiLang.getLngStr('btnstate_3'),
  days: getLngStr('autoreply_40'),
  times: getLngStr('autoreply_41'),
  mostTimes: getLngStr('autoreply_72'),
})

export interface Article extends Material {
  title: string
  imgurl: string
  linkurl: string
  description: string
}

/** What the dialog for articles is open for; it takes the article, or nothing. */
export const articleRequest = shallowRef<(article?: Article) => void>()

/**
 * The promise stays open until the callback in articleRequest is called, so a dialog that is
 * closed without an article has to call it with nothing; the choice then ends with undefined.
 */
const writeArticle = (): Promise<Article | undefined> =>
  new Promise((resolve) => {
    articleRequest.value = (article) => {
      // Emptied before the promise is resolved, so that the request no longer stands when the
      // waiting code goes on.
      articleRequest.value = undefined
      resolve(article)
    }
  })

const uploadPicture = async () =>
  (await uploadOne('picture', { options: { istmp: 0, thumb: 0 } })) as Material | undefined

/** What replies can be made of; `newOffers` once for a page, whose link dialog keeps what was typed. */
export const newOffers = (): OfferedKind[] => [
  {
    kind: 'text',
    name: getLngStr('autoreply_9'),
    missing: getLngStr('autoreply_67'),
    links: [
      {
        name: getLngStr('autoreply_20'),
        icon: IconLink,
        title: getLngStr('autoreply_52'),
        fields: [
          {
            label: getLngStr('autoreply_53'),
            placeholder: getLngStr('autoreply_54'),
            missing: getLngStr('autoreply_65'),
          },
          { label: getLngStr('autoreply_55'), placeholder: 'https://', missing: getLngStr('autoreply_66') },
        ],
        typed: [],
        link: typedWebLink,
      },
    ],
  },
  {
    kind: 'picture',
    name: getLngStr('autoreply_18'),
    missing: getLngStr('autoreply_75'),
    pick: getLngStr('autoreply_47'),
    again: getLngStr('autoreply_83'),
    choose: uploadPicture,
  },
  {
    kind: 'article',
    name: getLngStr('autoreply_19'),
    missing: getLngStr('autoreply_85'),
    pick: getLngStr('autoreply_82'),
    again: getLngStr('autoreply_83'),
    choose: writeArticle,
  },
]

/**
 * These codes belong to the contents of rules; the welcome doesn't pass through them. Giving a
 * kind another number would change how it is matched with contents that already carry the old one.
 */
const codes = storedContents({ text: 0, picture: 1, article: 2 })

/** The automatic replies of an account of WeChat's customer service. */
export function serviceReplies(appid: string, offers: readonly OfferedKind[]) {
  // The shared part knows nothing of the host's names, so each operation is wrapped here; the
  // official accounts do the same with calls of their own.
  const replies = weChatReplies({
    appid,
    operations: {
      load: (wanted) => api.invoke('hostWxKeFu', 'wxKeFuLoadAutoReplyRule', wanted),
      add: (rule) => api.invoke('hostWxKeFu', 'wxKeFuAddAutoReplyRule', rule),
      update: (rule) => api.invoke('hostWxKeFu', 'wxKeFuUpAutoReplyRule', rule),
      remove: (rule) => api.invoke('hostWxKeFu', 'wxKeFuDelAutoReplyRule', rule),
    },
    codes,
    offers,
    missing: {
      name: getLngStr('autoreply_79'),
      keywords: getLngStr('autoreply_80'),
      mostKeywords: serviceWords().mostKeywords,
      contents: getLngStr('autoreply_81'),
      days: getLngStr('autoreply_73'),
      times: getLngStr('autoreply_74'),
    },
    askRemove: getLngStr('autoreply_57'),
  })

  return {
    ...replies,

    /** The welcome; nothing after a refusal. */
    async loadWelcome(): Promise<{ rule?: ReplyRule } | undefined> {
      // The first rule of the kind is taken as the welcome, so one page is enough. Where none is
      // stored, rows[0] is undefined and the result is an object without a rule; a refused request
      // gives undefined itself. A page can thus tell "none yet" from "not known".
      const found = await replies.service.find(replyKind.followed, 1, 20)
      return found && { rule: found.rows[0] }
    },

    // The content has to come in its stored form, since it is only turned into JSON here.
    saveWelcome: (content: object, id?: number): Promise<boolean> => {
      const rule = { content: JSON.stringify(content), kind: replyKind.followed }
      // With an id that rule is changed; without one, or with 0, another rule is added. Passing on
      // the id from loadWelcome is what keeps it a single welcome.
      return id ? replies.service.change(id, rule) : replies.service.add(rule)
    },
  }
}

export type ServiceReplies = ReturnType<typeof serviceReplies>
