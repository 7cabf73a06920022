/*
 * Keeps an official account's articles and its linked mini programs, and answers for them from two
 * tables. Each article row is one draft or publication that may bundle several articles as JSON;
 * an empty `article_id` marks a draft, and publishing fills it in on the same row. Both reading
 * functions first give an unseen account its starting stock, which involves storing pictures and
 * so makes them asynchronous. Writing, publishing and removing skip that step and go straight to
 * the row by `appid` and `media_id`.
 */
import { randomBytes } from 'node:crypto'
import { Readable } from 'node:stream'
import type { Article, LinkedMiniProgram } from '@/contract/articles'
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { offeredAccounts } from '../accounts/pages'
import type { Office } from '../../office'
import { drawPicture, type Picture } from '@/cloud/ground/sampleCompany/pictures'
import type { Migration } from '@/cloud/ground/store/store'
import { companyWords } from './words'
import { firstArticles, miniPrograms } from './wechatStock'

/** What WeChat holds of an official account: it answers as the real one would, from tables of its own. */
export interface WechatArticleTables {
  wechat_articles: {
    appid: string
    media_id: string
    article_id: string
    /**
     * A JSON array of `Article`, which `heldArticles` parses and hands out as `articles`.
     */
    content: string
    /**
     * In milliseconds; writing a draft and publishing it both set it anew.
     */
    updatetime: number
  }
  /**
   * `owner` is the official account's appid, whereas the inherited `appid` is the mini program's.
   * Together they form the key, so several accounts can link the same program.
   */
  wechat_mini_programs: LinkedMiniProgram & { owner: string }
}

export const wechatArticleMigrations: Migration[] = [
  {
    name: 'wechat-articles-1',
    sql: `
      CREATE TABLE wechat_articles (
        appid TEXT NOT NULL,
        media_id TEXT NOT NULL,
        article_id TEXT NOT NULL,
        content TEXT NOT NULL,
        updatetime INTEGER NOT NULL,
        PRIMARY KEY (appid, media_id)
      ) WITHOUT ROWID;
      CREATE TABLE wechat_mini_programs (
        owner TEXT NOT NULL,
        appid TEXT NOT NULL,
        nickname TEXT NOT NULL,
        headimg_url TEXT NOT NULL,
        status INTEGER NOT NULL,
        PRIMARY KEY (owner, appid)
      ) WITHOUT ROWID;
    `,
  },
]

export interface HeldArticles {
  media_id: string
  /** Empty for a draft. */
  article_id: string
  articles: Article[]
  updatetime: number
}

const newId = () => randomBytes(24).toString('base64url')

/** Stores a draft, a new one without `media_id`; gives the id under which WeChat knows it. */
export function writeDraft(
  { store, clock }: Office,
  appid: string,
  articles: readonly Article[],
  media_id = newId(),
): string {
  // The key is (appid, media_id), so saving under a known id replaces the whole row, and the
  // literal '' makes it a draft again.
  store
    .statement(`INSERT OR REPLACE INTO wechat_articles VALUES (?, ?, '', ?, ?)`)
    .run(appid, media_id, JSON.stringify(articles), clock.now().getTime())
  return media_id
}

/** Gives the id of the published article. */
export function publishDraft({ store, clock }: Office, appid: string, media_id: string): string {
  const article_id = newId()
  // The condition on `article_id` lets only drafts through. An unknown id, or one published
  // before, changes 0 rows and ends in `data_error`, and the earlier `article_id` stays.
  const { changes } = store
    .statement(
      `UPDATE wechat_articles SET article_id = ?, updatetime = ? WHERE appid = ? AND media_id = ? AND article_id = ''`,
    )
    .run(article_id, clock.now().getTime(), appid, media_id)
  if (!changes) throw new ServiceError('data_error')
  return article_id
}

export function removeArticles({ store }: Office, appid: string, media_id: string): void {
  store.statement('DELETE FROM wechat_articles WHERE appid = ? AND media_id = ?').run(appid, media_id)
}

/** Everything the account has there, published or not. */
export async function heldArticles(office: Office, appid: string): Promise<HeldArticles[]> {
  // Must finish before the query, or an account seen for the first time would appear to hold
  // nothing.
  await openAccount(office, appid)
  const { query } = office.store
  return office.store
    .all(query.selectFrom('wechat_articles').selectAll().where('appid', '=', appid))
    .map(({ content, ...held }) => ({ ...held, articles: JSON.parse(content) as Article[] }))
}

/** Those of the company, which WeChat links by itself, then those that the owner linked there. */
export async function linkedMiniPrograms(office: Office, appid: string): Promise<LinkedMiniProgram[]> {
  await openAccount(office, appid)
  const { query } = office.store
  // A higher status comes first: of the starting stock, the program with status 3 precedes the two
  // with status 1, which follow by nickname.
  const linked = office.store.all(
    query
      .selectFrom('wechat_mini_programs')
      .select(['appid', 'nickname', 'headimg_url', 'status'])
      .where('owner', '=', appid)
      .orderBy('status', 'desc')
      .orderBy('nickname'),
  )
  const own = offeredAccounts(office.store, accessway.wxopen).map((program) => ({
    appid: program.appid,
    nickname: program.appname,
    headimg_url: program.appavatar,
    status: 1,
  }))
  // Where the company's own program was also linked by the owner, the company's entry is kept and
  // the linked one dropped, so it isn't listed twice.
  return [...own, ...linked.filter((one) => !own.some((program) => program.appid === one.appid))]
}

/** An account has a past on WeChat before any company binds it here. */
async function openAccount(office: Office, owner: string): Promise<void> {
  const { store, files, clock, address, uploadMaxSize } = office
  // Mini programs serve as the mark of an opened account, because nothing here deletes them.
  // Articles couldn't: once `removeArticles` had taken the last one, the stock would come back.
  const isOpen = () => store.statement('SELECT 1 FROM wechat_mini_programs WHERE owner = ?').get(owner)
  if (isOpen()) return
  // Gives the full URL of the stored picture. `address` has to end with a slash, since `files/` is
  // appended directly.
  const draw = async (picture: Picture) => {
    const file = await files.add(Readable.from([drawPicture(picture)]), `${picture}.png`, uploadMaxSize)
    return `${address}files/${file.name}`
  }
  const t = companyWords(store)
  // The pictures are stored before the write begins, because its callback is synchronous and can't
  // wait for them.
  const [letter, counter] = await Promise.all([draw('parcel'), draw('table')])
  store.write(() => {
    // Another call may have opened the account while this one waited for its files. Without this
    // second check, the inserts would collide on (owner, appid).
    if (isOpen()) return
    const link = store.statement('INSERT INTO wechat_mini_programs VALUES (?, ?, ?, ?, ?)')
    for (const { appid, nickname, headimg_url, status } of miniPrograms(t))
      link.run(owner, appid, nickname, headimg_url, status)
    for (const { articles, isPublished, days } of firstArticles(t, { letter, counter })) {
      // A day has 86,400,000 ms, so `days` of 12 dates the row 1,036,800,000 ms before now.
      const time = clock.now().getTime() - days * 86_400_000
      store
        .statement('INSERT INTO wechat_articles VALUES (?, ?, ?, ?, ?)')
        .run(owner, newId(), isPublished ? newId() : '', JSON.stringify(articles), time)
    }
  })
}
