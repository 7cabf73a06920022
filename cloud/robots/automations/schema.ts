import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

/** What has set an automation off, where once must be enough. */
export interface AutomationTables {
  automation_firings: {
    flowid: number
    trigger: string
    /** The conversation, or for opened windows the visitor. */
    about: string
    /** The silence that it was; another one counts anew. */
    silence: number
    /** When it is forgotten; 0: with the end of the conversation. */
    until: number
  }
  /** Messages whose buttons wait for the visitor. */
  automation_questions: {
    id: Generated<number>
    visitorid: string
    flowid: number
    node: string
    until: number
    /** How much agents had said in the conversation when the visitor answered; -1 as long as they haven't. */
    answered: number
    /** Its buttons as the visitor sees them, as JSON text: they can be renamed meanwhile. */
    shown: string
  }
}

export const automationMigrations: Migration[] = [
  {
    name: 'automations-1',
    sql: `
      CREATE TABLE automation_firings (
        flowid INTEGER NOT NULL,
        trigger TEXT NOT NULL,
        about TEXT NOT NULL,
        silence INTEGER NOT NULL,
        until INTEGER NOT NULL,
        PRIMARY KEY (about, flowid, trigger)
      ) WITHOUT ROWID;
    `,
  },
  {
    name: 'automations-2',
    sql: `
      CREATE TABLE automation_questions (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        visitorid TEXT NOT NULL,
        flowid INTEGER NOT NULL,
        node TEXT NOT NULL,
        until INTEGER NOT NULL,
        UNIQUE (visitorid, flowid, node)
      );
      CREATE INDEX automation_questions_until ON automation_questions (until);
    `,
  },
  {
    name: 'automations-3',
    sql: 'ALTER TABLE automation_questions ADD COLUMN answered INTEGER NOT NULL DEFAULT -1;',
  },
  {
    name: 'automations-4',
    sql: `ALTER TABLE automation_questions ADD COLUMN shown TEXT NOT NULL DEFAULT '[]';`,
  },
]
