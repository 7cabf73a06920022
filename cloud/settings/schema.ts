import type { Migration } from '../store/store'

/** Settings records, one for each name: the company's under owner 0, an agent's own under the agent's id. */
export interface SystemSettingTable {
  ownerid: number
  paramname: string
  paramvalue: string
  lng: string
}

export interface SettingTables {
  system_settings: SystemSettingTable
}

export const settingMigrations: Migration[] = [
  {
    name: 'settings-1',
    sql: `
      CREATE TABLE system_settings (
        ownerid INTEGER NOT NULL,
        paramname TEXT NOT NULL,
        paramvalue TEXT NOT NULL,
        lng TEXT NOT NULL,
        PRIMARY KEY (ownerid, paramname)
      ) WITHOUT ROWID;
    `,
  },
]
