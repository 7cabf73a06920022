/*
 * Binds messaging accounts on the admin pages, then writes to them as a customer on the platform's
 * pages and checks that messages, welcomes and menus arrive. All tests share one admin page and
 * mostly go on from where the test before left it, so they depend on their order. The account
 * bound in the LINE test, for example, is the one that is left after the next test unbinds the
 * other. The helpers press, rowOf and connect act on that shared page, which beforeAll has to open
 * first.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page

beforeAll(async () => {
  admin = await program.signIn('admin')
  await press('接入')
  // Anchored at the start only, because the button's name may go on after the channel's.
  await admin.getByRole('button', { name: /^微信公众号/ }).click()
})

const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
/**
 * The text becomes a pattern, so it matches any part of a row's name and minds upper and lower
 * case. Characters that mean something in a pattern would need escaping.
 */
const rowOf = (name: string) => admin.getByRole('row', { name: new RegExp(name) })

/**
 * Leaves the menu's choice to the caller. The click fails if the intro holds more than one button,
 * as Playwright insists on a single match.
 */
async function connect(way: string) {
  await admin.locator('.intro').getByRole('button').click()
  await admin.getByRole('menuitem', { name: way }).click()
}

it('binds an account by hand, shows what the platform wants to know, and unbinds it', async () => {
  await connect('手动接入')
  const dialog = admin.getByRole('dialog')
  const fields = { appname: '晴川全屋', username: 'gh_6e1f0b93', appid: 'wx5d18c07fa2', appsecret: 'a1b2c3' }
  // The keys are the name attributes of the inputs, filled in the order in which they are written
  // above.
  for (const [name, text] of Object.entries(fields)) await dialog.locator(`[name=${name}]`).fill(text)
  await press('保存')
  // The address holds an accountid that exists only after saving, so it is polled. It is the value
  // of an input, which a search for text would not find.
  const address = admin.getByRole('textbox', { name: 'URL（服务器地址）' })
  await expect
    .poll(() => address.inputValue())
    .toMatch(/\/api\/WeiXin\/index\?accountid=\d+&appid=wx5d18c07fa2$/)
  await admin.keyboard.press('Escape')

  await rowOf('晴川全屋').getByRole('button', { name: '解除绑定' }).click()
  await press('确定')
  await admin.getByText('操作成功').waitFor()
  await rowOf('晴川全屋').waitFor({ state: 'detached' })
})

it('binds an account whose owner agrees, and brings who writes to it', async () => {
  // Waiting starts before the click and is awaited after it; a page that opened in between would
  // otherwise be missed.
  const opened = admin.context().waitForEvent('page')
  await connect('扫码接入')
  const owner = await opened
  await owner.getByText('橡木生活志').click()
  await owner.getByRole('button', { name: '同意授权' }).click()
  await owner.getByText('已授权').waitFor()
  await admin.bringToFront()
  // Agreeing happens in the owner's window; back in the workbench the admin still has to say that
  // it is done.
  await press('授权成功')
  await rowOf('橡木生活志').getByRole('button', { name: '管理' }).click()
  await admin.getByRole('navigation', { name: '橡木生活志' }).waitFor()

  const customer = await program.openTab(program.platform({ channel: 101 }))
  await customer.getByRole('link', { name: '橡木生活志' }).click()
  await customer.getByRole('textbox', { name: '请输入消息' }).fill('还有橡木桌吗？')
  await customer.keyboard.press('Enter')
  await admin.bringToFront()
  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  // The same words may stand both in the list and in the conversation, and first() keeps that from
  // failing as ambiguous.
  await admin.getByText('还有橡木桌吗？').first().waitFor()
})

it('binds the customer service of an enterprise in two steps, and sends the first welcome that is typed for it', async () => {
  await press('接入')
  // The admin was last managing an account of another channel, so the test steps back before
  // choosing this one.
  await press('返回')
  await admin.getByRole('button', { name: /^微信客服/ }).click()
  await admin.getByText('微信客服接入').waitFor()
  await connect('手动接入')
  const dialog = admin.getByRole('dialog')
  await dialog.locator('[name=appname]').fill('晴川售后')
  await dialog.locator('[name=appid]').fill('ww5d18c07fa2')
  await press('下一步')
  await expect
    .poll(() => dialog.getByRole('textbox', { name: '回调URL' }).inputValue())
    .toMatch(/\/api\/WxKeFu\/wxkf\?accountid=\d+&corpid=ww5d18c07fa2$/)
  // Finishing without a secret has to be refused in the dialog, which stays open so that the
  // secret can be added.
  await press('完成')
  await dialog.getByText('秘钥无效').waitFor()
  await dialog.locator('[name=secret]').fill('a1b2c3')
  await press('完成')

  await rowOf('ww5d18c07fa2').getByRole('button', { name: '管理' }).click()
  await press('编辑')
  await admin.getByText('文本', { exact: true }).click()
  await admin.getByRole('textbox', { name: '文本' }).fill('欢迎联系售后')
  // Nobody clicks the switch: typing the first welcome has to turn it on. It is awaited as
  // attached rather than visible, since the input behind such a switch is hidden.
  await admin.getByRole('switch', { name: '欢迎语', checked: true }).waitFor({ state: 'attached' })
  await press('保存')
  // The edit button comes back once saving is done; leaving earlier could lose the welcome.
  await admin.getByRole('button', { name: '编辑', exact: true }).waitFor()
  await press('返回')
  const customer = await program.openTab(program.platform({ channel: 109 }))
  await customer.getByRole('link', { name: '晴川售后' }).click()
  // The customer has written nothing yet, so opening the account alone must bring the welcome.
  await customer.getByRole('log').getByText('欢迎联系售后').waitFor()
  await admin.bringToFront()
})

