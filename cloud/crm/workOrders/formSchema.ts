/*
 * Describes the tables behind the work order forms twice: as types for kysely's queries, and as
 * the SQL that creates or extends them. The two have to be changed together, as nothing here
 * compares them. Fields get a table of their own, while templates extend one that must already
 * exist.
 */
import type { Generated } from 'kysely'
import type { WorkOrderField } from '@/contract/workOrderTemplates'
import type { Migration } from '@/cloud/ground/store/store'

/**
 * The database gives the id. With AUTOINCREMENT the id of a deleted row is not given out again.
 */
export type WorkOrderFieldTable = Omit<WorkOrderField, 'id'> & { id: Generated<number> }

/**
 * `Generated` marks columns with a default in the SQL, which an insert may leave out; name, fields
 * and seq have to be given.
 */
export interface WorkOrderTemplateTable {
  id: Generated<number>
  name: string
  remark: Generated<string>
  /** A list of `TemplateField` as JSON text. */
  fields: string
  /** `Assignment` as JSON text. */
  settings: Generated<string>
  /** The place in the company's order, from 0. */
  seq: number
  /** Agents; 0 the service itself. */
  creator: Generated<number>
  /**
   * In milliseconds, which is why the migration multiplies `unixepoch()` by 1000.
   */
  createtime: Generated<number>
  updateby: Generated<number>
  updatetime: Generated<number>
  /** The agent who got the last work order in turn. */
  lastoid: Generated<number>
}

export interface WorkOrderFormTables {
  work_order_fields: WorkOrderFieldTable
  work_order_templates: WorkOrderTemplateTable
}

/**
 * These run in sequence, after the migration that creates `work_order_templates`. The first moves
 * places that counted from 1 to count from 0 and gives existing templates the time of the
 * migration. The trigger of the second keeps id and name on any DELETE, so the code that deletes
 * need not see to it.
 */
export const workOrderFormMigrations: Migration[] = [
  {
    name: 'workorder-forms-1',
    sql: `
      CREATE TABLE work_order_fields (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        name TEXT NOT NULL UNIQUE,
        label TEXT NOT NULL,
        type INTEGER NOT NULL,
        extra TEXT NOT NULL,
        remark TEXT NOT NULL,
        state INTEGER NOT NULL
      );
      ALTER TABLE work_order_templates ADD COLUMN remark TEXT NOT NULL DEFAULT '';
      ALTER TABLE work_order_templates ADD COLUMN settings TEXT NOT NULL DEFAULT '{"mode":"0"}';
      ALTER TABLE work_order_templates ADD COLUMN creator INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE work_order_templates ADD COLUMN createtime INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE work_order_templates ADD COLUMN updateby INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE work_order_templates ADD COLUMN updatetime INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE work_order_templates ADD COLUMN lastoid INTEGER NOT NULL DEFAULT 0;
      UPDATE work_order_templates
        SET createtime = unixepoch() * 1000, updatetime = unixepoch() * 1000, seq = seq - 1;
    `,
  },
  {
    // Work orders made from one go on telling its name.
    name: 'workorder-forms-2',
    sql: `
      CREATE TABLE former_work_order_templates (id INTEGER PRIMARY KEY, name TEXT NOT NULL);
      CREATE TRIGGER work_order_template_left AFTER DELETE ON work_order_templates BEGIN
        INSERT INTO former_work_order_templates VALUES (OLD.id, OLD.name);
      END;
    `,
  },
]
