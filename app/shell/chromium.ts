import { spawn, type ChildProcess } from 'node:child_process'
import type { Readable, Writable } from 'node:stream'
import { StartError } from '@/contract/startError'
import { BrowserDownloads } from './browserDownloads'
import { DevTools } from './devTools'
import { signal, type Signal } from './signal'

interface TargetInfo {
  targetId: string
  type: string
  url: string
}

/** A window of the browser: its page and the session that steers it. */
export interface BrowserPage {
  readonly id: string
  send<T>(method: string, params?: object): Promise<T>
  onClosed(listener: () => void): void
}

interface ChromiumOptions {
  executable: string
  profile: string
  /** An empty page of our own: the real address holds a secret, and others can read command lines. */
  openingPage: string
  /** The name under which the system groups the windows. */
  name: string
  env?: NodeJS.ProcessEnv
}

const FLAGS = [
  '--no-first-run',
  '--no-default-browser-check',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-default-apps',
  '--disable-sync',
  '--disable-search-engine-choice-screen',
  // A sideways swipe must not leave the page, whatever a company's own page within it does. A spare process for pages to
  // come would hold up the first one, as would a process of its own for the network.
  '--disable-features=Translate,MediaRouter,SpareRendererForSitePerProcess,OverscrollHistoryNavigation',
  '--enable-features=NetworkServiceInProcess2',
  '--hide-crash-restore-bubble',
  // The profile keeps no passwords, so the system's key ring needn't be unlocked.
  '--password-store=basic',
  // Sound of new messages must play before the agent has clicked anything.
  '--autoplay-policy=no-user-gesture-required',
]

const LONGEST_END = 5_000
const LONGEST_SILENCE = 15_000
const NO_WINDOW = 'The browser ended before its window opened. Name another one in QUORVANTA_BROWSER.'

/** The browser runs, but takes no commands: companies can forbid it by a policy. */
export class UnsteeredBrowser extends Error {
  override message = "The browser doesn't let other programs steer it, perhaps by a rule of your company."
}

interface Expected {
  found(target: TargetInfo): void
  failed(error: Error): void
}

/** What our own pages use without a question. */
const PERMISSIONS = ['notifications', 'clipboardReadWrite', 'clipboardSanitizedWrite', 'audioCapture']

/** One running browser whose windows look like a program's: no tabs, no address bar. */
export class Chromium {
  readonly downloads = new BrowserDownloads()
  private process?: ChildProcess
  private devTools?: DevTools
  private readonly pages = new Map<string, BrowserPage & { closed: Signal<void> }>()
  private readonly opened = new Set<string>()
  private readonly expected = new Map<string, Expected>()
  /** The window that the browser started with, until it is used. */
  private first?: Promise<BrowserPage>

  constructor(private readonly options: ChromiumOptions) {}

  /** Starts the browser if it isn't running. Called early, it starts while the host still prepares. */
  start(): void {
    if (this.process) return
    const child = this.launch(['ignore', 'ignore', 'ignore', 'pipe', 'pipe'], ['--remote-debugging-pipe'])
    const devTools = new DevTools(child.stdio[3] as Writable, child.stdio[4] as Readable)
    this.process = child
    this.devTools = devTools
    const end = (reason?: Error) => this.process === child && this.ended(reason)
    child.once('exit', () => end())
    child.once('error', end)
    devTools.events.on((event) => this.downloads.notice(event))
    devTools.events.on(({ method, params }) => {
      if (method === 'Target.targetDestroyed') this.forget(params.targetId as string)
      else if (params.targetInfo) this.noticeTarget(params.targetInfo as TargetInfo)
    })
    this.first = this.expect(this.options.openingPage)
    this.first.catch(() => undefined)
    const { origin } = new URL(this.options.openingPage)
    const silence = setTimeout(() => {
      end(new UnsteeredBrowser())
      child.kill()
    }, LONGEST_SILENCE).unref()
    devTools.send('Target.setDiscoverTargets', { discover: true }).then(
      () => clearTimeout(silence),
      () => undefined,
    )
    devTools.send('Browser.grantPermissions', { origin, permissions: PERMISSIONS }).catch(() => undefined)
    const downloads = { behavior: 'default', eventsEnabled: true }
    devTools.send('Browser.setDownloadBehavior', downloads).catch(() => undefined)
  }

