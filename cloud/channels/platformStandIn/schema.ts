import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

interface PlatformAccountTable {
  kind: number
  appid: string
  appname: string
  apptype: Generated<number>
  /** How WeChat has verified it; -1 for not at all. */
  verified: Generated<number>
  /** In the clear, since the stand-in page shows it to whoever plays the account's owner. */
  appsecret: Generated<string>
}

interface PlatformConsentTable {
  /** Of the one-time code. */
  hash: string
  kind: number
  agentid: number
  endtime: number
}

/** What the platforms themselves would keep; the service asks for it where it would ask them. */
export interface PlatformTables {
  platform_accounts: PlatformAccountTable
  platform_consents: PlatformConsentTable
  /** Given back by the company that serves the account. */
  platform_leads: { kind: number; appid: string; visitorid: string }
}

export const platformMigrations: Migration[] = [
  {
    name: 'platforms-1',
    sql: `
      CREATE TABLE platform_accounts (
        kind INTEGER NOT NULL,
        appid TEXT NOT NULL,
        appname TEXT NOT NULL,
        apptype INTEGER NOT NULL DEFAULT 0,
        verified INTEGER NOT NULL DEFAULT 0,
        appsecret TEXT NOT NULL DEFAULT (lower(hex(randomblob(16)))),
        PRIMARY KEY (kind, appid)
      ) WITHOUT ROWID;
      INSERT INTO platform_accounts (kind, appid, appname, apptype, verified) VALUES
        (101, 'wx3a9c41d07b52e8f6', '橡木生活服务号', 1, 0),
        (101, 'wx71e0b8d25f9ac364', '橡木生活志', 2, 0),
        (101, 'wxd4062fc98ab1375e', '橡木会员俱乐部', 1, -1),
        (102, 'wx5f8e2b7109cd64a3', '橡木商城', 2, 0),
        (102, 'wx90b7d3e6182fa5c4', '橡木预约', 2, 0),
        (109, 'ww2c64f0e9a81b73d5', '橡木家居', 0, 0),
        (118, 'wx8d15a7c3e04b96f2', '橡木小店', 0, 0);

      CREATE TABLE platform_consents (
        hash TEXT PRIMARY KEY,
        kind INTEGER NOT NULL,
        agentid INTEGER NOT NULL,
        endtime INTEGER NOT NULL
      ) WITHOUT ROWID;
    `,
  },
  {
    name: 'platforms-2',
    sql: `
      INSERT INTO platform_accounts (kind, appid, appname) VALUES
        (104, 'dy4b81e6f20c97a3d5', '橡木生活'),
        (104, 'dyf35a09c7d2168be4', '橡木家居旗舰店'),
        (111, 'ks7d20b9e45f16c8a3', '橡木生活'),
        (111, 'ks19c6fa83e05db742', '橡木好物'),
        (117, 'xhs62e8d1b90fa4c7', '橡木生活'),
        (117, 'xhsc05b7f3e9d218a', '橡木软装搭配');
    `,
  },
  {
    name: 'platforms-3',
    sql: `
      CREATE TABLE platform_leads (
        kind INTEGER NOT NULL,
        appid TEXT NOT NULL,
        visitorid TEXT NOT NULL,
        PRIMARY KEY (kind, appid, visitorid)
      ) WITHOUT ROWID;
    `,
  },
]
