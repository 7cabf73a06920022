import type { Generated } from 'kysely'
import type { Flag } from '@/contract/sharedConfig'
import type { Migration } from '@/cloud/ground/store/store'

export interface ChannelAccountTable {
  /** The channel's code; web widgets are accounts of the web channel. */
  kind: number
  appid: string
  appname: string
  appavatar: Generated<string>
  /** What kind of account it is on its channel, such as a subscription account or a chat link. */
  apptype: Generated<number>
  /** Filled for an account that was authorised on the platform's own page. */
  openappid: Generated<string>
  /** 0 while all is well; what else there is depends on the channel. */
  state: Generated<number>
  /** The widget that every company has, for visitors who come by no other. */
  isdefault: Generated<Flag>
  /** Pending between two steps of binding. Unbound ones stay for what belongs to them: they may come back. */
  binding: 'pending' | 'bound' | 'unbound'
  /** When it was bound last. */
  createtime: number
  /** What its channel alone keeps, as JSON text. */
  details: Generated<string>
  /** Sealed; empty once it is unbound. */
  secrets: Generated<string>
}

export interface ChannelTables {
  channel_accounts: ChannelAccountTable
  /**
   * Those in force. Rules, menus and materials are kept by `kind` and `appid` and read beside this view, so that they
   * vanish with their account and return with it.
   */
  bound_accounts: ChannelAccountTable
}

export const channelMigrations: Migration[] = [
  {
    name: 'channels-1',
    sql: `
      CREATE TABLE channel_accounts (
        kind INTEGER NOT NULL,
        appid TEXT NOT NULL,
        appname TEXT NOT NULL,
        appavatar TEXT NOT NULL DEFAULT '',
        apptype INTEGER NOT NULL DEFAULT 0,
        openappid TEXT NOT NULL DEFAULT '',
        state INTEGER NOT NULL DEFAULT 0,
        isdefault INTEGER NOT NULL DEFAULT 0,
        binding TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        details TEXT NOT NULL DEFAULT '{}',
        secrets TEXT NOT NULL DEFAULT '',
        PRIMARY KEY (kind, appid)
      ) WITHOUT ROWID;
      CREATE UNIQUE INDEX default_channel_accounts ON channel_accounts (kind) WHERE isdefault = 1;
      CREATE VIEW bound_accounts AS SELECT * FROM channel_accounts WHERE binding = 'bound';

      INSERT INTO channel_accounts (kind, appid, appname, binding, createtime)
        SELECT accessway, appid, max(appname), 'bound', min(firstvisittime) FROM visitors
        WHERE appid <> '' GROUP BY accessway, appid;
      INSERT INTO channel_accounts (kind, appid, appname, isdefault, binding, createtime)
        SELECT 100, lower(hex(randomblob(8))), name, 1, 'bound', CAST(strftime('%s', 'now') AS INTEGER) * 1000
        FROM company;
      UPDATE visitors SET (appid, appname) = (SELECT appid, appname FROM channel_accounts WHERE isdefault = 1)
        WHERE accessway = 100 AND appid = '' AND EXISTS (SELECT 1 FROM company);
      UPDATE history SET appid = (SELECT appid FROM channel_accounts WHERE isdefault = 1)
        WHERE accessway = 100 AND appid = '' AND EXISTS (SELECT 1 FROM company);
      DROP TABLE history_accounts;
    `,
  },
]
