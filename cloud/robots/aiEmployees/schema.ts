import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

interface RobotTable {
  id: Generated<number>
  name: string
  avatar: Generated<string>
  signature: Generated<string>
  state: Generated<0 | 1>
  /** Ids of knowledge bases, joined by ",". */
  baserefs: Generated<string>
  flowrefs: Generated<string>
  updateby: Generated<number>
  updatetime: Generated<string>
  /** Set by the database: when the first change was made. */
  createtime: Generated<string>
}

/** The table itself is as old as the tags: `cloud/conversations/tags/schema.ts` creates it. */
export interface RobotTables {
  robots: RobotTable
}

export const robotMigrations: Migration[] = [
  {
    name: 'robots-1',
    sql: `
      ALTER TABLE robots ADD COLUMN signature TEXT NOT NULL DEFAULT '';
      ALTER TABLE robots ADD COLUMN state INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE robots ADD COLUMN baserefs TEXT NOT NULL DEFAULT '';
      ALTER TABLE robots ADD COLUMN flowrefs TEXT NOT NULL DEFAULT '';
      ALTER TABLE robots ADD COLUMN updateby INTEGER NOT NULL DEFAULT 0;
      ALTER TABLE robots ADD COLUMN updatetime TEXT NOT NULL DEFAULT '';
    `,
  },
  {
    name: 'robots-2',
    sql: `
      ALTER TABLE robots ADD COLUMN createtime TEXT NOT NULL DEFAULT '';
      UPDATE robots SET createtime = updatetime;
      CREATE TRIGGER robot_created AFTER INSERT ON robots BEGIN
        UPDATE robots SET createtime = NEW.updatetime WHERE id = NEW.id;
      END;
    `,
  },
  {
    // What one did keeps its name.
    name: 'robots-3',
    sql: `
      CREATE TABLE former_robots (id INTEGER PRIMARY KEY, name TEXT NOT NULL, avatar TEXT NOT NULL);
      CREATE TRIGGER robot_left AFTER DELETE ON robots BEGIN
        INSERT INTO former_robots VALUES (OLD.id, OLD.name, OLD.avatar);
      END;
    `,
  },
]
