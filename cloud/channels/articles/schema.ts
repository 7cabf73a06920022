import type { Generated, Selectable } from 'kysely'
import type { ArticleState } from '@/contract/articles'
import type { Migration } from '@/cloud/ground/store/store'

export interface ArticleSetTable {
  id: Generated<number>
  /** The official account. */
  appid: string
  media_type: ArticleState
  media_id: string
  /** Empty until it is published. */
  article_id: Generated<string>
  /** All titles, joined by ",": lists are searched by them. */
  title: string
  /** The articles as JSON text. */
  content: string
  /** Leads to the previews, for whoever gets the link. */
  linkkey: string
  updatetime: number
}

export type ArticleSetRow = Selectable<ArticleSetTable>

export interface ArticleTables {
  article_sets: ArticleSetTable
}

export const articleMigrations: Migration[] = [
  {
    name: 'articles-1',
    sql: `
      CREATE TABLE article_sets (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        media_type INTEGER NOT NULL,
        media_id TEXT NOT NULL,
        article_id TEXT NOT NULL DEFAULT '',
        title TEXT NOT NULL,
        content TEXT NOT NULL,
        linkkey TEXT NOT NULL UNIQUE,
        updatetime INTEGER NOT NULL,
        UNIQUE (appid, media_id)
      );
      CREATE INDEX article_sets_by_time ON article_sets (appid, media_type, updatetime, id);
    `,
  },
]
