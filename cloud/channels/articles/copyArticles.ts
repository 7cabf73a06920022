/*
 * Brings an account's article_sets in line with WeChat, one job for drafts and one for published
 * articles. A job reads everything WeChat holds, then inserts, updates and deletes in one write,
 * matching rows by media_id, and finally tells every window.
 */
import { articleState, type ArticleState } from '@/contract/articles'
import { job } from '@/cloud/ground/jobs/job'
import { heldArticles } from '../platformStandIn/wechatArticles'
import { changeArticleSet, insertArticleSet } from './articleSets'
import type { ArticleSetRow } from './schema'

/** Makes an account's drafts or published articles those that WeChat has. */
const copyArticles = (name: string, state: ArticleState) =>
  job<{ appid: string }>({
    name,
    atOnce: 1,
    async work(office, { appid }) {
      const { store, hub } = office
      const all = await heldArticles(office, appid)
      store.write(() => {
        // Holds rows of both states. A draft published at WeChat meanwhile is thus found and
        // turned into a published one; inserting it would break the unique pair of appid and
        // media_id.
        const known = new Map(
          (store.statement('SELECT * FROM article_sets WHERE appid = ?').all(appid) as ArticleSetRow[]).map(
            (row) => [row.media_id, row],
          ),
        )
        for (const { media_id, article_id, articles, updatetime } of all) {
          const media_type = article_id ? articleState.published : articleState.draft
          if (media_type !== state) continue
          const row = known.get(media_id)
          const held = { media_type, media_id, article_id, updatetime }
          if (!row) insertArticleSet(store, appid, articles, held)
          else if (row.updatetime !== updatetime || row.media_type !== media_type)
            changeArticleSet(store, row.id, articles, held)
        }
        // Covers both states too, so a row whose article only changed state isn't deleted here but
        // left to the other job.
        const there = new Set(all.map(({ media_id }) => media_id))
        for (const { id, media_id, media_type } of known.values()) {
          if (media_type === state && !there.has(media_id))
            store.statement('DELETE FROM article_sets WHERE id = ?').run(id)
        }
      })
      hub.toEveryone('JSChannels.materialsChanged', appid)
    },
  })

export const copyDrafts = copyArticles('copyDrafts', articleState.draft)
export const copyPublished = copyArticles('copyPublished', articleState.published)
