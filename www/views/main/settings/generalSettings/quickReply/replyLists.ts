import { shallowReactive } from 'vue'
import type { FastReply, FastReplyGroup, FastReplyPage } from '@/contract/quickReplies'
import type { Id } from '@/contract/sharedConfig'
import { sameId } from '@/www/common/ids'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import { isTight, placeNumber } from '@/www/shared/lists/sparseOrder'
import { showDone, showFailed } from '@/www/shared/prompts'

/** 1 the agent's own replies, 0 the company's. */
export type Scope = 0 | 1

export interface ShownGroup extends FastReplyGroup {
  replys: FastReply[]
}

/** One of the two lists of the page. */
interface ReplyList {
  groups: readonly ShownGroup[]
  /** The words that were searched for last. */
  key: string
  folded: ReadonlySet<number>
}

const emptyList = (): ReplyList => ({ groups: [], key: '', folded: new Set() })

/** The page's two lists, and which of them shows. */
export const replyLists = shallowReactive({ tab: 1 as Scope, 0: emptyList(), 1: emptyList() })

/** Whether a search hides some of the list: what goes whole would take them along unseen. */
export const isNarrowed = (scope: Scope): boolean => replyLists[scope].key !== ''

export const scopeOf = (owner: Id): Scope => (Number(owner) === 0 ? 0 : 1)
export const ownerOf = (scope: Scope): number => (scope === 0 ? 0 : Number(getCurrentOperatorId()))

const bySeq = <T extends { seq: number }>(list: readonly T[]) => list.toSorted((a, b) => a.seq - b.seq)

export function change(scope: Scope, changed: Partial<ReplyList>): void {
  replyLists[scope] = { ...replyLists[scope], ...changed }
}

export function changeGroup(scope: Scope, id: Id, edit: (group: ShownGroup) => ShownGroup | undefined): void {
  const groups = replyLists[scope].groups.flatMap((group) =>
    sameId(group.id, id) ? (edit(group) ?? []) : group,
  )
  change(scope, { groups })
}

function show(scope: Scope, { groups, replys }: FastReplyPage, key = ''): void {
  const own = replys.filter(({ ownerid }) => scopeOf(ownerid) === scope)
  const shown = bySeq(groups.filter(({ op }) => scopeOf(op) === scope)).map((group) => ({
    ...group,
    replys: bySeq(own.filter(({ groupid }) => sameId(groupid, group.id))),
  }))
  change(scope, { groups: key ? shown.filter(({ replys: found }) => found.length) : shown })
}

const loaded = answersInTurn<FastReplyPage | null>()

/** All replies that the agent can change; nothing when the service refused. */
export const readReplies = (): Promise<FastReplyPage | null> =>
  loaded.after(() => api.send('hostQuickReply', 'quickReplyLoad', { size: 1000, owner: -1 }))

/** All groups of a list as they are stored by now. */
export const groupsOf = async (scope: Scope) =>
  (await readReplies())?.groups.filter(({ op }) => scopeOf(op) === scope)

/** Loads both lists; false when the service could not. */
export async function loadReplies(): Promise<boolean> {
  for (const scope of [0, 1] as const) change(scope, { groups: [], key: '' })
  return (await readReplies()) !== null
}

export function loadreplySuccess(page: FastReplyPage | null): void {
  // What was searched for stays.
  if (page) for (const scope of [0, 1] as const) if (!isNarrowed(scope)) show(scope, page)
  loaded.arrive(page)
}

/** Shows what holds the words, or everything without any. */
export function search(scope: Scope, key: string): void {
  change(scope, { key })
  api.send('hostQuickReply', 'quickreplySearch', { key, owner: ownerOf(scope) })
}

/** Shows what is stored, after a change that was refused. */
export function readAgain(): void {
  for (const scope of [0, 1] as const) search(scope, replyLists[scope].key)
}

/** The answer belongs to the list that it names, whichever shows by now. */
export function searchkeySuccess(found: (FastReplyPage & { owner: number; key: string }) | null): void {
  if (!found) return showFailed()
  const scope = scopeOf(found.owner)
  if (found.key === replyLists[scope].key) show(scope, found, found.key)
}

export function fold(scope: Scope, id: number): void {
  const folded = new Set(replyLists[scope].folded)
  if (!folded.delete(id)) folded.add(id)
  change(scope, { folded })
}

export const allFolded = ({ groups, folded }: ReplyList): boolean =>
  groups.length > 0 && groups.every(({ id }) => folded.has(id))

export function foldAll(scope: Scope): void {
  const list = replyLists[scope]
  change(scope, { folded: new Set(allFolded(list) ? [] : list.groups.map(({ id }) => id)) })
}

/** A dropped item gets the number of its new place; the numbers of all others stay as they are. */
function place<Item extends { id: number; seq: number }>(items: readonly Item[], at: number): Item[] {
  return items.with(at, { ...items[at]!, seq: placeNumber(items, at) })
}

/** Lists in which a drop has used up the numbers between two items; the service then gives them new ones. */
const tight = new Set<Scope>()

export function dropGroup(scope: Scope, dropped: readonly ShownGroup[], at: number): void {
  const groups = place(dropped, at)
  change(scope, { groups })
  if (isTight(groups, at)) tight.add(scope)
  api.send('hostQuickReply', 'swapSeq', { id: groups[at]!.id, seq: Math.ceil(groups[at]!.seq) })
}

export function dropReply(scope: Scope, groupid: number, dropped: readonly FastReply[], at: number): void {
  const replys = place(dropped, at)
  changeGroup(scope, groupid, (group) => ({ ...group, replys }))
  if (isTight(replys, at)) tight.add(scope)
  api.send('hostQuickReply', 'swapSeqReply', { id: replys[at]!.id, seq: Math.ceil(replys[at]!.seq) })
}

export function movedSuccess(_record: unknown, code: number): void {
  if (code) {
    showFailed()
    return readAgain()
  }
  showDone()
  for (const scope of tight) search(scope, replyLists[scope].key)
  tight.clear()
}
