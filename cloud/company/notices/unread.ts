/*
 * Decides which notices an agent may see and tells connected agents how many of them are unread.
 * Both the count and the notice centre build on `noticesFor`, so the number fits the list. Counts
 * are worked out from the tables each time and not kept anywhere.
 */
import type { Office } from '../../office'

/** Sent announcements that are meant for an agent: those without receivers, or with the agent among them. */
export const noticesFor = ({ store }: Office, agentid: number) =>
  store.query
    .selectFrom('notices')
    .where('sentseq', 'is not', null)
    .where((where) =>
      where.or([
        where('receivers', '=', '[]'),
        where.exists(
          where
            .selectFrom((from) =>
              from.fn<{ value: number }>('json_each', ['notices.receivers']).as('receiver'),
            )
            .select('receiver.value')
            .where('receiver.value', '=', agentid),
        ),
      ]),
    )

/**
 * Keeps the notices for which the join finds no mark of this agent. The agent's id belongs in the
 * join itself; otherwise a mark by somebody else would make a notice count as read.
 */
function unreadCount(office: Office, agentid: number): number {
  const unread = noticesFor(office, agentid)
    .leftJoin('notice_reads', (join) =>
      join.onRef('notice_reads.noticeid', '=', 'notices.id').on('notice_reads.agentid', '=', agentid),
    )
    .where('notice_reads.noticeid', 'is', null)
    .select(({ fn }) => fn.countAll<number>().as('count'))
  // A count gives a row even when nothing matches, so there is a first one.
  return office.store.first(unread)!.count
}

export const announceUnread = (office: Office, agentid: number): void =>
  office.hub.toAgent(agentid, 'JSMain.noticeUpdate', { nscount: unreadCount(office, agentid) })

/** After a change to an announcement; without receivers it concerns everybody. */
export function announceToReceivers(office: Office, receivers: readonly number[]): void {
  // Each agent gets a count of their own, as what they have read differs.
  for (const agentid of office.hub.agents) {
    if (!receivers.length || receivers.includes(agentid)) announceUnread(office, agentid)
  }
}
