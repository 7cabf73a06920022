import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { ReadyService } from '@/contract/serviceProcess'
import { version } from '../package.json'
import { Program } from './program'
import { MachineSettings } from './settings/machineSettings'
import { UnsteeredBrowser, type Chromium } from './shell/chromium'
import { ChromiumShell } from './shell/chromiumShell'
import { whyNoWindow } from './shell/findBrowser'
import { startBrowser } from './shell/startBrowser'
import { TabShell } from './shell/tabShell'
import { WindowPlaces } from './shell/windowPlaces'
import { openDesktop } from './start/openDesktop'
import type { Settled } from './start/options'
import { isFounded, ownService } from './start/ownService'
import type { Ports } from './start/ports'
import type { JoinRequest } from './start/runningHost'
import type { ServiceProcess } from './start/serviceProcess'
import { hostText } from './texts/hostText'

const built = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** The running program: the server of its pages, the service beside it unless another is used, and the browser of its windows. */
export class Host {
  readonly program: Program
  /** None where the workbench uses another one. */
  readonly service?: ServiceProcess
  private readonly places: WindowPlaces
  private readonly fillsIn: boolean
  private readonly serviceReady?: Promise<ReadyService>
  private playKey = ''
  private started?: Promise<unknown>
  private ended?: Promise<unknown>

  constructor(
    private readonly options: Settled,
    private readonly ports: Ports,
    /** Runs already if the program opens a window. */
    private browser?: Chromium,
  ) {
    const { folder, service } = options
    const settings = new MachineSettings(folder, service)
    // An earlier start may have been ended after it had founded the company, and before anybody signed in.
    this.fillsIn = !service && !(isFounded(options) && settings.hasSignedIn)
    if (!service) this.service = ownService(options, settings, ports.service)
    this.serviceReady = this.service?.start()
    this.places = new WindowPlaces(join(folder, 'windows.json'))
    this.program = new Program({
      folder,
      settings,
      pages: built('./www'),
      port: ports.workbench,
      service: service || `http://127.0.0.1:${ports.service}/`,
      isOwnService: !service,
      serviceReady: this.serviceReady,
      version,
    })
    this.program.server.onLaunch = (key) => this.openInTab(key)
    this.program.renewFirstSignIns = async () => {
      const passwords = await this.service?.passwords()
      if (passwords) this.program.firstSignIns = settings.firstSignIns(passwords)
    }
  }

  /** Tells where the program stands and opens the first login window; `quit` follows the last one. */
  start(quit: () => void): Promise<unknown> {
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
    try {
      await this.program.openLogin(this.windowShell())
      return [...lines, 'Another login window is open.']
    } catch (error) {
      return [...lines, this.withoutWindow(error)]
    }
  }

  end(): Promise<unknown> {
    const { server, settings } = this.program
    this.ended ??= Promise.all([this.browser?.end(), server.close(), this.service?.stop(), settings.finish()])
    return this.ended
  }

  private async run(quit: () => void): Promise<void> {
    await this.program.server.listen()
    // The first login window has the administrator's sign-in filled in; later ones needn't wait for the service.
    if (this.fillsIn && this.serviceReady) this.fillIn((await this.serviceReady).passwords)
    await Promise.all([
      this.browser &&
        openDesktop(this.program, this.windowShell(), quit).catch((error: unknown) =>
          console.log(this.withoutWindow(error)),
        ),
      this.serviceReady
        ? this.serviceReady.then((ready) => this.tell(ready))
        : this.addresses().forEach((line) => console.log(line)),
    ])
  }

  /** What to do where the browser opens no window; any other failure goes on. */
  private withoutWindow(error: unknown): string {
    if (!(error instanceof UnsteeredBrowser)) throw error
    return `${error.message} Open ${this.workbenchAddress} in any browser.`
  }

  private fillIn(passwords: ReadyService['passwords']): void {
    const { settings } = this.program
    const [administrator] = settings.firstSignIns(passwords)
    if (!administrator) return
    settings.rememberLogin(administrator)
    settings.rememberChoices({ autoLogin: 0, remberpwd: 1, agree: 1 })
  }

  /** Tells how to get in, now that everything runs. */
  private tell({ passwords, playKey }: ReadyService): void {
    this.playKey = playKey
    this.program.firstSignIns = this.program.settings.firstSignIns(passwords)
    for (const { accountid, name, password } of this.program.firstSignIns) {
      console.log(`Sign in  ${accountid} ${name} ${password}`)
    }
    for (const line of this.addresses()) console.log(line)
  }

  private addresses(): string[] {
    const { service, isOwnService } = this.program.options
    const workbench = `Workbench  ${this.workbenchAddress}`
    if (!isOwnService) return [workbench, `Service  ${service}`]
    const address = this.options.address || service
    return [
      workbench,
      `Visitor  ${address}chat`,
      ...(this.playKey ? [`Platforms  ${address}platforms#${this.playKey}`] : []),
    ]
  }

  private get workbenchAddress(): string {
    const { server, launchKey } = this.program
    return `${server.address}#${launchKey}`
  }

  private windowShell(): ChromiumShell {
    this.browser ??= startBrowser(this.options.folder, this.ports.workbench)
    return new ChromiumShell({ ...this.shellOptions(), browser: this.browser, places: this.places })
  }

  /** Each tab that shows the launch key gets a login of its own. */
  private async openInTab(key: string): Promise<string | undefined> {
    if (key !== this.program.launchKey) return undefined
    const shell = new TabShell(this.shellOptions())
    await this.program.openLogin(shell)
    return shell.firstAddress
  }

  private shellOptions() {
    const { program } = this
    const { settings, server } = program
    return {
      texts: () => hostText(settings.language),
      hosts: settings.hostWhitelist,
      development: process.env.NODE_ENV === 'development',
      offerDownload: (address: string, name: string) =>
        server.downloads.offer(address, name, program.proxyTo(address)),
    }
  }
}
