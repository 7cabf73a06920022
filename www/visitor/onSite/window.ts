import type { ToVisitorPage } from '@/contract/visitorLink'
import { recall, remember } from '../memory'
import { ServiceLine } from '../serviceLine'
import { visit } from '../visit'
import type { Invitation } from './invitation'
import { site } from './site'

/** So long after a break took away a part of the chat it is asked for again. */
const AGAIN = 3_000

/**
 * The chat on a company's page, before it is needed: small, since every page of the site loads it. It tells the service
 * who looks at what, and the page how the button looks. The chat itself comes when somebody opens it, or when there is a
 * conversation already.
 */
const line = new ServiceLine({
  greet: () => visit(recall('token'), false),
  take,
  lost: () => undefined,
})
let welcome: Extract<ToVisitorPage, { kind: 'welcome' }> | undefined
let isLoaded = false
let isOpen = false
/** Few companies have campaigns, and their pages alone load what shows them. */
let invitation: Promise<Invitation> | undefined

site.on((message) => {
  if (message.kind === 'window' && message.isOpen) void load()
  if (message.kind !== 'page' || isLoaded) return
  if (site.isTold) return line.send({ kind: 'page', page: site.page! })
  // A widget that was switched off may be on again.
  if (isOpen) return line.restart()
  isOpen = true
  line.open()
})
site.meet()

function take(frame: Exclude<ToVisitorPage, { kind: 'beat' }>): void {
  if (frame.kind === 'closed') return site.say({ kind: 'closed' })
  if (frame.kind === 'welcome') {
    welcome = frame
    site.isTold = true
    remember('token', frame.token)
    // What comes from now on is news, also to who never opened the chat.
    if (recall('seen') === undefined) remember('seen', frame.messages.at(-1)?.id ?? 0)
  }
  if (!welcome) return
  if (frame.kind === 'campaigns' || frame.kind === 'card') return void invite(frame)
  if (frame.kind === 'look') welcome.look = frame.look
  if (frame.kind === 'state') welcome.state = frame.state
  const isTalking = site.show(welcome.look, welcome.state)
  const seen = recall<number>('seen') ?? 0
  const come = frame.kind === 'message' ? [frame.message] : frame.kind === 'welcome' ? frame.messages : []
  if (isTalking || come.some(({ side, id }) => side === 'company' && id > seen)) void load()
}

async function invite(frame: Parameters<Invitation['take']>[0]): Promise<void> {
  if (isLoaded) return
  const colour = () => welcome!.look!.colour
  invitation ??= import('./invitation').then(
    ({ Invitation }) => new Invitation((news) => line.send(news), colour),
  )
  ;(await invitation).take(frame)
}

async function load(): Promise<void> {
  if (isLoaded) return
  isLoaded = true
  try {
    const [{ startChat }] = await Promise.all([import('../startChat'), import('../styles/page.css')])
    await invitation?.then(
      (one) => one.end(),
      () => undefined,
    )
    await startChat()
    line.end()
  } catch {
    // A break took some of it away, or an update, which puts files of other names in their place.
    if (await isOutdated()) return location.reload()
    isLoaded = false
    setTimeout(load, AGAIN)
  }
}

/** Whether the service answers, and its page begins with another file than this one. */
async function isOutdated(): Promise<boolean> {
  const own = new URL(import.meta.url).pathname.split('/').at(-1)!
  try {
    const page = await fetch(location.href, { cache: 'no-store' })
    return page.ok && !(await page.text()).includes(own)
  } catch {
    return false
  }
}
