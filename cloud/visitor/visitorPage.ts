/*
 * Carries one visitor's chat over a socket, from the first frame until it closes. Incoming
 * messages wait in `frames`, are handled one per turn, and are parsed before they either greet the
 * page or go to a handler. The greeting has to succeed first, because it sets `visitorid`, and any
 * other kind of frame before that cuts the page off. From the greeting until the close, `lines`
 * holds this page's `tell`, which is also the way its own answers go out.
 */
import type { RawData, WebSocket } from 'ws'
import { accessway } from '@/contract/enums'
import { deviceLanguage, languageCoded } from '@/contract/visitorLanguages'
import type { ToVisitorPage } from '@/contract/visitorLink'
import { fromVisitorPage, type FromVisitorPage } from '@/contract/visitorRequests'
import { suggested } from '@/cloud/robots/answering/live/suggesting'
import { takeEnd } from '@/cloud/conversations/dialogueRules/departure'
import { refusalOf } from '@/cloud/ground/disk'
import { readJson } from '@/cloud/ground/gate/json'
import { playCustomer } from '@/cloud/platforms/playPage/player'
import { mayPlay } from '@/cloud/platforms/playPage/playKey'
import { arrive, openChat, turnPage } from './arrival'
import { enterChat } from '@/cloud/platforms/weChatService/entering'
import { shownByLink } from '@/cloud/platforms/weChatService/links'
import { lookOf, openWidget } from '@/cloud/conversations/widgets/look'
import { card, offersFor } from './cards'
import type { Caller } from './door'
import { pageFeatures, visitorFeatures } from './features'
import { messagePage } from './history'
import { findVisitor } from '@/cloud/conversations/chat/visitors/identity'
import { act, askPerson, choose, press, rate, send } from './sending'
import { read, type } from './signals'
import { shownCompany } from '@/cloud/company/profile/shown'
import { chatState } from './state'

/**
 * The WebSocket close code for "try again later", used when too many newcomers arrive from one
 * address and when a greeting fails.
 */
const TRY_LATER = 1013
/** More than a page sends, even one that brings back all it couldn't send before. */
const MOST_FRAMES = 100
const MOST_WAITING = 256 * 1024

/** What a visitor does by a press, and so waits to see something come of it. */
const pressed: readonly string[] = ['choose', 'press', 'person'] satisfies FromVisitorPage['kind'][]

type Greeting = Extract<FromVisitorPage, { kind: 'visit' | 'play' }>

/** One open page of a visitor, over its socket. Whoever sends what no page sends is cut off. */
export class VisitorPage {
  private visitorid?: string
  /** The language of its texts, which isn't always the one in which the visitor writes. */
  private lng = ''
  /** What it sent and nobody looked at yet. */
  private frames: RawData[] = []

  constructor(
    private readonly socket: WebSocket,
    private readonly caller: Caller,
  ) {}

  open(): void {
    const { socket, caller } = this
    socket.on('message', (data) => {
      if (socket.readyState !== socket.OPEN) return
      // The frame whose turn is pending still counts, since it leaves the list after it is
      // handled. With 100 in the list, the next one closes the socket.
      if (this.frames.length === MOST_FRAMES) return this.cutOff()
      this.frames.push(data)
      // Just the first frame in an empty list asks for a turn, as `queue` goes on by itself while
      // frames remain. Asking for each frame would give one page several turns at once.
      if (this.frames.length === 1) this.queue()
    })
    socket.on('close', () => {
      if (this.visitorid) caller.lines.remove(this.visitorid, this.tell)
    })
  }

  /** One frame at a time: a page that sends many waits for those that send few. */
  private queue(): void {
    const { turns, guard, origin } = this.caller
    // A page that hasn't been greeted is not calm, and asking for a greeted one uses up some of
    // that visitor's `calm` allowance.
    const isCalm = !!this.visitorid && guard.calm.take([this.visitorid])
    turns.add(
      () => {
        const data = this.frames[0]
        if (data) this.take(data)
        // Removed after handling, so that the list isn't empty while the turn is pending and new
        // messages don't start a second one. If `take` cut the page off, the list is already empty
        // and the chain ends here.
        this.frames.shift()
        if (this.frames.length) this.queue()
      },
      origin.ip,
      isCalm,
    )
  }

  private cutOff(): void {
    // Emptied so that a turn already asked for finds nothing to handle. 1008 is the close code for
    // a policy violation.
    this.frames = []
    this.socket.close(1008)
  }

  /**
   * An arrow function kept in a field, because `lines` must be given the same function to remove
   * as it was given to add. An undefined frame means there is nothing to say, so callers can pass
   * on an optional result as it is.
   */
  private readonly tell = (frame: ToVisitorPage | undefined): void => {
    const { socket } = this
    if (!frame || socket.readyState !== socket.OPEN) return
    // It doesn't read what it gets; a page that comes back asks anew.
    if (socket.bufferedAmount > MOST_WAITING) socket.terminate()
    else socket.send(JSON.stringify(frame))
  }

