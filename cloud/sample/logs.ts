/*
 * Writes a week of sign-ins and administrator actions into the company's logs. lastWeek lists them
 * as days ago and hour of day; addLogs turns each into a moment and records it through recordFact
 * with a clock set to that moment. The agents must be in the store already, as they are found by
 * name.
 */
import { operationKind, type OperationKind } from '@/contract/logs'
import { recordFact } from '@/cloud/company/facts'
import { addressText } from '@/cloud/company/facts/operations'
import type { Office } from '../office'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const DAY = 86_400_000
const HOUR = 3_600_000
const ONLINE = 1

interface Place {
  ip: string
  iplocation: string
}

interface Week {
  /** Who signed in when: days ago, and the hour. */
  signIns: [name: string, daysAgo: number, hour: number, from: Place][]
  /** What the administrator did. */
  operations: [daysAgo: number, hour: number, actiontype: OperationKind, about: object, from: Place][]
}

/**
 * Hours are decimal: 8.9 is 8:54. The administrator's actions follow a sign-in on the same day
 * from the same place, such as 9.2 before 9.4 and 9.6 six days ago; keep it so when changing
 * either list.
 */
function lastWeek(t: Words): Week {
  const shop = t(
    { ip: '114.114.114.114', iplocation: '江苏南京' },
    { ip: '198.51.100.20', iplocation: 'Portland, OR' },
  )
  const home = t(
    { ip: '202.96.134.133', iplocation: '广东深圳' },
    { ip: '192.0.2.133', iplocation: 'Seattle, WA' },
  )
  return {
    signIns: [
      [t.lin, 6, 8.9, shop],
      ['admin', 6, 9.2, shop],
      [t.zhao, 5, 9, shop],
      [t.zhou, 5, 14, home],
      [t.lin, 4, 9.1, shop],
      [t.zhao, 3, 8.9, shop],
      ['admin', 3, 9.5, home],
      [t.zhou, 2, 14.2, shop],
      [t.lin, 1, 9, shop],
      [t.zhao, 1, 9.1, shop],
    ],
    operations: [
      [6, 9.4, operationKind.addGroup, { name: t.abroad }, shop],
      [6, 9.6, operationKind.addAgent, { name: t.zhou }, shop],
      [3, 10, operationKind.editRole, { name: t('客服主管', 'Team lead') }, home],
      [3, 17.5, operationKind.exportCustomers, {}, home],
    ],
  }
}

/** What the logs of a company hold that has been at work for a week. */
export function addLogs({ store, clock }: Office, t: Words): void {
  const { signIns, operations } = lastWeek(t)
  const agents = store.all(store.query.selectFrom('agents').select(['id', 'operatorname']))
  const idOf = (name: string) => agents.find(({ operatorname }) => operatorname === name)!.id
  /** The same office at an earlier time. */
  const then = (daysAgo: number, hour: number) => {
    // setHours moves to local midnight and returns milliseconds, so `hour` counts from the start
    // of that day whatever the time is now. With at least one day ago and hours below 24, no entry
    // lies in the future.
    const day = new Date(clock.now().getTime() - daysAgo * DAY).setHours(0, 0, 0, 0)
    return { store, clock: { ...clock, now: () => new Date(day + hour * HOUR) } }
  }

  for (const [name, daysAgo, hour, from] of signIns)
    recordFact(then(daysAgo, hour), 'sign_ins', idOf(name), { ...from, status: ONLINE, devicetype: 0 })
  for (const [daysAgo, hour, actiontype, about, from] of operations) {
    const record = {
      actiontype,
      iplocation: addressText(from),
      devicetype: 0,
      content: JSON.stringify(about),
    }
    // Operations are booked on the administrator throughout, which is why their tuples carry no
    // name.
    recordFact(then(daysAgo, hour), 'operation_records', idOf('admin'), record)
  }
}
