/*
 * Lets agents publish, list and delete announcements. `publish` stores a row and either sends it
 * at once or leaves a job that does so at its time; both ways end in `send`, which gives the row
 * its `sentseq` and thereby makes it visible to readers. Deleting depends on that same column: a
 * sent notice changes the receivers' counts, a waiting one has its job cancelled.
 */
import { publisher, type NoticeRecord } from '@/contract/notices'
import { ServiceError } from '@/contract/serviceError'
import type { Id } from '@/contract/sharedConfig'
import { timeText } from '@/contract/text/timeText'
import type { Selectable } from 'kysely'
import { answers } from '../../area'
import { job } from '@/cloud/ground/jobs/job'
import type { Desk, Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import type { NoticeTable } from './schema'
import { announceToReceivers } from './unread'

type Row = Selectable<NoticeTable>

interface Announcement {
  title: string
  content: string
  sendtime: number
  receivers: number[]
  senderid: number
}

const receiversOf = ({ receivers }: Pick<Row, 'receivers'>) => JSON.parse(receivers) as number[]

const findNotice = ({ store }: Office, id: number): Row | undefined =>
  store.first(store.query.selectFrom('notices').selectAll().where('id', '=', id))

/** From now on it stands in the notice centre of those who are meant. */
function send(office: Office, id: number): void {
  const notice = findNotice(office, id)
  // With the row gone there is neither anything to number nor anybody to tell.
  if (!notice) return
  // The new place is one above the highest given, or 1 for the first, as MAX passes over the nulls
  // of waiting notices. A notice thus ranks by when it is sent, not by when it was written.
  office.store
    .statement(
      'UPDATE notices SET sentseq = (SELECT COALESCE(MAX(sentseq), 0) + 1 FROM notices) WHERE id = ?',
    )
    .run(id)
  // Comes after the update, because the unread count takes in just those rows that have a
  // `sentseq`.
  announceToReceivers(office, receiversOf(notice))
}

/**
 * The job carries the id alone, so it works on the row as it stands when the time comes.
 */
export const sending = job<{ id: number }>({
  name: 'announcement',
  change: (office, { id }) => send(office, id),
})

/** Sends an announcement, or keeps it until its time has come. One of an earlier day was written then. */
export function publish(office: Office, { receivers, ...announcement }: Announcement): void {
  const { store, clock, jobs } = office
  const now = clock.now()
  store.write(() => {
    // `createtime` is the earlier of the two times: a notice for tomorrow is stamped with now, one
    // dated last week with last week.
    const { id } = store.run(
      store.query.insertInto('notices').values({
        ...announcement,
        receivers: JSON.stringify(receivers),
        createtime: timeText(new Date(Math.min(announcement.sendtime, now.getTime()))),
        status: publisher.agent,
      }),
    )
    // A time equal to now counts as come. For a later one, `about` holds the id as text, and
    // `remove` cancels the job by that same text.
    if (announcement.sendtime <= now.getTime()) send(office, id)
    else jobs.add(sending, { id }, { at: announcement.sendtime, about: String(id) })
  })
}

/** The agents among the ids, or nobody in particular. */
function readReceivers({ store }: Office, receiverids: string): number[] {
  // Has to come before the split: an empty string would split into one empty part, become the id 0
  // and be refused below.
  if (!receiverids) return []
  const ids = receiverids.split(',').map(Number)
  const known = store.all(store.query.selectFrom('agents').select('id').where('deleted', '=', 0))
  // Drops repeated ids and those of agents who are deleted or unknown, so '3,3,9' gives [3] if 9
  // is nobody. Some may be missing, but not all of them.
  const receivers = [...new Set(ids)].filter((id) => known.some((agent) => agent.id === id))
  // Without them it would go to everybody.
  if (!receivers.length) throw new ServiceError('operatorid_invalid')
  return receivers
}

function remove(desk: Desk, ids: readonly Id[]): void {
  const { store, jobs } = desk
  store.write(() => {
    // The rows are read before they are deleted, since receivers and `sentseq` are needed
    // afterwards. Ids without a row are passed over.
    for (const notice of ids.flatMap((id) => findNotice(desk, Number(id)) ?? [])) {
      store.run(store.query.deleteFrom('notices').where('id', '=', notice.id))
      // Readers of a sent notice may have counted it as unread, so they are told anew. One that
      // still waits was in nobody's count.
      if (notice.sentseq) announceToReceivers(desk, receiversOf(notice))
      else jobs.cancel(sending, String(notice.id))
    }
    tellChanged(desk, 'announcements')
  })
}

function toRecord(row: Row): NoticeRecord {
  // Takes the stored list and the place out of what pages get; the receivers go out as ids joined
  // by commas, the form in which `notifyAdd` takes them.
  const { receivers: _, sentseq: __, createtime, ...notice } = row
  return { ...notice, createtime: Date.parse(createtime), receiverids: receiversOf(row).join() }
}

export const publishingOperations = answers('hostNotify', {
  /** A page past the end gives the last one that has rows. */
  notifyListByPage({ store }, { page: asked, size, timebegin, timeend, title }) {
    // The count and the rows are both taken from this one query, so a filter added here holds for
    // both.
    let found = store.query.selectFrom('notices')
    if (timebegin !== '') found = found.where('sendtime', '>=', timebegin)
    // The whole last second is within.
    if (timeend !== '') found = found.where('sendtime', '<', timeend + 1_000)
    // `instr` looks for the title as plain text, so % and _ have no special meaning as they would
    // with LIKE.
    if (title) found = found.where(({ fn, val }) => fn('instr', ['title', val(title)]), '>', 0)

    const { count } = store.first(found.select(({ fn }) => fn.countAll<number>().as('count')))!
    // 3 rows at a size of 2 make 2 pages, so asking for page 3 gives 2. Without rows the page is
    // 1, which keeps the offset from going below zero.
    const page = Math.min(asked, Math.max(1, Math.ceil(count / size)))
    const rows = store.all(
      found
        .selectAll()
        .orderBy('id', 'desc')
        .limit(size)
        .offset((page - 1) * size),
    )
    return { notifications: rows.map(toRecord), count, page, size }
  },

  notifyAdd(desk, { title, content, status, sendtime, receiverids }) {
    const now = desk.clock.now().getTime()
    // Status '0' means now, whatever time came along. With another status a missing time is an
    // error.
    const chosen = status === '0' ? now : sendtime
    if (chosen === null) throw new ServiceError('param_error')
    const receivers = readReceivers(desk, receiverids)
    // A time that has passed is raised to now, so it is sent at once and isn't dated back.
    publish(desk, { title, content, sendtime: Math.max(chosen, now), receivers, senderid: desk.agent.id })
    tellChanged(desk, 'announcements')
  },

  notifyDel: (desk, { id }) => remove(desk, [id]),
  notifyBatchDel: remove,
})
