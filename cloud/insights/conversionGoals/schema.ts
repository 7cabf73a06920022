/*
 * Describes goals and their hits twice, as types for Kysely and as SQL for `Store.migrate`; the
 * two must be kept in step by hand.
 */
import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

export interface GoalTables {
  conversion_goals: {
    id: Generated<number>
    name: string
    /**
     * With 0 the opened page must equal `url`, with 1 it need only contain it.
     */
    kind: 0 | 1
    url: string
    state: Generated<number>
  }
  /** `sessionid`: the conversation after which the visitor reached it. */
  goal_hits: { id: Generated<number>; goalid: number; visitorid: string; sessionid: string; time: number }
}

/**
 * The cascade works because `Store` turns `foreign_keys` on for its connection.
 */
export const goalMigrations: Migration[] = [
  {
    name: 'conversion-goals-1',
    sql: `
      CREATE TABLE conversion_goals (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        name TEXT NOT NULL UNIQUE,
        kind INTEGER NOT NULL,
        url TEXT NOT NULL,
        state INTEGER NOT NULL DEFAULT 1
      );
      CREATE TABLE goal_hits (
        id INTEGER PRIMARY KEY,
        goalid INTEGER NOT NULL REFERENCES conversion_goals (id) ON DELETE CASCADE,
        visitorid TEXT NOT NULL,
        sessionid TEXT NOT NULL,
        time INTEGER NOT NULL
      );
      CREATE INDEX goal_hits_by_goal ON goal_hits (goalid, time);
    `,
  },
]
