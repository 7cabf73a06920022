import type { SentTemplate } from './massSends'
import type { MessageButton, MessageContents } from './message'
import type { CampaignAppearance } from './campaigns'
import type { Follower } from './officialMenus'
import type { TemplateButton } from './messengerTemplates'
import type { Conditions } from './rules/conditions'
import type { MenuKind } from './selfMenu'
import type { Entrance, SiteLook, WelcomePane } from './widgetLook'

/** What the service tells a visitor's page, or the page that stands in for a platform. */

/** A message as visitors get it: without notes among agents, and with names that are meant for them. */
export type ShownMessage = {
  /** Rises with every message. */
  id: number
  clientmsgid: string
  time: number
} & (ShownBubble | ShownEvent)

export type ShownBubble = {
  side: 'visitor' | 'company'
  name: string
  avatar: string
  tint?: number
  /** A large model wrote it, which the company tells. */
  byAI?: true
  buttons?: MessageButton[]
  /** Of Messenger: what stands below and can be pressed. */
  choices?: TemplateButton[]
  /** Of WhatsApp, which draws it by itself. */
  template?: SentTemplate
  /** What a reply answers, by the `id` of that message. */
  quote?: ShownBody & { id: number; side: ShownBubble['side'] }
  edited?: boolean
  /** Who speaks for the account on the platform, where it tells that. */
  staff?: ShownAgent
} & ShownBody

export type ShownBody = {
  [Form in keyof MessageContents]: { form: Form; content: MessageContents[Form] }
}[keyof MessageContents]

export interface ShownEvent {
  side: 'event'
  event: 'joined' | 'transferred' | 'ended' | 'inviteScore' | 'recalled' | 'chosen'
  /** The agent it tells of, or the answer that was chosen; empty when there is none. */
  name: string
  /** An agent turns to the visitor unasked, to talk or for a rating. */
  invites?: true
}

export interface ShownAgent {
  name: string
  avatar: string
  /** The colour that colleagues know, where the name isn't the one that they see. */
  tint?: number
}

/** What the company, or an agent, tells of itself; whatever was left out is empty. */
export interface CompanyCard extends ShownAgent {
  signature: string
  mobile: string
  tel: string
  email: string
  qq: string
  weixin: string
}

/** What a form asks of visitors; kinds are those of customer fields. */
export interface AskedField {
  key: string
  title: string
  kind: number
  must: boolean
  /** The choices of kinds 3 and 4. */
  items: string[]
}

/** What visitors tell of themselves before the conversation. */
export interface FirstForm {
  tip: string
  fields: AskedField[]
}

/** By its answer the company knows who shall help. */
export interface FirstQuestion {
  tip: string
  answers: string[]
}

/** Stands in place of the conversation while nobody takes it. */
export interface LeaveForm {
  /** Empty: the page's own text. */
  tip: string
  fields: AskedField[]
  pictures: boolean
}

export interface ChatState {
  /** A code of `visitorStatus`. */
  status: number
  /** Who serves the visitor. */
  agent?: ShownAgent
  /** The company's card until somebody serves the visitor, then that agent's. */
  card?: CompanyCard
  /** Whether anybody is there to answer. */
  online: boolean
  /** The number of whoever serves the visitor, where the widget tells it. */
  tel?: string
  /** An AI employee serves the visitor, who may ask for an agent. */
  person?: true
  /** Questions are suggested while the visitor types. */
  suggests?: true
  /** Whether the newest invitation still waits for its rating. */
  mayRate: boolean
  /** How many wait before the visitor, and what the company says to those who wait. */
  waiting?: number
  queueText?: string
  /** For who can only leave a message. */
  leave?: LeaveForm
  /** For who follows an official account. */
  follower?: Follower
  /** What comes before the conversation: first the form, then the question. */
  form?: FirstForm
  question?: FirstQuestion
}

