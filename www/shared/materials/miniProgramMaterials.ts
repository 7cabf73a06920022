/*
 * Lists, stores, moves and deletes the pictures, articles and cards of a mini program through the
 * `hostWeapp` operations. The material type passed in decides both the row type, by way of `Rows`,
 * and the number under which its groups are asked for and added. Reads give undefined when the
 * answer's code isn't 0; changes go through `tell`, which shows the outcome and promises whether
 * it worked.
 */
import type { miniProgramMaterials as operations } from '@/contract/hosts/materials'
import {
  weappMaterialType,
  type WeappArticle,
  type WeappCard,
  type WeappMaterialType,
  type WeappPicture,
} from '@/contract/materials'
import type { PageArguments } from '@/contract/operation'
import { api } from '@/www/common/requests/api'
import { tellOutcome } from '@/www/shared/prompts'
import type { MaterialChanges } from './materialChanges'
import type { MaterialSource } from './materialLibrary'

const { picture, article, card } = weappMaterialType
/** The numbers under which the groups of each type are kept. */
const groupKind = { [picture]: 300, [article]: 301, [card]: 302 } as const

interface Rows {
  [picture]: WeappPicture
  [article]: WeappArticle
  [card]: WeappCard
}

/** Operations for the materials of mini programs answer 0 when all is well. */
const isDone = ({ code }: { code: number }): boolean => Number(code) === 0
/**
 * Passes its own `isDone`, so that success is judged by code 0 here as in the reads above. The
 * texts are left to `tellOutcome`.
 */
const tell = (answer: Promise<{ code: number }>): Promise<boolean> => tellOutcome(answer, undefined, isDone)

/** The materials of one type that a mini program has. */
export const miniProgramMaterials = <Type extends WeappMaterialType>(
  appid: string,
  mediatype: Type,
): MaterialSource<Rows[Type]> => ({
  appid,

  async groups() {
    // Groups are asked for by kind and not by material type: pictures send 300, articles 301.
    const answer = await api.invoke('hostWeapp', 'weappGetGroups', { appid, kind: groupKind[mediatype] })
    return isDone(answer) ? answer.data.groups : undefined
  },

  // Without a chosen group -1 is sent, unlike the 0 that `mediaMaterials` sends.
  async find({ title, groupid = -1 }, page, size) {
    const query = { appid, title, groupid, mediatype, page, size }
    const answer = await api.invoke('hostWeapp', 'weappGetMedia', query)
    if (!isDone(answer)) return undefined
    // The answer is a pair: `Item1` holds the total, `Item2` the rows of this page. The cast rests
    // on the host answering with rows of the `mediatype` that was asked for.
    return { rows: answer.data.Item2 as Rows[Type][], total: answer.data.Item1, page, size }
  },
})

export const miniProgramChanges = <Type extends WeappMaterialType>(
  appid: string,
  media_type: Type,
): MaterialChanges<Rows[Type]> => ({
  saveGroup: (name, id) =>
    tell(
      id
        ? api.invoke('hostWeapp', 'weappUpdGroups', { id: String(id), name })
        : api.invoke('hostWeapp', 'weappAddGroups', { appid, kind: groupKind[media_type], name }),
    ),

  deleteGroup: (id) => tell(api.invoke('hostWeapp', 'weappDelGroups', { id: String(id) })),

  needsGroups: true,
  move(rows, groupid) {
    // Each row carries its own target group, here the same for all: rows 3 and 7 moved to group 5
    // give two entries with `groupid` 5.
    const ids = rows.map(({ id }) => ({ id: String(id), groupid }))
    return tell(api.invoke('hostWeapp', 'weappUpdByGroupid', { ids }))
  },

  remove(rows) {
    const ids = rows.map(({ id }) => ({ id }))
    // Built from the same rows in the same order as `ids`, so both lists have equal length and
    // match by position.
    const mediaid_list = rows.map(({ media_id }) => media_id)
    return tell(api.invoke('hostWeapp', 'weappDelMedia', { appid, ids, mediaid_list, media_type }))
  },
})

/** Stores a material, a new one without `id`. */
export const saveMiniProgramMaterial = (
  id: number | undefined,
  material: PageArguments<(typeof operations)['weappAddMedia']>[0],
): Promise<boolean> =>
  tell(
    id
      ? api.invoke('hostWeapp', 'weappUpdMedia', { ...material, id })
      : api.invoke('hostWeapp', 'weappAddMedia', material),
  )
