import type { Article, ArticleSet, ArticleState } from '@/contract/articles'
import { articleState } from '@/contract/articles'
import { replyKind, type ReplyKind, type ReplyRule } from '@/contract/autoReplies'
import { articlesAmong, articlesIn } from '@/contract/officialMenus'
import { Main_MultiLang } from '@/www/i18n/main'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { htmlEncode } from '@/www/common/util/markup'
import { api } from '@/www/common/requests/api'
import type { MaterialChanges } from '@/www/shared/materials/materialChanges'
import type { MaterialSource } from '@/www/shared/materials/materialLibrary'
import { isDone, tell } from '@/www/shared/materials/officialAccountMaterials'
import { isConfirmed } from '@/www/shared/prompts'

/** Articles that are published as one, the lead article first. */
export interface ShownArticles extends ArticleSet {
  articles: readonly Article[]
}

const shownSet = (set: ArticleSet): ShownArticles => ({
  ...set,
  articles: JSON.parse(set.content) as Article[],
})

/** The drafts or the published articles of an official account, found by their titles. */
export const articleSource = (appid: string, media_type: ArticleState): MaterialSource<ShownArticles> => ({
  appid,

  async find({ title }, page, size) {
    const answer = await api.invoke('hostWxMp', 'wechatDrafts', { appid, title, media_type, page, size })
    if (!isDone(answer)) return undefined
    return { rows: answer.Item2.map(shownSet), total: answer.Item1, page, size }
  },
})

/** A set as it is stored by now, published since or not: null once it was deleted, nothing if it can't be had. */
export async function findArticles(appid: string, id: number): Promise<ShownArticles | null | undefined> {
  for (const media_type of Object.values(articleState)) {
    const wanted = { appid, title: '', media_type, id, page: 1, size: 1 }
    const answer = await api.invoke('hostWxMp', 'wechatDrafts', wanted)
    if (!isDone(answer)) return undefined
    const [set] = answer.Item2.map(shownSet)
    if (set) return set
  }
  return null
}

const RULES = 100

/** All automatic replies of the account. */
async function replyRules(appid: string): Promise<ReplyRule[]> {
  const rulesOf = async (kind: ReplyKind, page = 1): Promise<ReplyRule[]> => {
    const wanted = { appid, kind, page, size: RULES }
    const { list = [] } = await api.invoke('hostWxMp', 'wechatLoadAutoReplyRule', wanted)
    return list.length < RULES ? list : [...list, ...(await rulesOf(kind, page + 1))]
  }
  const { followed, keyword, received, location } = replyKind
  return (await Promise.all([followed, keyword, received, location].map((kind) => rulesOf(kind)))).flat()
}

interface ArticleChanges extends MaterialChanges<ShownArticles> {
  /** A new draft without the one that it changes; asks where that was published since, and can't be rewritten. */
  save(
    articles: readonly Article[],
    draft?: Pick<ArticleSet, 'id' | 'media_id' | 'article_id'>,
  ): Promise<boolean>
  publish(draft: ArticleSet): Promise<boolean>
}

/** What can be done with an account's articles; each tells how it went. */
export const articleChanges = (appid: string): ArticleChanges => ({
  async save(articles, draft) {
    const isPublished = !!draft?.article_id
    if (isPublished && !(await isConfirmed(WechatOA_MultiLang.getLngStr('draft_published')))) return false
    const title = articles.map((article) => article.title).join(',')
    const request = { appid, title, content: JSON.stringify(articles) }
    if (!draft) return tell(api.invoke('hostWxMp', 'wechatAddDraft', request))
    const { id, media_id } = draft
    return tell(api.invoke('hostWxMp', 'wechatUpdateDraft', { ...request, id, media_id }))
  },

  publish: ({ id, media_id }) =>
    tell(api.invoke('hostWxMp', 'wechatAddFreepublish', { appid, id, media_id })),

  /** Names the menu buttons and the automatic replies of the account that send them. */
  async questionFor(sets) {
    const { getLngStr } = WechatOA_MultiLang
    const addresses = sets.flatMap(({ url }) => url.split(','))
    const isIn = (articles: readonly string[]) => articles.some((address) => addresses.includes(address))
    const named = (names: readonly string[]) =>
      htmlEncode([...new Set(names)].join(Main_MultiLang.getLngStr('brace')))
    const [menu, rules] = await Promise.all([
      api.invoke('hostWxMp', 'wechatMenuInit', { appid }).catch(() => undefined),
      replyRules(appid).catch(() => []),
    ])
    const buttons = (menu?.data?.list ?? []).filter((item) => isIn(articlesIn(item)))
    const replies = rules.filter(({ content }) => isIn(articlesAmong(content)))
    const inMenu = buttons.length && getLngStr('menu_article_used', named(buttons.map(({ name }) => name)))
    if (!replies.length) return inMenu || undefined
    const names = replies.map(({ rule_name, kind }) => rule_name || getLngStr(`autoreply_${kind}`))
    const question = inMenu || Channels_MultiLang.getLngStr('del_tip1')
    return `${getLngStr('autoreply_article_used', named(names))} ${question}`
  },

  /** WeChat knows what is published by another id. */
  remove(sets) {
    const ids = sets.map(({ id }) => ({ id }))
    const mediaid_list = sets.map(({ article_id, media_id }) => article_id || media_id)
    return tell(api.invoke('hostWxMp', 'wechatDelDraft', { appid, ids, mediaid_list }))
  },
})
