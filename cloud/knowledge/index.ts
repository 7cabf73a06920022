import type { Area } from '../area'
import { knowledgeMigrations } from './schema'

/** What AI employees answer from: questions with answers, documents and tables, in knowledge bases. */
export const knowledge: Area = {
  migrations: knowledgeMigrations,
}
