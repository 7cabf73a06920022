import { keepPageRules, type PageRules } from './pageRules'
import { pageServices, type DownloadOffers } from './pageServices'
import type { PagePort, Shell, ShellWindow, WindowPlan, WindowState } from './shell'
import { signal } from './signal'

/** Shows the windows in a tab of any browser: the tab changes from page to page, the about box takes a second one. */
export class TabShell implements Shell {
  /** Where the tab goes that asked for this shell. */
  firstAddress?: string
  private current?: PagePort

  constructor(private readonly options: PageRules & DownloadOffers) {}

  async open(plan: WindowPlan, port: PagePort): Promise<ShellWindow> {
    const ownTab = plan.kind === 'about'
    if (!this.current) this.firstAddress = plan.address
    else if (ownTab) this.current.command({ kind: 'openExternal', address: plan.address })
    else this.current.command({ kind: 'show', address: plan.address })
    if (!ownTab) this.current = port

    const closed = signal()
    const changes = signal<WindowState>()
    port.onGone(closed.emit)
    port.onEvent((event) => {
      if (event.kind === 'resized') changes.emit(event.fullScreen ? 'maximised' : 'normal')
    })
    keepPageRules(
      port,
      {
        edit: (action) => port.command({ kind: 'edit', action }),
        // The browser's own key opens them.
        showDeveloperTools: () => undefined,
      },
      { ...this.options, development: false },
    )

    return {
      kind: plan.kind,
      ...pageServices(port, this.options),
      onClosed: closed.on,
      onState: changes.on,
      close: () => {
        // A page that has made way for the next one leaves the tab to it.
        if (ownTab || this.current === port) port.command({ kind: 'close' })
        closed.emit()
      },
      // A tab can't be minimised, nor brought to the front by its page.
      minimise: () => undefined,
      bringToFront: () => undefined,
      toggleMaximise: () => port.command({ kind: 'toggleFullScreen' }),
    }
  }

  openExternal(address: string): void {
    this.current?.command({ kind: 'openExternal', address })
  }

  /** Icon, taskbar and menus belong to the browser. */
  onActivate(): void {}
  setTaskbarIdentity(): void {}
  setApplicationMenu(): void {}
}
