/*
 * Serves the notice centre of an agent: pages of notices, marking one or all as read, and the
 * unread count that is sent out after marking. What an agent may see or mark comes from
 * `noticesFor`, so reading and marking follow the same rule. The area also joins in the publishing
 * operations, the job that sends notices later and the migrations.
 */
import { timeText } from '@/contract/text/timeText'
import { answers, type Area } from '../../area'
import type { Desk } from '../../office'
import { publishingOperations, sending } from './publishing'
import { noticeMigrations } from './schema'
import { announceUnread, noticesFor } from './unread'

/**
 * Marking twice does no harm, since a pair of notice and agent that is there already is skipped.
 * An insert needs at least one row, hence the early return.
 */
function markRead({ store, agent }: Desk, ids: number[]): void {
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
  /** The latest sent first. The cursor is the place of the last one shown, so that new ones don't shift the pages. */
  loadNotifyData(desk, { cursor, size }) {
    const { store, agent } = desk
    // Asks for one row more than the page shows; that extra row tells whether another page
    // follows, without a second query for a count.
    let page = noticesFor(desk, agent.id)
      .selectAll()
      .orderBy('sentseq', 'desc')
      .limit(size + 1)
    // Places start at 1, so a cursor of 0 can stand for the first page.
    if (cursor) page = page.where('sentseq', '<', cursor)
    const rows = store.all(page)
    const shown = rows.slice(0, size)
    // Takes the read marks of all agents, not just of the one who asks, because `readids` tells
    // who has read a notice.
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
    // With a size of 2 and notices at places 5, 4 and 3, the page shows 5 and 4 and gives 4 as the
    // cursor, so the next one begins at 3.
    return {
      messages: shown.map(({ id, title, content, sendtime }) => {
        const readids = reads.filter(({ noticeid }) => noticeid === id).map(({ agentid }) => agentid)
        return { id, title, content, createtime: timeText(new Date(sendtime)), readids }
      }),
      nextcursor: rows.length > size ? shown.at(-1)!.sentseq! : 0,
    }
  },

  notifyMarkSingleRead(desk, { id }) {
    const { store, agent } = desk
    store.write(() => {
      // Looked up among the agent's own notices, so an id that is unknown, unsent or meant for
      // others marks nothing. The count is sent all the same.
      const notice = store.first(noticesFor(desk, agent.id).select('id').where('id', '=', Number(id)))
      if (notice) markRead(desk, [notice.id])
      announceUnread(desk, agent.id)
    })
  },

  notifyMarkAllRead(desk) {
    const { store, agent } = desk
    store.write(() => {
      markRead(
        desk,
        store.all(noticesFor(desk, agent.id).select('id')).map(({ id }) => id),
      )
      announceUnread(desk, agent.id)
    })
    return null
  },
})

/** Announcements: administrators publish them, agents read them in the notice centre. */
export const notices: Area = {
  migrations: noticeMigrations,
  answers: [noticeOperations, publishingOperations],
  jobs: [sending],
  refresh: (desk) => announceUnread(desk, desk.agent.id),
}
