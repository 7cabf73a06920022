import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

interface ResourceTable {
  id: Generated<number>
  kind: 'intent' | 'entity' | 'variable'
  name: string
  /** All its other fields as JSON text. */
  fields: string
}

interface WordRuleTable {
  id: Generated<number>
  /** A list of texts as JSON text. */
  words: string
  scope: 0 | 1
  state: 0 | 1
}

/** For which AI employees a rule holds that doesn't hold for all. */
interface WordRuleRobotTable {
  ruleid: number
  robotid: number
}

/** How a variable was called before: flows that were open then are still saved with that name. */
interface FormerVariableNameTable {
  name: string
  variableid: number
}

export interface RobotResourceTables {
  robot_resources: ResourceTable
  former_variable_names: FormerVariableNameTable
  robot_word_rules: WordRuleTable
  robots_of_word_rules: WordRuleRobotTable
}

export const robotResourceMigrations: Migration[] = [
  {
    name: 'robot-resources-1',
    sql: `
      CREATE TABLE robot_resources (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        kind TEXT NOT NULL,
        name TEXT NOT NULL,
        fields TEXT NOT NULL,
        UNIQUE (kind, name)
      );
      CREATE TABLE robot_word_rules (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        words TEXT NOT NULL,
        scope INTEGER NOT NULL,
        state INTEGER NOT NULL
      );
      CREATE TABLE robots_of_word_rules (
        ruleid INTEGER NOT NULL REFERENCES robot_word_rules ON DELETE CASCADE,
        robotid INTEGER NOT NULL REFERENCES robots ON DELETE CASCADE,
        PRIMARY KEY (ruleid, robotid)
      ) WITHOUT ROWID;
      CREATE INDEX word_rules_of_robot ON robots_of_word_rules (robotid);
    `,
  },
  {
    name: 'robot-resources-2',
    sql: `
      CREATE TABLE former_variable_names (
        name TEXT PRIMARY KEY,
        variableid INTEGER NOT NULL REFERENCES robot_resources ON DELETE CASCADE
      ) WITHOUT ROWID;
    `,
  },
]
