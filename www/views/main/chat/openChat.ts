import { computed, shallowReactive } from 'vue'
import { accessway } from '@/contract/enums'
import type { Session } from '@/contract/session'

/** The open conversation's record, with what only this window knows of it. */
export type OpenSession = Session & {
  /** When the visitor was last told that the agent is typing. */
  lastinputting?: number
}

/** Which conversation stands in the middle: the one chosen in the list, from the click on. */
export const openChat = shallowReactive({
  selected: '',
  current: null as OpenSession | null,
  /** Its messages are on their way. */
  loading: false,
  /** The one that was open has left the lists, though the agent hadn't closed it. */
  isLost: false,
  /** What the agent was writing there. */
  unsent: '',
})

/** Between colleagues there is no customer, so what belongs to customers isn't offered. */
export const isWithColleague = computed(() => openChat.current?.accessway === accessway.colleague)

export const isOpen = (visitorid: string): boolean => openChat.current?.visitorid === visitorid

/** Takes a newer record of the open visitor; what the visitor has read never becomes unread again. */
export function replaceCurrent(session: Session): void {
  const { current } = openChat
  if (current?.visitorid !== session.visitorid) return
  openChat.current = {
    ...session,
    lastinputting: current.lastinputting,
    maxseqid: Math.max(current.maxseqid, session.maxseqid),
  }
}
