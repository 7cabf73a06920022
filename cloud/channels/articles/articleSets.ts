/*
 * Keeps sets of articles in article_sets in step with their counterparts at WeChat. Adding,
 * saving, publishing and deleting all run through change, which checks that the account is bound,
 * does the work in one store write and then tells every window. Each set carries a media_id shared
 * with WeChat and a random linkkey from which its preview links are built. Searches return rows
 * without that key, but with the finished links.
 */
import { randomBytes } from 'node:crypto'
import { articleState, type Article, type ArticleSet, type ArticleState } from '@/contract/articles'
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { accountOf } from '../accounts/accounts'
import type { Office } from '../../office'
import { publishDraft, removeArticles, writeDraft } from '../platformStandIn/wechatArticles'
import type { Store } from '@/cloud/ground/store/store'
import type { ArticleSetRow } from './schema'

export const readArticles = ({ content }: Pick<ArticleSetRow, 'content'>) => JSON.parse(content) as Article[]

/** Where anybody who gets the link reads an article as followers will. */
const previews = ({ address }: Office, row: ArticleSetRow) =>
  readArticles(row).map((_, place) => `${address}articles/${row.linkkey}/${place + 1}`)

/** Whether a link leads to an article here that was deleted. */
export function isGone({ store, address }: Office, link: string): boolean {
  // A link that leads elsewhere is never gone, since nothing here can tell. Of a link ending in
  // "articles/k1/2" only "k1" is looked up, so a place beyond the last article doesn't count as
  // gone.
  const folder = `${address}articles/`
  if (!link.startsWith(folder)) return false
  const [linkkey] = link.slice(folder.length).split('/')
  return !store.statement('SELECT 1 FROM article_sets WHERE linkkey = ?').get(linkkey)
}

/**
 * Drops appid and linkkey from what windows get. A set of two articles gets two links in url,
 * joined by ",", ending in /1 and /2.
 */
function toArticleSet(office: Office, row: ArticleSetRow): ArticleSet {
  const { appid: _, linkkey: _key, ...set } = row
  return { ...set, url: previews(office, row).join(',') }
}

/** Articles belong to an account and are out of reach while it is not bound. */
function requireAccount({ store }: Office, appid: string): void {
  if (!accountOf(store, accessway.mp, appid)) throw new ServiceError('appid_error')
}

/** A change to an account's articles, which every window follows that shows them. */
function change<Result>(office: Office, appid: string, make: () => Result): Result {
  // The account is checked inside the same write as the change. If make throws, nothing is noted
  // or sent. saveDraft may call addDraft in here, so writes have to be able to nest.
  return office.store.write(() => {
    requireAccount(office, appid)
    const result = make()
    office.changes.note(office, `articles ${appid}`)
    office.hub.toEveryone('JSChannels.materialsChanged', appid)
    return result
  })
}

/**
 * Asks for the account as well as the id, so another account's set fails with the same data_error
 * as an unknown id.
 */
function rowOf({ store }: Office, appid: string, id: number): ArticleSetRow {
  const row = store.statement('SELECT * FROM article_sets WHERE id = ? AND appid = ?').get(id, appid)
  if (!row) throw new ServiceError('data_error')
  return row as ArticleSetRow
}

/**
 * An id of 0 means any set, and pages count from 1.
 */
interface Search {
  appid: string
  title: string
  media_type: ArticleState
  single?: boolean
  id?: number
  page: number
  size: number
}

/** A page of an account's drafts or published articles with the text in a title, the newest first. */
export function findArticleSets(office: Office, search: Search) {
  const { appid, title, media_type, single = false, id = 0, page, size } = search
  requireAccount(office, appid)
  const { store } = office
  // With instr, "%" and "_" in the searched text are plain characters, which LIKE would treat as
  // wildcards. The text spliced in for single is fixed; what the caller sends goes in as
  // parameters.
  const found = `FROM article_sets WHERE appid = ? AND media_type = ? AND instr(lower(title), lower(?)) > 0
    AND (? = 0 OR id = ?) ${single ? 'AND json_array_length(content) = 1' : ''}`
  const wanted = [appid, media_type, title.trim(), id, id]
  const { count } = store.statement(`SELECT count(*) AS count ${found}`).get(wanted) as { count: number }
  const rows = store
    .statement(`SELECT * ${found} ORDER BY updatetime DESC, id DESC LIMIT ? OFFSET ?`)
    .all(...wanted, size, (page - 1) * size) as ArticleSetRow[]
  return { Item1: count, Item2: rows.map((row) => toArticleSet(office, row)), page, size }
}

