/*
 * Keeps the staff whom followers of an official account see, each possibly standing for an agent.
 * The four answers all go through `staffOf`, which refuses an account that is not bound; those
 * that change something check, write and announce the list within one `store.write`. `shownStaff`
 * is the other end: it turns a visitor and an agent into the name and picture to show.
 */
import type { z } from 'zod'
import { accessway } from '@/contract/enums'
import { MOST_STAFF, type OAStaffRecord, type staffFields } from '@/contract/officialStaff'
import { ServiceError } from '@/contract/serviceError'
import type { ShownAgent } from '@/contract/visitorLink'
import { answers, type Area } from '../../area'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import type { Desk, Office } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { officialStaffMigrations } from './schema'

const { mp } = accessway
const LIST = 'officialStaff'

/**
 * `kf_account` is no column but put together at each read: row 7 of `wx1` gives `kf7@wx1`. As ids
 * are not used again after a deletion, neither are these names.
 */
const RECORDS = `SELECT id, appid, 'kf' || id || '@' || appid AS kf_account, nickname AS kf_nick,
  picture AS kf_headimgurl, agentid AS operatorid FROM official_staff WHERE appid = ? ORDER BY id DESC`

function staffOf({ store }: Desk, appid: string): OAStaffRecord[] {
  if (!accountOf(store, mp, appid)) throw new ServiceError('appid_error')
  return store.statement(RECORDS).all(appid) as OAStaffRecord[]
}

/**
 * Ids run across all accounts, so the row must also belong to the account that was sent. The
 * update and the deletion below filter by id alone and rely on this check.
 */
function requireOne(desk: Desk, { appid, id }: { appid: string; id: number }): void {
  if (!staffOf(desk, appid).some((one) => one.id === id)) throw new ServiceError('data_error')
}

function toRow({ files }: Desk, sent: z.output<typeof staffFields>) {
  const { appid, kf_nick: nickname, kf_headimgurl: picture, operatorid: agentid } = sent
  // Takes only names of files that are stored here, as `shownStaff` later builds an address from
  // the name.
  if (!files.path(picture)) throw new ServiceError('param_error')
  return { appid, nickname, picture, agentid }
}

/** Who answers the followers of official accounts, as WeChat shows them there. */
export const officialStaff: Area = {
  migrations: officialStaffMigrations,
  answers: [
    answers('hostWxMp', {
      wechatGetCustom(desk, { appid }) {
        const staff = staffOf(desk, appid)
        return { Item1: staff.length, Item2: staff }
      },

      wechatAddCustom: (desk, sent) =>
        desk.store.write(() => {
          // Counted in the same write as the insertion, so the number cannot change between the
          // two.
          if (staffOf(desk, sent.appid).length >= MOST_STAFF) throw new ServiceError('limit_error')
          desk.store.run(desk.store.query.insertInto('official_staff').values(toRow(desk, sent)))
          tellChanged(desk, LIST)
        }),

      wechatUpdCustom: (desk, sent) =>
        desk.store.write(() => {
          requireOne(desk, sent)
          // The new values include `appid`, but the row cannot move to another account:
          // `requireOne` has just found it under this one.
          const changed = desk.store.query.updateTable('official_staff').set(toRow(desk, sent))
          desk.store.run(changed.where('id', '=', sent.id))
          tellChanged(desk, LIST)
        }),

      wechatDelCustom: (desk, sent) =>
        desk.store.write(() => {
          requireOne(desk, sent)
          desk.store.statement('DELETE FROM official_staff WHERE id = ?').run(sent.id)
          tellChanged(desk, LIST)
        }),
    }),
  ],
}

/** An agent as a follower of an official account sees them; nothing for everybody else. */
export function shownStaff(
  { store, address }: Office,
  visitorid: string,
  agentid: number,
): ShownAgent | undefined {
  // The join with the bound accounts makes the staff disappear for followers as soon as the
  // account is unbound. Where an agent stands behind several of an account's staff, the one with
  // the lowest id is shown, so the answer stays the same from call to call.
  const found = store
    .statement(
      `SELECT staff.nickname AS name, staff.picture FROM visitors
       JOIN bound_accounts AS account ON account.kind = visitors.accessway AND account.appid = visitors.appid
       JOIN official_staff AS staff ON staff.appid = account.appid
       WHERE visitorid = ? AND visitors.accessway = ${mp} AND agentid = ? ORDER BY staff.id LIMIT 1`,
    )
    .get(visitorid, agentid) as { name: string; picture: string } | undefined
  return found && { name: found.name, avatar: `${address}files/${found.picture}` }
}
