/*
 * Runs the program with its windows and checks what these allow: the edit menu, links and files
 * that would lead elsewhere, exports and closing. The tests share one process and depend on their
 * order. Those at the start use the login window, signing in then replaces it by the main window,
 * and the rest work on that one. The last test closes it and expects the process to end, so
 * nothing can run after it.
 */
import { once } from 'node:events'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { ProgramWindows } from './support/windows'

const program = new ProgramWindows()
let login: Page
let main: Page
beforeAll(async () => {
  login = await program.start()
})
afterAll(() => program.stop())

const choose = async (page: Page, selector: string, item: string) => {
  await page.locator(selector).click({ button: 'right' })
  await page.getByRole('menuitem', { name: item, exact: true }).click()
}

it('offers the edit actions on a right-click and carries them out', async () => {
  const name = login.locator('[name=name]')
  await name.fill('mia')
  // The steps feed each other: the cut takes what was selected, the paste brings back what was
  // cut, and the undo removes the paste, which leaves the field empty again.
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
  const address = login.url()
  // Tries a link to a new window, a move to another host and window.open in one go. The last has
  // to return null, and reading the title afterwards shows that the page still answers.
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
  expect(program.windows).toHaveLength(1)
})

it('opens nothing for a file that is dropped on it, nor on a page of others inside it', async () => {
  const cdp = await login.context().newCDPSession(login)
  // Plays a drag of this test file through the browser's protocol. Only x varies, which decides
  // whether the page or the frame in its right corner is hit.
  const drop = async (x: number) => {
    const data = { items: [], files: [import.meta.filename], dragOperationsMask: 1 }
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const)
      await cdp.send('Input.dispatchDragEvent', { type, x, y: 10, data })
  }
  // Not awaited yet: the listener has to be in place before the drag starts.
  const refused = login.evaluate(
    () =>
      new Promise((resolve) => {
        addEventListener('dragover', ({ defaultPrevented }) => resolve(defaultPrevented))
      }),
  )
  await drop(10)
  expect(await refused).toBe(true)

  // The address is the second part of the last line the host has written, after two spaces.
  const others = new URL('terms', program.host.lines.at(-1)!.split('  ')[1])
  await login.evaluate((src) => {
    const frame = Object.assign(document.createElement('iframe'), { src })
    frame.style.cssText = 'position: fixed; inset: 0 0 auto auto; z-index: 9'
    document.body.append(frame)
    return new Promise((resolve) => frame.addEventListener('load', resolve))
  }, others.href)
  // The browser reports the end of a target only after discovery is switched on, and the promise
  // below has to listen before the drop.
  await cdp.send('Target.setDiscoverTargets', { discover: true })
  const closed = new Promise((resolve) => cdp.once('Target.targetDestroyed', resolve))
  // Twenty pixels from the right edge, which is inside the frame fixed to the upper right corner.
  // Once a target has gone, the login window has to be the only one left.
  await drop(await login.evaluate(() => innerWidth - 20))
  await closed
  expect(program.windows).toEqual([login])
})

it('replaces the login window by the main window', async () => {
  main = await program.signIn()
  await expect.poll(() => program.windows).toEqual([main])
})

it('says nothing about an export whose file the agent refused', async () => {
  const browser = await main.context().browser()!.newBrowserCDPSession()
  await browser.send('Browser.setDownloadBehavior', { behavior: 'deny', eventsEnabled: true })
  await main.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '客户' }).click()
  await main.getByRole('row').nth(1).waitFor()
  const button = main.getByRole('button', { name: '导出', exact: true })
  // The wait for the download starts along with the click, as the event could otherwise pass
  // unheard.
  await Promise.all([main.waitForEvent('download'), button.click()])
  // Reading the alerts does not wait, so the button has to stop loading first; an error message
  // would be missed otherwise.
  await main.locator('button:not(.is-loading)', { hasText: '导出' }).waitFor()
  await expect(main.getByRole('alert').allInnerTexts()).resolves.toEqual([])
})

it('asks before its frame closes the window with typed work in it', async () => {
  await main.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '工单' }).click()
  await main.getByRole('button', { name: '添加工单' }).click()
  const text = main.getByRole('dialog').getByPlaceholder('请输入').first()
  await text.click()
  // Real clicks and keys matter here, as browsers ask before unloading only if the user has
  // interacted with the page.
  await main.keyboard.type('Scratch on the table')
  const asked = main.waitForEvent('dialog')
  // With this option the close runs the page's beforeunload handlers and does not wait for the
  // page to go. Dismissing the question keeps the window and its text.
  await main.close({ runBeforeUnload: true })
  const question = await asked
  expect(question.type()).toBe('beforeunload')
  await question.dismiss()
  expect(await text.inputValue()).toBe('Scratch on the table')
})

it('ends with its last window', async () => {
  // Listening starts before the close, so that a quick exit is not missed. The expected pair is
  // exit code 0 and no signal.
  const ended = once(program.host.process, 'exit')
  await main.close()
  expect(await ended).toEqual([0, null])
})
