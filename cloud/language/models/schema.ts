import type { Generated } from 'kysely'
import type { Migration } from '@/cloud/ground/store/store'

export interface ModelTables {
  /** The company's accounts at platforms of large models, one for each. */
  model_connections: {
    id: Generated<number>
    platform: number
    url: string
    /** The chosen models: a list of `OfferedModel` as JSON text. */
    models: string
    /** Its key, sealed. */
    secrets: string
  }
}

export const modelMigrations: Migration[] = [
  {
    name: 'models-1',
    sql: `
      CREATE TABLE model_connections (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        platform INTEGER NOT NULL UNIQUE,
        url TEXT NOT NULL,
        models TEXT NOT NULL,
        secrets TEXT NOT NULL
      );
    `,
  },
]
