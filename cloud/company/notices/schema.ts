/*
 * Describes the tables of notices and of who has read them, once as row types for Kysely and once
 * as migrations. A notice without a `sentseq` is still waiting; a notice without a row in
 * `notice_reads` is unread by that agent.
 */
import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

export interface NoticeTable {
  id: Generated<number>
  title: string
  content: string
  createtime: string
  /** JSON list of the agents it is meant for; empty for everybody. */
  receivers: Generated<string>
  /**
   * Milliseconds since 1970, unlike `createtime`, which is text.
   */
  sendtime: Generated<number>
  /**
   * 0 for notices that were there before the column was added.
   */
  senderid: Generated<number>
  /** Who published it, a code of `publisher`. */
  status: Generated<number>
  /** Rises with every announcement that is sent; null until then. */
  sentseq: Generated<number | null>
}

/**
 * One row for each notice that an agent has read. The key over both columns is what lets a second
 * marking be skipped.
 */
export interface NoticeReadTable {
  noticeid: number
  agentid: number
}

export interface NoticeTables {
  notices: NoticeTable
  notice_reads: NoticeReadTable
}

/**
 * The second step treats the notices already there as sent, in the order of their ids: id 12 gets
 * place 12. Their sending time comes from `createtime`, read as local time. The unique index still
 * lets any number of notices wait, because SQLite doesn't take nulls for equal.
 */
export const noticeMigrations: Migration[] = [
  {
    name: 'notices-1',
    sql: `
      CREATE TABLE notices (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        title TEXT NOT NULL,
        content TEXT NOT NULL,
        createtime TEXT NOT NULL,
        receivers TEXT NOT NULL DEFAULT '[]'
      );
      CREATE TABLE notice_reads (
        noticeid INTEGER NOT NULL REFERENCES notices (id) ON DELETE CASCADE,
        agentid INTEGER NOT NULL,
        PRIMARY KEY (noticeid, agentid)
      ) WITHOUT ROWID;
    `,
  },
  {
    name: 'notices-2',
    sql: `
      ALTER TABLE notices ADD COLUMN sendtime INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE notices ADD COLUMN senderid INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE notices ADD COLUMN status INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE notices ADD COLUMN sentseq INTEGER;
      UPDATE notices SET sentseq = id, sendtime = unixepoch(createtime, 'utc') * 1000;
      CREATE UNIQUE INDEX sent_notices ON notices (sentseq);
    `,
  },
]
