import type { Store } from '@/cloud/ground/store/store'
import { byAccount, type GroupKeys } from './chats'
import { chatsIn } from './counted'
import { countWhere, kinds } from './definitions'
import { periodsOf, type Unit } from './periods'
import { asked, boundsOf, type Asked, type Wanted } from './wanted'

/** How many people had a conversation: all, and those of each kind. */
export type People = Record<'received' | keyof typeof kinds, number>

const COLUMNS = [
  'count(*) AS received',
  ...Object.entries(kinds).map(([name, is]) => `${countWhere(is)} AS ${name}`),
].join(', ')

/** Everybody once: to tell people apart for each figure anew takes several times as long. */
const everybody = (where: Asked['where'], by = 'c.person') =>
  `(SELECT ${by} FROM counted_chats c
    WHERE ${chatsIn(where)} GROUP BY ${by}) c
   JOIN counted_people v ON v.id = c.person`

/** A row for each account, the largest first. */
export function peopleByAccount(store: Store, wanted: Wanted): (People & GroupKeys['account'])[] {
  const { where, values } = asked(store, wanted)
  return store
    .statement(
      `SELECT ${byAccount.columns}, received, ${Object.keys(kinds).join(', ')} FROM (
         SELECT c.account AS key, ${COLUMNS} FROM ${everybody(where, 'c.person, c.account')} GROUP BY c.account
       ) c ${byAccount.names} ORDER BY received DESC, c.key`,
    )
    .all(values) as (People & GroupKeys['account'])[]
}

export function peopleTrend(store: Store, wanted: Wanted, unit: Unit): (People & { time: string })[] {
  const { where, values } = asked(store, wanted)
  const point = store.statement(`SELECT ${COLUMNS} FROM ${everybody(where)}`)
  return periodsOf(wanted, unit).map(({ time, begin, end }) => ({
    time,
    ...(point.get({ ...values, ...boundsOf(begin, end) }) as People),
  }))
}
