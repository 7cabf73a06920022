/*
 * Describes the table of staff twice, as types for the query builder and as the SQL that creates
 * it, so a change to one needs the same in the other.
 */
import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

interface OfficialStaffTable {
  id: Generated<number>
  appid: string
  nickname: string
  /** The stored name of the picture. */
  picture: string
  /** 0: nobody. */
  agentid: number
}

export interface OfficialStaffTables {
  official_staff: OfficialStaffTable
}

/**
 * The index starts with `appid`, which serves the list of an account as well as the search for one
 * agent in it. It is not unique: an agent may have several entries.
 */
export const officialStaffMigrations: Migration[] = [
  {
    name: 'official-staff-1',
    sql: `
      CREATE TABLE official_staff (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        nickname TEXT NOT NULL,
        picture TEXT NOT NULL,
        agentid INTEGER NOT NULL
      );
      CREATE INDEX official_staff_of_account ON official_staff (appid, agentid);
    `,
  },
]
