import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

export interface BlockedVisitorTable {
  id: Generated<number>
  visitorid: string
  reason: string
  createtime: number
  /** The agent who blocked them. */
  updateby: number
}

/** Addresses from which nobody may write. */
export interface BlockedIpTable {
  id: Generated<number>
  /** First and last address, the same for a single one. */
  ipsstart: string
  ipsend: string
  /** 0 for ever, otherwise one of the fixed durations. */
  expirekind: number
  /** Milliseconds; 0 for ever. */
  expiretime: number
  reason: string
  createtime: number
  updateby: number
}

export interface BlacklistTables {
  blocked_visitors: BlockedVisitorTable
  blocked_ips: BlockedIpTable
}

export const blacklistMigrations: Migration[] = [
  {
    name: 'blacklist-1',
    sql: `
      CREATE TABLE blocked_visitors (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        visitorid TEXT NOT NULL UNIQUE REFERENCES visitors (visitorid),
        reason TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        updateby INTEGER NOT NULL
      );
      CREATE TABLE blocked_ips (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        ipsstart TEXT NOT NULL,
        ipsend TEXT NOT NULL,
        expirekind INTEGER NOT NULL,
        expiretime INTEGER NOT NULL,
        reason TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        updateby INTEGER NOT NULL
      );
    `,
  },
]
