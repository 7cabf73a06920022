import { z } from 'zod'
import { numeric } from '../schemas'
import { ids, reportPeriod } from './query'

export const agentOrderQuery = z.object({
  ...reportPeriod,
  wloprids: z.array(numeric).max(10_000).optional(),
  /** Templates. */
  search: z.object({ tmplateid: ids }),
})
export type AgentOrderQuery = z.output<typeof agentOrderQuery>

/** What an agent had to do with the work orders of a period. Times are whole seconds. */
export interface AgentOrders {
  oprid: number
  oprgrpid: number
  overnum: number
  createnum: number
  unacceptnum: number
  disposingnum: number
  overduenum: number
  replynum: number
  cdnum: number
  avgfirstreplytime: number
  avgdisposetime: number
  /** How many work orders stand behind each average, by which groups weigh them. */
  firstreplynum: number
  disposenum: number
}
