/*
 * Connects articles to the outside: requests from agents' pages, the two copy jobs, the tables and
 * a public preview page. Requests go on to articleSets, which does the checking and storing. The
 * preview route finds a set by the key in its link and renders one of its articles.
 */
import { accessway } from '@/contract/enums'
import { timeText } from '@/contract/text/timeText'
import { qrCode } from '@/programs/qrCode'
import { answers, type Area } from '../../area'
import { accountOf } from '../accounts/accounts'
import { copyAnswers } from './copies'
import { linkedMiniPrograms, wechatArticleMigrations } from '../platformStandIn/wechatArticles'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { addDraft, findArticleSets, publish, readArticles, removeArticleSets, saveDraft } from './articleSets'
import { copyDrafts, copyPublished } from './copyArticles'
import { PREVIEW_POLICY, previewPage } from './previewPage'
import { articleMigrations, type ArticleSetRow } from './schema'

/** Articles of official accounts: drafts that agents write, and what is published. */
export const articles: Area = {
  migrations: [...articleMigrations, ...wechatArticleMigrations],
  jobs: [copyDrafts, copyPublished],

  answers: [
    copyAnswers,
    answers('hostWxMp', {
      wechatDrafts: (office, search) => findArticleSets(office, search),
      // void drops the new id, so the page gets no result and has to read the list again.
      wechatAddDraft: (office, { appid, content }) => void addDraft(office, appid, content),
      wechatUpdateDraft: (office, { appid, id, content }) => void saveDraft(office, appid, id, content),
      wechatDelDraft(desk, { appid, ids }) {
        removeArticleSets(
          desk,
          appid,
          ids.map(({ id }) => id),
        )
        // They mark the buttons that have nothing left to send.
        tellChanged(desk, 'officialMenus')
      },
      // Only the id is taken from the request; the media_id comes from the stored row.
      wechatAddFreepublish: (office, { appid, id }) => publish(office, appid, id),
      wechatCreateQRCode: (_, link) => qrCode(link, 300),
      wechatWxampLinkGet: async (office, { appid }) => ({ items: await linkedMiniPrograms(office, appid) }),
    }),
  ],

  routes(http, { store }) {
    http.get<{ Params: { key: string; place: string } }>(
      '/articles/:key/:place',
      async ({ params }, reply) => {
        const row = store.statement('SELECT * FROM article_sets WHERE linkkey = ?').get(params.key) as
          ArticleSetRow | undefined
        const account = row && accountOf(store, accessway.mp, row.appid)
        // Places in links count from 1. For "0", "abc" or a place past the end this finds nothing,
        // which ends in the 404 below.
        const article = row && readArticles(row)[Number(params.place) - 1]
        // The articles of an unbound account can't be read by link either.
        if (!account || !article) return reply.code(404).send()
        // Keeps the first 10 characters, the date without the time.
        const day = timeText(new Date(row.updatetime)).slice(0, 'YYYY-MM-DD'.length)
        // Without no-store, a browser could go on showing an article after it was changed or
        // deleted. Without no-referrer, sites that the article links to or loads pictures from
        // could be told the address it was read at.
        return reply
          .type('text/html; charset=utf-8')
          .header('Content-Security-Policy', PREVIEW_POLICY)
          .header('X-Content-Type-Options', 'nosniff')
          .header('Referrer-Policy', 'no-referrer')
          .header('Cache-Control', 'no-store')
          .send(previewPage(article, { account: account.appname, day }))
      },
    )
  },
}
