import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { chromium, type Browser, type Page } from 'playwright-core'
import { findBrowser } from '@/app/shell/findBrowser'
import { endHost, newFolder, runHost, type StartedHost } from './runHost'

/** The program with app windows of its own, in a browser that draws them without a screen. */
export class ProgramWindows {
  host!: StartedHost
  private starting!: Promise<StartedHost>
  private browser!: Browser
  private readonly folder = newFolder('windows')

  /** Starts the program; gives the address at which its browser can be steered. */
  async launch(options = ['--port', '0']): Promise<string> {
    const withoutScreen = join(this.folder, 'browser.sh')
    const flags = '--headless --remote-debugging-port=0 --screen-info={1440x900}'
    writeFileSync(withoutScreen, `#!/bin/sh\nexec ${findBrowser()} ${flags} "$@"\n`, { mode: 0o755 })
    const portFile = join(this.folder, 'browser/DevToolsActivePort')
    rmSync(portFile, { force: true })
    this.starting = runHost(this.folder, options, { QUORVANTA_BROWSER: withoutScreen, DISPLAY: ':0' })
    while (!existsSync(portFile) || !readFileSync(portFile, 'utf8').includes('\n')) await pause(5)
    return `http://127.0.0.1:${readFileSync(portFile, 'utf8').split('\n')[0]}`
  }

  /** Resolves when the login window can be used. */
  async start(): Promise<Page> {
    this.browser = await chromium.connectOverCDP(await this.launch())
    this.host = await this.starting
    while (!this.windows[0]) await pause(5)
    await this.windows[0].locator('form').waitFor()
    return this.windows[0]
  }

  get windows(): Page[] {
    return this.browser.contexts()[0]!.pages()
  }

  /** Clicks the login button, the administrator being filled in; gives the main window that opens. */
  async signIn(): Promise<Page> {
    const opening = this.browser.contexts()[0]!.waitForEvent('page')
    await this.windows[0]!.getByRole('button', { name: '登录', exact: true }).click()
    const main = await opening
    await main.getByRole('navigation').first().waitFor()
    return main
  }

  async end(): Promise<number | null> {
    return endHost(await this.starting)
  }

  async stop(): Promise<void> {
    await this.end()
    rmSync(this.folder, { recursive: true, force: true })
  }
}
