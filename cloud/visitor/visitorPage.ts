import type { RawData, WebSocket } from 'ws'
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { languageOf } from '@/contract/visitorLanguages'
import { fromVisitorPage, type FromVisitorPage, type ToVisitorPage } from '@/contract/visitorLink'
import { visitorEnds } from '../chat/visitorActions'
import type { Office } from '../office'
import { playCustomer } from '../platforms/customer'
import { arrive, visitPage, type Origin } from './arrival'
import type { Caller, VisitorDoor } from './door'
import { visitorFeatures } from './features'
import type { Guard } from './guard'
import { messagePage } from './history'
import { findVisitor } from './identity'
import type { VisitorLines } from './lines'
import { act, rate, send } from './sending'
import { read, type } from './signals'
import { companyName } from './staff'
import { chatState, usualMinutes } from './state'

const TRY_LATER = 1013
const MOST_WAITING = 256 * 1024

type Greeting = Extract<FromVisitorPage, { kind: 'visit' | 'play' }>

/** One open page of a visitor, over its socket. Whoever sends what no page sends is cut off. */
export class VisitorPage implements Caller {
  readonly office: Office
  readonly lines: VisitorLines
  readonly guard: Guard
  private visitorid?: string

  constructor(
    private readonly socket: WebSocket,
    { office, lines, guard }: VisitorDoor,
    readonly origin: Origin,
    private readonly greeted: () => void,
  ) {
    this.office = office
    this.lines = lines
    this.guard = guard
  }

  open(): void {
    const { socket, lines } = this
    socket.on('message', (data) => this.take(data))
    socket.on('close', () => {
      if (this.visitorid) lines.remove(this.visitorid, this.tell)
    })
  }

  private readonly tell = (frame: ToVisitorPage): void => {
    const { socket } = this
    if (socket.readyState !== socket.OPEN) return
    // It doesn't read what it gets; a page that comes back asks anew.
    if (socket.bufferedAmount > MOST_WAITING) socket.terminate()
    else socket.send(JSON.stringify(frame))
  }

  private take(data: RawData): void {
    const frame = readFrame(data)
    const isFlood = this.visitorid && !this.guard.signals.take([this.visitorid])
    if (!frame || isFlood) return this.socket.close(1008)
    try {
      if (frame.kind === 'visit' || frame.kind === 'play') this.greet(frame)
      else if (this.visitorid) this.handle(this.visitorid, frame)
      else this.socket.close(1008)
    } catch (error) {
      const known = error instanceof ServiceError ? error : new ServiceError('server_error')
      if (known !== error) this.office.log.error(`visitor ${frame.kind}`, error)
      if (!this.visitorid) this.socket.close(TRY_LATER)
      if ('clientmsgid' in frame) {
        this.tell({ kind: 'refused', clientmsgid: frame.clientmsgid, code: known.code })
      }
    }
  }

  private greet(greeting: Greeting): void {
    if (this.visitorid) return
    const { office, guard, origin } = this
    const channel = greeting.kind === 'play' ? greeting.channel : accessway.web
    const isKnown = greeting.token && findVisitor(office, greeting.token, channel)
    if (!isKnown && !guard.newcomers.take([origin.ip])) return this.socket.close(TRY_LATER)
    const { visitorid, token } =
      greeting.kind === 'visit' ? arrive(this, greeting) : playCustomer(office, greeting)
    const { history, newestFirst, ...features } = visitorFeatures(office, languageOf(greeting.lng))
    const session = office.chat.live.get(visitorid)
    const page = messagePage(office, visitorid, {
      newestOnly: newestFirst,
      sessionid: history ? undefined : session?.sessionid,
    })
    const own = page.messages.filter(({ side }) => side === 'visitor')
    this.visitorid = visitorid
    this.greeted()
    this.lines.add(visitorid, this.tell)
    this.tell({
      kind: 'welcome',
      token,
      company: companyName(office),
      minutes: usualMinutes(office),
      state: chatState(office, visitorid),
      // Platforms let their customers send files whatever the web chat does.
      features: { ...features, files: features.files || greeting.kind === 'play' },
      read: own.at(-1 - (session?.unread ?? 0))?.id ?? 0,
      ...page,
    })
  }

  private handle(visitorid: string, frame: Exclude<FromVisitorPage, Greeting>): void {
    const { office } = this
    switch (frame.kind) {
      case 'send':
        return send(this, visitorid, frame)
      case 'rate':
        return rate(this, visitorid, frame)
      case 'read':
        return read(this, visitorid, frame)
      case 'typing':
        return type(this, visitorid, frame)
      case 'end':
        return visitorEnds(office, visitorid)
      case 'act':
        return act(this, visitorid, frame)
      case 'page': {
        const session = office.chat.live.get(visitorid)
        return session && visitPage(this, session, frame.page)
      }
      case 'earlier': {
        const sessionid = visitorFeatures(office).history
          ? undefined
          : office.chat.live.get(visitorid)?.sessionid
        return this.tell({
          kind: 'earlier',
          ...messagePage(office, visitorid, { before: frame.before, sessionid }),
        })
      }
    }
  }
}

function readFrame(data: RawData): FromVisitorPage | undefined {
  try {
    return fromVisitorPage.safeParse(JSON.parse(String(data))).data
  } catch {
    return undefined
  }
}
