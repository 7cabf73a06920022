/*
 * Joins the migrations of jobs with the call that starts them.
 */
import type { Area } from '../area'
import { jobMigrations } from './schema'

export { job } from './job'

export const jobs: Area = {
  migrations: jobMigrations,
  start: (office) => office.jobs.start(office),
}
