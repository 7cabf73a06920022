import { shallowRef } from 'vue'
import type { Session } from '@/contract/session'
import { calmRef, drawNow } from '@/www/common/calmRef'
import { openChat } from '../openChat'

/** A visitor in the conversation list. */
export interface ListItem {
  readonly visitorid: string
  /** Replaced whole by newer records. */
  session: Session
}

const byVisitor = new Map<string, ListItem>()

/** The items from top to bottom; each change gives a new array. */
export const listed = calmRef<readonly ListItem[]>([])

/** Counts how often another list was chosen: each begins at its top. */
export const listsChosen = shallowRef(0)

export const findItem = (visitorid: string): ListItem | undefined => byVisitor.get(visitorid)

export function newItem(session: Session): ListItem {
  const record = calmRef(session)
  return {
    visitorid: session.visitorid,
    get session() {
      return record.value
    },
    set session(newer) {
      record.value = newer
    },
  }
}

/** Whether a conversation is still in the same state and with the same agent. */
export const sameReceiver = (a: Session, b: Session): boolean =>
  a.status === b.status &&
  a.currentoperatorid === b.currentoperatorid &&
  a.currentoperatortype === b.currentoperatortype

const without = (item: ListItem) => listed.value.filter((other) => other !== item)

/** Puts an item at the index that `place` gives among the other items, wherever it stood before. */
export function placeItem(item: ListItem, place: (others: readonly ListItem[]) => number): void {
  const others = byVisitor.has(item.visitorid) ? without(item) : listed.value
  byVisitor.set(item.visitorid, item)
  listed.value = others.toSpliced(place(others), 0, item)
}

/** Where the open conversation stood when it left the list. */
let left = { visitorid: '', index: 0 }

export function dropItem(visitorid: string): void {
  const item = findItem(visitorid)
  if (!item) return
  if (visitorid === openChat.selected) left = { visitorid, index: listed.value.indexOf(item) }
  byVisitor.delete(visitorid)
  listed.value = without(item)
}

/** What stands above and below the open conversation, or its place if it has left the list; nothing without one. */
export function aroundOpen(): { above: readonly ListItem[]; below: readonly ListItem[] } | undefined {
  const { selected } = openChat
  const item = findItem(selected)
  if (!selected || (!item && left.visitorid !== selected)) return undefined
  const index = item ? listed.value.indexOf(item) : left.index
  return { above: listed.value.slice(0, index), below: listed.value.slice(item ? index + 1 : index) }
}

/** Fills the list anew. */
export function fillList(items: readonly ListItem[]): void {
  byVisitor.clear()
  for (const item of items) byVisitor.set(item.visitorid, item)
  listed.value = items
  drawNow()
}
