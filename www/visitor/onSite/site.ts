import type { ChatState, WidgetLook } from '@/contract/visitorLink'
import type { VisitedPage } from '@/contract/visitorRequests'
import { visitorStatus } from '@/contract/visitorStatus'
import { keepElsewhere, recall, remember } from '../memory'
import { themeStyle } from '../../common/colours'
import type { FromSite, ToSite } from './talk'

/** What the visitor wrote before there was a chat. */
export interface Wish {
  text: string
  isSent: boolean
}

/** The company's page around the chat, as far as its loader tells. */
class Site {
  /** Absent where no loader shows the chat. */
  page?: VisitedPage
  isOpen = false
  /** The visitor looks at the page around the chat, which then is before their eyes too. */
  isWatched = false
  /** The service knows already that the visitor is on the page. */
  isTold = false
  /** The service knows that the visitor has the chat open. */
  isSeen = false
  wish?: Wish
  private origin = ''
  private readonly listeners = new Set<(message: FromSite) => void>()

  /** Where the chat stands, for the company's list of domains; nothing on the service's own pages. */
  get address(): string | undefined {
    return this.origin === location.origin ? undefined : this.page?.url
  }

  /** Waits for the loader. What it says of its page counts only as far as the browser confirms it. */
  meet(): void {
    const know = keepElsewhere((notes) => this.handOver(notes))
    addEventListener('message', ({ source, origin, data }: MessageEvent<FromSite | undefined>) => {
      if (source !== parent || !data?.kind) return
      this.origin = origin
      if (data.kind === 'page') {
        const { url, title, referrer } = data.page
        if (data.notes) know(data.notes)
        this.page = { url: url.startsWith(`${origin}/`) ? url : origin, title: title.slice(0, 500), referrer }
      }
      if (data.kind === 'window') this.isOpen = data.isOpen
      if (data.kind === 'attention') this.isWatched = data.isHere
      for (const listen of this.listeners) listen(data)
    })
    this.say({ kind: 'ready' })
  }

  /** Gives what ends it. */
  on(listen: (message: FromSite) => void): () => void {
    this.listeners.add(listen)
    return () => void this.listeners.delete(listen)
  }

  say(message: ToSite): void {
    // Who the page is, is unknown before it has said something. One that was opened as a file stays without an origin.
    const { origin } = this
    parent.postMessage(message, !origin || origin === 'null' ? '*' : origin)
  }

  /** Never to a page of which the browser hasn't told where it is from. */
  private handOver(notes: string): void {
    const { origin } = this
    if (origin && origin !== 'null') parent.postMessage({ kind: 'keep', notes } satisfies ToSite, origin)
  }

  /** Lets the page draw the chat button; tells whether there is a conversation. */
  show(look: WidgetLook | undefined, { status, online }: ChatState): boolean {
    const isTalking = status === visitorStatus.chat || status === visitorStatus.wait
    if (isTalking && !recall('talked')) remember('talked', true)
    if (look?.site) {
      const { '--main': colour, '--on-main': letters } = themeStyle(look.colour) as Record<string, string>
      const hasTalked = recall<boolean>('talked') ?? false
      this.say({ kind: 'look', look: { ...look.site, colour, letters, hasTalked, isOnline: online } })
    } else this.say({ kind: 'closed' })
    return isTalking
  }
}

export const site = new Site()
