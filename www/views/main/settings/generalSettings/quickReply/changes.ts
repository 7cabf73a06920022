/*
 * Saves groups of quick replies, deletes groups and replies, and takes in the answers to these
 * requests and to the editor's saves. Requests leave with `api.send`; the host answers by calling
 * the exported callbacks, which update the lists in `replyLists.ts` and then or before that
 * release whoever waits. Group dialogs wait on `groupSaved`, the reply editor on `replySaved`.
 * Single deletions show at once and are read back after a failure, while clearing a whole scope
 * waits for the answer.
 */
import { enumErrorCode } from '@/contract/enums'
import type { FastReply, FastReplyGroup } from '@/contract/quickReplies'
import { Settings_quickReply_MultiLang } from '@/www/i18n/main/settings/generalSettings/quickReply'
import { sameId } from '@/www/common/ids'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { showConfirm, showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { replySaved } from './editor'
import {
  change,
  changeGroup,
  ownerOf,
  readAgain,
  replyLists,
  scopeOf,
  type Scope,
  type ShownGroup,
} from './replyLists'

const { getLngStr } = Settings_quickReply_MultiLang

/** Tells the outcome; true when the change was stored. */
function isDone(code: number): boolean {
  if (code) showFailed()
  else showDone()
  return !code
}

/**
 * Carries a refusal as well as true or false, so that a name the service turns down can be shown
 * at its field like one refused here.
 */
const groupSaved = answersInTurn<boolean | Refusal>()
const taken = (): Refusal => ({ field: 'name', text: getLngStr('quickreply_43') })

/** Adds a group, or with the id of one gives it another name. */
export async function saveGroup(scope: Scope, id: number, typed: string): Promise<boolean | Refusal> {
  const name = typed.trim()
  if (!name) return { field: 'name', text: getLngStr('quickreply_groupnull') }
  // Compares the trimmed name exactly, so "Sales" and "sales" count as different. A rename skips
  // this test.
  if (!id && replyLists[scope].groups.some((group) => group.name === name)) return taken()
  const operation = id ? 'quickreplyUpdGroups' : 'quickreplyAddGroups'
  return groupSaved.after(() => api.send('hostQuickReply', operation, { id, owner: ownerOf(scope), name }))
}

/**
 * A `data_error` is taken as a name in use: it goes to the dialog as a refusal, with no general
 * failure message and no change to the list.
 */
export function addreplygroupSuccess(group: FastReplyGroup | null, code: number): void {
  // A search can hide the group that has the name.
  if (code === enumErrorCode.data_error) return groupSaved.arrive(taken())
  if (isDone(code) && group) {
    const scope = scopeOf(group.op)
    // The empty `replys` is needed because other code spreads and filters that array without
    // testing for it.
    change(scope, { groups: [...replyLists[scope].groups, { ...group, replys: [] }] })
  }
  // Comes after the change, so the group is in the list by the time the dialog goes on.
  groupSaved.arrive(!code)
}

export function updreplygroupSuccess(changed: FastReplyGroup | null, code: number): void {
  // Takes over just the name; the replies already in the shown group stay.
  if (isDone(code) && changed)
    changeGroup(scopeOf(changed.op), changed.id, (group) => ({ ...group, name: changed.name }))
  groupSaved.arrive(!code)
}

export function deleteGroup(scope: Scope, { id }: ShownGroup): void {
  showConfirm('', getLngStr('quickreply_39'), () => {
    // Returning undefined takes the group out of the list. The answer comes to `deleted`.
    changeGroup(scope, id, () => undefined)
    api.send('hostQuickReply', 'quickreplyDelGroups', { id })
  })
}

/**
 * The full list gets a tip of its own, and `isDone` is then skipped so that a second message does
 * not follow.
 */
export function addQuickReplySuccess(reply: FastReply | null, code: number): void {
  // Colleagues may have added some since the editor opened.
  const isFull = code === enumErrorCode.limit_error
  if (isFull) showErrorTip(getLngStr('quickreply_full'))
  const done = !isFull && isDone(code)
  // Must come before the return below. `saveReply` keeps `editor.saving` set until this arrives,
  // and while it is set every further save ends at once.
  replySaved.arrive(done)
  if (!done || !reply) return
  changeGroup(scopeOf(reply.ownerid), reply.groupid, (group) => ({
    ...group,
    replys: [...group.replys, reply],
  }))
}

export function updQuickReplySuccess(reply: FastReply | null, code: number): void {
  const done = isDone(code)
  // Released for failures too, so the editor can be used again; it closes on true alone.
  replySaved.arrive(done)
  if (!done || !reply) return
  // The group is found by the `groupid` in the answer, and the reply keeps its position there.
  changeGroup(scopeOf(reply.ownerid), reply.groupid, (group) => ({
    ...group,
    replys: group.replys.map((other) => (sameId(other.id, reply.id) ? reply : other)),
  }))
}

export function deleteReply(scope: Scope, reply: FastReply): void {
  showConfirm('', getLngStr('quickreply_38'), () => {
    // Matches by id, since the object in the list may have been replaced after an edit.
    changeGroup(scope, reply.groupid, (group) => ({
      ...group,
      replys: group.replys.filter((other) => other.id !== reply.id),
    }))
    api.send('hostQuickReply', 'deleteQuickReply', { groupid: reply.groupid, ids: [reply.id] })
  })
}

export function clearScope(scope: Scope): void {
  showConfirm('', getLngStr('quickreply_34'), () => {
    // Sends the ids of the groups held at the moment of confirming. They stay in view until
    // `delAllQuickReplySuccess` empties the scope.
    const ids = replyLists[scope].groups.map(({ id }) => id)
    api.send('hostQuickReply', 'delAllQuickReply', { op: scope, ids })
  })
}

export function delAllQuickReplySuccess(scope: Scope | null, code: number): void {
  if (isDone(code) && scope !== null) change(scope, { groups: [] })
}

/** The entries are gone since the agent confirmed; those that could not be deleted come back. */
export function deleted(_record: unknown, code: number): void {
  // Answers for both groups and single replies. A success needs no change to the lists, so the
  // record is ignored.
  if (!isDone(code)) readAgain()
}
