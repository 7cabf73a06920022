/*
 * Connects the requests of official account pages to the shared WeChat libraries. Adding and
 * changing pass through `matter`, which works out by type what is stored beside title and group,
 * and listing passes through `toRecord`. Pictures and audio refer to files of the office by their
 * stored names, while a card refers to a picture by its media id, and this difference decides what
 * a deletion may take along.
 */
import { accessway } from '@/contract/enums'
import type { officialAccountMaterials } from '@/contract/hosts/materials'
import { materialType, type OAMaterialRecord } from '@/contract/materials'
import type { HandlerArguments } from '@/contract/operation'
import { ServiceError } from '@/contract/serviceError'
import { answers } from '../../area'
import type { Office } from '../../office'
import { deleteWechatMedia, newMediaid } from '../platformStandIn/wechatMedia'
import type { MaterialFields } from './library'
import type { MaterialRow } from './schema'
import { wechatLibraries } from './wechatLibraries'

type Sent = HandlerArguments<(typeof officialAccountMaterials)['wechatAddMedia']>[0]

const { picture, audio, video, card } = materialType
/**
 * Maps types to the kinds of their groups. Videos have groups too, although `matter` has no case
 * for them.
 */
const libraries = wechatLibraries(accessway.mp, { [picture]: 200, [video]: 202, [audio]: 203, [card]: 204 })

const toRecord = (row: MaterialRow): OAMaterialRecord => ({
  id: row.id,
  media_id: row.mediaid,
  title: row.title,
  url: row.url,
  thumburl: row.thumburl,
  groupid: row.groupid,
  content: row.content,
  updatetime: row.updatetime,
})

/** Where a file lies that a page names by its stored name. */
function addressOf({ files, address }: Office, name: string): string {
  // Pages choose the name, so one for which the office has no file is refused before it becomes
  // part of an address.
  if (!files.path(name)) throw new ServiceError('param_error')
  return `${address}files/${name}`
}

/** What is kept of a material beside its name and group; a picture that stays as it is sends no name of its file. */
function matter(office: Office, sent: Sent): Omit<MaterialFields, 'title' | 'groupid'> {
  switch (sent.media_type) {
    case picture:
      // An empty object leaves `url` and `content` out of the update, so the stored ones stay.
      return sent.content ? { url: addressOf(office, sent.content), content: sent.content } : {}
    case audio:
      return { url: addressOf(office, sent.content.name), content: JSON.stringify(sent.content) }
    case card:
      // Here `mediaid` is that of the picture shown.
      return { mediaid: sent.media_id, url: sent.url, content: JSON.stringify(sent.content) }
  }
}

export const officialAccountOperations = answers('hostWxMp', {
  wechatGetGroups: libraries.groups,
  wechatAddGroups: libraries.addGroup,
  wechatUpdGroups: libraries.renameGroup,
  wechatDelGroups: libraries.deleteGroup,

  wechatGetMedia: (desk, query) => libraries.find(desk, query, toRecord),

  wechatAddMedia(desk, sent) {
    const { title, groupid, media_type, content } = sent
    // `matter` would accept this as a picture that stays, but a new one has nothing to keep.
    if (media_type === picture && !content) throw new ServiceError('param_error')
    // `matter` is spread last, so a card's media id replaces the new one; pictures and audio bring
    // none and keep it.
    libraries.add(desk, sent, { title, groupid, mediaid: newMediaid(), ...matter(desk, sent) })
  },

  wechatUpdMedia(desk, sent) {
    const { title, groupid, id } = sent
    libraries.change(desk, sent, id, { title, groupid, ...matter(desk, sent) })
  },

  wechatDelMedia(desk, sent) {
    // `libraries.remove` starts a write of its own inside this one, so writes have to nest.
    desk.store.write(() => {
      // The rows are already deleted, so their media ids are taken from the returned copies.
      const gone = libraries.remove(desk, sent)
      // A card only shows a picture, which stays.
      if (sent.media_type !== card) gone.forEach(({ mediaid }) => deleteWechatMedia(desk.store, mediaid))
    })
  },

  wechatUpdByGroupid: libraries.move,
})
