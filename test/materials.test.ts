/*
 * Adds a group and a picture in one window and checks that a second one, signed in as another
 * agent, shows each change without being reloaded. The second window is opened first, so it has
 * drawn its lists before anything changes.
 */
import type { Page, Route } from 'playwright-core'
import { expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()

const png = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

/**
 * Signs in anew at each call and returns a page that already shows the pictures of one mini
 * program.
 */
async function openPictures(agent: string): Promise<Page> {
  const page = await program.signIn(agent)
  await press(page, '接入')
  await page.getByRole('button', { name: /^微信小程序/ }).click()
  await page.getByRole('row', { name: '晴川商城' }).getByRole('button', { name: '管理' }).click()
  await page.getByRole('region', { name: '图片' }).waitFor()
  return page
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const picture = (page: Page, name: string) => page.getByRole('checkbox', { name })

it('sorts uploaded pictures into groups, and another window follows', async () => {
  const other = await openPictures('林晓')
  const admin = await openPictures('admin')
  await press(admin, '添加分组')
  await admin.locator('[name=name]').fill('新品')
  await press(admin, '确定')
  await admin.getByRole('button', { name: '新品', exact: true }).waitFor()

  await press(admin, '上传图片')
  const choosing = admin.waitForEvent('filechooser')
  await admin.getByRole('dialog').getByRole('button', { name: '上传图片', exact: true }).click()
  // Catches the upload and holds it until `continue()` is called, so the time in between can be
  // looked at. It has to be in place before the file is chosen, and it lets go of just the first
  // request that matches.
  const onItsWay = new Promise<Route>((resolve) => void admin.route('**/picked?*', resolve))
  await (await choosing).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: png })
  await admin.locator('[name=title]').fill('胡桃木书桌')
  // What is saved waits for the file.
  const arriving = await onItsWay
  expect(await admin.getByRole('button', { name: '确定', exact: true }).isDisabled()).toBe(true)
  await arriving.continue()
  await admin.getByRole('button', { name: '查看图片' }).waitFor()
  await press(admin, '确定')
  await admin.getByRole('dialog').waitFor({ state: 'hidden' })

  // `force` skips the check that the box itself can be clicked, which fails when something drawn
  // over it takes the pointer.
  await picture(admin, '胡桃木书桌').check({ force: true })
  await press(admin, '移动至')
  await admin.getByRole('radio', { name: '新品' }).check({ force: true })
  await press(admin, '确定')

  // This group was made in the other window, so its button is here only if the news of it has
  // arrived.
  await press(other, '新品')
  await picture(other, '胡桃木书桌').waitFor()
  await picture(admin, '胡桃木书桌').check({ force: true })
  await admin.getByRole('toolbar').getByRole('button', { name: '删除' }).click()
  await press(admin, '确定')
  // Waits for the picture to leave the second window, where nobody has touched anything since the
  // group was opened. With its one picture gone, the group says that it is empty.
  await picture(other, '胡桃木书桌').waitFor({ state: 'detached' })
  expect(await other.getByText('暂无数据').isVisible()).toBe(true)
})