it('brings whoever writes to a LINE account to an agent, and them the answer', async () => {
  await admin.getByRole('button', { name: /^LINE/ }).click()
  await admin.getByText('LINE接入').waitFor()
  await press('手动接入')
  const typed = { appname: '晴川泰国', appid: '@qingchuan-th', appsecret: 'a1b2c3' }
  for (const [name, text] of Object.entries(typed)) await admin.locator(`[name=${name}]`).fill(text)
  await press('确定')
  await rowOf('@qingchuan-th').waitFor()

  const customer = await program.openTab(program.platform({ channel: 114 }))
  await customer.getByRole('link', { name: '晴川泰国' }).click()
  await customer.getByRole('textbox', { name: '请输入消息' }).fill('Do you ship to Phuket?')
  await customer.keyboard.press('Enter')
  await admin.bringToFront()
  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  await admin.getByText('Do you ship to Phuket?').first().click()
  // Names the channel and the account together, so the agent can tell where the customer wrote.
  await admin.getByText('LINE-晴川泰国').waitFor()
  await admin.locator('textarea').first().fill('Yes, by boat')
  await admin.keyboard.press('Enter')
  await customer.getByRole('log').getByText('Yes, by boat').waitFor()
})

it('makes whoever wrote to an account that is gone a customer of the one that is left', async () => {
  const customer = await program.openTab(program.platform({ channel: 114 }))
  // Waits until the text stands in the customer's log, so that the next step cannot overtake the
  // message.
  const write = async (text: string) => {
    await customer.getByRole('textbox', { name: '请输入消息' }).fill(text)
    await customer.keyboard.press('Enter')
    await customer.getByRole('log').getByText(text).waitFor()
  }
  await write('Is this Qingchuan TH?')
  await press('接入')
  await rowOf('line-qingchuan').getByRole('button', { name: '解除绑定' }).click()
  await press('确定')
  await rowOf('line-qingchuan').waitFor({ state: 'detached' })

  // The customer's page was opened while the old account was still bound; loading it again makes
  // it take up the one that is left.
  await customer.reload()
  await write('And who is this?')
  // Read at once without polling, which is enough because write has already waited for the new
  // message in this log. The earlier question belongs to the account that is gone.
  expect(await customer.getByRole('log').textContent()).not.toContain('Is this Qingchuan TH?')
  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '对话' }).click()
  await admin.getByText('And who is this?').first().click()
  await admin.getByText('LINE-晴川泰国').waitFor()
})

it('shows followers the menu that was put together on the phone, and answers who presses it', async () => {
  await press('历史')
  await admin.getByRole('navigation', { name: '导航' }).getByRole('button', { name: '接入' }).click()
  await admin.getByRole('button', { name: /^微信公众号/ }).click()
  await rowOf('晴川家居').getByRole('button', { name: '管理' }).click()
  await press('自定义菜单')
  await press('删除 官网')
  await press('添加菜单')
  await press('菜单名称')
  await admin.getByRole('textbox', { name: '菜单标题' }).fill('门店')
  await admin.getByText('不需要').click()
  // Tries to leave the new entry while its reply is still empty. That is refused, so the text
  // added next still belongs to the new entry.
  await press('选家具')
  await admin.getByText('回复内容不能为空').waitFor()
  await press('添加')
  await admin.getByRole('menuitem', { name: '文本' }).click()
  await admin.getByRole('textbox', { name: '文本' }).fill('周末也营业')
  // Picks the list item that holds the button of the new entry, because the handle for sorting has
  // the same name on other items.
  const bar = admin
    .getByRole('listitem')
    .filter({ has: admin.getByRole('button', { name: '门店', exact: true }) })
  // The handle also works by keyboard. The new entry stands last, and one step left turns 选家具,
  // 送装售后, 门店 into 选家具, 门店, 送装售后, the order the follower must see.
  await bar.getByRole('button', { name: '拖动排序' }).press('ArrowLeft')
  await press('保存并发布')
  await press('确定')
  await admin.getByText('操作成功').waitFor()
  // Nothing is left that leaving the page could lose.
  await press('客服管理')
  await admin.getByText(/^最多可添加/).waitFor()

  const follower = await program.openTab(program.platform({ channel: 101 }))
  await follower.getByRole('link', { name: '晴川家居' }).click()
  const menu = follower.getByRole('navigation').last().getByRole('listitem')
  await expect.poll(() => menu.allTextContents()).toEqual(['选家具', '门店', '送装售后'])
  await menu.getByRole('button', { name: '门店' }).click()
  await follower.getByRole('log').getByText('周末也营业').waitFor()
})
