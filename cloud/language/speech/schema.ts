/*
 * Describes the tables for favorite voices and spoken texts, once as types for queries and once as
 * the SQL that creates them, so a column has to agree in both.
 */
import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

export interface FavoriteVoiceTable {
  id: Generated<number>
  agentid: number
  voice: string
}

export interface SynthesisTable {
  id: Generated<number>
  agentid: number
  /**
   * Milliseconds since 1970, as `getTime` gives them.
   */
  createtime: number
  /** A `SynthesisContent` as JSON text. */
  content: string
}

export interface SpeechTables {
  favorite_voices: FavoriteVoiceTable
  syntheses: SynthesisTable
}

/**
 * The index fits the history, which filters by agent and sorts by id.
 */
export const speechMigrations: Migration[] = [
  {
    name: 'speech-1',
    sql: `
      CREATE TABLE favorite_voices (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        agentid INTEGER NOT NULL,
        voice TEXT NOT NULL,
        UNIQUE (agentid, voice)
      );
      CREATE TABLE syntheses (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        agentid INTEGER NOT NULL,
        createtime INTEGER NOT NULL,
        content TEXT NOT NULL
      );
      CREATE INDEX syntheses_by_agent ON syntheses (agentid, id);
    `,
  },
]
