/*
 * Plugs the jobs into the service: their tables, a turn every second, an hourly forgetting of
 * ended ones.
 */
import type { Area } from '../../area'
import { jobMigrations } from './schema'

export { job } from './job'

export const jobs: Area = {
  migrations: jobMigrations,
  rounds: [
    { name: 'jobs', every: 1_000, run: (office) => office.jobs.takeTurn() },
    { name: 'ended jobs', every: 3_600_000, run: (office) => office.jobs.forget() },
  ],
  start: (office) => office.jobs.start(office),
}
