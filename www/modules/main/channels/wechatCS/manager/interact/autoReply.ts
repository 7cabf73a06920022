/*
 * Supplies automatic replies for a customer service account: their switches, wording, kinds of
 * content and server calls. `serviceReplies` hands the shared `weChatReplies` the four rule
 * operations and adds loading and saving of the welcome, which is itself a rule of the followed
 * kind. An article is written in a dialog: choosing one puts a callback into the shared
 * `articleRequest`, and the choice settles when that callback is called.
 */
import { IconLink } from '@tabler/icons-vue'
import { shallowRef } from 'vue'
import { replyKind, type ReplyKind, type ReplyRule } from '@/contract/autoReplies'
import type { SettingName } from '@/contract/settings'
import { api } from '@/www/modules/common/requests/api'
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

/** The switch of each kind. */
export const switchNames = {
  [replyKind.followed]: 'wxkfwelcomeopen',
  [replyKind.keyword]: 'wxkfkeywordreply',
  [replyKind.received]: 'wxkefumessage',
} as const satisfies Partial<Record<ReplyKind, SettingName>>

export const useSwitches = (appid: string) =>
  useNamedSettings({
    owner: appid,
    // Each wanted name goes out paired with the appid as `op`, and a null answer becomes
    // undefined, so that there is one form of "nothing".
    read: async (wanted) =>
      (await api.invoke('hostWxKeFu', 'wxKeFuGetParameters', {
        data: wanted.map(({ paramname }) => ({ paramname, op: appid })),
      })) ?? undefined,
    // Only code 1 counts as saved; `Number` lets a code that comes as the text "1" count as well.
    save: async ({ paramname, paramvalue }) =>
      Number(
        (await api.invoke('hostWxKeFu', 'wxKeFuUpdateParam', { paramvalue, op: appid, paramname } as never))
          .code,
      ) === 1,
  })

export const words: RuleWords & TimeWords = {
  name: '规则名称',
  nameHint: '请输入规则名称，20个字符以内',
  keywords: '关键词',
  keywordHint: '请输入',
  mostKeywords: '最多添加10条',
  mode: '匹配模式',
  exact: '完全匹配',
  contains: '包含匹配',
  contents: '回复内容',
  mostContents: '最多添加5条',
  replytype: '回复方式',
  all: '全部回复',
  random: '随机回复一条',
  isOn: '已启用',
  isOff: '已停用',
  days: '回复日期',
  times: '回复时间段',
  mostTimes: '最多只能添加4个回复时间段',
}

export interface Article extends Material {
  title: string
  imgurl: string
  linkurl: string
  description: string
}

/** What the dialog for articles is open for; it takes the article, or nothing. */
export const articleRequest = shallowRef<(article?: Article) => void>()

/**
 * The promise stays pending until the dialog calls the callback. A call without an article
 * resolves to undefined, which stands for nothing written.
 */
const writeArticle = (): Promise<Article | undefined> =>
  new Promise((resolve) => {
    articleRequest.value = (article) => {
      // Emptying the request ends it: whoever watches `articleRequest` sees that no article is
      // asked for any more.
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
    name: '文本',
    missing: '内容不能为空',
    links: [
      {
        name: '链接',
        icon: IconLink,
        title: '添加链接',
        fields: [
          { label: '链接文本', placeholder: '请输入链接文本', missing: '链接文本不能为空' },
          { label: '链接地址', placeholder: 'https://', missing: '链接地址不能为空' },
        ],
        typed: [],
        link: typedWebLink,
      },
    ],
  },
  {
    kind: 'picture',
    name: '图片',
    missing: '请上传图片',
    pick: '上传图片',
    again: '重新选择',
    choose: uploadPicture,
  },
  {
    kind: 'article',
    name: '图文',
    missing: '请选择图文',
    pick: '选择图文',
    again: '重新选择',
    choose: writeArticle,
  },
]

/**
 * The number that goes with each `kind` of `newOffers`, so a picture is 1. Rules already stored
 * with these numbers depend on them staying as they are.
 */
const codes = storedContents({ text: 0, picture: 1, article: 2 })

/** The automatic replies of an account of WeChat's customer service. */
export function serviceReplies(appid: string, offers: readonly OfferedKind[]) {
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
      name: '规则名称不能为空！',
      keywords: '关键词不能为空',
      mostKeywords: words.mostKeywords,
      contents: '回复内容不能为空',
      days: '回复日期不能为空',
      times: '回复时间段不能为空',
    },
    askRemove: '确定删除吗',
  })

  return {
    ...replies,

    /** The welcome; nothing after a refusal. */
    async loadWelcome(): Promise<{ rule?: ReplyRule } | undefined> {
      // Asks for the first page of 20 rules of the followed kind, of which only the first row is
      // used as the welcome.
      const found = await replies.service.find(replyKind.followed, 1, 20)
      // Undefined means that the search gave nothing, while an object whose `rule` is undefined
      // means that it worked and no welcome exists yet. Callers can tell the two apart.
      return found && { rule: found.rows[0] }
    },

    saveWelcome: (content: object, id?: number): Promise<boolean> => {
      const rule = { content: JSON.stringify(content), kind: replyKind.followed }
      // With an id the existing welcome is changed; without one a rule is added. Pass the id of
      // the loaded rule, or a second welcome is added beside the first.
      return id ? replies.service.change(id, rule) : replies.service.add(rule)
    },
  }
}

export type ServiceReplies = ReturnType<typeof serviceReplies>
