import type { CodeAndFields } from '@/contract/answers'
import type { ChosenMaterials } from '@/contract/materials'
import { api } from '@/www/modules/common/requests/api'
import type { MaterialSource } from './materialLibrary'
import { isDone } from './officialAccountMaterials'
import type { OfferedMaterial } from './pickerRequest'

interface PublishedSet {
  id: number
  media_id: string
  title: string
  url: string
  /** The articles of the set, as JSON text. */
  content: string
  updatetime: number
}

interface Article {
  title: string
  digest: string
  cover_url: string
}

/** What an official account has published by itself: a reply shows one article. */
export const publishedArticles = (appid: string): MaterialSource<OfferedMaterial<ChosenMaterials[5]>> => ({
  appid,

  async find({ title }, page, size) {
    const query = { appid, title, media_type: 1, single: 1, page, size }
    const answer = (await api.invoke('hostWxMp', 'wechatDrafts', query)) as CodeAndFields<{
      Item1: number
      Item2: PublishedSet[]
    }>
    if (!isDone(answer)) return undefined
    const rows = answer.Item2.map(({ id, media_id, url, content, updatetime }) => {
      const [article] = JSON.parse(content) as [Article]
      const chosen = {
        mediaid: media_id,
        title: article.title,
        description: article.digest,
        imgurl: article.cover_url,
        url,
      }
      return { id, title: article.title, updatetime, chosen }
    })
    return { rows, total: answer.Item1, page, size }
  },
})
