/*
 * Manages the links by which customers reach an enterprise and applies a link when somebody comes
 * by it. Agents add, change and delete links, or take over those that existed on WeChat; each of
 * these first reads the firm's links, which fails for an account that isn't found. When a customer
 * comes, the link is noted for them and its group and agent become the wishes of their chat. From
 * that note the name and avatar they see are read later. Deleted links stay as marked rows, so
 * readers must filter them out where they matter.
 */
import { createHash, randomBytes } from 'node:crypto'
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import type { ShownAgent } from '@/contract/visitorLink'
import { MOST_LINKS, type ServiceLink } from '@/contract/weChatService'
import { answers } from '../../area'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import { beginWithoutVisit } from '@/cloud/conversations/chat/visitors/visits'
import type { Desk, Office } from '../../office'
import { firstServiceAccounts } from '@/cloud/channels/platformStandIn/wechatStock'
import { companyWords } from '@/cloud/channels/platformStandIn/words'
import { tellChanged } from '@/cloud/ground/settings/changedLists'

const { wxkefu } = accessway

/**
 * The address isn't stored but made anew for each list from the office's own address, the appid
 * and the open_kfid.
 */
type StoredLink = Omit<ServiceLink, 'open_kfurl'>

/** Where customers write to a link: the page that plays WeChat. */
const addressOf = ({ address }: Office, appid: string, openid: string) =>
  `${address}platforms?channel=${wxkefu}&account=${encodeURIComponent(appid)}&link=${openid}`

function linksOf({ store }: Office, appid: string): StoredLink[] {
  if (!accountOf(store, wxkefu, appid)) throw new ServiceError('appid_error')
  return store
    .statement(
      `SELECT id, linkname, open_kfid, open_kfname, open_kfavatar, groupid, operatorid, createtime
       FROM service_links WHERE appid = ? AND deleted = 0 ORDER BY id DESC`,
    )
    .all(appid) as StoredLink[]
}

type Named = Pick<StoredLink, 'id' | 'open_kfid'> & { appid: string }

/**
 * Id and open_kfid must both belong to one link of this firm that isn't deleted, so a right id
 * with another firm's appid fails with data_error.
 */
function requireOne(office: Office, { appid, id, open_kfid }: Named): void {
  if (!linksOf(office, appid).some((link) => link.id === id && link.open_kfid === open_kfid))
    throw new ServiceError('data_error')
}

/** The addresses by which customers reach WeChat's customer service. */
export const linkAnswers = answers('hostWxKeFu', {
  wxKeFuGetCustomList(desk, { appid }) {
    const links = linksOf(desk, appid)
    return {
      Item1: links.length,
      Item2: links.map((link) => ({ ...link, open_kfurl: addressOf(desk, appid, link.open_kfid) })),
    }
  },

  wxKeFuAddCustom: (desk, link) =>
    desk.store.write(() => {
      const { store, clock } = desk
      // Counted within the same write as the insert; deleted links take up no place.
      if (linksOf(desk, link.appid).length >= MOST_LINKS) throw new ServiceError('limit_error')
      // Twelve random bytes give 24 hex digits, the same length as the ids made when links are
      // taken over.
      const made = { open_kfid: `kf${randomBytes(12).toString('hex')}`, createtime: clock.now().getTime() }
      store.run(store.query.insertInto('service_links').values({ ...link, ...made }))
      tellChanged(desk, 'serviceLinks')
    }),

  wxKeFuUpdCustom: (desk, link) =>
    desk.store.write(() => {
      requireOne(desk, link)
      // All fields of the link are set, but id, appid and open_kfid were just found to match the
      // row, so they keep their values.
      desk.store.run(desk.store.query.updateTable('service_links').set(link).where('id', '=', link.id))
      tellChanged(desk, 'serviceLinks')
    }),

  wxKeFuDelCustom: (desk, link) =>
    desk.store.write(() => {
      requireOne(desk, link)
      // The row keeps its unique open_kfid, which is what stops a later takeover from adding the
      // link again.
      desk.store.statement('UPDATE service_links SET deleted = 1 WHERE id = ?').run(link.id)
      tellChanged(desk, 'serviceLinks')
    }),

  wxKeFuAsycCustom: (desk, { appid }) => desk.store.write(() => takeOver(desk, appid)),
})

