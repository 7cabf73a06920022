/*
 * Describes the two tables of consultation plans, once as types for queries and once as the SQL
 * that creates them; both have to agree.
 */
import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

export interface BaiduTables {
  baidu_plans: { siteid: Generated<number>; name: string }
  baidu_plan_groups: { siteid: number; gid: number }
}

/**
 * `gid` has no foreign key, so links outlive a deleted group and readers must join `agent_groups`.
 * AUTOINCREMENT never gives a deleted plan's id to a new one.
 */
export const baiduMigrations: Migration[] = [
  {
    name: 'baidu-1',
    sql: `
      CREATE TABLE baidu_plans (siteid INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL);
      CREATE TABLE baidu_plan_groups (
        siteid INTEGER NOT NULL REFERENCES baidu_plans (siteid) ON DELETE CASCADE,
        gid INTEGER NOT NULL,
        PRIMARY KEY (siteid, gid)
      ) WITHOUT ROWID;
    `,
  },
]
