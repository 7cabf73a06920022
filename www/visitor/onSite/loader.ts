import { drawing } from './drawing'
import { chatFrame } from './chatFrame'
import type { Given } from './seen'
import type { ShownOnSite, ToSite } from './talk'

const given = (window as unknown as { _QVTLINK?: Given })._QVTLINK
const source = document.currentScript as HTMLScriptElement | null

/** A site that isn't there after so long has the chat all the same. */
const PATIENCE = 10_000
/** Who comes back after so long enters the site anew. */
const PAUSE = 30 * 60_000

// The code may stand on a page twice, also for two widgets: the last one shows, so all of them have to be there.
if (given && !given.isLoaded) {
  given.isLoaded = true
  // What the site starts once it has loaded would wait for the chat's frame too.
  const loaded = new Promise<unknown>((resolve) => {
    if (document.readyState === 'complete') resolve(0)
    addEventListener('load', resolve)
    setTimeout(resolve, PATIENCE)
  })
  void loaded.then(() => given.appid && start(addressOf(given.domain ?? ''), given.appid, given))
}

/** Only on its own machine a service does without encryption, whatever a page does that names it. */
function addressOf(domain: string): string {
  const isHere = /^127\.0\.0\.1(:|$)/.test(domain)
  return `${isHere ? new URL(source?.src ?? location.href).protocol : 'https:'}//${domain}/`
}

/** Puts the chat on the page. All but what the frame can't keep itself ends with the tab. */
function start(service: string, appid: string, given: Given): void {
  const name = (what: string) => `_QVTLINK ${appid} ${what}`
  const isKept = (what: string) => keep(name(what)) === '1'
  const notes = (value?: string) => keep(name('notes'), value, () => localStorage) ?? undefined
  /** When the visitor last opened or closed the chat, or a page after that, in any tab. */
  const met = (now?: string) => Number(keep(name('met'), now, () => localStorage))
  const meet = () => met(String(Date.now()))
  let look: ShownOnSite | undefined
  let isOpen = false
  let opening = 0
  let hasCard = false

  const frame = chatFrame(service, given, notes, take)
  const { button, note, close, draw, showNews, showCard, place } = drawing(frame.element)
  button.addEventListener('click', () => open(true))
  note.addEventListener('click', () => open(true))
  close.addEventListener('click', () => frame.say({ kind: 'unwanted' }))

  /** Only who turns to the chat types there from now on: others may be filling in a form of the site. */
  function open(now: boolean, isAsked = true): void {
    isOpen = now
    keep(name('open'), now ? '1' : '0')
    meet()
    clearTimeout(opening)
    frame.say({ kind: 'window', isOpen })
    if (now) showNews()
    place(isOpen)
    if (!now) {
      draw(look)
      button.focus({ preventScroll: true })
    } else if (isAsked) frame.element.focus()
  }

  /** Once in a visit the chat opens by itself, unless the visitor had it open already, be it in another tab. */
  function openLater({ opening: wish, isOnline }: ShownOnSite): void {
    clearTimeout(opening)
    const hasMet = Date.now() - met() < PAUSE
    if (hasMet) meet()
    if (!wish || isOpen || hasCard || hasMet || keep(name('open')) || (wish.onlyOnline && !isOnline)) return
    const since = Number(keep(name('since')) ?? keep(name('since'), String(Date.now())))
    opening = window.setTimeout(() => open(true, false), since + wish.after * 1_000 - Date.now())
  }

  function take(message: ToSite): void {
    switch (message.kind) {
      case 'ready':
        // The frame loads itself anew after an update, and knows nothing of what was open.
        look = undefined
        return
      case 'look': {
        const isFirst = !look
        look = message.look
        draw(look)
        if (isFirst && (isOpen || (look.keepstate && isKept('open')))) open(true, false)
        return openLater(look)
      }
      case 'keep':
        notes(message.notes)
        return
      case 'closed':
        look = undefined
        // What was said can be read until the visitor closes the window.
        return isOpen ? undefined : draw()
      case 'news':
        return isOpen ? undefined : showNews(message)
      case 'open':
        return open(true)
      case 'card':
        hasCard ||= message.height > 0
        clearTimeout(opening)
        return showCard(message.height)
      case 'shut':
        return open(false)
      case 'size':
        return place(isOpen, message.isWide)
    }
  }
}

/** Reads a note of this tab, or writes it. Browsers that keep nothing still show the chat. */
function keep(name: string, value?: string, storage = () => sessionStorage): string | null {
  try {
    if (value !== undefined) storage().setItem(name, value)
    return value ?? storage().getItem(name)
  } catch {
    return value ?? null
  }
}
