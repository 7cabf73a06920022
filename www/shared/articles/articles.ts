import type { Article, ArticleSet, ArticleState } from '@/contract/articles'
import { articleState } from '@/contract/articles'
import { articlesIn } from '@/contract/officialMenus'
import { linesOf } from '@/contract/text/markupWords'
import { Main_MultiLang } from '@/www/i18n/main'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { cleanMarkup } from '@/www/modules/common/markup/cleanMarkup'
import { htmlEncode } from '@/www/modules/common/util/markup'
import { api } from '@/www/modules/common/requests/api'
import type { MaterialChanges } from '@/www/shared/materials/materialChanges'
import type { MaterialSource } from '@/www/shared/materials/materialLibrary'
import { isDone, tell } from '@/www/shared/materials/officialAccountMaterials'

/** Articles that are published as one, the lead article first. */
export interface ShownArticles extends ArticleSet {
  articles: readonly Article[]
}

/** WeChat takes so much of the body where an article has no summary. */
const SUMMARY = 54

export const summaryOf = ({ digest, content }: Article): string =>
  digest || linesOf(cleanMarkup(content)).replace(/\s+/g, ' ').slice(0, SUMMARY)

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

interface ArticleChanges extends MaterialChanges<ShownArticles> {
  /** A new draft without the one that it changes. */
  save(articles: readonly Article[], draft?: Pick<ArticleSet, 'id' | 'media_id'>): Promise<boolean>
  publish(draft: ArticleSet): Promise<boolean>
}

/** What can be done with an account's articles; each tells how it went. */
export const articleChanges = (appid: string): ArticleChanges => ({
  save(articles, draft) {
    const title = articles.map((article) => article.title).join(',')
    const request = { appid, title, content: JSON.stringify(articles) }
    if (!draft) return tell(api.invoke('hostWxMp', 'wechatAddDraft', request))
    const { id, media_id } = draft
    return tell(api.invoke('hostWxMp', 'wechatUpdateDraft', { ...request, id, media_id }))
  },

  publish: ({ id, media_id }) =>
    tell(api.invoke('hostWxMp', 'wechatAddFreepublish', { appid, id, media_id })),

  /** Names the buttons of the account's menus that send them. */
  async questionFor(sets) {
    const answer = await api.invoke('hostWxMp', 'wechatMenuInit', { appid }).catch(() => undefined)
    const addresses = sets.flatMap(({ url }) => url.split(','))
    const used = (answer?.data?.list ?? []).filter((item) =>
      articlesIn(item).some((address) => addresses.includes(address)),
    )
    const names = [...new Set(used.map(({ name }) => name))].join(Main_MultiLang.getLngStr('brace'))
    return names ? WechatOA_MultiLang.getLngStr('menu_article_used', htmlEncode(names)) : undefined
  },

  /** WeChat knows what is published by another id. */
  remove(sets) {
    const ids = sets.map(({ id }) => ({ id }))
    const mediaid_list = sets.map(({ article_id, media_id }) => article_id || media_id)
    return tell(api.invoke('hostWxMp', 'wechatDelDraft', { appid, ids, mediaid_list }))
  },
})
