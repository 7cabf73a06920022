/*
 * Covers the program from its first start to a restart: the sign-ins it prints, the logins of its
 * tabs, a screen that fails to load, the about tab and a second start. All tests share one running
 * program, and their order matters. The first needs a company where nobody has signed in yet, and
 * the last ends the program, cuts down its stored data and starts it again on the same folder.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

/** The page's own way to the host. */
declare const api: { send(object: string, operation: string, ...args: string[]): void }

const program = useProgram()

it('tells the sign-ins of its sample company and fills in the first', async () => {
  expect(program.agents.length).toBeGreaterThanOrEqual(4)
  const login = await program.openLogin()
  const [administrator] = program.agents
  expect(await login.locator('[name=name]').inputValue()).toBe(administrator!.name)
  await login.getByRole('button', { name: '登录', exact: true }).click()
  await login.waitForURL('**/views/main/**')
  // The next one is for a colleague: the same agent would close that window.
  const second = await program.openLogin('colleague')
  expect(await second.locator('[name=name]').inputValue()).toBe(program.agents[1]!.name)
  await second.getByRole('button', { name: '登录', exact: true }).click()
  await second.waitForURL('**/views/main/**')
})

it('gives each tab with the printed address a login of its own, and no other tab any', async () => {
  // Both sign in at the same time, each in a browser context of their own, so neither login may
  // end up in the other's tab.
  await Promise.all([program.signIn('林晓'), program.signIn('赵敏')])
  // Only the part from `#` on is replaced. The tab reaches the right program with a wrong ending
  // and has to stay at the root path with a notice.
  const stranger = await program.openTab(program.workbench.replace(/#.*/, '#guessed'))
  await expect.poll(() => stranger.locator('p').textContent()).toContain('工作台')
  expect(new URL(stranger.url()).pathname).toBe('/')
})

it('loads a screen with the next click after it failed', async () => {
  const main = await program.signIn('周扬')
  // The script is asked for when the button is clicked, so the route has to be in place before
  // that. Once it is lifted, the same click must load anew and not repeat the failure.
  await main.route('**/index.screen-*.js', (request) => request.abort())
  const history = main.getByRole('navigation').first().getByRole('button', { name: '历史', exact: true })
  await history.click()
  await main.getByText('页面加载失败').waitFor()
  await main.unroute('**/index.screen-*.js')
  await history.click()
  await main.getByRole('heading', { name: '历史对话' }).waitFor()
  await main.close()
})

it('shows the about box in a second tab, which goes with the main one', async () => {
  const main = await program.signIn('林晓')
  // The function runs inside the page, where variables of the test do not exist. The operation and
  // its arguments therefore cross as one array and are taken apart there.
  const tell = (operation: string, ...args: string[]) =>
    main.evaluate(([name, ...rest]) => api.send('hostMain', name!, ...rest), [operation, ...args])
  const opening = main.context().waitForEvent('page')
  await main.getByRole('navigation').first().click()
  await tell('showAbout')
  const about = await opening
  await about.getByText('Quorvanta').first().waitFor()
  // Listening begins before the state changes, as the tab may be gone before `tell` returns.
  const closing = about.waitForEvent('close')
  await tell('setWindowState', '3')
  await closing
  await main.waitForURL((address) => address.pathname === '/')
})

it('is joined by a second start, which ends at once', async () => {
  // This `process` is the child and hides the global one. Its `exitCode` is null until it has
  // ended, hence the poll below.
  const { process, lines } = await program.run('--port', '0')
  expect(lines).toContain(`Workbench  ${program.workbench}`)
  await expect.poll(() => process.exitCode).toBe(0)
})

it('ends cleanly and tells the same sign-ins again, and fills in the first where nobody has signed in', async () => {
  // The file is rewritten further down, so the program has to be gone first; `end` keeps the
  // folder and the browser.
  expect(await program.end()).toBe(0)
  // `start` assigns a new array, so this one still holds the earlier sign-ins for the comparison.
  const agents = program.agents
  // As a first start leaves it that was killed once the company was there.
  const file = join(program.folder, 'machine.json')
  // Everything but these two fields is dropped from the file.
  const { language, firstSignIns } = JSON.parse(readFileSync(file, 'utf8')) as Record<string, unknown>
  writeFileSync(file, JSON.stringify({ language, firstSignIns }))
  await program.start()
  expect(program.agents).toEqual(agents)
  // A new name gets a new browser context with empty storage, so the name filled in cannot come
  // from an earlier login in the browser.
  const login = await program.openLogin('somebody else')
  expect(await login.locator('[name=name]').inputValue()).toBe(agents[0]!.name)
  await program.signIn('周扬')
})
