import type { Migration } from '@/cloud/ground/store/store'

/** What an account of a short-video channel has to send: forms, links, notes, cards. */
export interface MarketingCardTable {
  accessway: number
  /** The channel's account. */
  appid: string
  /** The number with which a conversation sends it. */
  card_type: number
  /** Unlike that of any other card. */
  card_id: string
  title: string
  /** The whole card as JSON text. */
  content: string
  createtime: number
  /** 0 under review, 1 approved, 2 rejected by the platform. */
  status: number
  reject_reason: string
}

export interface MarketingTables {
  marketing_cards: MarketingCardTable
  /** What owners wrote on the platform itself; it is copied from there. */
  platform_cards: Omit<MarketingCardTable, 'status' | 'reject_reason'>
}

export const marketingMigrations: Migration[] = [
  {
    name: 'marketing-1',
    sql: `
      CREATE TABLE marketing_cards (
        accessway INTEGER NOT NULL,
        appid TEXT NOT NULL,
        card_type INTEGER NOT NULL,
        card_id TEXT NOT NULL,
        title TEXT NOT NULL,
        content TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        status INTEGER NOT NULL DEFAULT 1,
        reject_reason TEXT NOT NULL DEFAULT '',
        PRIMARY KEY (accessway, appid, card_type, card_id)
      ) WITHOUT ROWID;
    `,
  },
  {
    name: 'marketing-2',
    sql: `
      CREATE INDEX marketing_cards_by_time ON marketing_cards (accessway, appid, card_type, createtime);
      CREATE TABLE platform_cards (
        accessway INTEGER NOT NULL,
        appid TEXT NOT NULL,
        card_type INTEGER NOT NULL,
        card_id TEXT NOT NULL,
        title TEXT NOT NULL,
        content TEXT NOT NULL,
        createtime INTEGER NOT NULL,
        PRIMARY KEY (accessway, appid, card_type, card_id)
      ) WITHOUT ROWID;
      INSERT INTO platform_cards
        SELECT accessway, appid, card_type, card_id, title, content, createtime
        FROM marketing_cards WHERE accessway IN (111, 117);
    `,
  },
]
