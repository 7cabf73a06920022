import type { Generated, Selectable } from 'kysely'
import type { WhatsAppProvider } from '@/contract/whatsApp'
import type { Migration } from '@/cloud/ground/store/store'

interface MassSendTable {
  id: Generated<number>
  title: string
  state: number
  sendtime: number
  createtime: number
  creator: number
  appid: string
  appname: string
  openappid: string
  platform: WhatsAppProvider
  /** A `MassSendContent` as JSON text, the way pages read it. */
  content: string
}
export type MassSendRow = Selectable<MassSendTable>

interface MassMemberTable {
  /** Never used again, since messages are known by it. */
  id: Generated<number>
  massid: number
  openid: string
  state: Generated<number>
  sendtime: Generated<number>
  arrivetime: Generated<number>
  reason: Generated<string>
}

export interface MassSendTables {
  mass_sends: MassSendTable
  mass_members: MassMemberTable
}

export const massSendMigrations: Migration[] = [
  {
    name: 'mass-sends-1',
    sql: `
      CREATE TABLE mass_sends (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        title TEXT NOT NULL,
        state INTEGER NOT NULL,
        sendtime INTEGER NOT NULL,
        createtime INTEGER NOT NULL,
        creator INTEGER NOT NULL,
        appid TEXT NOT NULL,
        appname TEXT NOT NULL,
        openappid TEXT NOT NULL,
        platform INTEGER NOT NULL,
        content TEXT NOT NULL
      );
      CREATE INDEX mass_sends_by_time ON mass_sends (createtime, id);
      CREATE INDEX mass_sends_by_state ON mass_sends (state, createtime, id);
      CREATE INDEX mass_sends_by_creator ON mass_sends (creator, createtime, id);

      CREATE TABLE mass_members (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        massid INTEGER NOT NULL REFERENCES mass_sends (id) ON DELETE CASCADE,
        openid TEXT NOT NULL,
        state INTEGER NOT NULL DEFAULT 0,
        sendtime INTEGER NOT NULL DEFAULT 0,
        arrivetime INTEGER NOT NULL DEFAULT 0,
        reason TEXT NOT NULL DEFAULT '',
        UNIQUE (massid, openid)
      );
      CREATE INDEX mass_members_by_state ON mass_members (massid, state, id);
    `,
  },
  {
    name: 'mass-sends-2',
    sql: `
      UPDATE mass_members SET reason = 'serviceFailed' WHERE reason = 'The service failed.';
      UPDATE mass_members SET reason = 'valueMissing' WHERE reason = 'A variable has no value.';
    `,
  },
]
