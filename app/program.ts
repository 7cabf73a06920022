import { randomBytes } from 'node:crypto'
import type { ProxySettings } from '@/contract/hosts/hostLogin'
import type { RecentLogin } from '@/contract/login'
import { BridgeServer } from './bridge/server'
import { MainWindowContext } from './context'
import type { MachineSettings } from './settings/machineSettings'
import type { Shell } from './shell/shell'

interface ProgramOptions {
  /** The host's own folder. */
  folder: string
  /** What this machine remembers. */
  settings: MachineSettings
  /** The built pages. */
  pages: string
  port: number
  /** The service's address, ending in "/". */
  service: string
  /** Whether it belongs to this program, and not to a team at several desks. */
  isOwnService: boolean
  /** Sign-ins wait for it, where the service starts beside the host. */
  serviceReady?: Promise<unknown>
  version: string
  /** Further origins whose pages may connect, as the development server's. */
  origins?: string[]
}

/** All that the windows of this host share: settings, the server of the pages and the way to the service. */
export class Program {
  readonly settings: MachineSettings
  readonly server: BridgeServer
  /** Opens login windows for whoever the program printed it to. */
  readonly launchKey = randomBytes(24).toString('base64url')
  /** Those of a new company that still hold: offered beside windows in which somebody works. */
  firstSignIns: readonly RecentLogin[] = []
  /** Looks which of them do. */
  renewFirstSignIns?: () => Promise<void>
  private readonly contexts = new Set<MainWindowContext>()
  private readonly endListeners = new Set<() => void>()

  constructor(readonly options: ProgramOptions) {
    this.settings = options.settings
    this.server = new BridgeServer(options)
  }

  /** The agent's proxy, for all but the program's own service: no proxy finds that. */
  proxyTo(address: string): ProxySettings | undefined {
    const { isOwnService, service } = this.options
    return isOwnService && address.startsWith(service) ? undefined : this.settings.proxy
  }

  /** Whether an agent works in one of the windows, or is signing in. */
  get hasSignIn(): boolean {
    return [...this.contexts].some(({ isSignedIn }) => isSignedIn)
  }

  /** Signing in once more would close the window in which the agent works. */
  isAtWork({ accountid, name }: RecentLogin): boolean {
    return [...this.contexts].some(
      ({ agent }) => agent && agent.accountid === accountid && agent.name === name,
    )
  }

  /** Opens a login window in a shell of its own; resolves when it is open. */
  async openLogin(shell: Shell): Promise<MainWindowContext> {
    const context = new MainWindowContext(this, shell)
    this.contexts.add(context)
    try {
      await context.showLogin()
    } catch (error) {
      this.contexts.delete(context)
      throw error
    }
    return context
  }

  /** A context has closed its last window. */
  ended(context: MainWindowContext): void {
    this.contexts.delete(context)
    if (!this.contexts.size) for (const listener of this.endListeners) listener()
  }

  /** Runs whenever no window is left. */
  onLastWindowClosed(listener: () => void): void {
    this.endListeners.add(listener)
  }
}
