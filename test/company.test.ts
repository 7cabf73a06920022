/*
 * Changes settings that concern the whole company and checks who is reached: visitors by the card,
 * chosen agents by an announcement, and the company's own server by a webhook. The visitor's and
 * the admin's page are opened once and serve all the tests. The last test stops and restarts the
 * program, so it has to stay at the end.
 */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page
let visitor: Page

beforeAll(async () => {
  visitor = await program.openTab(program.visitor)
  admin = await program.signIn('admin')
  await press(admin, '设置中心')
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

it('shows visitors the company’s card as it is saved, and keeps a field that was refused open', async () => {
  const card = admin.getByRole('region', { name: '企业客服名片' })
  const pressIn = (name: string) => card.getByRole('button', { name, exact: true }).click()
  await pressIn('编辑')
  await card.locator('[name=signature]').fill('周末也在')
  // One good field and one bad one are saved together. The signature must reach the visitor
  // although the email is refused, and the visitor must go on seeing the old address.
  await card.locator('[name=email]').fill('nowhere')
  await pressIn('保存')
  await admin.getByText('请输入正确的邮箱').waitFor()
  await visitor.bringToFront()
  await visitor.getByText('周末也在').waitFor()
  await visitor.getByText('service@qingchuan.example').waitFor()

  await admin.bringToFront()
  // Filled without pressing 编辑 again: this works only if the refused field was left open.
  await card.locator('[name=email]').fill('shop@qingchuan.example')
  await pressIn('保存')
  await admin.getByText('操作成功').waitFor()
  await visitor.bringToFront()
  await visitor.getByText('shop@qingchuan.example').waitFor()
})

it('brings an announcement to the agents who are meant, and to nobody else', async () => {
  const [meant, other] = [await program.signIn('赵敏'), await program.signIn('周扬')]
  await admin.bringToFront()
  await press(admin, '通知公告')
  await press(admin, '新建通知公告')
  const dialog = admin.getByRole('dialog', { name: '新建通知公告' })
  await dialog.locator('[name=title]').fill('换班')
  await dialog.locator('[name=content]').fill('新班表：https://shop.example/shifts')
  await dialog.getByText('指定客服').click()
  await dialog.getByRole('button', { name: '添加客服' }).click()
  const picker = admin.getByRole('dialog', { name: '添加客服' })
  await picker.getByPlaceholder('请输入搜索内容').fill('赵')
  await picker.getByText('赵敏').click()
  await picker.getByRole('button', { name: '确定' }).click()
  await dialog.getByRole('button', { name: '确定' }).click()
  await admin.getByRole('row', { name: '换班' }).waitFor()

  // Runs the same steps for both agents, so the 0 for the one who was not chosen is found in the
  // same way as the 1.
  for (const [page, found] of [
    [meant, 1],
    [other, 0],
  ] as const) {
    await page.bringToFront()
    await page.getByRole('button', { name: /^通知/ }).click()
    // An announcement that was there before. Once it shows, the list has loaded, and counting no
    // longer risks finding 0 just for being early.
    await page.getByText('物流延迟说明').waitFor()
    expect(await page.getByText('换班').count()).toBe(found)
  }
  await meant.bringToFront()
  await meant.getByText('换班').click()
  // The address follows a Chinese colon without a space; the exact name checks that the link
  // starts at https and takes nothing before it.
  await meant.getByRole('link', { name: 'https://shop.example/shifts', exact: true }).waitFor()
})

it('posts what visitors write to the company’s own server, also when that was away until after a restart', async () => {
  // Lies outside the servers, so what it holds does not hang on which of them received it.
  const bodies: string[] = []
  const receive = () =>
    createServer(async (request, response) => {
      for await (const part of request) bodies.push(String(part))
      response.end()
    })
  // Resolves with the real port, which matters when 0 is passed and the system chooses one.
  const listen = (server: Server, port: number) =>
    new Promise<number>((resolve) =>
      server.listen(port, '127.0.0.1', () => resolve((server.address() as AddressInfo).port)),
    )
  const away = receive()
  const port = await listen(away, 0)
  // The port is now known but nobody answers on it, which is how the company's server is away.
  away.close()

  await admin.bringToFront()
  await press(admin, 'Webhook')
  await press(admin, '添加Webhook')
  const dialog = admin.getByRole('dialog')
  await dialog.locator('[name=appname]').fill('CRM')
  await dialog.locator('[name=pushurl]').fill(`http://127.0.0.1:${port}/hook`)
  await dialog.getByRole('combobox', { name: '订阅事件' }).press('Enter')
  await admin.getByRole('option', { name: '客人消息' }).click()
  await press(admin, '确定')
  await admin.getByRole('row', { name: 'CRM' }).waitFor()

  await visitor.bringToFront()
  await press(visitor, '选购咨询')
  await visitor.getByRole('textbox').fill('有货吗')
  await visitor.keyboard.press('Enter')
  // Stopping before the message is confirmed could lose it on the visitor's side, and the test
  // would then say nothing about the webhook.
  await visitor.getByText('已送达').waitFor()
  await program.end()
  const back = receive()
  // Listens on the same port, as the webhook was saved with that address, and does so before the
  // program starts again.
  await listen(back, port)
  await program.start()
  // The post comes on a later attempt of the service, so this waits up to a minute.
  await expect.poll(() => bodies.join(''), { timeout: 60_000 }).toContain('有货吗')
  back.closeAllConnections()
  back.close()
})
