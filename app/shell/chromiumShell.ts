import type { EditAction } from '@/contract/windowLink'
import type { OfferedDownload } from '../bridge/downloads'
import type { BrowserPage, Chromium } from './chromium'
import { openExternal } from './openExternal'
import { keepPageRules, type PageRules } from './pageRules'
import { pageServices, type DownloadOffers } from './pageServices'
import type { PagePort, Shell, ShellWindow, WindowPlan, WindowState } from './shell'
import { signal } from './signal'
import { WindowFrame } from './windowFrame'
import { placeOn, type WindowPlaces } from './windowPlaces'

interface ChromiumShellOptions extends PageRules, DownloadOffers {
  browser: Chromium
  places: WindowPlaces
}

/** Shows each window as an app window of a browser. The system draws its frame. */
export class ChromiumShell implements Shell {
  constructor(private readonly options: ChromiumShellOptions) {}

  async open(plan: WindowPlan, port: PagePort): Promise<ShellWindow> {
    const { browser, places } = this.options
    const page = await browser.open(plan.address)
    const frame = await WindowFrame.of(page)
    const kept = plan.resizable ? places.of(plan.kind) : undefined
    const { maximised, ...bounds } = placeOn(await frame.screen(), plan, kept)
    await frame.move(bounds)
    if (maximised) await frame.maximise()
    else if (!kept) await frame.fit(bounds)
    // Otherwise "back" would lead to the browser's opening page.
    port.onAttached(() => unlessClosed(page.send('Page.resetNavigationHistory')))
    keepPageRules(port, editing(page), this.options)
    const followDownload = (offered: OfferedDownload) => browser.downloads.follow(offered)
    const services = pageServices(port, { ...this.options, followDownload })
    return { kind: plan.kind, ...services, ...this.steering(plan, port, page, frame) }
  }

  readonly openExternal = openExternal

  /** The browser takes the taskbar identity when it starts. */
  setTaskbarIdentity(): void {}

  /** On macOS icon and menu bar belong to the browser. */
  onActivate(): void {}
  setApplicationMenu(): void {}

  private steering(plan: WindowPlan, port: PagePort, page: BrowserPage, frame: WindowFrame) {
    const changes = signal<WindowState>()
    let state: WindowState = 'normal'
    let beforeMinimised: WindowState = 'normal'

    const notice = async () => {
      const { state: now, ...bounds } = await frame.read()
      if (now !== 'minimised') {
        beforeMinimised = now
        // A maximised window keeps the place that it goes back to.
        const place = now === 'normal' ? bounds : this.options.places.of(plan.kind)
        if (plan.resizable && place)
          this.options.places.keep(plan.kind, { ...place, maximised: now === 'maximised' })
      }
      if (now !== state) changes.emit((state = now))
    }
    port.onEvent((event) => {
      if (event.kind === 'resized') unlessClosed(notice())
    })
    // The window may open maximised, and a page that was loaded anew knows nothing of its window.
    unlessClosed(notice())
    port.onAttached(() => changes.emit(state))

    return {
      onState: changes.on,
      onClosed: page.onClosed,
      // Without the question that the page has for whoever closes its window with typed work in it.
      close: () => unlessClosed(page.send('Target.closeTarget', { targetId: page.id })),
      minimise: () => unlessClosed(frame.minimise()),
      toggleMaximise: () => unlessClosed(state === 'maximised' ? frame.restore() : frame.maximise()),
      bringToFront: () => {
        const back = beforeMinimised === 'maximised' ? frame.maximise() : frame.restore()
        unlessClosed(
          (state === 'minimised' ? back : Promise.resolve()).then(() => page.send('Page.bringToFront')),
        )
      },
    }
  }
}

/** A window may close while a command is on its way to it; then there is nothing left to do. */
function unlessClosed(command: Promise<unknown>): void {
  command.catch(() => undefined)
}

/** The browser's own edit commands: only they may paste, and undo knows what the agent typed. */
const editing = (page: BrowserPage) => ({
  edit(action: EditAction) {
    const commands = [action === 'delete' ? 'deleteForward' : action]
    unlessClosed(page.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', commands }))
  },
  showDeveloperTools() {
    unlessClosed(page.send('Target.openDevTools', { targetId: page.id }))
  },
})
