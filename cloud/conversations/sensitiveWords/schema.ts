import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

export interface SensitiveRuleTable {
  id: Generated<number>
  /** 0 for visitors' messages, 1 for agents'. */
  kind: number
  /** 0 own words, 1 private information. */
  ruletype: number
  /** A JSON list of the words, or of "phone" and "email". */
  word: string
  /** A JSON list of channel codes as texts; empty for all channels. */
  accessway: string
  updatetime: number
}

export interface SensitiveWordTables {
  sensitive_rules: SensitiveRuleTable
}

export const sensitiveWordMigrations: Migration[] = [
  {
    name: 'sensitiveWords-1',
    sql: `
      CREATE TABLE sensitive_rules (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        kind INTEGER NOT NULL,
        ruletype INTEGER NOT NULL,
        word TEXT NOT NULL,
        accessway TEXT NOT NULL,
        updatetime INTEGER NOT NULL
      );
      CREATE INDEX sensitive_rules_by_kind ON sensitive_rules (kind, updatetime);
    `,
  },
]
