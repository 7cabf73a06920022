import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { version } from '../package.json'
import { APPLICATION_NAME } from './application'
import { Program } from './program'
import { browserProfile } from './shell/browserProfile'
import { Chromium } from './shell/chromium'
import { ChromiumShell } from './shell/chromiumShell'
import { findBrowser, whyNoWindow } from './shell/findBrowser'
import { TabShell } from './shell/tabShell'
import { WindowPlaces } from './shell/windowPlaces'
import { openDesktop } from './start/openDesktop'
import type { StartOptions } from './start/options'
import type { Ports } from './start/ports'
import type { JoinRequest } from './start/runningHost'
import { ServiceProcess } from './start/serviceProcess'
import { hostText } from './texts/hostText'

const built = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** The running program: the server of its pages, the service beside it, and the browser that shows its windows. */
export class Host {
  readonly program: Program
  readonly service: ServiceProcess
  private readonly places: WindowPlaces
  private browser?: Chromium
  private started?: Promise<void>
  private ended?: Promise<unknown>

  constructor(
    private readonly options: StartOptions,
    ports: Ports,
  ) {
    const { folder, empty } = options
    const serviceArgs = [join(folder, 'service'), String(ports.service), ...(empty ? ['--empty'] : [])]
    this.service = new ServiceProcess(built('./cloud.js'), serviceArgs)
    this.places = new WindowPlaces(join(folder, 'windows.json'))
    this.program = new Program({
      folder,
      pages: built('./www'),
      port: ports.workbench,
      service: `http://127.0.0.1:${ports.service}/`,
      version,
    })
    this.program.server.onLaunch = (key) => this.openInTab(key)
  }

  /** Starts everything, tells where it stands and opens the first login window; `quit` follows the last one. */
  start(quit: () => void): Promise<void> {
    this.started ??= this.run(quit)
    return this.started
  }

  /** Opens one more login for a later start; gives what that start prints. */
  async join({ window }: JoinRequest): Promise<string[]> {
    await this.started
    const lines = ['The program runs already.', ...this.addresses()]
    if (!window) return lines
    const problem = whyNoWindow()
    if (problem) return [...lines, problem]
    await this.program.openLogin(this.windowShell())
    return [...lines, 'Another login window is open.']
  }

  end(): Promise<unknown> {
    this.ended ??= Promise.all([this.browser?.end(), this.program.server.close(), this.service.stop()])
    return this.ended
  }

  private async run(quit: () => void): Promise<void> {
    const problem = this.options.window ? whyNoWindow() : undefined
    const opensWindow = this.options.window && !problem
    // The browser takes longest, so it starts while the service does.
    if (opensWindow) this.startBrowser()
    const [signIns] = await Promise.all([this.service.start(), this.program.server.listen()])
    const [administrator] = signIns
    if (administrator) {
      this.program.settings.rememberLogin(administrator)
      this.program.settings.rememberChoices({ autoLogin: 0, remberpwd: 1, agree: 1 })
    }
    const told = signIns.map(({ accountid, name, password }) => `Sign in  ${accountid} ${name} ${password}`)
    for (const line of [...told, ...this.addresses()]) console.log(line)
    if (problem) console.log(`${problem} Any browser on this machine can open the workbench address.`)
    if (opensWindow) await openDesktop(this.program, this.windowShell(), quit)
  }

  private addresses(): string[] {
    const { server, launchKey, options } = this.program
    return [`Workbench  ${server.address}#${launchKey}`, `Visitor  ${options.service}chat`]
  }

  private startBrowser(): Chromium {
    if (!this.browser) {
      const executable = findBrowser()!
      this.browser = new Chromium({
        executable,
        profile: browserProfile(executable, this.options.folder),
        openingPage: `${this.program.server.address}views/common/opening`,
        name: APPLICATION_NAME,
      })
    }
    this.browser.start()
    return this.browser
  }

  private windowShell(): ChromiumShell {
    return new ChromiumShell({ ...this.shellOptions(), browser: this.startBrowser(), places: this.places })
  }

  /** Each tab that shows the launch key gets a login of its own. */
  private async openInTab(key: string): Promise<string | undefined> {
    if (key !== this.program.launchKey) return undefined
    await this.started
    const shell = new TabShell(this.shellOptions())
    await this.program.openLogin(shell)
    return shell.firstAddress
  }

  private shellOptions() {
    const { settings, server } = this.program
    return {
      texts: () => hostText(settings.language),
      hosts: settings.hostWhitelist,
      development: process.env.NODE_ENV === 'development',
      offerDownload: (address: string, name: string) => server.downloads.offer(address, name),
    }
  }
}