/** Adds whom customers could already write to on WeChat before the enterprise was bound. */
function takeOver(desk: Desk, appid: string): void {
  const { store, clock, hub } = desk
  const createtime = clock.now().getTime()
  // Adding stops at MOST_LINKS, so this doesn't go below zero, where slice would count from the
  // end. With two places left, the first two names are tried.
  const room = MOST_LINKS - linksOf(desk, appid).length
  const added = firstServiceAccounts(companyWords(store))
    .slice(0, room)
    .map((name) => {
      // Made from appid and name rather than at random: the same name gives the same id each time,
      // so the insert ignores a link that is already there, deleted or not.
      const open_kfid = `kf${createHash('sha256').update(`${appid} ${name}`).digest('hex').slice(0, 24)}`
      const link = { appid, open_kfid, linkname: name, open_kfname: name, open_kfavatar: '', createtime }
      return store.run(
        store.query
          .insertInto('service_links')
          .orIgnore()
          .values({ ...link, groupid: 0, operatorid: 0 }),
      ).changes
    })
  // Each entry is 1 for a new row and 0 for an ignored one; without a new row nobody is told.
  if (added.some(Boolean)) hub.toEveryone('JSMain.listChanged', 'serviceLinks')
}

/**
 * A link counts only while it isn't deleted and its account has a row of this kind among the bound
 * ones.
 */
export const leadsToSomebody = ({ store }: Office, openid: string): boolean =>
  store
    .statement(
      `SELECT 1 FROM service_links AS link JOIN bound_accounts AS account
         ON account.kind = ${wxkefu} AND account.appid = link.appid
       WHERE open_kfid = ? AND deleted = 0`,
    )
    .get(openid) !== undefined

/** A customer opens the chat by a link: they want whom it is bound to now. */
export function comeByLink(office: Office, visitorid: string, openid: string): void {
  const { store, chat } = office
  // The join ties the link to the visitor's own account: a link of another firm finds nothing.
  const link = store
    .statement(
      `SELECT link.id, groupid, operatorid FROM service_links AS link
       JOIN visitors ON visitors.appid = link.appid AND visitors.accessway = ${wxkefu}
       WHERE visitorid = ? AND open_kfid = ? AND deleted = 0`,
    )
    .get(visitorid, openid) as Pick<StoredLink, 'id' | 'groupid' | 'operatorid'> | undefined
  // An unknown or deleted link is no error; the chat goes on without a wish.
  if (!link) return
  store.write(() => {
    // There is one row for each visitor, so a newer link replaces the one before.
    store.statement('INSERT OR REPLACE INTO linked_customers VALUES (?, ?)').run(visitorid, link.id)
    const known = chat.live.get(visitorid)
    // A chat that still runs is kept and only gets new wishes; one that has ended, or none, means
    // a new session.
    const session = known && !known.endtime ? known : beginWithoutVisit(office, visitorid)
    chat.live.changeSession(session, { wantedgid: link.groupid, wantedoid: link.operatorid })
  })
}

/** Whom the customer sees in place of the agents: the one to whom the link leads. */
export function shownByLink({ store }: Office, visitorid: string): ShownAgent | undefined {
  // Deleted links aren't left out here, so a customer who came by one still sees its name.
  return store
    .statement(
      `SELECT open_kfname AS name, open_kfavatar AS avatar FROM linked_customers
       JOIN service_links ON id = linkid WHERE visitorid = ?`,
    )
    .get(visitorid) as ShownAgent | undefined
}
