import { z } from 'zod'
import { bareCode, codeThenData } from '../answers'
import { sent } from '../operation'
import { numeric, text } from '../schemas'
import { longestName, type SessionTags } from '../sessionTags'

const name = (most: number) => z.string().trim().min(1).max(most)
/** Only new ones bring their place. */
const seq = z.number().positive().optional()
const colour = z.string().regex(/^#[\da-f]{6}$/i)

/** A change of the labels. The id 0 makes a new one. */
const change = z.discriminatedUnion('method', [
  z.object({
    method: z.literal('group/save'),
    param: z.object({ id: numeric, name: name(longestName.group), seq }),
  }),
  z.object({
    method: z.literal('tags/save'),
    param: z.object({ id: numeric, pid: numeric, name: name(longestName.tag), op: colour, seq }),
  }),
  z.object({ method: z.literal('group/delete'), param: z.object({ id: numeric }) }),
  z.object({ method: z.literal('tags/delete'), param: z.object({ id: numeric }) }),
  /** The groups' ids joined by ",", and so the labels of each group that has some; "|" parts these lists. */
  z.object({ method: z.literal('seq'), param: z.object({ gids: text(), ids: text(100_000) }) }),
])
export type SessionTagChange = z.output<typeof change>

const right = 'k52'

export const hostDialogueLables = {
  sesstionTagsGetApi: sent({
    callback: 'JSDialogueLables.initCallback',
    answers: codeThenData<SessionTags>(),
    right,
  }),
  sesstionTagsSetApi: sent({
    callback: 'JSDialogueLables.*',
    takes: [change],
    answers: bareCode(),
    right,
  }),
}
