/*
 * Serves the link of a notification: it shows the invitation to whoever follows it and enters the
 * fan as a subscriber. Both go through linkedBy, which finds the notification by its linkkey
 * alone, with no appid given. A new subscriber is stored with a sendtime of 0, and by that the
 * push later finds them.
 */
import { accessway } from '@/contract/enums'
import { contentKind } from '@/contract/messenger'
import type { NotificationInvitation } from '@/contract/messengerNotifications'
import { ServiceError } from '@/contract/serviceError'
import type { ShownBody } from '@/contract/visitorLink'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import { reachOut } from '@/cloud/conversations/chat/acts/reachOut'
import { isBlocked } from '@/cloud/conversations/chat/visitors/visitors'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'
import { messageOf } from './messages'
import { readRecord } from './notifications'
import type { NotificationRow } from './schema'

function linkedBy(store: Store, linkkey: string): NotificationRow | undefined {
  const row = store.statement('SELECT * FROM messenger_notifications WHERE linkkey = ?').get(linkkey) as
    NotificationRow | undefined
  // The link of a page that is not bound counts as unknown, but its row is kept, so the link works
  // again once the page is bound again.
  return row && accountOf(store, accessway.messenger, row.appid) ? row : undefined
}

/** What somebody sees who follows the link to a notification. */
export function invitationOf(store: Store, linkkey: string): NotificationInvitation | undefined {
  const row = linkedBy(store, linkkey)
  if (!row) return undefined
  // The title shown to the fan is the content field of the record, not the title under which the
  // notification is listed.
  const { inviteswitch, invitetype = '0', invitecontent = '', content: title } = readRecord(row)
  if (!inviteswitch) return { title }
  const form = invitetype === contentKind.text ? 'txt' : 'img'
  // messageOf gives its content as JSON text, while the shown body needs the value itself.
  const content: unknown = JSON.parse(messageOf(invitetype, invitecontent).content)
  return { title, message: { form, content } as ShownBody }
}

/** Once a fan has subscribed, the next push reaches them. */
export function subscribe(office: Office, visitorid: string, linkkey: string): undefined {
  const { store, clock, hub } = office
  const row = linkedBy(store, linkkey)
  // The fan must belong to the page of the notification. An unknown visitor gives undefined, which
  // equals no appid and so ends in param_error as well.
  const fan = store.statement('SELECT appid FROM visitors WHERE visitorid = ?').pluck().get(visitorid)
  if (!row || fan !== row.appid) throw new ServiceError('param_error')
  store.write(() => {
    const { changes } = store
      .statement(
        'INSERT OR IGNORE INTO messenger_subscribers (notificationid, visitorid, subscribetime) VALUES (?, ?, ?)',
      )
      .run(row.id, visitorid, clock.now().getTime())
    // The primary key holds each fan once per notification. A second subscription is ignored: it
    // keeps the old times, sends no second reminder and announces no change.
    if (!changes) return
    const { remindswitch, remindtype = '0', remindcontent = '' } = readRecord(row)
    // A blocked fan is subscribed all the same; only the reminder is left out.
    if (remindswitch && !isBlocked(office, visitorid))
      reachOut(office, visitorid, messageOf(remindtype, remindcontent))
    hub.toEveryone('JSMain.listChanged', 'messengerNotifications')
  })
}
