import { shallowReactive } from 'vue'
import { accessway } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { newItem, sameReceiver, type ListItem } from '../list/items'
import { foundItems } from '../list/search'

/** How many conversations one action takes. */
const MOST_SELECTED = 20

/**
 * Batch mode: a copy of the conversation list in its place, from which conversations are chosen. Those with colleagues
 * stay out, since nothing that it does is meant for them.
 */
export const batchSelect = shallowReactive({
  active: false,
  items: [] as readonly ListItem[],
  checked: new Set<string>() as ReadonlySet<string>,

  show(): void {
    const visitors = foundItems().filter(({ session }) => session.accessway !== accessway.colleague)
    const items = visitors.map(({ session }) => newItem({ ...session, unread: 0 }))
    Object.assign(batchSelect, { items, checked: new Set(), active: true })
  },

  exit: (): void => void Object.assign(batchSelect, { items: [], checked: new Set(), active: false }),

  /**
   * Keeps a copy up to date. A conversation that has ended or changed hands isn't chosen any more, since what was meant for the
   * agent's own customer would reach a colleague's.
   */
  follow(session: Session): void {
    const item = batchSelect.items.find(({ visitorid }) => visitorid === session.visitorid)
    if (!item) return
    if (!sameReceiver(item.session, session)) batchSelect.check(session.visitorid, false)
    item.session = { ...session, unread: 0 }
  },

  /** Those whom the agent may no longer see, or who have left. */
  drop(visitorids: readonly string[]): void {
    for (const visitorid of visitorids) batchSelect.check(visitorid, false)
    batchSelect.items = batchSelect.items.filter(({ visitorid }) => !visitorids.includes(visitorid))
  },

  /** Whether another one can be chosen, or all of them at once. */
  hasRoom: (): boolean => batchSelect.checked.size < MOST_SELECTED,
  hasRoomForAll: (): boolean => batchSelect.items.length <= MOST_SELECTED,

  check(visitorid: string, isWanted: boolean): void {
    const checked = new Set(batchSelect.checked)
    if (isWanted && batchSelect.hasRoom()) checked.add(visitorid)
    else if (!isWanted) checked.delete(visitorid)
    batchSelect.checked = checked
  },

  checkAll(isWanted: boolean): void {
    if (!batchSelect.hasRoomForAll()) return
    batchSelect.checked = new Set(isWanted ? batchSelect.items.map(({ visitorid }) => visitorid) : [])
  },

  /** The chosen conversations in the order of the list. */
  selected: (): Session[] =>
    batchSelect.items.flatMap(({ visitorid, session }) =>
      batchSelect.checked.has(visitorid) ? [session] : [],
    ),
})
