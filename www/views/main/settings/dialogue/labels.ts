/*
 * Keeps the groups of conversation labels that show, and sends changes to them to the host. A
 * request goes out by `send`, its code comes back through one of the exported callbacks, and
 * `finish` then tells the outcome and loads everything again. What shows after a change is thus
 * what the service holds, whether it took the change or not.
 */
import { shallowReactive } from 'vue'
import { longestName, type SessionTag, type SessionTagGroup, type SessionTags } from '@/contract/sessionTags'
import { Settings_dialogueLables_MultiLang } from '@/www/i18n/main/settings/dialogue/dialoguelables'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { showDone, showFailed } from '@/www/shared/prompts'

/** A group with its labels, both in their order. */
export interface LabelGroup extends SessionTagGroup {
  tags: SessionTag[]
}

/**
 * Only replacing `groups` is noticed by views; a change inside a group or its `tags` would not
 * redraw anything.
 */
export const labels = shallowReactive({ groups: [] as readonly LabelGroup[] })

const bySeq = <T extends { seq: number }>(list: readonly T[]) => list.toSorted((a, b) => a.seq - b.seq)

/**
 * Nests the flat list of labels under their groups by `pid`. A label whose `pid` matches no group
 * does not show, and a missing list counts as empty.
 */
export function show({ group = [], tags = [] }: Partial<SessionTags>): void {
  labels.groups = bySeq(group).map((one) => ({
    ...one,
    tags: bySeq(tags.filter(({ pid }) => pid === one.id)),
  }))
}

const loaded = answersInTurn<boolean>()
/**
 * Groups and labels share this queue, because both kinds of save name `saveCallback` for their
 * answer.
 */
const saved = answersInTurn<number>()
const deleted = answersInTurn<number>()
const arranged = answersInTurn<number>()

export const loadLabels = (): Promise<boolean> =>
  loaded.after(() => api.send('hostDialogueLables', 'sesstionTagsGetApi'))

export function initCallback(code: number, tags: SessionTags | null): void {
  // A good answer without data empties the list, while a failed one leaves the groups that show.
  if (code === 0) show(tags ?? {})
  loaded.arrive(code === 0)
}
export const saveCallback = saved.arrive
export const delcallback = deleted.arrive
export const seqCallback = arranged.arrive

/** Tells what became of a change, and shows what is stored now. */
async function finish(answer: Promise<number>): Promise<boolean> {
  const isDone = (await answer) === 0
  if (isDone) showDone()
  else showFailed()
  // This runs after a failure too, since `arrange` has already put the new order on show and only
  // a fresh load can take it back.
  await loadLabels()
  return isDone
}

/** The place behind the last of a list. */
const nextSeq = (list: readonly { seq: number }[]) => Math.trunc(list.at(-1)?.seq ?? 0) + 1

const refuseName = (most: number): Refusal => ({
  field: 'name',
  text: Settings_dialogueLables_MultiLang.getLngStr('lables_6', most),
})

/** Stores a group; one without an id is new. */
export async function saveGroup({
  id,
  name: typed,
}: Pick<SessionTagGroup, 'id' | 'name'>): Promise<boolean | Refusal> {
  const name = typed.trim()
  // A name of nothing but blanks is refused here, before any request goes out; the refusal text
  // gets the greatest length as its argument.
  if (!name) return refuseName(longestName.group)
  // Only a new group gets a place: behind a last `seq` of 7.5 it gets 8, and in an empty list 1.
  // An edited one is sent without `seq`.
  const param = { id: String(id), pid: 0, name, ...(!id && { seq: nextSeq(labels.groups) }) }
  const request = { method: 'group/save', param, callback: 'saveCallback' } as const
  return finish(saved.after(() => api.send('hostDialogueLables', 'sesstionTagsSetApi', request)))
}

export type LabelDraft = Pick<SessionTag, 'id' | 'pid' | 'name' | 'op'>

/** Stores a label; one without an id is new. */
export async function saveTag({ id, pid, name: typed, op }: LabelDraft): Promise<boolean | Refusal> {
  const name = typed.trim()
  if (!name) return refuseName(longestName.tag)
  // The place of a new label counts within its own group; if that group is not in the list, it
  // starts at 1.
  const others = labels.groups.find((group) => group.id === pid)?.tags ?? []
  const param = { id: String(id), pid: String(pid), name, op, ...(!id && { seq: nextSeq(others) }) }
  const request = { method: 'tags/save', param, callback: 'saveCallback' } as const
  return finish(saved.after(() => api.send('hostDialogueLables', 'sesstionTagsSetApi', request)))
}

export function remove(method: 'group/delete' | 'tags/delete', id: number): void {
  const request = { method, param: { id: String(id) }, callback: 'delcallback' } as const
  void finish(deleted.after(() => api.send('hostDialogueLables', 'sesstionTagsSetApi', request)))
}

/** Stores the order that shows, after each drop. */
export function arrange(groups: readonly LabelGroup[]): void {
  // The new order shows before the service has answered.
  labels.groups = groups
  const idsOf = (list: readonly { id: number }[]) => list.map(({ id }) => id).join(',')
  // Groups without labels are left out, so that no empty piece stands between the bars. Group 4
  // with labels 7 and 9, an empty group 5 and group 6 with label 8 give gids "4,5,6" and ids
  // "7,9|8".
  const lists = groups.filter(({ tags }) => tags.length).map(({ tags }) => idsOf(tags))
  const param = { gids: idsOf(groups), ids: lists.join('|') }
  const request = { method: 'seq', param, callback: 'seqCallback' } as const
  void finish(arranged.after(() => api.send('hostDialogueLables', 'sesstionTagsSetApi', request)))
}
