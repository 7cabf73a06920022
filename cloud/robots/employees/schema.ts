/*
 * Extends the robots table in three steps and lets triggers in the database keep creation times
 * and the names of deleted robots, so code that inserts or deletes rows needn't see to either.
 */
import type { Migration } from '@/cloud/ground/store/store'

/**
 * The order counts: the second step copies updatetime, which the first one adds. Rows already
 * there take that time as their createtime, new ones get it from the trigger.
 */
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
