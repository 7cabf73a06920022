import { execFileSync } from 'node:child_process'
import { rmSync } from 'node:fs'
import { chromium, type Browser, type BrowserContext, type Page } from 'playwright-core'
import { findBrowser } from '@/app/shell/findBrowser'
import { AgentLine } from './agentLine'
import { endHost, newFolder, runHost, type StartedHost } from './runHost'

interface Agent {
  accountid: string
  name: string
  password: string
}

/** Nothing moves for them, so that what they press stays where it is; certificates of tests are good enough. */
const someone = { locale: 'zh-CN', reducedMotion: 'reduce', ignoreHTTPSErrors: true } as const

/**
 * The whole program on a data folder of its own, with a browser whose tabs are its windows:
 * `const program = await startProgram()`, `const main = await program.signIn('林晓')`, `await program.stop()`.
 * Test files begin with `useProgram`.
 */
export class RunningProgram {
  agents: Agent[] = []
  workbench = ''
  visitor = ''
  platforms = ''
  readonly folder: string
  private host?: StartedHost
  private browser!: Browser
  /** The browser of each person who sits at the program. Tabs of one browser are drawn once a second in the background. */
  private readonly contexts = new Map<string, Promise<BrowserContext>>()

  constructor(language = 'cn') {
    this.folder = newFolder('workbench', language)
  }

  async start(...options: string[]): Promise<void> {
    this.browser ??= await chromium.launch({
      executablePath: findBrowser(),
      // Pictures show what people see.
      ignoreDefaultArgs: ['--hide-scrollbars'],
      env: { LANG: 'C.UTF-8', ...process.env },
    })
    this.host = await this.run('--port', '0', ...options)
    this.agents = []
    for (const line of this.host.lines) {
      const [name, rest = ''] = line.split('  ')
      const [accountid = '', agent = '', password = ''] = rest.split(' ')
      if (name === 'Sign in') this.agents.push({ accountid, name: agent, password })
      else if (name === 'Workbench') this.workbench = rest
      else if (name === 'Visitor') this.visitor = rest
      else if (name === 'Platforms') this.platforms = rest
    }
  }

  /** Runs the start command on the program's folder. */
  run(...options: string[]): Promise<StartedHost> {
    return runHost(this.folder, ['--no-window', ...options])
  }

  /** Where somebody plays a customer of a platform: `program.platform({ channel: 113 })`. */
  platform(asked: Record<string, string | number>): string {
    const address = new URL(this.platforms)
    for (const [name, value] of Object.entries(asked)) address.searchParams.set(name, String(value))
    return address.href
  }

  /** A new tab in somebody's browser, which keeps what pages store there; the visitor's, where nobody is named. */
  async openTab(address: string, person = 'visitor'): Promise<Page> {
    if (!this.contexts.has(person)) {
      const context = this.browser.newContext({ ...someone, viewport: { width: 1440, height: 900 } })
      this.contexts.set(person, context)
    }
    const page = await (await this.contexts.get(person)!).newPage()
    await page.goto(address)
    return page
  }

  /** The same in a browser that was never there: another visitor. */
  async openElsewhere(address: string): Promise<Page> {
    const context = await this.browser.newContext(someone)
    const page = await context.newPage()
    await page.goto(address)
    return page
  }

  async openLogin(person = 'agent'): Promise<Page> {
    const page = await this.openTab(this.workbench, person)
    await page.waitForURL('**/views/login/**')
    await page.locator('form').waitFor()
    return page
  }

  /** The administrator without a window. */
  signInLine(): Promise<AgentLine> {
    const { accountid, ...agent } = this.agents[0]!
    return AgentLine.signIn(this.visitor, { accountid: Number(accountid), ...agent })
  }

  /** Switches off the company's AI employee, who answers where no agent can. */
  async restRobot(): Promise<void> {
    const admin = await this.signInLine()
    await admin.call('hostRobotFlow', 'post base/enabled', { id: 1, state: 1 })
    await admin.signOut()
  }

  /** Signs in an agent of the sample company, the administrator if none is named; gives the main window. */
  async signIn(name = 'admin'): Promise<Page> {
    const agent = this.agents.find((one) => one.name === name)
    if (!agent) throw new Error(`The sample company has no agent ${name}`)
    const page = await this.openLogin(name)
    for (const [field, value] of Object.entries(agent)) await page.locator(`[name=${field}]`).fill(value)
    await page.getByRole('checkbox', { name: '我已阅读并同意' }).check()
    await page.getByRole('button', { name: '登录', exact: true }).click()
    await page.waitForURL('**/views/main/**')
    await page.getByRole('navigation').first().waitFor()
    return page
  }

  /** Ends the service as a crash does; the host starts it again. */
  killService(): void {
    const children = execFileSync('pgrep', ['-P', String(this.host!.process.pid)], { encoding: 'utf8' })
    process.kill(Number(children.split('\n')[0]), 'SIGKILL')
  }

  /** Ends the program as Ctrl+C does; its data and the browser stay for another start. */
  end(): Promise<number | null> {
    return endHost(this.host!)
  }

  async stop(): Promise<void> {
    await this.end()
    await this.browser.close()
    rmSync(this.folder, { recursive: true, force: true })
  }
}

export async function startProgram(...options: string[]): Promise<RunningProgram> {
  const program = new RunningProgram()
  await program.start(...options)
  return program
}
