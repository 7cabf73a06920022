import { z } from 'zod'
import { MOST_PICTURES } from './leaveRules'
import { platformChannels } from './platforms'
import { text, url } from './schemas'
import { LONGEST_SUGGESTED } from './suggesting'
import { phoneNumber } from './whatsAppRequests'

/** What a visitor's page, or the page that stands in for a platform, sends to the service. */

/** Addresses of other kinds would start something on an agent's machine. */
const webAddress = url.transform((address) => (/^https?:\/\//i.test(address) ? address : ''))

/** A page that the visitor is on, and where they came from. */
const visitedPage = z.object({ url: webAddress, title: text(500), referrer: webAddress })
export type VisitedPage = z.infer<typeof visitedPage>

const token = text(64).optional()
/** A letter comes first, so that it can't be taken for one of the service's own numbers. */
const clientmsgid = z.string().regex(/^[a-z][\w-]{7,63}$/i)
/** The name under which the service keeps an uploaded file. */
const file = z.string().regex(/^[0-9a-f]{32}(\.[0-9a-z]{1,8})?$/)
const name = text(255, 1)
const record = z.int().positive().optional()

/** The most characters that a visitor can send at once. */
export const LONGEST_TEXT = 2_000

const sentBody = z.discriminatedUnion('form', [
  z.object({
    form: z.literal('txt'),
    text: text(LONGEST_TEXT, 1),
    /** The message below which stood the button that says it. */
    below: record,
    /** The next message goes on with the same text. */
    goesOn: z.literal(true).optional(),
  }),
  z.object({ form: z.literal('img'), file }),
  z.object({ form: z.literal('file'), file, name }),
  z.object({ form: z.literal('voice'), file, seconds: z.int().min(0).max(600) }),
  z.object({ form: z.literal('video'), file }),
  /** The form before the conversation: what they told, by the keys of its fields. */
  z.object({ form: z.literal('form'), told: z.record(text(64, 1), text(500)) }),
  /** The form for who finds nobody: what they told, by the keys of its fields. */
  z.object({
    form: z.literal('leaveform'),
    told: z.record(text(64, 1), text(500)),
    text: text(LONGEST_TEXT, 1),
    pictures: z.array(file).max(MOST_PICTURES),
  }),
])
export type SentBody = z.infer<typeof sentBody>

export const rating = z.object({
  /** 1 satisfied, 0 dissatisfied. */
  score: z.literal([0, 1]),
  tags: z.array(text(200, 1)).max(50),
  remark: text(500),
})
export type Rating = z.infer<typeof rating>

/** What customers can do on platforms beside writing. */
const platformAct = z.discriminatedUnion('name', [
  z.object({ name: z.literal('follow'), on: z.boolean() }),
  /** Lets the company know their name. */
  z.object({ name: z.literal('introduce') }),
  /** The platform tells the company where the customer is. */
  z.object({ name: z.literal('locate'), place: text(200) }),
  z.object({ name: z.literal('menu'), entry: text(128, 1) }),
  /** Chooses a tag of the account and a phone system, for menus that only some see. */
  z.object({ name: z.literal('become'), tagid: text(20), system: z.enum(['1', '2', '3']) }),
  z.object({ name: z.literal('comment'), text: text(LONGEST_TEXT, 1) }),
  /** The answers to a card with a form. */
  z.object({
    name: z.literal('card'),
    answers: z.array(z.object({ label: text(50), value: text(200) })).max(20),
  }),
  /** Presses a button of a template, by the message and the button's place. */
  z.object({ name: z.literal('press'), message: z.int().positive(), button: z.int().min(0) }),
  /** Wants to be written to once; the link to a notification names it. */
  z.object({ name: z.literal('subscribe'), notification: text(64, 1) }),
  /** Lets the time pass after which the platform takes no more answers. */
  z.object({ name: z.literal('silence') }),
])
export type PlatformAct = z.infer<typeof platformAct>

export const fromVisitorPage = z.discriminatedUnion('kind', [
  /** The first frame of a web visitor; without a token a new one. */
  z.object({
    kind: z.literal('visit'),
    token,
    /** The widget through which the visitor comes; without it that of every company. */
    appid: text(64).optional(),
    lng: text(16),
    /** The visitor has just chosen that language, which tells more than what they wrote before. */
    chosen: z.boolean().optional(),
    page: visitedPage,
    /** Where the conversation is held, when it isn't the page itself. */
    chatpage: visitedPage.pick({ url: true, title: true }).optional(),
    /** The page that shows the chat in a frame, if one does; any other text where that can't be known. */
    site: url.optional(),
    /** The visitor looks at a page that has the chat, and hasn't opened it. */
    shut: z.boolean().optional(),
    /** The page was only cut off: it counts as no new one. */
    again: z.boolean(),
    /** The visitor had the chat open before that, too. */
    kept: z.boolean().optional(),
    /** What the chat link says about the conversation. */
    remark: text(500).optional(),
    /** Whom the chat link leads to: an agent, or a group. */
    oid: record,
    gid: record,
  }),
  /** The first frame of who plays the customer of a platform. */
  z.object({
    kind: z.literal('play'),
    token,
    lng: text(16),
    channel: z.literal(platformChannels),
    nickname: text(50, 1),
    /** The account of the company to which they write; without it the first. */
    appid: text(64).optional(),
    /** The link of WeChat's customer service by which they came. */
    link: text(64).optional(),
    /** The notification of Messenger whose link they followed. */
    notification: text(64).optional(),
    /** Shows that the page is open for whoever started the program; only links of the company lead there without it. */
    key: text(64).optional(),
    /** Whom a platform knows by their phone number: whoever has it is that customer. */
    phone: phoneNumber.optional(),
  }),
  z.object({ kind: z.literal('act'), clientmsgid, act: platformAct }),
  z.object({ kind: z.literal('page'), page: visitedPage }),
  z.object({ kind: z.literal('send'), clientmsgid, body: sentBody }),
  z.object({ kind: z.literal('typing'), text: text(LONGEST_TEXT) }),
  /** Asks for questions like what the visitor has typed so far. */
  z.object({ kind: z.literal('suggest'), text: text(LONGEST_SUGGESTED, 1) }),
  z.object({ kind: z.literal('read'), id: z.int().positive() }),
  /** `invitation` is the message whose form was filled in. */
  z.object({ kind: z.literal('rate'), clientmsgid, rating, invitation: z.int().positive().optional() }),
  z.object({ kind: z.literal('earlier'), before: z.int().positive() }),
  /** The answer to the question before the conversation, as it was shown. */
  z.object({ kind: z.literal('choose'), answer: text(200, 1) }),
  /** A button of the widget's menu that has an answer, by its place and its name. */
  z.object({ kind: z.literal('press'), appid: text(64), place: z.int().min(0), name: text(200) }),
  /** A campaign's rules hold here and its card is to show; or the visitor closed it, or turned from it to the chat. */
  z.object({
    kind: z.literal('card'),
    id: z.int().positive(),
    act: z.enum(['show', 'close', 'answer']),
  }),
  /** The window that held the chat is open now. */
  z.object({ kind: z.literal('open') }),
  z.object({ kind: z.literal('end') }),
  /** Asks for an agent in place of the AI employee. */
  z.object({ kind: z.literal('person') }),
])
export type FromVisitorPage = z.infer<typeof fromVisitorPage>
