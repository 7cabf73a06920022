/*
 * Declares the table of group bots twice, as a row type for Kysely queries and as the migration
 * that creates it, so the two have to agree column by column.
 */
import type { Generated } from 'kysely'
import type { BotKind } from '@/contract/groupBot'
import type { Migration } from '@/cloud/ground/store/store'

export interface GroupBotTable {
  id: Generated<number>
  channeltype: BotKind
  name: string
  /** `token` of the webhook and signing `secret`, sealed. */
  secrets: string
  /**
   * Generated because the table gives it a default, so an insert may leave it out.
   */
  extra: Generated<string>
}

export interface GroupBotTables {
  group_bots: GroupBotTable
}

export const groupBotMigrations: Migration[] = [
  {
    name: 'groupbots-1',
    sql: `
      CREATE TABLE group_bots (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        channeltype INTEGER NOT NULL,
        name TEXT NOT NULL,
        secrets TEXT NOT NULL,
        extra TEXT NOT NULL DEFAULT ''
      );
    `,
  },
]
