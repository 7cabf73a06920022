import type { Generated, Selectable } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

interface MaterialGroupTable {
  id: Generated<number>
  /** Empty for groups that the company's accounts share. */
  appid: string
  /** What it sorts, by the number that pages ask with. */
  kind: number
  name: string
}

interface MaterialTable {
  id: Generated<number>
  /** The account's channel and id. */
  channel: number
  appid: string
  /** Channels have codes of their own. */
  type: number
  /** 0: in none. */
  groupid: number
  title: string
  /** The platform's name for it. */
  mediaid: string
  url: string
  thumburl: string
  /** What its type alone has. */
  content: string
  createtime: number
  updatetime: number
  /** The agent who changed it last, or 0. */
  updateby: number
}

export type MaterialRow = Selectable<MaterialTable>

export interface MaterialTables {
  material_groups: MaterialGroupTable
  materials: MaterialTable
}

export const materialMigrations: Migration[] = [
  {
    name: 'materials-1',
    sql: `
      CREATE TABLE material_groups (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        kind INTEGER NOT NULL,
        name TEXT NOT NULL
      );
      CREATE INDEX material_groups_of_account ON material_groups (appid, kind, id);
      CREATE TABLE materials (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        channel INTEGER NOT NULL,
        appid TEXT NOT NULL,
        type INTEGER NOT NULL,
        groupid INTEGER NOT NULL,
        title TEXT NOT NULL,
        mediaid TEXT NOT NULL,
        url TEXT NOT NULL,
        thumburl TEXT NOT NULL,
        content TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        updatetime INTEGER NOT NULL,
        updateby INTEGER NOT NULL
      );
      CREATE INDEX materials_of_account ON materials (channel, appid, type, id);
      CREATE INDEX materials_of_group ON materials (groupid, type, id) WHERE groupid > 0;
    `,
  },
]
