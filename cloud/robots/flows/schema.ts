import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

/** Whose flows: those of AI employees, or those that run by themselves. */
export type FlowOwner = 'robots' | 'automation'

export interface FlowTable {
  id: Generated<number>
  owner: FlowOwner
  name: string
  /** 0 in use, 1 switched off. */
  state: Generated<0 | 1>
  /** As it was drawn, letter for letter. */
  flow_info: string
  /** Its nodes, as they run. */
  flow_data: string
  updateby: number
  updatetime: string
}

export interface FlowTables {
  flows: FlowTable
}

export const flowMigrations: Migration[] = [
  {
    name: 'flows-1',
    sql: `
      CREATE TABLE flows (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        owner TEXT NOT NULL,
        name TEXT NOT NULL,
        state INTEGER NOT NULL DEFAULT 0,
        flow_info TEXT NOT NULL,
        flow_data TEXT NOT NULL,
        updateby INTEGER NOT NULL,
        updatetime TEXT NOT NULL,
        UNIQUE (owner, name)
      );
    `,
  },
]
