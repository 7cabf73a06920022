import type { Generated, Selectable } from 'kysely'
import type { Migration } from '../store/store'

export interface JobTable {
  id: Generated<number>
  kind: string
  /** What the job is for, such as a visitor; jobs are cancelled by it. */
  about: string
  /** JSON text. */
  data: string
  /** When it is to run next, in milliseconds. */
  due: number
  /** 1 when it waits for a time of day; all others wait for a span to pass, whatever the clock is set to meanwhile. */
  isdated: number
  /** How often it was begun. */
  tries: number
  /** Empty as long as it is to run. */
  outcome: '' | 'done' | 'failed'
  /** Why the last try failed. */
  error: string
  createtime: number
  endtime: number
}

export type JobRow = Selectable<JobTable>

export interface JobTables {
  jobs: JobTable
}

export const jobMigrations: Migration[] = [
  {
    name: 'jobs-1',
    sql: `
      CREATE TABLE jobs (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        kind TEXT NOT NULL,
        about TEXT NOT NULL,
        data TEXT NOT NULL,
        due INTEGER NOT NULL,
        tries INTEGER NOT NULL DEFAULT 0,
        outcome TEXT NOT NULL DEFAULT '',
        error TEXT NOT NULL DEFAULT '',
        createtime INTEGER NOT NULL,
        endtime INTEGER NOT NULL DEFAULT 0
      );
      CREATE INDEX due_jobs ON jobs (kind, due, id) WHERE outcome = '';
      CREATE INDEX open_jobs_by_about ON jobs (kind, about) WHERE outcome = '';
      CREATE INDEX ended_jobs ON jobs (endtime) WHERE outcome <> '';
    `,
  },
  { name: 'jobs-2', sql: 'ALTER TABLE jobs ADD COLUMN isdated INTEGER NOT NULL DEFAULT 0' },
]
