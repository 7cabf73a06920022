import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

interface OfficialMenuTable {
  id: Generated<number>
  appid: string
  /** For whom it is, as JSON text; empty for the default one. */
  matchrule: string
  /** Its items, each with what it does, as JSON text. */
  models: string
}

export interface OfficialMenuTables {
  official_menus: OfficialMenuTable
}

export const officialMenuMigrations: Migration[] = [
  {
    name: 'official-menus-1',
    sql: `
      CREATE TABLE official_menus (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        matchrule TEXT NOT NULL,
        models TEXT NOT NULL,
        UNIQUE (appid, matchrule)
      );
    `,
  },
]
