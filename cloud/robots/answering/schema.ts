import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

/** What an AI employee keeps in mind of a conversation, or of its test. */
interface MemoryTable {
  /** A session's id, or "test-" and the id of the AI employee. */
  talk: string
  /** A `Memory` as JSON text. */
  memory: string
}

interface TestMessageTable {
  id: Generated<number>
  robotid: number
  msgtype: number
  clientmsgid: string
  /** As JSON text. */
  content: string
}

/** A visitor went on beyond the cap of an AI employee. */
interface FloodTable {
  visitorid: string
  time: number
}

export interface AnsweringTables {
  robot_floods: FloodTable
  robot_memories: MemoryTable
  robot_test_messages: TestMessageTable
}

export const answeringMigrations: Migration[] = [
  {
    name: 'answering-1',
    sql: `
      CREATE TABLE robot_memories (talk TEXT PRIMARY KEY, memory TEXT NOT NULL) WITHOUT ROWID;
      CREATE TABLE robot_test_messages (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        robotid INTEGER NOT NULL REFERENCES robots ON DELETE CASCADE,
        msgtype INTEGER NOT NULL,
        clientmsgid TEXT NOT NULL,
        content TEXT NOT NULL
      );
      CREATE INDEX test_messages_of_robot ON robot_test_messages (robotid, id);
    `,
  },
  {
    name: 'answering-floods',
    sql: `
      CREATE TABLE robot_floods (visitorid TEXT NOT NULL, time INTEGER NOT NULL);
      CREATE INDEX floods_of_visitor ON robot_floods (visitorid, time);
    `,
  },
]
