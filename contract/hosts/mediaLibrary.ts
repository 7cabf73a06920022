import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { mediaType, type MaterialGroup, type MediaItem } from '../materials'
import { passed } from '../passing'
import { numeric, text, url } from '../schemas'

const right = 'k46'
const appid = text(64, 1)
const contenttype = numeric.pipe(z.literal(Object.values(mediaType)))
/** "3,5,8". */
const ids = text(2_000).regex(/^\d{1,15}(,\d{1,15})*$/)
const media = {
  appid,
  contenttype,
  /** 0: in no group. */
  groupid: numeric,
  content: url.min(1),
  title: text(255, 1),
}

/**
 * Requests of `hostLine` for the pictures and videos of LINE accounts and Messenger pages, and for the pictures of Douyin
 * accounts. All of them share their groups.
 */
export const mediaLibrary = {
  'post mediagroups': passed({
    takes: [z.object({ appid })],
    answers: errorCodeAndData<{ groups: MaterialGroup[] }>(),
    right,
  }),
  /** A new group without `id`. */
  'post savemediagroup': passed({
    takes: [
      z.object({
        id: numeric.optional(),
        name: text(50)
          .transform((name) => name.trim())
          .pipe(text(50, 1)),
      }),
    ],
    right,
  }),
  /** Refused with 1028 as long as the group holds anything. */
  'post delmediagroup': passed({ takes: [z.object({ id: numeric })], right }),
  /** `groupid` 0: those of all groups. */
  'post medialist': passed({
    takes: [
      z.object({
        appid,
        contenttype,
        groupid: numeric,
        title: text(100).transform((title) => title.trim()),
        page: numeric.pipe(z.int().min(1)),
        size: numeric.pipe(z.int().min(1).max(100)),
      }),
    ],
    answers: errorCodeAndData<{ list: MediaItem[]; count: number }>(),
    right,
  }),
  'post addmedia': passed({ takes: [z.object({ ...media, thumburl: url.optional() })], right }),
  'post editmedia': passed({ takes: [z.object({ ...media, id: numeric })], right }),
  'post deletemedia': passed({ takes: [z.object({ appid, contenttype, ids })], right }),
  'post movemedia': passed({ takes: [z.object({ appid, contenttype, ids, groupid: numeric })], right }),
}