  async open(address: string): Promise<BrowserPage> {
    this.start()
    const opened = this.first
    this.first = undefined
    if (opened) return this.lead(await opened, address)
    const [beside] = this.pages.values()
    if (beside) return this.openBeside(beside, address)
    // The browser runs without a window: a second launch hands its page over to it.
    const next = this.expect(this.options.openingPage)
    this.launch('ignore', [])
    return this.lead(await next, address)
  }

  async end(): Promise<void> {
    const { process, devTools } = this
    if (!process || process.exitCode !== null) return
    const gone = new Promise((resolve) => process.once('exit', resolve))
    devTools?.send('Browser.close').catch(() => undefined)
    setTimeout(() => process.kill('SIGKILL'), LONGEST_END).unref()
    await gone
  }

  private launch(stdio: 'ignore' | ('ignore' | 'pipe')[], more: string[]): ChildProcess {
    const { executable, profile, openingPage, name, env } = this.options
    const flags = [...FLAGS, ...more, `--user-data-dir=${profile}`, `--class=${name}`, `--app=${openingPage}`]
    // As root the browser runs only without its sandbox, and would say so across every window.
    if (process.getuid?.() === 0) flags.push('--no-sandbox', '--test-type')
    return spawn(executable, flags, { stdio, env })
  }

  private async lead(page: BrowserPage, address: string): Promise<BrowserPage> {
    await page.send('Page.navigate', { url: address })
    return page
  }

  /** A window opened from another one is there in a fraction of the time that a launch takes. */
  private async openBeside(beside: BrowserPage, address: string): Promise<BrowserPage> {
    const next = this.expect(address)
    // The page itself refuses to open windows; a world of its own has the browser's functions untouched.
    const { executionContextId } = await beside.send<{ executionContextId: number }>(
      'Page.createIsolatedWorld',
      {
        frameId: beside.id,
      },
    )
    await beside.send('Runtime.evaluate', {
      contextId: executionContextId,
      expression: `void open(${JSON.stringify(address)}, '_blank', 'popup,noopener')`,
      userGesture: true,
    })
    return next
  }

  private async expect(address: string): Promise<BrowserPage> {
    const target = await new Promise<TargetInfo>((found, failed) => {
      this.expected.set(address, { found, failed })
    })
    return this.attach(target)
  }

  private async attach({ targetId }: TargetInfo): Promise<BrowserPage> {
    const devTools = this.devTools!
    const { sessionId } = await devTools.send<{ sessionId: string }>('Target.attachToTarget', {
      targetId,
      flatten: true,
    })
    const closed = signal()
    const page = {
      id: targetId,
      closed,
      send: <T>(method: string, params?: object) => devTools.send<T>(method, params, sessionId),
      onClosed: closed.on,
    }
    this.pages.set(targetId, page)
    return page
  }

  private noticeTarget(target: TargetInfo): void {
    if (target.type !== 'page' || this.opened.has(target.targetId)) return
    const expected = this.expected.get(target.url)
    if (expected) {
      this.expected.delete(target.url)
      this.opened.add(target.targetId)
      return expected.found(target)
    }
    // Whatever else opens one, as a link of a company's page or a dropped file, gets none. A window that we wait for
    // begins without an address, and the browser's own pages are its affair.
    if (/^(https?|file|ftp):/.test(target.url)) {
      this.devTools?.send('Target.closeTarget', { targetId: target.targetId }).catch(() => undefined)
    }
  }

  private forget(targetId: string): void {
    this.opened.delete(targetId)
    const page = this.pages.get(targetId)
    this.pages.delete(targetId)
    page?.closed.emit()
  }

  private ended(reason: Error = new StartError(NO_WINDOW)): void {
    this.process = undefined
    this.devTools = undefined
    this.first = undefined
    for (const { failed } of this.expected.values()) failed(reason)
    this.expected.clear()
    for (const id of this.pages.keys()) this.forget(id)
  }
}