  private take(data: RawData): void {
    const frame = readFrame(data)
    // Every frame of a greeted visitor counts here, even an unreadable one. Before the greeting
    // there is no visitor to count by.
    const isFlood = this.visitorid && !this.caller.guard.signals.take([this.visitorid])
    if (!frame || isFlood) return this.cutOff()
    try {
      if (frame.kind === 'visit' || frame.kind === 'play') this.greet(frame)
      else if (this.visitorid) this.handle(this.visitorid, frame)
      else this.cutOff()
    } catch (error) {
      // An error that `refusalOf` hands back unchanged is an expected refusal and isn't logged.
      // Anything else is logged in full, while the page gets no more than a code.
      const known = refusalOf(error)
      if (known !== error) this.caller.office.log.error(`visitor ${frame.kind}`, error)
      // Without a `visitorid` the failure came from a greeting, so the page is closed. Once
      // greeted, it stays open after a failed frame.
      if (!this.visitorid) this.socket.close(TRY_LATER)
      // The id lets the page tell which message was refused. Failures of other kinds, such as
      // `typing`, go unanswered unless they are in `pressed`.
      if ('clientmsgid' in frame) {
        this.tell({ kind: 'refused', clientmsgid: frame.clientmsgid, code: known.code })
      } else if (pressed.includes(frame.kind)) this.tell({ kind: 'refused', code: known.code })
    }
  }

  private greet(greeting: Greeting): void {
    const { caller, socket } = this
    const { office, guard, lines, origin } = caller
    // It may have gone while others were served.
    if (this.visitorid || socket.readyState !== socket.OPEN) return
    const channel = greeting.kind === 'play' ? greeting.channel : accessway.web
    const isKnown = greeting.token ? findVisitor(office, greeting.token, channel) : undefined
    // The order matters: a visitor known by token uses up none of the newcomers' allowance of
    // their address.
    if (!isKnown && !guard.newcomers.take([origin.ip])) return socket.close(TRY_LATER)
    const widget = greeting.kind === 'visit' ? openWidget(office, greeting, isKnown) : undefined
    // A visit needs a widget, a play needs `mayPlay`. The refused page keeps its socket and has no
    // `visitorid`, so it may greet again.
    if (greeting.kind === 'visit' ? !widget : !mayPlay(office, greeting))
      return this.tell({ kind: 'closed', company: shownCompany(office).name })
    const lng = deviceLanguage(greeting.lng)
    const language = languageCoded(lng)
    const { visitorid, token } =
      greeting.kind === 'visit' ? arrive(caller, greeting, widget!) : playCustomer(office, greeting)
    if (greeting.kind === 'play') enterChat(office, visitorid, greeting.link)
    const features = visitorFeatures(office, language)
    const session = office.chat.live.get(visitorid)
    const page = messagePage(office, visitorid, {
      lng,
      newestOnly: features.newestFirst,
      sessionid: features.history ? undefined : session?.sessionid,
    })
    // Set after the steps that can refuse or throw above, since it marks the page as greeted. It
    // also comes before `lines.add`, because the close handler needs it to remove the page.
    this.visitorid = visitorid
    this.lng = lng
    lines.add(visitorid, this.tell, lng)
    this.tell({
      kind: 'welcome',
      token,
      company: shownByLink(office, visitorid)?.name ?? shownCompany(office).name,
      look: widget && lookOf(office, widget, language),
      minutes: caller.usualMinutes(),
      state: chatState(office, visitorid, lng),
      features: pageFeatures(features, channel),
      read: session?.readto ?? 0,
      ...page,
    })
    if (session && greeting.kind === 'visit' && greeting.shut) this.tell(offersFor(office, session))
  }

  private handle(visitorid: string, frame: Exclude<FromVisitorPage, Greeting>): void {
    const { caller, lng } = this
    const { office } = caller
    switch (frame.kind) {
      case 'send':
        return send(caller, visitorid, frame)
      case 'rate':
        return rate(caller, visitorid, frame)
      case 'read':
        return read(caller, visitorid, frame)
      case 'typing':
        return type(caller, visitorid, frame)
      case 'suggest':
        return this.tell({
          kind: 'suggested',
          typed: frame.text,
          questions: suggested(office, visitorid, frame.text),
        })
      case 'choose':
        return choose(caller, visitorid, frame, lng)
      case 'press':
        return press(caller, visitorid, frame, lng)
      case 'card':
        return this.tell(card(caller, visitorid, frame, lng))
      case 'person':
        return askPerson(caller, visitorid)
      case 'open':
        return openChat(office, visitorid)
      case 'end':
        return takeEnd(office, visitorid)
      case 'act':
        return act(caller, visitorid, frame)
      case 'page': {
        const session = office.chat.live.get(visitorid)
        return session && turnPage(caller, session, frame.page)
      }
      case 'earlier': {
        // Worked out anew for each request, not kept from the greeting.
        const { history, newestFirst } = visitorFeatures(office)
        const sessionid = history ? undefined : office.chat.live.get(visitorid)?.sessionid
        return this.tell({
          kind: 'earlier',
          ...messagePage(office, visitorid, {
            lng,
            before: frame.before,
            newestOnly: newestFirst,
            sessionid,
          }),
        })
      }
    }
  }
}

/**
 * Gives undefined both for text that can't be parsed and for JSON that doesn't fit the schema;
 * `take` cuts the page off for either.
 */
function readFrame(data: RawData): FromVisitorPage | undefined {
  try {
    return fromVisitorPage.safeParse(readJson(String(data))).data
  } catch {
    return undefined
  }
}
