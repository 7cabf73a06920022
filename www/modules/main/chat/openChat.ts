import { shallowReactive } from 'vue'
import type { Session } from '@/contract/session'

/** The open conversation's record, with what only this window knows of it. */
export type OpenSession = Session & {
  /** When the visitor was last told that the agent is typing. */
  lastinputting?: number
}

/** Which conversation stands in the middle. */
export const openChat = shallowReactive({
  /** The visitor chosen in the list; the record follows when the host has answered. */
  selected: '',
  current: null as OpenSession | null,
})

export const isOpen = (visitorid: string): boolean => openChat.current?.visitorid === visitorid

/**
 * The conversation that the agent sees and means. There is none between a click in the list and its answer: what is
 * sent then would go to the visitor before.
 */
export function settledChat(): OpenSession | null {
  const { current, selected } = openChat
  return current?.visitorid === selected ? current : null
}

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
