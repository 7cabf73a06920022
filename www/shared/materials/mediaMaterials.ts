/*
 * Reads and changes the pictures and videos kept under one appid through the `hostLine`
 * operations. One part lists them by page and group, another moves and deletes them and edits
 * their groups, and the rest store single pictures and videos. An `error_code` of 0 means success:
 * reads turn another code into undefined, while changes hand the pending answer and two texts to
 * `tellOutcome` and pass on the boolean it promises.
 */
import { mediaType, type MediaItem, type MediaType } from '@/contract/materials'
import { Main_MultiLang } from '@/www/i18n/main'
import { Media_MultiLang } from '@/www/i18n/main/channels/media'
import { api } from '@/www/common/requests/api'
import { tellOutcome } from '@/www/shared/prompts'
import type { MaterialChanges } from './materialChanges'
import type { PictureStore } from './materialDraft'
import type { MaterialSource } from './materialLibrary'

const GROUP_IS_FULL = 1028

const { getLngStr } = Media_MultiLang

interface Answer {
  error_code: number
}
const isDone = ({ error_code }: Answer): boolean => error_code === 0
const tell = (answer: Promise<Answer>, done: string, failed: string): Promise<boolean> =>
  tellOutcome(answer, [done, failed])
const tellSaved = (answer: Promise<Answer>): Promise<boolean> =>
  tell(answer, Main_MultiLang.getLngStr('save_successful'), Main_MultiLang.getLngStr('save_failed'))

/** Lists and pickers know the file of every material as `url`. */
type MediaRow = MediaItem & { url: string }

/** The pictures or videos of a LINE account or Messenger page. */
export function mediaMaterials(appid: string, contenttype: MediaType): MaterialSource<MediaRow> {
  const isVideo = contenttype === mediaType.video
  // Shared by `find` and `count`. An answer with another code than 0 becomes undefined, but a
  // rejected request still rejects for the caller.
  const ask = async (groupid: number, title: string, page: number, size: number) => {
    const query = { appid, contenttype, groupid, title, page, size }
    const answer = await api.invoke('hostLine', 'post medialist', query)
    return isDone(answer) ? answer.data : undefined
  }
  return {
    appid,
    // A function, so the texts are looked up when a failure is to be told and not when the source
    // is made.
    failures: () => ({
      groups: getLngStr('groups_failed'),
      materials: getLngStr(isVideo ? 'videos_failed' : 'pictures_failed'),
    }),

    async groups() {
      const answer = await api.invoke('hostLine', 'post mediagroups', { appid })
      return isDone(answer) ? answer.data.groups : undefined
    },

    async find({ title, groupid = 0 }, page, size) {
      const found = await ask(groupid, title, page, size)
      // Gives undefined after a failed request but an empty array for an empty page, which is
      // truthy, so "nothing found" still returns a result with its total. It also means that
      // `found` is set wherever `rows` is.
      const rows = found?.list.map((item) => ({ ...item, url: item.content }))
      return rows && { rows, total: found!.count, page, size }
    },

    // Asks for page 1 with a single row, since just the total in `count` is of interest. A refused
    // request counts as 0.
    count: async (groupid = 0) => (await ask(groupid, '', 1, 1))?.count ?? 0,
  }
}

export function mediaChanges(appid: string, contenttype: MediaType): MaterialChanges<MediaRow> {
  // Names the rows for moving and deleting: ids 3 and 7 go out as the one string "3,7".
  const chosen = (rows: readonly MediaItem[]) => ({
    appid,
    contenttype,
    ids: rows.map(({ id }) => id).join(','),
  })
  return {
    questions: {
      group: getLngStr('delete_one'),
      one: getLngStr('delete_one'),
      several: getLngStr(contenttype === mediaType.video ? 'delete_all' : 'delete_chosen'),
    },

    saveGroup: (name, id) => tellSaved(api.invoke('hostLine', 'post savemediagroup', { name, id })),

    async deleteGroup(id) {
      const answer = api.invoke('hostLine', 'post delmediagroup', { id })
      // Looks at the answer first to choose the text for a failure. A rejection becomes false
      // here, so that it reaches `tell` below instead of ending this method early. Both use the
      // same promise, so the group is deleted with one request.
      const isFull = await answer.then(
        ({ error_code }) => error_code === GROUP_IS_FULL,
        () => false,
      )
      return tell(answer, getLngStr('deleted'), getLngStr(isFull ? 'group_full' : 'delete_failed'))
    },

    move(rows, groupid) {
      const answer = api.invoke('hostLine', 'post movemedia', { ...chosen(rows), groupid })
      return tell(answer, getLngStr('moved'), getLngStr('move_failed'))
    },

    remove(rows) {
      const answer = api.invoke('hostLine', 'post deletemedia', chosen(rows))
      return tell(answer, getLngStr('deleted'), getLngStr('delete_failed'))
    },
  }
}

type Media = Pick<MediaItem, 'appid' | 'groupid' | 'content' | 'title'>

export const mediaPictures = (appid: string): PictureStore => ({
  takesName: true,
  noName: getLngStr('name_missing'),
  save({ id, title, groupid, file }) {
    const media = { appid, groupid, content: file.url, title, contenttype: mediaType.picture }
    // An `id` of 0 or undefined adds a new picture; any other edits the one that has it.
    return tellSaved(
      id
        ? api.invoke('hostLine', 'post editmedia', { ...media, id })
        : api.invoke('hostLine', 'post addmedia', media),
    )
  },
})

export function addVideo(video: Media & { thumburl?: string }): Promise<boolean> {
  // `contenttype` comes after the spread, so a value carried along in `video` can't replace it.
  const answer = api.invoke('hostLine', 'post addmedia', { ...video, contenttype: mediaType.video })
  return tell(answer, Main_MultiLang.getLngStr('string93'), Main_MultiLang.getLngStr('string91'))
}
