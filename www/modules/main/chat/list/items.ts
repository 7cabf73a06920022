import { shallowReactive, shallowRef, triggerRef } from 'vue'
import type { Session } from '@/contract/session'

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

/** The items from top to bottom. The array changes in place, so that 2,000 items cost nothing with each push. */
export const listed = shallowRef<ListItem[]>([])

export const findItem = (visitorid: string): ListItem | undefined => byVisitor.get(visitorid)

export const newItem = (session: Session): ListItem =>
  shallowReactive<ListItem>({ visitorid: session.visitorid, session, entered: '', editreply: undefined })

/** Puts an item at the index that `place` gives for the other items, wherever it stood before. */
export function placeItem(item: ListItem, place: (others: readonly ListItem[]) => number): void {
  const items = listed.value
  const before = byVisitor.has(item.visitorid)
    ? items.findIndex(({ visitorid }) => visitorid === item.visitorid)
    : -1
  if (before >= 0) items.splice(before, 1)
  items.splice(place(items), 0, item)
  byVisitor.set(item.visitorid, item)
  triggerRef(listed)
}

export function dropItem(visitorid: string): void {
  if (!byVisitor.delete(visitorid)) return
  const items = listed.value
  items.splice(
    items.findIndex((item) => item.visitorid === visitorid),
    1,
  )
  triggerRef(listed)
}

/** Fills the list anew; what was typed on its former items is lost with them. */
export function fillList(items: ListItem[]): void {
  byVisitor.clear()
  for (const item of items) byVisitor.set(item.visitorid, item)
  listed.value = items
}
