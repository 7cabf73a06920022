/*
 * Describes the tables for cards, links and the customers who came by a link, once as types for
 * the query builder and once as the SQL that creates them. Both have to agree column by column,
 * since nothing here derives one from the other. Columns typed as Generated get their value from
 * the database when an insert leaves them out.
 */
import type { Generated } from 'kysely'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

interface ServiceCardTable {
  id: Generated<number>
  appid: string
  name: string
  userid: string
  avatar: string
  createtime: number
}

/** Its fields are those of `contract/weChatService.ts`. */
interface ServiceLinkTable {
  id: Generated<number>
  appid: string
  linkname: string
  /**
   * Unique across all firms and including deleted rows; taking links over relies on that conflict.
   */
  open_kfid: string
  open_kfname: string
  open_kfavatar: string
  groupid: number
  operatorid: number
  createtime: number
  /** Still known, so that it isn't taken over from WeChat once more. */
  deleted: Generated<Flag>
}

/** By which link a customer came last. */
interface LinkedCustomerTable {
  visitorid: string
  /**
   * The id of a row in service_links. No foreign key guards it, so link rows are marked as deleted
   * rather than removed.
   */
  linkid: number
}

/**
 * The keys must be the table names as the SQL below writes them.
 */
export interface WeChatServiceTables {
  service_cards: ServiceCardTable
  service_links: ServiceLinkTable
  linked_customers: LinkedCustomerTable
}

export const weChatServiceMigrations: Migration[] = [
  {
    name: 'wechat-service-1',
    sql: `
      CREATE TABLE service_cards (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        name TEXT NOT NULL,
        userid TEXT NOT NULL,
        avatar TEXT NOT NULL,
        createtime INTEGER NOT NULL
      );
      CREATE INDEX service_cards_of_account ON service_cards (appid);
      CREATE TABLE service_links (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        linkname TEXT NOT NULL,
        open_kfid TEXT NOT NULL UNIQUE,
        open_kfname TEXT NOT NULL,
        open_kfavatar TEXT NOT NULL,
        groupid INTEGER NOT NULL,
        operatorid INTEGER NOT NULL,
        createtime INTEGER NOT NULL,
        deleted INTEGER NOT NULL DEFAULT 0
      );
      CREATE INDEX service_links_of_account ON service_links (appid, deleted);
      CREATE TABLE linked_customers (visitorid TEXT PRIMARY KEY, linkid INTEGER NOT NULL) WITHOUT ROWID;
    `,
  },
]
