import type { officialAccountMaterials as operations } from '@/contract/hosts/materials'
import { materialType, type OAMaterialRecord } from '@/contract/materials'
import type { PageArguments } from '@/contract/operation'
import { api } from '@/www/common/requests/api'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { tellOutcome } from '@/www/shared/prompts'
import type { MaterialChanges } from './materialChanges'
import type { PictureStore } from './materialDraft'
import type { MaterialSource } from './materialLibrary'

const { picture, audio, video, card } = materialType
/** The numbers under which the groups of each type are kept. */
export const groupKind = { [picture]: 200, [video]: 202, [audio]: 203, [card]: 204 } as const

export type OAMaterialType = keyof typeof groupKind

/** Operations for official accounts answer 1 when all is well. */
export const isDone = ({ code }: { code: number }): boolean => Number(code) === 1

/** The materials of one type that an official account has. */
export const officialAccountMaterials = (
  appid: string,
  mediatype: OAMaterialType,
): MaterialSource<OAMaterialRecord> => ({
  appid,

  async groups() {
    const answer = await api.invoke('hostWxMp', 'wechatGetGroups', { appid, kind: groupKind[mediatype] })
    return isDone(answer) ? answer.groups : undefined
  },

  async find({ title, groupid = -1 }, page, size) {
    const query = { appid, title, groupid, mediatype, page, size }
    const answer = await api.invoke('hostWxMp', 'wechatGetMedia', query)
    return isDone(answer) ? { rows: answer.Item2, total: answer.Item1, page, size } : undefined
  },
})

/** Waits for the answer to a change of official accounts and tells whether it was done. */
export const tell = (answer: Promise<{ code: number }>): Promise<boolean> => tellOutcome(answer)

export const officialAccountChanges = (
  appid: string,
  media_type: OAMaterialType,
): MaterialChanges<OAMaterialRecord> => ({
  saveGroup: (name, id) =>
    tell(
      id
        ? api.invoke('hostWxMp', 'wechatUpdGroups', { id, name })
        : api.invoke('hostWxMp', 'wechatAddGroups', { appid, kind: groupKind[media_type], name }),
    ),

  deleteGroup: (id) => tell(api.invoke('hostWxMp', 'wechatDelGroups', { id })),

  move(rows, groupid) {
    const ids = rows.map(({ id }) => ({ id: String(id), groupid: String(groupid) }))
    return tell(api.invoke('hostWxMp', 'wechatUpdByGroupid', { ids }))
  },

  remove(rows) {
    const ids = rows.map(({ id }) => ({ id }))
    const mediaid_list = rows.map(({ media_id }) => media_id)
    return tell(api.invoke('hostWxMp', 'wechatDelMedia', { appid, ids, mediaid_list, media_type }))
  },
})

/** Stores a material, a new one without `id`. */
export const saveOfficialAccountMaterial = (
  id: number | undefined,
  material: PageArguments<(typeof operations)['wechatAddMedia']>[0],
): Promise<boolean> =>
  tell(
    id
      ? api.invoke('hostWxMp', 'wechatUpdMedia', { ...material, id: String(id) })
      : api.invoke('hostWxMp', 'wechatAddMedia', material),
  )

export const officialAccountPictures = (appid: string): PictureStore => ({
  /** One that came from WeChat has no file here: it stays as it is, and can't be stored anew. */
  async save({ id, title, groupid, file: { name = '' } }) {
    if (!id && !name) return { field: 'file', text: WechatOA_MultiLang.getLngStr('pic_tip1') }
    return saveOfficialAccountMaterial(id, {
      appid,
      media_type: picture,
      groupid: String(groupid),
      content: name,
      title,
    })
  },
})
