import type { ToVisitorPage } from '@/contract/visitorLink'
import type { Clock } from '@/cloud/ground/clock'

type Send = (frame: ToVisitorPage) => void
/** What a page gets whose texts are in this language. */
type InLanguage = (lng: string) => ToVisitorPage | undefined

/** How long a visitor may be without a connection, as in a tunnel or a pocket, before they count as gone. */
const GRACE = 120_000

/** The open pages of every visitor; one may have several, each in a language of its own. */
export class VisitorLines {
  private readonly lines = new Map<string, Map<Send, string>>()
  private readonly farewells = new Map<string, NodeJS.Timeout>()

  constructor(
    private readonly clock: Clock,
    private readonly onGone: (visitorid: string, since: number) => void,
  ) {}

  add(visitorid: string, send: Send, lng: string): void {
    clearTimeout(this.farewells.get(visitorid))
    this.farewells.delete(visitorid)
    const pages = this.lines.get(visitorid)
    if (pages) pages.set(send, lng)
    else this.lines.set(visitorid, new Map([[send, lng]]))
  }

  remove(visitorid: string, send: Send): void {
    const pages = this.lines.get(visitorid)
    if (!pages?.delete(send) || pages.size) return
    this.lines.delete(visitorid)
    this.expect(visitorid, this.clock.now().getTime())
  }

  /** Waits for a visitor who has had no page open since then, and takes them for gone after a while. */
  expect(visitorid: string, since: number): void {
    const farewell = setTimeout(() => {
      this.farewells.delete(visitorid)
      this.onGone(visitorid, since)
    }, GRACE)
    farewell.unref()
    this.farewells.set(visitorid, farewell)
  }

  has(visitorid: string): boolean {
    return this.lines.has(visitorid)
  }

  /** Who has a page open. */
  visitorids(): Iterable<string> {
    return this.lines.keys()
  }

  tell(visitorid: string, frame: ToVisitorPage | InLanguage): void {
    const frames = new Map<string, ToVisitorPage | undefined>()
    for (const [send, lng] of this.lines.get(visitorid) ?? []) {
      if (!frames.has(lng)) frames.set(lng, typeof frame === 'function' ? frame(lng) : frame)
      const own = frames.get(lng)
      if (own) send(own)
    }
  }

  close(): void {
    for (const farewell of this.farewells.values()) clearTimeout(farewell)
  }
}
