import type { Message, MessageContents } from '@/contract/message'
import type { By } from './acts/by'

interface InSession {
  visitorid: string
  sessionid: string
}

/** What a visitor sees of the agents' side that is no new message. */
export type VisitorNews =
  | { kind: 'typing'; agentid: number; typing: boolean }
  | { kind: 'read' }
  | { kind: 'edited'; message: Message }
  | { kind: 'recalled'; msgid: string }
  /** The channel didn't take a message of this form; customers never hear of it, but who tries the channel does. */
  | { kind: 'refused'; contenttype: number; code: number }

/** What happens in conversations, in the order in which it mostly does. */
export interface ChatEvents {
  /** A visitor opened a page with the chat; `isNew` when a visit began with it. */
  came: InSession & { isNew: boolean }
  /** A visitor has the chat itself before them: its own page, or its window on a site. */
  opened: InSession
  /** A visitor of a site opened a page; `before` is the address of the one before it in the same visit. */
  pageOpened: InSession & { url: string; before: string }
  /** A conversation was asked for by the visitor, or begun by an agent. */
  begun: InSession & { by?: By }
  /** Nobody is free: the visitor waits, for the first time or again. */
  queued: InSession
  /**
   * Nobody takes the conversation: the visitor is asked to leave a message. `after` is the conversation that ended for
   * it, or before anybody had answered: what the visitor wanted there still waits.
   */
  unserved: InSession & { after?: string }
  /** Somebody serves the visitor from now on; `isFirst` in this conversation. `isWelcome`: it begins with a word to them. */
  accepted: InSession & { by: By; isFirst: boolean; isWelcome: boolean }
  /** Who gets it has it by then. */
  transferred: InSession & { by: By; from: By; to: By }
  /** A visitor writes in a running conversation, and not for the last time. Who goes on with it can change before they are heard. */
  resumes: InSession
  /** A visitor's message is about to be stored, as agents will read it. */
  writes: Pick<InSession, 'visitorid'> & Pick<Message, 'content' | 'receiver'> & { contenttype: number }
  /** A message or event that the visitor may see. Look at its type and sender before you answer: it may be yours. */
  message: InSession & {
    message: Message
    /** What the visitor wrote, where agents read stars. Nothing of it may reach them. */
    original?: Message
    /** The work order in which an agent wrote it, and not in the conversation. */
    workorderid?: number
    /** When that came which an agent answers with it, where that isn't what the visitor wrote last. */
    about?: number
  }
  /** The company has written to somebody who wasn't waiting for it: what was asked before is asked no more. */
  reachedOut: InSession
  news: InSession & { news: VisitorNews }
  tagged: InSession & { by: By; tagid: number; isOn: boolean }
  rated: InSession & { rating: MessageContents['score'] }
  /** Agents or the service have blocked the visitor, or let them write again. */
  blocked: InSession
  /** `endtype` is the message type that ended it; `by` the service also where the visitor did. */
  ended: InSession & { by: By; endtype: number; chatendtype: number }
  /** The visitor closed the last page. */
  left: InSession
}
