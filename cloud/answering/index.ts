import type { Area } from '../area'
import { answering as answeringJob, hear, leave, silence, welcome } from './live'
import { receptionSteps } from './receiving'
import { answeringMigrations } from './schema'
import { testOperations } from './testing'

/** What AI employees say, to visitors and in their tests. */
export const answering: Area = {
  migrations: answeringMigrations,
  answers: [testOperations],
  routing: receptionSteps,
  records: { message: hear, accepted: welcome, ended: leave },
  jobs: [answeringJob, silence],
}
