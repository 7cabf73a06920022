import type { Area } from '../../area'
import { keepWaiting, transferDelayed } from './delays'
import { distributionOperations } from './operations'
import { distributionSteps } from './steps'

/** Who gets new conversations, as the company settles it. */
export const distribution: Area = {
  answers: [distributionOperations],
  routing: distributionSteps,
  records: { settingSaved: keepWaiting },
  rounds: [{ name: 'delayed transfers', every: 2_000, run: transferDelayed }],
}
