import type { Migration } from '../store/store'

/**
 * Settings records, one for each name and owner: "0" for the company's, otherwise the id of the agent, AI employee or
 * channel account. A name tells which of them it belongs to.
 */
export interface SystemSettingTable {
  ownerid: string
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
  {
    name: 'settings-2',
    sql: `
      ALTER TABLE system_settings RENAME TO earlier_settings;
      CREATE TABLE system_settings (
        ownerid TEXT NOT NULL,
        paramname TEXT NOT NULL,
        paramvalue TEXT NOT NULL,
        lng TEXT NOT NULL,
        PRIMARY KEY (ownerid, paramname)
      ) WITHOUT ROWID;
      INSERT INTO system_settings SELECT * FROM earlier_settings;
      DROP TABLE earlier_settings;
    `,
  },
]
