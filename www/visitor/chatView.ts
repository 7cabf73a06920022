import type {
  ChatState,
  MessagePage,
  ShownEvent,
  ShownMessage,
  ToVisitorPage,
  VisitorFeatures,
  WidgetLook,
} from '@/contract/visitorLink'
import type { SentBody } from '@/contract/visitorRequests'

/** What the page shows of a conversation. */
interface ChatView {
  connection: 'new' | 'open' | 'lost'
  company: string
  look?: WidgetLook
  /** Nobody can begin a conversation here. */
  closed: boolean
  /** How long a first answer usually takes. */
  minutes?: number
  state: ChatState
  features?: VisitorFeatures
  /** Oldest first. */
  messages: ShownMessage[]
  /** Whether there are earlier ones to load. */
  more: boolean
  /** They come when the visitor asks for them, not by scrolling. */
  waits: boolean
  isLoading: boolean
  /** The newest of the visitor's own messages that an agent has read. */
  read: number
  isTyping: boolean
  /** Questions like what the visitor types. */
  suggested: string[]
  /** News that came since the visitor last looked. */
  unseen: number
  /** A filled-in form that wasn't taken, and why: what the company asks may have changed meanwhile. */
  returned?: SentBody & { failure: number }
  /** Why nothing came of what the visitor has just pressed. */
  failure?: number
  /** What a platform didn't bring, each with the message that it came after. */
  refusals: { after: number; form: string; code: number }[]
}

export const emptyView = (): ChatView => ({
  connection: 'new',
  company: '',
  closed: false,
  state: { status: 0, online: true, mayRate: false },
  messages: [],
  more: false,
  waits: false,
  isLoading: false,
  read: 0,
  isTyping: false,
  suggested: [],
  unseen: 0,
  refusals: [],
})

/** Brings what the service tells into the view. Everything may arrive twice. */
export function apply(view: ChatView, frame: ToVisitorPage): void {
  switch (frame.kind) {
    case 'welcome': {
      const { company, look, minutes, state, features, read } = frame
      const last = view.messages.at(-1)?.id ?? 0
      if (view.connection !== 'new') view.unseen += newsAfter(frame.messages, last)
      takeNewest(view, frame)
      return void Object.assign(view, {
        connection: 'open',
        closed: false,
        company,
        look,
        minutes,
        state,
        features,
        read,
        isLoading: false,
      })
    }
    case 'look':
      // Other pages of the same visitor may show another widget. That of this one may be gone when somebody begins anew.
      if (view.closed || frame.look.appid === view.look?.appid)
        Object.assign(view, { look: frame.look, closed: false })
      return
    case 'company':
      view.company = frame.company
      return
    case 'features':
      view.features = frame.features
      return
    case 'closed':
      return void Object.assign(view, { connection: 'open', closed: true, company: frame.company })
    case 'earlier':
      view.messages.unshift(...frame.messages.filter(({ id }) => id < (view.messages[0]?.id ?? Infinity)))
      Object.assign(view, { more: frame.more, waits: frame.waits ?? false })
      view.isLoading = false
      return
    case 'message':
      view.failure = undefined
      view.unseen = unseenWith(view, frame.message)
      if (frame.message.side === 'company') view.isTyping = false
      return put(view, frame.message)
    case 'edited':
      quoteAs(view, frame.message.id, frame.message)
      return put(view, frame.message)
    case 'recalled':
      quoteAs(view, frame.id)
      if (isUnseen(view, frame.id)) view.unseen--
      view.messages = view.messages.filter(({ id }) => id !== frame.id)
      return
    case 'read':
      view.read = Math.max(view.read, frame.id)
      return
    case 'typing':
      view.isTyping = frame.typing
      return
    case 'undelivered': {
      const { form, code } = frame
      return void view.refusals.push({ after: view.messages.at(-1)?.id ?? 0, form, code })
    }
    case 'state':
      view.state = frame.state
  }
}

/** An agent turns to the visitor unasked: news as long as nothing follows. */
export const isInvitation = (message: ShownMessage | undefined): message is ShownMessage & ShownEvent =>
  message?.side === 'event' && !!message.invites

/** How much of what came after a message the visitor should hear of. */
export function newsAfter(messages: ShownMessage[], last: number): number {
  const newest = messages.at(-1)
  const words = messages.filter(({ side, id }) => side === 'company' && id > last).length
  return words + Number(isInvitation(newest) && newest.id > last)
}

const isUnseen = ({ messages, unseen }: ChatView, id: number): boolean =>
  newsAfter(messages, id) < unseen && messages.some((one) => one.id === id && one.side === 'company')

function unseenWith({ messages, unseen }: ChatView, message: ShownMessage): number {
  const newest = messages.at(-1)
  if (newest && message.id <= newest.id) return unseen
  const before = isInvitation(newest) ? Math.max(unseen - 1, 0) : unseen
  return before + newsAfter([message], 0)
}

/** After a break the newest page comes again; what was loaded before it stays if nothing is missing between. */
function takeNewest(view: ChatView, { messages, more, waits = false }: MessagePage): void {
  const first = messages[0]?.id ?? Infinity
  const isWhole = (view.messages.at(-1)?.id ?? 0) >= first
  const before = isWhole ? view.messages.filter(({ id }) => id < first) : []
  if (!before.length) Object.assign(view, { more, waits })
  view.messages = [...before, ...messages]
}

/** Quotes say what the quoted message says now; nothing once it is recalled. */
function quoteAs({ messages }: ChatView, id: number, now?: ShownMessage): void {
  for (const message of messages) {
    if (message.side !== 'company' || message.quote?.id !== id) continue
    message.quote = now && now.side !== 'event' ? now : undefined
  }
}

function put(view: ChatView, message: ShownMessage): void {
  const place = view.messages.findLastIndex(({ id }) => id <= message.id)
  const isKnown = view.messages[place]?.id === message.id
  if (isKnown) view.messages[place] = message
  else view.messages.splice(place + 1, 0, message)
}
