/*
 * Declares the operations on stored materials and their groups, once for official accounts and
 * once for mini programs. Both halves follow the same pattern: list, add, rename and delete
 * groups, then list, add, change, delete and move materials. They share the schemas for paging,
 * names and ids, but differ in their kinds, their fields and the arguments given to their answer
 * forms, so the entries of one half can't simply stand in for the other.
 */
import { z } from 'zod'
import { codeAndData, codeAndFields, codeOnly } from '../answers'
import {
  appletCardContent,
  audioContent,
  materialType,
  weappMaterialType,
  type MaterialGroup,
  type OAMaterialRecord,
  type WeappArticle,
  type WeappCard,
  type WeappPicture,
} from '../materials'
import { called } from '../operation'
import { jsonText, numeric, text, url } from '../schemas'

const { picture, audio, video, card } = materialType
const right = 'k46'
const appid = text(64, 1)
/** No page asks for more at once. */
const listPage = { page: z.int().min(1), size: z.int().min(1).max(100) }
const groupName = text(50, 1)
const title = text(255)

/**
 * Wider than `oaMaterial`: a video can be listed and deleted with these types, but adding or
 * changing has no branch for it.
 */
const oaTypes = z.literal([picture, audio, video, card])
const oaFields = { appid, groupid: numeric, title }
/**
 * `media_type` picks the branch, and with it what `content` must be: a plain text for a picture,
 * JSON text for audio and cards. An unlisted type is refused outright. A change adds its `id`
 * through `.and`, since a discriminated union has no `extend`.
 */
const oaMaterial = z.discriminatedUnion('media_type', [
  /** The stored name of the picture; a change without one keeps the picture. */
  z.object({ ...oaFields, media_type: z.literal(picture), content: text(255) }),
  z.object({ ...oaFields, media_type: z.literal(audio), content: jsonText(audioContent) }),
  /** With address and media id of the cover, one of the account's pictures. */
  z.object({
    ...oaFields,
    media_type: z.literal(card),
    content: jsonText(appletCardContent),
    media_id: text(64),
    url,
  }),
])
/**
 * Between 1 and 100 records, so an empty choice is refused. The `mediaid_list` sent beside it when
 * deleting has the same upper limit but may be empty.
 */
const ids = z
  .array(z.object({ id: numeric }))
  .min(1)
  .max(100)
/**
 * Each record carries its own `groupid`, so one request can move materials into different groups.
 */
const movedIds = z
  .array(z.object({ id: numeric, groupid: numeric }))
  .min(1)
  .max(100)

/** Those of `hostWxMp` for the materials of official accounts. */
export const officialAccountMaterials = {
  wechatGetGroups: called({
    takes: [z.object({ appid, kind: z.literal([200, 202, 203, 204]) })],
    answers: codeAndFields<{ groups: MaterialGroup[] }>(1),
    right,
  }),
  /** `groupid` -1: all of them. */
  wechatGetMedia: called({
    takes: [z.object({ appid, title, groupid: numeric, mediatype: oaTypes, ...listPage })],
    answers: codeAndFields<{ Item1: number; Item2: OAMaterialRecord[] }>(1),
    right,
  }),
  wechatAddGroups: called({
    takes: [z.object({ appid, kind: z.literal([200, 202, 203, 204]), name: groupName })],
    answers: codeOnly(1),
    right,
  }),
  wechatUpdGroups: called({
    takes: [z.object({ id: numeric, name: groupName })],
    answers: codeOnly(1),
    right,
  }),
  wechatDelGroups: called({ takes: [z.object({ id: numeric })], answers: codeOnly(1), right }),
  wechatAddMedia: called({ takes: [oaMaterial], answers: codeOnly(1), right }),
  wechatUpdMedia: called({
    takes: [oaMaterial.and(z.object({ id: numeric }))],
    answers: codeOnly(1),
    right,
  }),
  wechatDelMedia: called({
    takes: [z.object({ appid, ids, mediaid_list: z.array(text(64)).max(100), media_type: oaTypes })],
    answers: codeOnly(1),
    right,
  }),
  /** `groupid` 0: in no group. */
  wechatUpdByGroupid: called({ takes: [z.object({ ids: movedIds })], answers: codeOnly(1), right }),
}

/**
 * Follows `weappMaterialType` by itself, whereas a new type also needs its own branch in
 * `weappMaterial` before it can be added or changed.
 */
const weappTypes = z.literal(Object.values(weappMaterialType))
const weappKind = z.literal([300, 301, 302])
const weappFields = { appid, groupid: numeric, filename: text(255), title, url }
/**
 * An article brings `cover_url` and `digest`, while pictures and cards bring `thumb_url`; the
 * remaining fields are common.
 */
const weappMaterial = z.discriminatedUnion('media_type', [
  z.object({ ...weappFields, media_type: z.literal(weappMaterialType.picture), thumb_url: url }),
  z.object({
    ...weappFields,
    media_type: z.literal(weappMaterialType.article),
    cover_url: url,
    digest: text(10_000),
  }),
  z.object({ ...weappFields, media_type: z.literal(weappMaterialType.card), thumb_url: url }),
])
/**
 * A request asks for one `mediatype`, yet this type doesn't tie the rows to it, so a reader of
 * `Item2` has to tell the three apart.
 */
type WeappRow = WeappPicture | WeappArticle | WeappCard

/** Those of `hostWeapp` for the materials of mini programs. */
export const miniProgramMaterials = {
  weappGetGroups: called({
    takes: [z.object({ appid, kind: weappKind })],
    answers: codeAndData<{ groups: MaterialGroup[] }>(),
    right,
  }),
  weappGetMedia: called({
    takes: [z.object({ appid, title, groupid: numeric, mediatype: weappTypes, ...listPage })],
    answers: codeAndData<{ Item1: number; Item2: WeappRow[] }>(),
    right,
  }),
  weappAddGroups: called({
    takes: [z.object({ appid, kind: weappKind, name: groupName })],
    answers: codeOnly(),
    right,
  }),
  weappUpdGroups: called({ takes: [z.object({ id: numeric, name: groupName })], answers: codeOnly(), right }),
  weappDelGroups: called({ takes: [z.object({ id: numeric })], answers: codeOnly(), right }),
  weappAddMedia: called({ takes: [weappMaterial], answers: codeOnly(), right }),
  weappUpdMedia: called({
    takes: [weappMaterial.and(z.object({ id: numeric }))],
    answers: codeOnly(),
    right,
  }),
  weappDelMedia: called({
    takes: [z.object({ appid, ids, mediaid_list: z.array(text(64)).max(100), media_type: weappTypes })],
    answers: codeOnly(),
    right,
  }),
  weappUpdByGroupid: called({ takes: [z.object({ ids: movedIds })], answers: codeOnly(), right }),
}
