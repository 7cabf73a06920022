import type { Migration } from '@/cloud/ground/store/store'

export interface InstalledAppTable {
  appid: string
  apptype: number
  /** Which tool of that type. */
  state: number
  appname: string
  /** What isn't secret of the account at the tool, as JSON text. */
  settings: string
  /** Sealed. */
  secrets: string
  createtime: number
}

export interface AppTables {
  installed_apps: InstalledAppTable
}

export const appMigrations: Migration[] = [
  {
    name: 'apps-1',
    sql: `
      CREATE TABLE installed_apps (
        appid TEXT PRIMARY KEY,
        apptype INTEGER NOT NULL,
        state INTEGER NOT NULL,
        appname TEXT NOT NULL,
        settings TEXT NOT NULL,
        secrets TEXT NOT NULL,
        createtime INTEGER NOT NULL
      ) WITHOUT ROWID;
    `,
  },
]
