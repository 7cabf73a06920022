import type { LeaveSession } from '@/contract/leaveMessages'
import { badges } from '@/www/views/main/frame/badges'
import { showLoadFailed } from '@/www/shared/prompts'
import { api } from '@/www/common/requests/api'
import { batch, leaveBatch, tick } from './batch'
import {
  chatWinSet,
  closeLeft,
  conversation,
  getCurrSesstion,
  getLeaveMessage,
  openLeft,
} from './conversation'
import { fillForm, filterForm, leaveFilters, resetForm, type LeaveCondition } from './filterForm'
import { InitList, refreshList, resetList, updateSession } from './leaveList'
import { mark, menu, resetMenu, type SavedView, type View } from './menu'
import { forgetRecords, loadPanels, resetPanels } from './panels'
import { beginReply } from './replying'
import type { FilterEntry } from '@/www/shared/lists/savedFilters'

// What the agent does on the screen as a whole.

/** The screen begins anew each time it is opened. */
export function start(): void {
  resetMenu()
  resetList()
  resetForm()
  leaveBatch()
  closeLeft()
  resetPanels()
  api.send('hostLeave', 'getLeaveMsgFilter', { callback: 'JSLeave.leaveMsgFilterCallback' })
  api.send('hostLeave', 'leaveLoadFastReply')
}

export function leaveMsgFilterCallback(result: { msgcount: number } | null, error: unknown): void {
  if (error || !result) return showLoadFailed()
  badges.leavemsg = result.msgcount
  leaveFilters.load()
  InitList()
}

export function chooseView(view: View): void {
  leaveBatch()
  closeLeft()
  mark(view)
  InitList()
}

export function applySaved({ id }: { id: SavedView }): void {
  batch.ticked = []
  mark(id)
  InitList()
}

export function turnOrder(): void {
  menu.newestFirst = !menu.newestFirst
  InitList()
}

/** Shows the filter panel in place of the list, or the list again as it was. */
export function toggleFilter(): void {
  if (menu.filtering) return closeFilter()
  // What is applied stays in the panel.
  if (!menu.applied) resetForm()
  leaveFilters.applied = undefined
  Object.assign(menu, { filtering: true, marked: undefined })
}

function closeFilter(): void {
  if (!menu.applied) return mark(menu.last)
  Object.assign(filterForm, menu.applied)
  menu.filtering = false
}

/** Opens the panel with a saved filter, which can then be saved anew. */
export function editSaved({ id, value }: FilterEntry<LeaveCondition[]>): void {
  fillForm(value)
  leaveFilters.applied = id
  Object.assign(menu, { filtering: true, marked: undefined })
}

export function applyFilter(): void {
  batch.ticked = []
  Object.assign(menu, { filtering: false, applied: { ...filterForm } })
  closeLeft()
  InitList()
}

/** A click on an item of the list; among several that are being chosen it ticks the item as well. */
export function choose(item: LeaveSession): void {
  if (batch.on) tick(item.sessionid)
  open(item)
}

function open(item: LeaveSession): void {
  openLeft(item)
  beginReply(item)
  loadPanels()
}

/** What was pushed meanwhile is lost: the list and the open message are read again. */
export function newsMissed(): void {
  refreshList()
  const { item } = conversation
  if (!item) return
  getLeaveMessage(item.sessionid)
  getCurrSesstion(item.sessionid)
  forgetRecords()
}

/** A left message is new or has changed, here or in another window. */
export function follow(left: LeaveSession): void {
  updateSession(left)
  if (conversation.item?.id !== left.id) return
  chatWinSet(left)
  getLeaveMessage(left.sessionid)
  getCurrSesstion(left.sessionid)
}
