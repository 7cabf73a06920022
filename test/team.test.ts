/*
 * Plays one long story end to end: a service behind an encrypted front, three desks that sign in
 * through the front's address, and a plain shop page that carries the widget. A question goes from
 * the shop through the front to the desks, and then one part after another is broken while the
 * conversation has to go on. The order of the setup counts: the port is chosen first, the front
 * opens on it, and the service is started with the front's address. The helpers register their own
 * cleanup, so a failed step leaves nothing running.
 */
import { once } from 'node:events'
import { readFileSync, rmSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import type { FrameLocator, Page } from 'playwright-core'
import { expect, it, onTestFinished } from 'vitest'
import { choosePorts } from '@/app/start/ports'
import { certificate, openFront } from '@/app/testing/secureFront'
import { embedCode } from '@/contract/embedCode'
import { RunningProgram } from './support/program'
import { endHost, newFolder, runHost, type StartedHost } from './support/runHost'

// Node reads this variable when a process starts, so it has no effect on the test process itself.
// It counts for Node processes started later that inherit this environment.
process.env.NODE_EXTRA_CA_CERTS = certificate

/** A company's server; `start` gives what the service alone prints. */
async function prepareServer() {
  // Folder and port stay the same for each `start`, so a second start finds the data of the first,
  // even under another address.
  const folder = newFolder('service')
  const { service: port } = await choosePorts(folder, 0)
  let host: StartedHost | undefined
  const end = () => host && endHost(host)
  // The process has to end before its folder is removed. The test may have called `end` itself by
  // then, and before the first `start` it does nothing.
  onTestFinished(async () => {
    await end()
    rmSync(folder, { recursive: true, force: true })
  })
  const read = (name: string) => readFileSync(join(folder, name), 'utf8')
  return {
    port,
    end,
    async start(address: string): Promise<string[]> {
      host = await runHost(folder, ['--serve', '--port', String(port), '--address', address])
      return host.lines
    },
    // SIGKILL cannot be caught, so the service gets no chance to finish or store anything. The pid
    // is read at the moment of the call, because a restart changes it.
    kill: () => process.kill(Number(read('service/pid')), 'SIGKILL'),
    agents() {
      const lines = read('first-passwords').trim().split('\n')
      return lines.map((line) => {
        // `Sign in  7 admin x1` gives accountid `7`, name `admin` and password `x1`. A single
        // space separates the parts, so a name has to be one word.
        const [accountid = '', name = '', password = ''] = line.replace('Sign in  ', '').split(' ')
        return { accountid, name, password }
      })
    },
  }
}

/** A website of another host, without encryption, that has the company's widget. */
async function openShop(appid: string, service: string): Promise<string> {
  const code = embedCode({ appid, address: service, host: new URL(service).host })
  const site = createServer((_request, response) => {
    response.setHeader('Content-Type', 'text/html; charset=utf-8')
    response.end(`<!doctype html><title>Shop</title>${code}`)
  }).listen(0, '127.0.0.1')
  // `close` alone waits for connections that the browser keeps open, hence the second call.
  onTestFinished(() => void site.close().closeAllConnections())
  // Port 0 lets the system choose, and the number can be read once the server listens.
  await once(site, 'listening')
  return `http://127.0.0.1:${(site.address() as AddressInfo).port}/`
}

async function write(page: Page | FrameLocator, text: string) {
  await page.locator('textarea').first().fill(text)
  await page.locator('textarea').first().press('Enter')
}
const messages = (page: Page) => page.getByRole('log')
const open = (page: Page, text: string) =>
  page.getByRole('region').getByRole('listitem').getByText(text).click()

it('serves a team and its customers from one address, whatever breaks between them', async () => {
  const server = await prepareServer()
  const front = await openFront(server.port)
  const printed = (await server.start(front.address)).join('\n')
  const agents = server.agents()
  // Others read the log, and may play no customers.
  for (const { password } of agents) expect(printed).not.toContain(password)
  expect(printed).not.toContain('Platforms')

  const startDesk = async (name: string) => {
    const desk = new RunningProgram()
    onTestFinished(() => desk.stop())
    await desk.start('--service', front.address)
    desk.agents = agents
    return { name, desk, page: await desk.signIn(name) }
  }
  const [lin, admin, zhao] = await Promise.all([startDesk('林晓'), startDesk('admin'), startDesk('赵敏')])

  await admin.page.getByRole('button', { name: '接入', exact: true }).click()
  await admin.page.getByRole('row').nth(1).getByRole('button', { name: '查看代码' }).click()
  const code = admin.page.getByLabel('查看代码', { exact: true }).getByText('_QVTLINK("appid"')
  const [, appid, domain] = /"appid", "(\w+)"[^]*"domain", "([^"]+)"/.exec((await code.textContent())!)!
  expect(`https://${domain}/`).toBe(front.address)
  await admin.page.keyboard.press('Escape')
  // Back to the conversations, since the question may land on this desk as well.
  await admin.page.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  const shop = await lin.desk.openElsewhere(await openShop(appid!, front.address))
  await shop.locator('button.button').click()
  const chat = shop.frameLocator('iframe.window')

  await write(chat, 'Is the sofa in stock?')
  // Which desk gets the question is not fixed, so all three try to open it and the first to
  // succeed goes on. `Promise.any` swallows the later timeouts of the others.
  const serving = await Promise.any(
    [lin, admin, zhao].map(async (one) => {
      await open(one.page, 'Is the sofa in stock?')
      return one
    }),
  )
  const agent = serving.page
  // The wait begins before the click, or the event could pass unheard.
  const choosing = agent.waitForEvent('filechooser')
  await agent.getByRole('button', { name: '发送文件' }).click()
  await (await choosing).setFiles(join(import.meta.dirname, '../docs/workbench.png'))
  await messages(agent).getByText('已读').waitFor()

  // Nothing here starts the service again: the answer reaches the customer only if the program
  // brings it back by itself and the desk sends what was written meanwhile.
  server.kill()
  await write(agent, 'Yes, in grey')
  await chat.getByText('Yes, in grey').waitFor()
  front.cut()
  await write(chat, 'Then I take two')
  await messages(agent).getByText('Then I take two').waitFor()

  await server.end()
  const moved = await openFront(server.port)
  await server.start(moved.address)
  await serving.desk.end()
  await serving.desk.start('--service', moved.address)
  const login = await serving.desk.openLogin()
  // What was remembered was for the other service.
  expect(await login.locator('[name=password]').inputValue()).toBe('')
  serving.desk.agents = agents
  const again = await serving.desk.signIn(serving.name)
  await open(again, 'Then I take two')
  // The picture was sent under the first address and has to load from the new one. `naturalWidth`
  // stays 0 until an image has really been decoded.
  const picture = messages(again).locator(`img[src^="${moved.address}files/"]`)
  await expect
    .poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBeGreaterThan(0)
})