/** What the company lets visitors do, in the visitor's language where it is text. */
export interface VisitorFeatures {
  /** The most characters of a text, and bytes of a file. */
  maxlength: number
  maxsize: number
  files: boolean
  notices: boolean
  /** Speaking instead of typing, where the browser can write that down. */
  dictation: boolean
  /** Whether the page names the program that it belongs to. */
  branding: boolean
  preview: boolean
  rating: {
    /** Empty: the page's own text. */
    tip: string
    tags: [dissatisfied: string[], satisfied: string[]]
    /** Whether a dissatisfied visitor must choose a tag and write a remark. */
    tagNeeded: boolean
    remarkNeeded: boolean
  }
}

/** What the company set for the visitors of a web chat widget, in the visitor's language. */
export interface WidgetLook {
  appid: string
  /** Any colour that browsers know. */
  colour: string
  /** Of the page; empty: the company's name. */
  title: string
  /** Whether answers are heard. */
  sound: boolean
  /** Stands above the conversation, and leads to the address where there is one. */
  bulletin?: { text: string; url: string }
  /** The buttons above the text box. */
  menu: MenuButton[]
  entrances: Entrance[]
  welcome?: WelcomePane
  /** Of plug-in widgets alone. */
  site?: SiteLook
}

export interface MenuButton {
  kind: MenuKind
  name: string
  /** A key of the icon table, or empty. */
  icon: string
  /** It stands out. */
  marked: boolean
  /** The address or phone number to which it leads. */
  target: string
}

/** The campaigns that may show their cards to a visitor who hasn't opened the chat. */
export interface CampaignOffers {
  /** The first whose rules hold shows. */
  list: {
    id: number
    /** Seconds on the page. */
    after: number
    conditions: Conditions
  }[]
  /** What the page can't know of the visit; absent where no campaign runs. */
  visit?: {
    /** Since it began. */
    seconds: number
    /** The page that led to the site. */
    source: string
    /** Country, province and city. */
    place: string[]
    /** Address and title of each, this one last. */
    pages: [url: string, title: string][]
  }
}

/** What stands on a card beside what the company wrote. */
export interface CardWords {
  tag: string
  input: string
  send: string
  close: string
  copied: string
}

export interface MessagePage {
  /** Oldest first. */
  messages: ShownMessage[]
  /** Whether there are earlier ones. */
  more: boolean
  /** Those are of an earlier conversation, which the company shows to whoever asks for it. */
  waits?: boolean
}

export type ToVisitorPage =
  /** A sign of life; a page that gets none opens another connection. */
  | { kind: 'beat' }
  | ({
      kind: 'welcome'
      token: string
      company: string
      /** Customers of platforms have none. */
      look?: WidgetLook
      /** How many minutes a first answer usually takes; absent while too little is known. */
      minutes?: number
      state: ChatState
      features: VisitorFeatures
      /** The newest message that an agent has read. */
      read: number
    } & MessagePage)
  | { kind: 'look'; look: WidgetLook }
  /** The company has another name. */
  | { kind: 'company'; company: string }
  | { kind: 'features'; features: VisitorFeatures }
  | ({ kind: 'campaigns' } & CampaignOffers)
  | { kind: 'card'; id: number; card: CampaignAppearance; words: CardWords }
  /** Nobody can begin a conversation here. */
  | { kind: 'closed'; company: string }
  | ({ kind: 'earlier' } & MessagePage)
  | { kind: 'message'; message: ShownMessage }
  /** The message wasn't taken, and won't be; without an id it is what the visitor pressed. */
  | { kind: 'refused'; clientmsgid?: string; code: number }
  | { kind: 'state'; state: ChatState }
  | { kind: 'typing'; typing: boolean }
  /** Questions like what was typed. */
  | { kind: 'suggested'; typed: string; questions: string[] }
  | { kind: 'read'; id: number }
  | { kind: 'edited'; message: ShownMessage }
  | { kind: 'recalled'; id: number }
  /** The platform didn't bring an answer of that form; only who plays its customer hears of it. */
  | { kind: 'undelivered'; form: ShownBody['form']; code: number }
