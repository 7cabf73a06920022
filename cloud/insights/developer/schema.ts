/*
 * Describes and creates the one table that holds both keys and webhooks, told apart by `apptype`.
 */
import type { DeveloperAppType } from '@/contract/developer'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

export interface DeveloperAppTable {
  appid: string
  apptype: DeveloperAppType
  appname: string
  openname: string
  /** {appsecret}, sealed. */
  secret: string
  state: Flag
  /** Of webhooks only. */
  pushurl: string
  /**
   * For a webhook the number of its event as text, such as '4'; queries compare it with
   * `String(event)`.
   */
  powerlist: string
  createtime: number
}

export interface DeveloperTables {
  developer_apps: DeveloperAppTable
}

/**
 * The index covers only rows of `apptype` 2: a second webhook for '4' fails, while any number of
 * keys can share the empty default.
 */
export const developerMigrations: Migration[] = [
  {
    name: 'developer-1',
    sql: `
      CREATE TABLE developer_apps (
        appid TEXT PRIMARY KEY,
        apptype INTEGER NOT NULL,
        appname TEXT NOT NULL,
        openname TEXT NOT NULL,
        secret TEXT NOT NULL,
        state INTEGER NOT NULL,
        pushurl TEXT NOT NULL DEFAULT '',
        powerlist TEXT NOT NULL DEFAULT '',
        createtime INTEGER NOT NULL
      );
      CREATE UNIQUE INDEX webhooks_by_event ON developer_apps (powerlist) WHERE apptype = 2;
    `,
  },
]
