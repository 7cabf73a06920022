/*
 * Answers the calls of a monitoring board by joining two kinds of figures. What has come together
 * today is counted through the desk's reader, while what goes on at this moment comes from
 * momentOf and talksByAgent. Both halves of the overview share one scope, so they speak of the
 * same time and the same agent.
 */
import { forceOutAgent } from '@/cloud/company/agents/agents'
import { answers, type Area } from '../../area'
import { demand } from '@/cloud/conversations/desk/access'
import { momentOf, talksByAgent } from '@/cloud/conversations/figures/moment'
import type { Desk } from '../../office'

/** Whoever may read the conversations of others sees the figures of all. */
const scopeOf = ({ clock, agent }: Desk) => ({
  now: clock.now().getTime(),
  reader: agent.may('k5') ? undefined : agent.id,
})

/** The monitoring board: this moment and today. */
export const monitoring: Area = {
  answers: [
    answers('hostStatistic', {
      async monitorOverView(desk) {
        const scope = scopeOf(desk)
        const { signedIn, talking, waiting } = momentOf(desk, scope.reader)
        const day = await desk.reader.run('dayOverview', scope)
        return { data: { dtime: scope.now, opnum: signedIn, chatnum: talking, waitnum: waiting, ...day } }
      },

      monitorTrend: async (desk) => ({ list: await desk.reader.run('dayTrend', scopeOf(desk)) }),

      async monitorWorkStatus(desk, query) {
        const { oplist, ...paging } = await desk.reader.run('dayWork', query, desk.clock.now().getTime())
        // The stored rows lack incount. It is added here, and an agent who isn't in the map gets
        // 0.
        const talks = talksByAgent(desk)
        return {
          ...paging,
          oplist: oplist.map((row) => ({ ...row, incount: talks.get(row.operatorid) ?? 0 })),
        }
      },

      oprsForceLogout(desk, { id }) {
        // This throws for an agent without the right, so it has to come before the sign-out.
        demand(desk.agent.may('k50'))
        forceOutAgent(desk, Number(id))
      },
    }),
  ],
}
