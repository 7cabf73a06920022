import type { Area } from '../../area'
import { developerOperations } from './apps'
import { developerMigrations } from './schema'
import { webhookJobs, webhookRecords } from './webhooks'

/** Keys for the company's own programs, and what those are told of by themselves. */
export const developer: Area = {
  migrations: developerMigrations,
  answers: developerOperations,
  jobs: webhookJobs,
  records: webhookRecords,
}
