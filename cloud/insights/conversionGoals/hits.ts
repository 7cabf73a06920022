import { meets } from '@/contract/rules/conditions'
import { withoutAnchor } from '@/contract/visits/withoutAnchor'
import type { ChatEvents } from '@/cloud/conversations/chat/events'
import type { Office } from '../../office'

const LATEST_CHAT = `SELECT sessionid FROM sessions WHERE visitorid = ? AND vcount > 0
  ORDER BY createtime DESC LIMIT 1`

/** Counts for each goal that lies at the opened page, once the visitor has chatted. */
export function countHits(
  { store, clock }: Office,
  { visitorid, url, before }: ChatEvents['pageOpened'],
): void {
  // The same page, loaded again or scrolled by a link.
  if (withoutAnchor(url) === withoutAnchor(before)) return
  const { query } = store
  const goals = store.all(query.selectFrom('conversion_goals').selectAll().where('state', '=', 1))
  const reached = goals.filter((goal) =>
    meets(
      {
        need: 'all',
        list: [{ of: 'currentPage', is: goal.kind ? 'contains' : 'equals', values: [goal.url] }],
      },
      { currentPage: [url] },
    ),
  )
  if (!reached.length) return
  const chat = store.statement(LATEST_CHAT).get(visitorid) as { sessionid: string } | undefined
  if (!chat) return
  const time = clock.now().getTime()
  store.run(
    query.insertInto('goal_hits').values(reached.map(({ id }) => ({ goalid: id, visitorid, ...chat, time }))),
  )
}
