import type { VisitedPage } from '@/contract/visitorRequests'
import type { SiteLook } from '@/contract/widgetLook'

/** What goes between the loader on a company's page and the chat that it shows there in a frame. */

export type FromSite =
  /**
   * The first message, and again whenever the page shows another address. `notes` are what the site was given to keep,
   * where the browser keeps nothing for the chat in its frame.
   */
  | { kind: 'page'; page: VisitedPage; notes?: string }
  /** The visitor turned to the page around the chat, or away from it. */
  | { kind: 'attention'; isHere: boolean }
  /** The visitor opened the chat, or closed it. */
  | { kind: 'window'; isOpen: boolean }
  /** The visitor closed the preview of the newest answer. */
  | { kind: 'unwanted' }
  | ({ kind: 'seen' } & SeenOnSite)

export type ToSite =
  | { kind: 'ready' }
  /** For the site to keep, since the browser doesn't. Whoever has them can read the visitor's conversation. */
  | { kind: 'keep'; notes: string }
  | { kind: 'look'; look: ShownOnSite }
  /** Nobody can begin a conversation here: the page shows nothing of the chat. */
  | { kind: 'closed' }
  /** Answers that the visitor hasn't seen, with the newest of them, unless they closed its preview. */
  | { kind: 'news'; unseen: number; name: string; text: string; close: string }
  /** The visitor turns from a card to the chat. */
  | { kind: 'open' }
  | { kind: 'shut' }
  /** The frame holds the card of a campaign, so high; 0: no longer. */
  | { kind: 'card'; height: number }
  /** Asks for `SeenOnSite`. */
  | { kind: 'look around' }
  /** The chat wants the whole page, or its own place again. */
  | { kind: 'size'; isWide: boolean }

/** What campaigns may ask for and only the page knows. */
export interface SeenOnSite {
  /** What the site tells of its visitor: `_QVTLINK("level", "3")`. */
  variables: Record<string, string>
  behaviour: ('leaving' | 'active')[]
}

export interface ShownOnSite extends SiteLook {
  colour: string
  /** Of what stands on the colour. */
  letters: string
  /** There is a conversation, or was one, to which the visitor may want to return. */
  hasTalked: boolean
  isOnline: boolean
}
