import { accessway } from '@/contract/enums'
import { pushState, type OtnRecord, type PushState } from '@/contract/messengerNotifications'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import { reachOut } from '@/cloud/conversations/chat/acts/reachOut'
import { job } from '@/cloud/ground/jobs/job'
import type { Office } from '../../office'
import { messageOf } from './messages'
import type { NotificationRow } from './schema'

/** Live conversations go on between two steps. */
const AT_ONCE = 50

/**
 * Writes to the subscribers of a notification step by step. What went out is stored together with the order for the next
 * step, so a stop at any moment neither leaves somebody out nor reaches anybody twice.
 */
export const notificationPush = job<{ id: number; after: string }>({
  name: 'messenger-push',
  change(office, { id, after }) {
    const { store, jobs } = office
    const row = store.statement('SELECT * FROM messenger_notifications WHERE id = ?').get(id) as
      NotificationRow | undefined
    if (!row) return
    // Nobody speaks for a page that was unbound meanwhile; its fans wait for the next push.
    if (!accountOf(store, accessway.messenger, row.appid)) return settle(office, id, pushState.failed)
    const fans = waiting(office, id, after, AT_ONCE)
    for (const fan of fans) pushTo(office, row, fan)
    const last = fans.at(-1)
    if (last && waiting(office, id, last, 1).length) jobs.add(notificationPush, { id, after: last })
    else settle(office, id, waiting(office, id, '', 1).length ? pushState.failed : pushState.sent)
  },
  failed: (office, { id }) => settle(office, id, pushState.failed),
})

/** Those to whom nothing was pushed yet. Whoever is on the blacklist waits until they are taken off it. */
export const waiting = ({ store }: Office, id: number, after: string, most: number): string[] =>
  store
    .statement(
      `SELECT s.visitorid FROM messenger_subscribers s JOIN visitors v ON v.visitorid = s.visitorid
       WHERE notificationid = ? AND sendtime = 0 AND s.visitorid > ? AND isblack = 0
       ORDER BY s.visitorid LIMIT ?`,
    )
    .pluck()
    .all(id, after, most) as string[]

/** Whoever can't be reached is no reason to keep it from all others. */
function pushTo(office: Office, { id, record }: NotificationRow, visitorid: string): void {
  const { attachmenttype, payload } = JSON.parse(record) as OtnRecord
  const error = office.store.attempt(() => {
    reachOut(office, visitorid, messageOf(attachmenttype, payload))
    office.store
      .statement('UPDATE messenger_subscribers SET sendtime = ? WHERE notificationid = ? AND visitorid = ?')
      .run(office.clock.now().getTime(), id, visitorid)
  })
  if (error) office.log.error(`messenger push ${id}`, error)
}

function settle({ store, hub }: Office, id: number, status: PushState): void {
  store.statement('UPDATE messenger_notifications SET status = ? WHERE id = ?').run(status, id)
  hub.toEveryone('JSMain.listChanged', 'messengerNotifications')
}
