/*
 * Lets the picker search an official account's published articles by title and page, and prepares
 * for each row what a reply needs. It has no groups, and a group in the search is ignored.
 */
import { articleState, type Article } from '@/contract/articles'
import type { ChosenMaterials } from '@/contract/materials'
import { api } from '@/www/common/requests/api'
import { summaryOf } from './articleSummary'
import type { MaterialSource } from './materialLibrary'
import { isDone } from './officialAccountMaterials'
import type { OfferedMaterial } from './pickerRequest'

/** What an official account has published by itself: a reply shows one article. */
export const publishedArticles = (appid: string): MaterialSource<OfferedMaterial<ChosenMaterials[5]>> => ({
  appid,

  async find({ title }, page, size) {
    const query = { appid, title, media_type: articleState.published, single: true, page, size }
    const answer = await api.invoke('hostWxMp', 'wechatDrafts', query)
    if (!isDone(answer)) return undefined
    const rows = answer.Item2.map(({ id, media_id, url, content, updatetime }) => {
      // `content` is a JSON array of articles, of which the first is used, so it must hold at
      // least one. Its title, and not the searched one, is what `title` means from here on.
      const [article] = JSON.parse(content) as [Article]
      const { title, cover_url } = article
      const chosen = { mediaid: media_id, title, description: summaryOf(article), imgurl: cover_url, url }
      return { id, title, updatetime, chosen }
    })
    return { rows, total: answer.Item1, page, size }
  },
})