/** The columns that follow from the articles; each knows its place. */
function columnsOf(articles: readonly Article[]) {
  // Overwrites whatever seq came in: places 0, 1, 2 follow the order of the array.
  const inOrder = articles.map((article, seq) => ({ ...article, seq }))
  return { title: inOrder.map(({ title }) => title).join(','), content: JSON.stringify(inOrder) }
}

/**
 * Without article_id, an insert falls back to the column's empty default and an update leaves the
 * column as it is.
 */
type Held = Pick<ArticleSetRow, 'media_type' | 'media_id' | 'updatetime'> & { article_id?: string }

/** Gives its id. */
export function insertArticleSet(
  store: Store,
  appid: string,
  articles: readonly Article[],
  held: Held,
): number {
  // Drawn once, on insert. Later changes leave it alone, so a link already handed out shows the
  // newer text.
  const linkkey = randomBytes(12).toString('hex')
  const row = { appid, linkkey, ...columnsOf(articles), ...held }
  return store.run(store.query.insertInto('article_sets').values(row)).id
}

export function changeArticleSet(store: Store, id: number, articles: readonly Article[], held: Held): void {
  store.run(
    store.query
      .updateTable('article_sets')
      .set({ ...columnsOf(articles), ...held })
      .where('id', '=', id),
  )
}

export const addDraft = (office: Office, appid: string, articles: readonly Article[]) =>
  change(office, appid, () =>
    insertArticleSet(office.store, appid, articles, {
      media_type: articleState.draft,
      media_id: writeDraft(office, appid, articles),
      updatetime: office.clock.now().getTime(),
    }),
  )

/** What is published can't be rewritten: its changed text becomes a new draft. */
export const saveDraft = (office: Office, appid: string, id: number, articles: readonly Article[]) =>
  change(office, appid, () => {
    const { media_type, media_id } = rowOf(office, appid, id)
    if (media_type === articleState.published) return addDraft(office, appid, articles)
    // Writes over the draft WeChat already has, so the row keeps its media_id as well as its id.
    writeDraft(office, appid, articles, media_id)
    const updatetime = office.clock.now().getTime()
    changeArticleSet(office.store, id, articles, { media_type, media_id, updatetime })
  })

export const publish = (office: Office, appid: string, id: number) =>
  change(office, appid, () => {
    // The row stays the same and only changes state. publishDraft runs while the arguments are
    // gathered, so if it throws, as on a second publishing, the row isn't touched.
    const { media_id } = rowOf(office, appid, id)
    office.store
      .statement('UPDATE article_sets SET media_type = ?, article_id = ?, updatetime = ? WHERE id = ?')
      .run(articleState.published, publishDraft(office, appid, media_id), office.clock.now().getTime(), id)
  })

/** Somebody else may have deleted some of them before. */
export const removeArticleSets = (office: Office, appid: string, ids: readonly number[]) =>
  change(office, appid, () => {
    const { store } = office
    for (const id of ids) {
      // Looks up by id alone to tell two cases apart: a missing row is skipped, also when an id
      // comes twice, while a row of another account is an error.
      const row = store.statement('SELECT appid, media_id FROM article_sets WHERE id = ?').get(id) as
        Pick<ArticleSetRow, 'appid' | 'media_id'> | undefined
      if (!row) continue
      if (row.appid !== appid) throw new ServiceError('param_error')
      store.statement('DELETE FROM article_sets WHERE id = ?').run(id)
      removeArticles(office, appid, row.media_id)
    }
  })
