/*
 * Shows agents the notices meant for them, page by page, and keeps who has read which. Every query
 * on notices starts from the same filter, so listing, counting and marking agree on what an agent
 * may see. After marking, the agent's windows are told the new unread count, which is counted
 * afresh in the same write.
 */
import { answers, type Area } from '../area'
import type { Desk } from '../office'
import { noticeMigrations } from './schema'

/** Notices meant for the agent: those without receivers, or with the agent among them. */
function noticesFor({ store, agent }: Desk) {
  // An empty list is recognised by its exact text '[]'. Otherwise json_each turns the list into
  // rows, among which the agent's id is looked for.
  return store.query.selectFrom('notices').where((where) =>
    where.or([
      where('receivers', '=', '[]'),
      where.exists(
        where
          .selectFrom((from) => from.fn<{ value: number }>('json_each', ['notices.receivers']).as('receiver'))
          .select('receiver.value')
          .where('receiver.value', '=', agent.id),
      ),
    ]),
  )
}

/**
 * The join keeps notices without a matching read, and the null test then picks just those. The
 * agent's id belongs in the join condition: otherwise a colleague's read would make a notice count
 * as read here.
 */
function unreadCount(desk: Desk): number {
  const unread = noticesFor(desk)
    .leftJoin('notice_reads', (join) =>
      join.onRef('notice_reads.noticeid', '=', 'notices.id').on('notice_reads.agentid', '=', desk.agent.id),
    )
    .where('notice_reads.noticeid', 'is', null)
    .select(({ fn }) => fn.countAll<number>().as('count'))
  // A count gives one row even when nothing matches, so there is a first one.
  return desk.store.first(unread)!.count
}

const announceUnread = (desk: Desk) =>
  desk.hub.toAgent(desk.agent.id, 'JSMain.noticeUpdate', { nscount: unreadCount(desk) })

/**
 * Marking a notice twice is harmless: the second row meets the primary key and is dropped.
 */
function markRead({ store, agent }: Desk, ids: number[]): void {
  // An insert without rows would be no valid SQL.
  if (!ids.length) return
  const rows = ids.map((noticeid) => ({ noticeid, agentid: agent.id }))
  store.run(
    store.query
      .insertInto('notice_reads')
      .values(rows)
      .onConflict((conflict) => conflict.doNothing()),
  )
}

const noticeOperations = answers('hostMain', {
  /** Newest first. The cursor is the last id shown, so that new notices don't shift the pages. */
  loadNotifyData(desk, { cursor, size }) {
    const { store } = desk
    // One row more than the page holds, only to learn whether another page follows.
    let page = noticesFor(desk)
      .selectAll()
      .orderBy('id', 'desc')
      .limit(size + 1)
    // Cursor 0 asks for the first page.
    if (cursor) page = page.where('id', '<', cursor)
    const rows = store.all(page)
    const shown = rows.slice(0, size)
    // Reads by all agents, not just the caller's, because each message lists everybody who has
    // read it.
    const reads = store.all(
      store.query
        .selectFrom('notice_reads')
        .selectAll()
        .where(
          'noticeid',
          'in',
          shown.map(({ id }) => id),
        ),
    )
    // With size 2 and the ids 9, 7, 4 found, 9 and 7 are shown and the next cursor is 7; the next
    // page starts again with 4. A cursor of 0 says that nothing follows.
    return {
      messages: shown.map(({ id, title, content, createtime }) => {
        const readids = reads.filter(({ noticeid }) => noticeid === id).map(({ agentid }) => agentid)
        return { id, title, content, createtime, readids }
      }),
      nextcursor: rows.length > size ? shown.at(-1)!.id : 0,
    }
  },

  notifyMarkSingleRead(desk, { id }) {
    desk.store.write(() => {
      // Looked up through the agent's own filter, so the id of a notice for somebody else marks
      // nothing.
      const notice = desk.store.first(noticesFor(desk).select('id').where('id', '=', Number(id)))
      if (notice) markRead(desk, [notice.id])
      announceUnread(desk)
    })
  },

  notifyMarkAllRead(desk) {
    desk.store.write(() => {
      // Takes those already read along too; markRead skips them.
      markRead(
        desk,
        desk.store.all(noticesFor(desk).select('id')).map(({ id }) => id),
      )
      announceUnread(desk)
    })
    return null
  },
})

export const notices: Area = {
  migrations: noticeMigrations,
  answers: [noticeOperations],
  refresh: announceUnread,
}
