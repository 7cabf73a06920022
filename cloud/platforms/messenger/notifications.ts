/*
 * Lists, reads, saves and deletes the notifications of one Messenger page, and starts the push to
 * their subscribers. Whatever is asked for under an appid first passes requirePage, so an unbound
 * page gets appid_error before any row is touched. The messages of a notification lie in one JSON
 * text, its title and id in columns, and readRecord joins them again. The push itself only marks
 * the row as sending and queues the first notificationPush job, which writes to the fans in steps
 * and settles the status.
 */
import { randomBytes } from 'node:crypto'
import { accessway } from '@/contract/enums'
import {
  pushState,
  type NotificationForm,
  type OtnListRow,
  type OtnRecord,
} from '@/contract/messengerNotifications'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { requirePage } from './pages'
import { notificationPush, waiting } from './pushing'
import type { NotificationRow } from './schema'

/**
 * A time of 0 means that it has not happened, as with sendtime before the first push, and gives an
 * empty text instead of a date in 1970.
 */
const dateText = (time: number) => (time ? new Date(time).toISOString() : '')

/** The page of the platform on which fans subscribe. */
const linkOf = ({ address }: Office, { appid, linkkey }: NotificationRow) =>
  `${address}platforms?${new URLSearchParams({ channel: String(accessway.messenger), account: appid, notification: linkkey })}`

interface Wanted {
  appid: string
  page: number
  size: number
}

/** A page of the notifications that fans can subscribe to, the newest first. */
export function listNotifications(
  office: Office,
  { appid, page, size }: Wanted,
): { list: OtnListRow[]; count: number } {
  const { store } = office
  requirePage(store, appid)
  const count = store
    .statement('SELECT count(*) FROM messenger_notifications WHERE appid = ?')
    .pluck()
    .get(appid) as number
  // The bare id in both subqueries is that of the outer notification, since messenger_subscribers
  // has no such column; sendtime there is the subscriber's own. Sorting by id as well keeps the
  // order fixed when createtime is equal, so no row shows up on two pages. Page 3 of size 20 skips
  // 40 rows.
  const rows = store
    .statement(
      `SELECT *, (SELECT count(*) FROM messenger_subscribers WHERE notificationid = id) AS subscribenum,
         (SELECT count(*) FROM messenger_subscribers WHERE notificationid = id AND sendtime > 0) AS pushnum
       FROM messenger_notifications WHERE appid = ? ORDER BY createtime DESC, id DESC LIMIT ? OFFSET ?`,
    )
    .all(appid, size, (page - 1) * size) as (NotificationRow & Pick<OtnListRow, 'subscribenum' | 'pushnum'>)[]
  const toRow = (row: (typeof rows)[number]): OtnListRow => ({
    id: String(row.id),
    title: row.title,
    subscribenum: row.subscribenum,
    pushnum: row.pushnum,
    createtime: dateText(row.createtime),
    sendtime: dateText(row.sendtime),
    status: row.status,
    url: linkOf(office, row),
  })
  return { count, list: rows.map(toRow) }
}

/**
 * The id has to belong to this page: that of another page's notification gives the same
 * param_error as one that doesn't exist.
 */
function rowOf(store: Store, appid: string, id: number): NotificationRow {
  requirePage(store, appid)
  const row = store
    .statement('SELECT * FROM messenger_notifications WHERE id = ? AND appid = ?')
    .get(id, appid)
  if (!row) throw new ServiceError('param_error')
  return row as NotificationRow
}

/**
 * The columns are spread last, so they win should the JSON hold an id or title too.
 */
export const readRecord = ({ id, title, record }: NotificationRow): OtnRecord => ({
  ...(JSON.parse(record) as Omit<OtnRecord, 'id' | 'title'>),
  id: String(id),
  title,
})

export const getNotification = (store: Store, appid: string, id: number): OtnRecord =>
  readRecord(rowOf(store, appid, id))

/** Gives its id. */
export function saveNotification(
  { store, clock }: Office,
  { appid, id, title, ...messages }: NotificationForm,
): number {
  const row = { title, record: JSON.stringify(messages) }
  if (id) {
    // The update filters by id alone, so this check is what keeps one page from changing the
    // notification of another. The linkkey stays as it was, and links already handed out go on
    // working.
    rowOf(store, appid, id)
    store.run(store.query.updateTable('messenger_notifications').set(row).where('id', '=', id))
    return id
  }
  requirePage(store, appid)
  const linkkey = randomBytes(12).toString('hex')
  const createtime = clock.now().getTime()
  return store.run(
    store.query.insertInto('messenger_notifications').values({ ...row, appid, linkkey, createtime }),
  ).id
}

export function deleteNotification(store: Store, appid: string, id: number): void {
  requirePage(store, appid)
  // An id that is not there deletes nothing and raises no error. The schema lets the subscribers
  // go with their notification, and a push step still queued ends when it finds no row.
  store.statement('DELETE FROM messenger_notifications WHERE id = ? AND appid = ?').run(id, appid)
}

/** Writes to all who have subscribed and were not written to yet; while that goes on, another push adds nothing. */
export function push(office: Office, appid: string, id: number): void {
  const { store, clock, jobs } = office
  store.write(() => {
    const { status } = rowOf(store, appid, id)
    if (status === pushState.sending) return
    // One waiting fan is enough to know, hence the limit of 1. With three subscribers, two already
    // written to and the third on the blacklist, nobody is waiting and the push is refused with
    // data_error.
    if (!waiting(office, id, '', 1).length) throw new ServiceError('data_error')
    store
      .statement('UPDATE messenger_notifications SET status = ?, sendtime = ? WHERE id = ?')
      .run(pushState.sending, clock.now().getTime(), id)
    jobs.add(notificationPush, { id, after: '' })
  })
}
