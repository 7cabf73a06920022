/*
 * Counts how often a visitor goes over the limit within a sliding 48 hours, and blocks them once
 * the AI employee's threshold is reached.
 */
import { OVER_LIMIT } from '@/contract/languages/eventTexts'
import { keepOut } from '@/cloud/conversations/blacklist/blocking'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'

const COUNTED = 48 * 60 * 60_000

/** Keeps who goes beyond the cap again and again from writing, where the AI employee is told to. */
export function countFlood(office: Office, visitorid: string, robotid: number): void {
  const { store, clock } = office
  const { autoblack, autoblacklimit } = readSetting(store, 'rate_limit', robotid)
  const time = clock.now().getTime()
  // Clears old rows of all visitors first, so the count below needs no time condition.
  store.statement('DELETE FROM robot_floods WHERE time <= ?').run(time - COUNTED)
  store.run(store.query.insertInto('robot_floods').values({ visitorid, time }))
  const counted = store.statement('SELECT count(*) AS times FROM robot_floods WHERE visitorid = ?')
  const { times } = counted.get(visitorid) as { times: number }
  // The present event is already counted: with a limit of 3, the third within 48 hours blocks.
  if (autoblack && times >= autoblacklimit) keepOut(office, visitorid, OVER_LIMIT, 0)
}
