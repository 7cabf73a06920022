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
  /** Another one for each drawing of any flow. Whoever runs flows for every message reads the drawing only when this is new. */
  version: Generated<string>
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
  {
    name: 'flows-versions',
    sql: `
      ALTER TABLE flows ADD COLUMN version TEXT NOT NULL DEFAULT '';
      UPDATE flows SET version = hex(randomblob(8));
      CREATE INDEX flows_in_use ON flows (owner, state, id, version);
      CREATE TRIGGER flow_added AFTER INSERT ON flows BEGIN
        UPDATE flows SET version = hex(randomblob(8)) WHERE id = NEW.id;
      END;
      CREATE TRIGGER flow_redrawn AFTER UPDATE OF flow_data ON flows BEGIN
        UPDATE flows SET version = hex(randomblob(8)) WHERE id = NEW.id;
      END;
    `,
  },
]
