import type { Session } from '@/contract/session'
import { calmRef, drawNow } from '@/www/modules/common/calmRef'

/** A message that the agent answers or writes anew, as the banner above the text box shows it. */
export interface EditReply {
  act: 'reply' | 'edit'
  msgid: string
  content: string
}

/** A visitor in the conversation list, with what was typed but not sent. It is lost with the item. */
export interface ListItem {
  readonly visitorid: string
  /** Replaced whole by newer records. */
  session: Session
  entered: string
  editreply?: EditReply
}

const byVisitor = new Map<string, ListItem>()

/** The items from top to bottom; each change gives a new array. */
export const listed = calmRef<readonly ListItem[]>([])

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
    entered: '',
  }
}

const without = (item: ListItem) => listed.value.filter((other) => other !== item)

/** Puts an item at the index that `place` gives among the other items, wherever it stood before. */
export function placeItem(item: ListItem, place: (others: readonly ListItem[]) => number): void {
  const others = byVisitor.has(item.visitorid) ? without(item) : listed.value
  byVisitor.set(item.visitorid, item)
  listed.value = others.toSpliced(place(others), 0, item)
}

export function dropItem(visitorid: string): void {
  const item = findItem(visitorid)
  if (!item) return
  byVisitor.delete(visitorid)
  listed.value = without(item)
}

/** Fills the list anew; what was typed on its former items is lost with them. */
export function fillList(items: readonly ListItem[]): void {
  byVisitor.clear()
  for (const item of items) byVisitor.set(item.visitorid, item)
  listed.value = items
  drawNow()
}
