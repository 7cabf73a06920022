import { operatorStatus } from '@/contract/enums'
import { timeText } from '@/contract/text/timeText'
import type { Office } from '../office'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const DAYS = 60
/** Why somebody is away: for a meal. */
const MEAL = 2
const HALF_HOUR = 30 * 60_000

const { online, leave, busy, hide } = operatorStatus

/** What agents do on a day: since which hour in which state, and when they go. */
type Plan = { states: [hour: number, status: number][]; end: number }

const early: Plan = {
  states: [
    [9, online],
    [12, leave],
    [13, online],
    [15.4, busy],
    [15.9, online],
  ],
  end: 18,
}
/** Stays past midnight, for customers abroad. */
const late: Plan = {
  states: [
    [14, online],
    [18.5, leave],
    [19.2, online],
    [22.5, hide],
    [23, online],
  ],
  end: 24.4,
}
const plans = (t: Words): Record<string, Plan> => ({
  admin: early,
  [t.lin]: early,
  [t.zhao]: early,
  [t.zhou]: late,
})

/** When the agents were there in the last two months, and have been today. */
export function addWorkdays({ store, clock }: Office, t: Words): void {
  const agents = store.all(store.query.selectFrom('agents').select(['id', 'operatorname']))
  const workers = plans(t)
  const today = clock.now()
  // Customers who came after the last agent had left wait for whoever signs in first.
  const left = today.getTime() - HALF_HOUR
  // Whoever works there has come before the first of these days.
  const createtime = timeText(new Date(today.getFullYear(), today.getMonth(), today.getDate() - DAYS - 1, 9))
  store.run(store.query.updateTable('agents').set({ createtime }))
  store.run(store.query.updateTable('robots').set({ createtime }))
  for (let ago = DAYS; ago >= 0; ago--) {
    const day = new Date(today.getFullYear(), today.getMonth(), today.getDate() - ago)
    agents.forEach(({ id: agentid, operatorname }, place) => {
      const plan = workers[operatorname]
      // Everybody is free on another day, and nobody today.
      if (!plan || (ago && (ago + place * 2) % 9 === 0)) return
      // Nobody comes and goes on the minute.
      const shift = ((ago * 7 + place * 5) % 11) / 60
      const at = (hour: number) =>
        new Date(
          day.getFullYear(),
          day.getMonth(),
          day.getDate(),
          0,
          Math.round((hour + shift) * 60),
        ).getTime()
      plan.states.forEach(([hour, status], index) => {
        const since = at(hour)
        const until = Math.min(at(plan.states[index + 1]?.[0] ?? plan.end), left)
        if (since >= until) return
        const leavestatus = status === leave ? MEAL : 0
        const stretch = { agentid, status, leavestatus, since, until }
        store.run(store.query.insertInto('agent_states').values(stretch))
      })
    })
  }
}
