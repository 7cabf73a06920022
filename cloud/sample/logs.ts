import { operationKind, type OperationKind } from '@/contract/logs'
import { recordFact } from '../facts'
import { addressText } from '../facts/operations'
import type { Office } from '../office'

const DAY = 86_400_000
const HOUR = 3_600_000
const ONLINE = 1

const shop = { ip: '114.114.114.114', iplocation: '江苏南京' }
const home = { ip: '202.96.134.133', iplocation: '广东深圳' }

/** Who signed in when: days ago, and the hour. */
const signIns: [name: string, daysAgo: number, hour: number, from: typeof shop][] = [
  ['林晓', 6, 8.9, shop],
  ['admin', 6, 9.2, shop],
  ['赵敏', 5, 9, shop],
  ['周扬', 5, 14, home],
  ['林晓', 4, 9.1, shop],
  ['赵敏', 3, 8.9, shop],
  ['admin', 3, 9.5, home],
  ['周扬', 2, 14.2, shop],
  ['林晓', 1, 9, shop],
  ['赵敏', 1, 9.1, shop],
]

/** What the administrator did. */
const operations: [
  daysAgo: number,
  hour: number,
  actiontype: OperationKind,
  about: object,
  from: typeof shop,
][] = [
  [6, 9.4, operationKind.addGroup, { name: '海外客户' }, shop],
  [6, 9.6, operationKind.addAgent, { name: '周扬' }, shop],
  [3, 10, operationKind.editRole, { name: '客服主管' }, home],
  [3, 17.5, operationKind.exportCustomers, {}, home],
]

/** What the logs of a company hold that has been at work for a week. */
export function addLogs({ store, clock }: Office): void {
  const agents = store.all(store.query.selectFrom('agents').select(['id', 'operatorname']))
  const idOf = (name: string) => agents.find(({ operatorname }) => operatorname === name)!.id
  /** The same office at an earlier time. */
  const then = (daysAgo: number, hour: number) => {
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
    recordFact(then(daysAgo, hour), 'operation_records', idOf('admin'), record)
  }
}
