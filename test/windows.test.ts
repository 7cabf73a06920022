import { once } from 'node:events'
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { findBrowser } from '@/app/shell/findBrowser'
import { endHost, runHost, type StartedHost } from './support/runHost'

/** The program opens its own app windows here, in a browser that draws them without a screen. */
const folder = mkdtempSync(join(tmpdir(), 'windows-'))
let host: StartedHost
let browser: Browser
const windows = () => browser.contexts()[0]!.pages()

beforeAll(async () => {
  const withoutScreen = join(folder, 'browser.sh')
  const flags = '--headless --remote-debugging-port=0 --screen-info={1440x900}'
  writeFileSync(withoutScreen, `#!/bin/sh\nexec ${findBrowser()} ${flags} "$@"\n`, { mode: 0o755 })
  host = await runHost(folder, ['--port', '0'], { QUORVANTA_BROWSER: withoutScreen, DISPLAY: ':0' })
  const portFile = join(folder, 'browser/DevToolsActivePort')
  await vi.waitUntil(() => existsSync(portFile), { timeout: 20_000 })
  browser = await chromium.connectOverCDP(`http://127.0.0.1:${readFileSync(portFile, 'utf8').split('\n')[0]}`)
  await vi.waitUntil(() => windows()[0]?.url().includes('/views/login/'), { timeout: 20_000 })
})
afterAll(async () => {
  await endHost(host)
  rmSync(folder, { recursive: true, force: true })
})

const choose = async (page: Page, selector: string, item: string) => {
  await page.locator(selector).click({ button: 'right' })
  await page.getByRole('menuitem', { name: item, exact: true }).click()
}

it('offers the edit actions on a right-click and carries them out', async () => {
  const login = windows()[0]!
  const name = login.locator('[name=name]')
  await name.fill('mia')
  await choose(login, '[name=name]', '全选')
  await choose(login, '[name=name]', '剪切')
  await expect.poll(() => name.inputValue()).toBe('')
  await choose(login, '[name=name]', '粘贴')
  await expect.poll(() => name.inputValue()).toBe('mia')
  await choose(login, '[name=name]', '撤销')
  await expect.poll(() => name.inputValue()).toBe('')
  await name.fill('admin')
})

it('refuses new windows and other hosts without a word', async () => {
  const login = windows()[0]!
  const address = login.url()
  const opened = await login.evaluate(() => {
    const link = Object.assign(document.createElement('a'), { href: '/', target: '_blank' })
    document.body.append(link)
    link.click()
    location.href = 'http://localhost:1/'
    return window.open('/')
  })
  expect(opened).toBeNull()
  await expect(login.title()).resolves.toBe('Quorvanta-登录')
  expect(login.url()).toBe(address)
  expect(windows()).toHaveLength(1)
})

it('replaces the login window by the main window and ends with the last one', async () => {
  const opening = browser.contexts()[0]!.waitForEvent('page')
  await windows()[0]!.getByRole('button', { name: '登录', exact: true }).click()
  const main = await opening
  await main.getByRole('navigation').first().waitFor()
  await expect.poll(() => windows().length).toBe(1)
  const ended = once(host.process, 'exit')
  await main.close()
  expect(await ended).toEqual([0, null])
})
