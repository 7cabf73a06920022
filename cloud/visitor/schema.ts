import type { Migration } from '@/cloud/ground/store/store'

/** What a visitor's browser proves itself with. Only the hash is kept, so that nobody can take it from here. */
export interface VisitorKeyTable {
  hash: string
  visitorid: string
}

/** A file that came up and that no message holds yet. */
export interface UnsentFileTable {
  name: string
  length: number
  createtime: number
}

export interface VisitorLinkTables {
  unsent_files: UnsentFileTable
  visitor_keys: VisitorKeyTable
}

export const visitorMigrations: Migration[] = [
  {
    name: 'visitor-1',
    sql: `
      CREATE TABLE visitor_keys (
        hash TEXT PRIMARY KEY,
        visitorid TEXT NOT NULL REFERENCES visitors (visitorid) ON DELETE CASCADE
      ) WITHOUT ROWID;
      CREATE INDEX visitor_keys_by_visitor ON visitor_keys (visitorid);
    `,
  },
  {
    name: 'visitor-2',
    sql: `
      CREATE TABLE unsent_files (
        name TEXT PRIMARY KEY,
        length INTEGER NOT NULL,
        createtime INTEGER NOT NULL
      ) WITHOUT ROWID;
    `,
  },
]
