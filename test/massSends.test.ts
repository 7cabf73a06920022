/*
 * Sends a template to 60 contacts, kills the service on the way and checks that the sending is
 * finished once and with the right counts. A customer's page on the platform stays open beside the
 * admin's, first to receive the template and at the end to press its button. The limit of 90
 * seconds leaves room for the service to come back.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
})

/**
 * `within` narrows the search to one dialog, which is needed where several are open and have
 * buttons of the same name. Its default is read at each call, after `beforeAll` has set the page.
 */
const press = (name: string | RegExp, within: Page | ReturnType<Page['getByRole']> = admin) =>
  within.getByRole('button', { name, exact: true }).click()
const dialog = (name: string) => admin.getByRole('dialog', { name })

it('sends a template to all who were chosen, through the death of the service, and answers its buttons', async () => {
  const phone = '447700900236'
  const customer = await program.openTab(program.platform({ channel: 113, phone }))
  await admin.bringToFront()
  await press('接入')
  await press(/^WhatsApp/)
  await press('前往设置')
  await press('消息群发')
  // Gives 447700910000 to 447700910047, enough contacts to fill several pages of the list.
  const tels = Array.from({ length: 48 }, (_, at) => String(447700910000 + at))
  // Passed as a string, since `JSWhatsApp` exists in the page and not here.
  await admin.evaluate(`JSWhatsApp.httpPost('batchaddfans', { tels: ${JSON.stringify(tels)} })`)

  await press('新建群发')
  const editor = dialog('新建群发')
  await editor.locator('[name=title]').fill('周末促销')
  await press('选择号码')
  await dialog('选择发送号码').locator('tbody tr').first().click()
  await press('确定', dialog('选择发送号码'))
  await press('选择发送对象')
  const people = dialog('选择发送对象')
  // The box in the heading chooses one page at a time. The wait for `aria-current` keeps it from
  // being clicked while the former page still stands.
  for (const page of ['1', '2', '3']) {
    await press(page, people)
    await people.locator('button[aria-current=page]', { hasText: page }).waitFor()
    await people.locator('thead .el-checkbox').click()
  }
  await people.getByText('已选择 60/200').waitFor()
  await press('确定', people)
  await press('选择模板')
  await dialog('选择模板').getByRole('radio', { name: 'delivery_day' }).check({ force: true })
  await press('确定', dialog('选择模板'))
  await editor.locator('[name=reply0]').fill('哪一天方便？')
  // The second click must not start a second sending; the count of rows below shows that there is
  // one.
  await editor.getByRole('button', { name: '确定' }).dblclick()

  const row = admin.getByRole('row', { name: /^周末促销/ })
  await row.getByText(/发送中|已完成/).waitFor()
  program.killService()
  await row.getByText('已完成').waitFor({ timeout: 30_000 })
  // One of the sample company's contacts can't be reached.
  expect((await row.getByRole('cell').allInnerTexts()).slice(3, 6)).toEqual(['60', '59', '1'])
  expect(await row.count()).toBe(1)

  await customer.bringToFront()
  await customer.getByRole('button', { name: 'Choose another day' }).click()
  await customer.getByText('哪一天方便？').waitFor()
  // A template delivered again after the restart would have brought a second button.
  expect(await customer.getByRole('button', { name: 'Choose another day' }).count()).toBe(1)
}, 90_000)
