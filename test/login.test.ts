/*
 * Goes through signing in and the first screens as someone would who has no mouse, and checks
 * where the focus stands after each step. Other tests cover the links of the consent sentence and
 * the choice of language. Each test opens a page of its own, so they don't depend on each other.
 */
import { expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
/**
 * Runs inside the page when handed to `evaluate`, so it may use nothing from around it here.
 */
const isFocused = (element: Element) => element === document.activeElement

it('signs in and opens a screen by keyboard alone, after a wrong password and a question for consent', async () => {
  const login = await program.openLogin()
  const { accountid, name, password } = program.agents[1]!
  const consent = login.getByRole('checkbox', { name: '我已阅读并同意' })
  // Without the tick, signing in has to ask for consent first, whatever the box was set to before.
  await consent.uncheck()

  await login.locator('[name=accountid]').focus()
  // Selects what the field holds before typing, so a name filled in beforehand is replaced and not
  // added to.
  const type = async (text: string) => {
    await login.keyboard.press('ControlOrMeta+A')
    await login.keyboard.insertText(text)
  }
  await type(accountid)
  // Past the list of recent accounts.
  await login.keyboard.press('Tab')
  await login.keyboard.press('Tab')
  await type(name)
  await login.keyboard.press('Tab')
  await type('wrong')
  await login.keyboard.press('Enter')
  await login.getByRole('dialog').waitFor()
  // The first Enter submitted the form and brought up the question; this one agrees to it. The
  // sign-in then goes on by itself and fails on the password, and the box is left ticked.
  await login.keyboard.press('Enter')
  await login.getByRole('alert').getByText('抱歉，登录密码不正确！').waitFor()
  expect(await consent.isChecked()).toBe(true)

  // Typed without selecting or focusing anything. It works only if the refusal has put the focus
  // back into the password field with the wrong one emptied or selected.
  await login.keyboard.insertText(password)
  await login.keyboard.press('Enter')
  await login.waitForURL('**/views/main/**')
  const history = login.getByRole('navigation').first().getByRole('button', { name: '历史', exact: true })
  await history.press('Enter')
  await expect.poll(() => history.getAttribute('aria-current')).toBe('page')
  await login.close()
})

it('opens the links of the consent sentence and leaves its box as it is', async () => {
  const login = await program.openLogin()
  const consent = login.getByRole('checkbox', { name: '我已阅读并同意' })
  // Compared with itself later, as the test doesn't care which way the box is set.
  const before = await consent.isChecked()
  // The wait for the new page starts together with the click, so that a page which opens quickly
  // isn't missed.
  const [terms] = await Promise.all([
    login.context().waitForEvent('page'),
    login.getByRole('link', { name: '服务条款' }).click(),
  ])
  await terms.getByRole('heading', { name: '服务条款' }).waitFor()
  expect(await consent.isChecked()).toBe(before)
})

it('leads by keys from a menu to its page, past a filter to its list, and into what is opened there and back', async () => {
  const main = await program.signIn()
  const open = (name: string) => main.getByRole('button', { name, exact: true }).first().click()
  await open('设置中心')
  await main.getByText('团队/公司名称').waitFor()
  await main.getByRole('button', { name: '企业信息' }).focus()
  await main.keyboard.press('Tab')
  await expect.poll(() => main.getByRole('button', { name: '收起侧边栏' }).evaluate(isFocused)).toBe(true)

  await open('历史')
  await main.getByRole('table').waitFor()
  // This button skips the filter above the list: a single Tab after it lands inside the table.
  await main.getByRole('button', { name: '跳到列表' }).press('Enter')
  await main.keyboard.press('Tab')
  const row = main.getByRole('row').nth(2)
  expect(await main.getByRole('table').evaluate((table) => table.matches(':focus-within'))).toBe(true)
  await row.press('Enter')
  await main.getByRole('dialog').waitFor()
  await main.keyboard.press('Escape')
  // Closing what was opened gives the focus back to the row it came from, so the next key goes on
  // from there.
  await expect.poll(() => row.evaluate(isFocused)).toBe(true)

  await open('互动营销')
  await main.getByRole('button', { name: '营销活动' }).click()
  const edit = main.getByRole('button', { name: '编辑', exact: true }).first()
  await edit.press('Enter')
  await main.getByRole('button', { name: '返回' }).waitFor()
  // Two steps lead from the opened page to the control that leaves it. Moving or adding a control
  // at its top changes this count.
  await main.keyboard.press('Tab')
  await main.keyboard.press('Tab')
  await main.keyboard.press('Enter')
  await expect.poll(() => edit.evaluate(isFocused)).toBe(true)
  await main.close()
})

it('comes back in the language that was chosen, also in the same one', async () => {
  const login = await program.openLogin()
  await login.getByRole('button', { name: '中文简体' }).click()
  await login.getByRole('menuitemradio', { name: 'English' }).click()
  await login.getByRole('dialog').getByRole('button', { name: 'OK' }).click()
  await login.getByRole('button', { name: 'Login', exact: true }).waitFor()
  // Choosing the language already in use has to load the page again as well. The load is awaited
  // from before the click, since it may be over soon after.
  await login.getByRole('button', { name: 'English' }).click()
  await login.getByRole('menuitemradio', { name: 'English' }).click()
  await Promise.all([
    login.waitForEvent('load'),
    login.getByRole('dialog').getByRole('button', { name: 'OK' }).click(),
  ])
  // No field is filled in here, so the form must have come back with an account that can sign in.
  await login.getByRole('button', { name: 'Login', exact: true }).click()
  await login.waitForURL('**/views/main/**')
})
