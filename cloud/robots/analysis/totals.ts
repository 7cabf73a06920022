/*
 * Counts conversations and answers per local day with one query each, and merges both results by
 * day into one record.
 */
import type { RobotDay, TotalSearch } from '@/contract/robotAnalysis'
import { periodOf } from '@/cloud/conversations/figures/wanted'
import type { Store } from '@/cloud/ground/store/store'

const DAY = `strftime('%m-%d', time / 1000, 'unixepoch', 'localtime') AS day`
const WITHIN =
  'WHERE time >= @begin AND time < @end AND (@robotid IS NULL OR robotid = @robotid) GROUP BY day'

/**
 * Of 5 talks on a day with `transferred` 1 in two of them, 2 count as transferred and 5 - 2 = 3 as
 * resolved.
 */
const TALKS = `SELECT ${DAY}, COUNT(*) AS sessioncount, COUNT(*) - SUM(transferred) AS resolvedsessioncount,
  COUNT(DISTINCT visitorid) AS visitorcount, SUM(transferred) AS transferredsessioncount FROM robot_talks ${WITHIN}`
const ANSWERS = `SELECT ${DAY}, COUNT(*) AS msgcounttotal FROM robot_answers ${WITHIN}`

const nothing = {
  sessioncount: 0,
  resolvedsessioncount: 0,
  msgcounttotal: 0,
  visitorcount: 0,
  transferredsessioncount: 0,
}

/** What AI employees did on each day on which they did anything. */
export function robotTotals(store: Store, { oprid, ...times }: TotalSearch): RobotDay[] {
  const wanted = { ...periodOf(times), robotid: oprid ?? null }
  const days = new Map<string, RobotDay>()
  // The row goes on top of what the day already has, and zeros lie underneath: a day with 4
  // answers and no talk gets `msgcounttotal` 4 and 0 elsewhere.
  for (const sql of [TALKS, ANSWERS])
    for (const row of store.statement(sql).all(wanted) as RobotDay[])
      days.set(row.day, { ...nothing, ...days.get(row.day), ...row })
  return [...days.values()]
}
