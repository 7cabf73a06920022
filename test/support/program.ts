import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { createInterface } from 'node:readline'
import { chromium, type Browser, type BrowserContext, type Page } from 'playwright-core'
import { findBrowser } from '@/app/shell/findBrowser'

interface Agent {
  accountid: string
  name: string
  password: string
}

const host = resolve(import.meta.dirname, '../../scripts/parts/host.mjs')

/**
 * The whole program on a data folder of its own, with a browser whose tabs are its windows:
 * `const program = await startProgram()`, `const main = await program.signIn('林晓')`, `await program.stop()`.
 */
export class RunningProgram {
  readonly agents: Agent[] = []
  workbench = ''
  visitor = ''
  private readonly folder = mkdtempSync(join(tmpdir(), 'workbench-'))
  private process?: ChildProcess
  private browser!: Browser
  private context!: BrowserContext

  async start(...options: string[]): Promise<void> {
    this.browser ??= await chromium.launch({ executablePath: findBrowser() })
    this.context ??= await this.browser.newContext({
      locale: 'zh-CN',
      viewport: { width: 1440, height: 900 },
    })
    const { process: child, lines } = await this.run('--port', '0', ...options)
    this.process = child
    for (const line of lines) {
      const [name, rest = ''] = line.split('  ')
      const [accountid = '', agent = '', password = ''] = rest.split(' ')
      if (name === 'Sign in') this.agents.push({ accountid, name: agent, password })
      else if (name === 'Workbench') this.workbench = rest
      else if (name === 'Visitor') this.visitor = rest
    }
  }

  /** Runs the start command on the program's folder; gives what it printed until it was done or ready. */
  async run(...options: string[]): Promise<{ process: ChildProcess; lines: string[] }> {
    const child = spawn(process.execPath, [host, '--no-window', '--data', this.folder, ...options], {
      stdio: ['ignore', 'pipe', 'inherit'],
    })
    const lines: string[] = []
    for await (const line of createInterface(child.stdout)) {
      lines.push(line)
      if (line.startsWith('Visitor')) break
    }
    return { process: child, lines }
  }

  /** A new tab of the browser, as a visitor opens it or an agent with the printed address. */
  async openTab(address: string): Promise<Page> {
    const page = await this.context.newPage()
    await page.goto(address)
    return page
  }

  async openLogin(): Promise<Page> {
    const page = await this.openTab(this.workbench)
    await page.waitForURL('**/views/login/**')
    await page.locator('form').waitFor()
    return page
  }

  /** Signs in an agent of the sample company, the administrator if none is named; gives the main window. */
  async signIn(name = 'admin'): Promise<Page> {
    const agent = this.agents.find((one) => one.name === name)
    if (!agent) throw new Error(`The sample company has no agent ${name}`)
    const page = await this.openLogin()
    for (const [field, value] of Object.entries(agent)) await page.locator(`[name=${field}]`).fill(value)
    await page.getByRole('button', { name: '登录', exact: true }).click()
    await page.waitForURL('**/views/main/**')
    await page.getByRole('navigation').first().waitFor()
    return page
  }

  /** Ends the program as Ctrl+C does; its data and the browser stay for another start. */
  async end(): Promise<number | null> {
    const child = this.process!
    const gone = once(child, 'exit') as Promise<[number | null]>
    child.kill('SIGINT')
    const [code] = await gone
    return code
  }

  async stop(): Promise<void> {
    if (this.process?.exitCode === null) await this.end()
    await this.browser.close()
    rmSync(this.folder, { recursive: true, force: true })
  }
}

export async function startProgram(...options: string[]): Promise<RunningProgram> {
  const program = new RunningProgram()
  await program.start(...options)
  return program
}
