/*
 * Adds further columns to the robots table, which must exist before this runs.
 */
import type { Migration } from '../store/store'

/**
 * SQLite accepts a new NOT NULL column only with a default, which existing rows then take.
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
]
