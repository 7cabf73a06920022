import { shallowReactive } from 'vue'
import type { GroupRule, SessionTab, UnreadCount } from '@/contract/session'
import { foldBelow } from '../columns'
import { customGroups } from './customGroups'

export type ListType = Exclude<SessionTab, 'diy'>

export const listTypes: readonly ListType[] = [
  'myChat',
  'colleagueChat',
  'aiChat',
  'wait',
  'myGroup',
  'allChat',
]

/** Which conversations the list shows, and what the strip beside it tells of the others. */
export const navBar = shallowReactive({
  type: 'myChat' as SessionTab,
  /** The agent's own group when the type is `diy`. */
  groupid: '',
  collapsed: false,
  counts: {} as Partial<Record<SessionTab, UnreadCount>>,
})

// The list needs the room.
foldBelow(1_280, (isNarrow) => (navBar.collapsed = isNarrow))

/** The rules of the active group; none for the other lists, and for a group that no longer exists. */
export function activeRules(): GroupRule[] | undefined {
  if (navBar.type !== 'diy') return undefined
  return customGroups.value.find(({ id }) => id === navBar.groupid)?.rules
}
