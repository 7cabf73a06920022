/*
 * Describes the two tables of notices twice, as types for queries and as the SQL that creates
 * them, which must be changed together. A notice is unread by an agent as long as no row joins the
 * two.
 */
import type { Generated } from 'kysely'
import type { Migration } from '../store/store'

export interface NoticeTable {
  id: Generated<number>
  title: string
  content: string
  createtime: string
  /** JSON list of the agents it is meant for; empty for everybody. */
  receivers: Generated<string>
}

export interface NoticeReadTable {
  noticeid: number
  agentid: number
}

export interface NoticeTables {
  notices: NoticeTable
  notice_reads: NoticeReadTable
}

/**
 * openStore compares steps by name: once a database has taken this one, a renamed step would make
 * it look used by a newer version. AUTOINCREMENT never gives an id twice, which paging by id
 * relies on.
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
]
