/*
 * Answers what pages ask about the media of LINE, Messenger and Douyin accounts. A request names
 * an appid and a content type; the channel is found from the binding, and the three together make
 * the library that is read or written. Groups are one set for these channels, so a change of
 * groups is announced without an account and a change of media with its appid.
 */
import { accessway } from '@/contract/enums'
import type { MediaItem, MediaType } from '@/contract/materials'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import { accountOf } from '../accounts/accounts'
import { accountNumber } from '@/cloud/company/profile/accountNumber'
import type { Desk } from '../../office'
import { idsIn } from '@/cloud/ground/idsIn'
import type { Store } from '@/cloud/ground/store/store'
import { addGroup, deleteGroup, groupsOf, isGroupOf, ownerOf, renameGroup } from './groups'
import {
  addMaterial,
  changeMaterial,
  deleteMaterials,
  findMaterials,
  materialsWith,
  putIntoGroup,
  tellOthers,
  type Library,
} from './library'
import type { MaterialRow } from './schema'

const { line, messenger, douyin } = accessway

/** Requests that change groups name no account, so all accounts of these channels sort by the same ones. */
const SHARED = { appid: '', kind: 400 }

export const sharedGroups = (store: Store) => groupsOf(store, SHARED)
export const addSharedGroup = (store: Store, name: string) => addGroup(store, { ...SHARED, name })

/** Pages of these channels ask alike: the account tells whose library it is. */
function libraryOf(store: Store, { appid, contenttype }: { appid: string; contenttype: MediaType }): Library {
  // The channels are tried in this order, and the first on which the appid is bound wins.
  const channel = [line, messenger, douyin].find((kind) => accountOf(store, kind, appid))
  if (!channel) throw new ServiceError('appid_error')
  return { channel, appid, type: contenttype }
}

/** A group that was deleted while the form was open is none. */
const groupFor = ({ store }: Desk, id: number) => (isGroupOf(store, id, SHARED) ? id : 0)

/** What waits for an account's return keeps no group alive that nobody could empty. */
const HAS_MEDIA = `
  SELECT 1 FROM materials JOIN bound_accounts ON kind = channel AND bound_accounts.appid = materials.appid
  WHERE groupid = ?`

function toItem(row: MaterialRow, accountid: number): MediaItem {
  const { id, appid, groupid, title, thumburl, createtime, updatetime, updateby } = row
  const item = { id, accountid, appid, groupid, title, thumburl, createtime, updatetime, updateby }
  // The item's `content` is the row's `url`; the row's own `content` column is not sent. Deleting
  // removes the row itself, so whatever is listed has `isdel` 0.
  return { ...item, contenttype: row.type as MediaType, content: row.url, isdel: 0 }
}

/** The pictures and videos of LINE accounts and Messenger pages, and the pictures of Douyin accounts. */
export const mediaOperations = answers('hostLine', {
  'post mediagroups': ({ store }) => ({ groups: sharedGroups(store) }),

  'post savemediagroup'(desk, { id, name }) {
    const { store } = desk
    store.write(() => {
      // Without an id, or with 0, a new group is made.
      if (id) {
        // Called just for its check: it throws when the group is gone or is of a kind that belongs
        // to other pages, such as 200.
        ownerOf(store, id, [SHARED.kind])
        renameGroup(store, id, name)
      } else addSharedGroup(store, name)
      tellOthers(desk)
    })
  },

  'post delmediagroup'(desk, { id }) {
    const { store } = desk
    store.write(() => {
      ownerOf(store, id, [SHARED.kind])
      // Must come before `deleteGroup`, which sets the `groupid` of the group's materials to 0,
      // after which this query would find nothing.
      if (store.statement(HAS_MEDIA).get(id)) throw new ServiceError('appid_group_hasdata')
      deleteGroup(store, id)
      tellOthers(desk)
    })
  },

  'post medialist'({ store }, { groupid, title, page, size, ...owned }) {
    const library = libraryOf(store, owned)
    // These pages send group 0 for all groups, so it becomes undefined and no filter is set. The
    // WeChat pages use -1 for that and 0 for materials in no group.
    const { count, rows } = findMaterials(store, library, {
      title,
      groupid: groupid || undefined,
      page,
      size,
    })
    const accountid = accountNumber(store)
    const list = rows.map((row) => toItem(row, accountid))
    return { list, count }
  },

  'post addmedia'(desk, { groupid, content, title, thumburl = '', ...owned }) {
    // The page's `content` is the address of the medium and goes into `url`, the reverse of what
    // `toItem` does.
    const fields = { groupid: groupFor(desk, groupid), title, url: content, thumburl }
    addMaterial(desk, desk.agent.id, libraryOf(desk.store, owned), fields)
    tellOthers(desk, owned.appid)
  },

  'post editmedia'(desk, { id, groupid, content, title, ...owned }) {
    // `thumburl` is not among the fields, so the stored one stays.
    const fields = { groupid: groupFor(desk, groupid), title, url: content }
    changeMaterial(desk, libraryOf(desk.store, owned), id, fields)
    tellOthers(desk, owned.appid)
  },

  'post deletemedia'(desk, { ids, ...owned }) {
    const { store } = desk
    store.write(() => {
      // The ids come as one text, such as "12,15".
      deleteMaterials(store, libraryOf(store, owned), idsIn(ids))
      tellOthers(desk, owned.appid)
    })
  },

  'post movemedia'(desk, { ids, groupid, ...owned }) {
    const { store } = desk
    store.write(() => {
      // A move into a missing group is refused, whereas adding and editing fall back to no group.
      // Group 0 passes, as it takes the materials out of theirs.
      if (groupid && !isGroupOf(store, groupid, SHARED)) throw new ServiceError('data_error')
      // `materialsWith` has checked the whole list before the loop moves the first row.
      for (const { id } of materialsWith(store, libraryOf(store, owned), idsIn(ids)))
        putIntoGroup(store, id, groupid)
      tellOthers(desk, owned.appid)
    })
  },
})
