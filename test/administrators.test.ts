/*
 * Two administrators work on the same records at once, each on a page of their own. As a rule one
 * page holds an unsaved edit while the other stores, deletes or switches off the same thing, and
 * then the first one saves. The tests check that both changes are joined, that a question comes
 * before one replaces the other, or that typed text outlives what it belonged to. Both pages are
 * signed in once and go on from test to test, with all that was stored or deleted before, so the
 * order of the tests matters.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { dialog, giveRole, openAgent, press, row, signInAdministrators } from './support/administrators'
import { addNode, nodeOf } from './support/drawing'
import { useProgram } from './support/useProgram'

const program = useProgram()
let admin: Page
let colleague: Page

beforeAll(async () => {
  ;[admin, colleague] = await signInAdministrators(program)
})

it('leaves an agent the role that a colleague gave while the dialog was open', async () => {
  await press(colleague, '客服与分组')
  await openAgent(admin, '周扬')
  await giveRole(colleague, '周扬', '客服主管')
  // The dialog was opened before the role changed and still stands for the old one. Were the whole
  // form stored, the colleague's role would be lost; what must arrive is the limit of 7 beside the
  // new role.
  await dialog(admin).getByLabel('服务上限').fill('7')
  await press(admin, '确定')
  await dialog(admin).waitFor({ state: 'detached' })
  await expect.poll(() => row(admin, '周扬').innerText()).toContain('客服主管')
  expect(await row(colleague, '周扬').innerText()).toContain('7')
})

it('joins what two wrote of a reply, and keeps one in another group whose own was deleted', async () => {
  for (const page of [admin, colleague]) {
    await press(page, '快捷回复')
    await page.getByRole('tab', { name: '企业回复' }).click()
  }
  const group = (page: Page, name: string) => page.getByRole('region', { name })
  const title = (page: Page) => page.getByLabel('标题')
  const content = (page: Page) => page.getByRole('textbox', { name: '内容' })
  const open = async (page: Page, name: string) => {
    await page.getByRole('button', { name: `修改 ${name}` }).click()
    await title(page).waitFor()
  }
  // Waits until the dialog is gone, so that the next step can't find the title field of the old
  // one.
  const save = async (page: Page) => {
    await press(page, '确定')
    await title(page).waitFor({ state: 'detached' })
  }
  await group(admin, '售后').getByRole('button', { name: '添加回复' }).click()
  await title(admin).fill('质保')
  await content(admin).fill('三年质保')
  await save(admin)

  await open(colleague, '质保')
  // Both dialogs start from 质保 with 三年质保. The colleague stores a new content, then the admin a new
  // title, and the reply must end as 保修 with 五年质保: a field that wasn't touched gives way to what
  // was stored meanwhile.
  await open(admin, '质保')
  await content(colleague).fill('五年质保')
  await save(colleague)
  await title(admin).fill('保修')
  await save(admin)
  await open(admin, '保修')
  expect(await content(admin).inputValue()).toBe('五年质保')

  // The dialog that was opened for the check above is still open, and now holds text that isn't
  // saved while the group around the reply goes.
  await content(admin).fill('终身质保')
  // An exact name leaves out buttons whose names merely contain 删除.
  await group(colleague, '售后').getByRole('button', { name: '删除', exact: true }).click()
  await press(colleague, '确定')
  await group(colleague, '售后').waitFor({ state: 'detached' })
  await press(admin, '确定')
  // The reply has no group to return to, so saving first asks whether to put it elsewhere. The
  // colleague then finds it under its old title with the new content.
  await dialog(admin).getByText('是否保存到').waitFor()
  await dialog(admin).getByRole('button', { name: '确定' }).click()
  await open(colleague, '保修')
  expect(await content(colleague).inputValue()).toBe('终身质保')
})

it('changes the domain that was meant and keeps one that is being typed, whatever a colleague saves', async () => {
  const field = (page: Page) => page.getByRole('textbox', { name: '域名' })
  const edit = (page: Page) =>
    page
      .getByRole('region', { name: '域名白名单' })
      .getByRole('button', { name: '编辑', exact: true })
      .click()
  // Enter takes the typed domain into the list of the editor; it reaches the other page when 保存 is
  // pressed.
  const add = async (page: Page, domain: string) => {
    await press(page, '添加域名')
    await field(page).fill(domain)
    await page.keyboard.press('Enter')
  }
  const list = (page: Page) => page.getByRole('list', { name: '域名' })
  for (const page of [admin, colleague]) {
    await press(page, '域名白名单')
    await edit(page)
  }
  await add(admin, 'old.com')
  await press(admin, '保存')
  await list(colleague).getByText('old.com').waitFor()

  await edit(admin)
  // This opens the question whether to delete, which stays unanswered while the colleague saves.
  // New domains go to the front, so new.com takes the first place that old.com had. A deletion by
  // position would now hit new.com; by name it leaves exactly that one.
  await admin.getByRole('button', { name: '删除 old.com' }).click()
  await add(colleague, 'new.com')
  await press(colleague, '保存')
  await list(admin).getByText('new.com').waitFor()
  await dialog(admin).getByRole('button', { name: '确定' }).click()
  await expect.poll(() => list(admin).innerText()).toBe('new.com')

  await press(admin, '添加域名')
  // The domain stays in the field without Enter while the colleague's save changes the list around
  // it. Enter is pressed after third.com has arrived, and proves that the field kept its text.
  await field(admin).fill('typed.com')
  await edit(colleague)
  await add(colleague, 'third.com')
  await press(colleague, '保存')
  await list(admin).getByText('third.com').waitFor()
  await field(admin).press('Enter')
  await press(admin, '保存')
  // The latest domain stands first: typed.com entered the list after third.com, and that one after
  // new.com.
  await expect.poll(() => list(colleague).innerText()).toBe('typed.com\nthird.com\nnew.com')
})

it('adds who was ticked to the list out of which a colleague has taken somebody meanwhile', async () => {
  // The search narrows the list to the name, and Space turns its checkbox over: it ticks whoever
  // isn't on the list and unticks whoever is.
  const choose = async (page: Page, name: string) => {
    await dialog(page).getByRole('searchbox').fill(name)
    await dialog(page).getByRole('checkbox', { name }).press('Space')
  }
  for (const page of [admin, colleague]) {
    await press(page, '留言设置')
    await press(page, '添加客服')
  }
  await choose(admin, '周扬')
  // 赵敏 is on the list already, so this takes her off, while 周扬 is added on the other page.
  await choose(colleague, '赵敏')
  const agents = (page: Page) => page.getByRole('region', { name: '留言分配' }).getByRole('listitem')
  // The colleague has to confirm first. The admin's dialog dates from before and still has 赵敏
  // ticked, so storing all its ticks would bring her back; the wait in the second round looks for
  // that too.
  for (const page of [colleague, admin]) {
    await dialog(page).getByRole('button', { name: '确定', exact: true }).click()
    await agents(admin).filter({ hasText: '赵敏' }).waitFor({ state: 'detached' })
  }
  // Seeing 周扬 here means that the admin's change has reached the colleague, so the count can be
  // read at once. One agent went and one came, which leaves three.
  await agents(colleague).filter({ hasText: '周扬' }).waitFor()
  expect(await agents(colleague).count()).toBe(3)
})

it('joins what two changed of a rule in its dialog, and keeps a deleted group under its new name', async () => {
  const name = (page: Page) => dialog(page).locator('[name=name]')
  const rules = (page: Page) => page.getByRole('region', { name: '自定义分配规则' })
  // Saving takes two steps: 确定 closes the dialog of the one rule, and 保存 in the region stores the
  // rules.
  const save = async (page: Page) => {
    await press(page, '确定')
    await dialog(page).waitFor({ state: 'detached' })
    await rules(page).getByRole('button', { name: '保存' }).click()
  }
  for (const page of [admin, colleague]) {
    await press(page, '对话分配')
    await rules(page).getByRole('button', { name: '编辑' }).click()
    await press(page, '编辑 海外渠道')
    await name(page).waitFor()
  }
  await dialog(colleague).getByText('所有条件').click()
  await save(colleague)
  // The colleague's condition must have reached the region behind the admin's open dialog before
  // the admin saves. Otherwise the two changes might not meet in the intended order.
  await rules(admin).getByText('所有条件').waitFor()
  await name(admin).fill('其他渠道')
  await save(admin)
  await rules(colleague).getByText('其他渠道').waitFor()
  expect(await rules(colleague).innerText()).toContain('所有条件')

  const group = async (page: Page, name: string, action: string) => {
    await press(page, `操作 ${name}`)
    await page.getByRole('menuitem', { name: action }).click()
  }
  for (const page of [admin, colleague]) await press(page, '客服与分组')
  // The admin's dialog for the group stays open while the colleague deletes that group. Its new
  // name is typed only afterwards.
  await group(admin, '海外客户', '修改')
  await group(colleague, '海外客户', '删除')
  await press(colleague, '确定')
  await colleague.getByText('海外客户').waitFor({ state: 'detached' })
  await name(admin).fill('海外')
  await press(admin, '确定')
  // Saving a group that is gone asks whether to store it as a new record; the last button of that
  // question agrees.
  await admin.getByRole('dialog').filter({ hasText: '是否保存为新记录' }).getByRole('button').last().click()
  // Without the exact name, 操作 海外客户 would match as well, and the wait could end on the old group.
  await colleague.getByRole('button', { name: '操作 海外', exact: true }).waitFor()
})

it('offers the translation tools that a colleague has installed by now, and none that are gone', async () => {
  // The colleague hasn't opened the channels, whose page shows the tools.
  await press(colleague, '扩展功能')
  const line = colleague.getByRole('region', { name: '翻译设置' })
  await line.getByRole('button', { name: '编辑' }).click()
  await line.getByRole('combobox').press('Enter')
  const tool = colleague.getByRole('option', { name: 'DeepL翻译' })
  // Counting doesn't wait. With no option shown yet the count would be 0 whatever the list holds,
  // so the first option has to appear before.
  await colleague.getByRole('option').first().waitFor()
  expect(await tool.count()).toBe(0)

  await press(admin, '接入')
  await press(admin, '应用商店')
  await admin.getByRole('article', { name: 'Deepl翻译' }).getByRole('button').click()
  await admin.locator('input[name=apikey]').fill('12345678901234567890:fx')
  await press(admin, '保存')
  // The colleague's list has stayed open since before the installation, so the tool must come into
  // it without a reload, and leave it in the same way below. The name is found although the shop
  // writes Deepl, since names that aren't exact are compared without regard to case.
  await tool.waitFor()
  await press(admin, '我的应用')
  await admin.getByRole('article', { name: 'Deepl翻译' }).getByRole('button', { name: '卸载' }).click()
  await press(admin, '确定')
  await tool.waitFor({ state: 'detached' })
  await press(colleague, '取消')
})

it('asks before the account of a translation tool is replaced that a colleague has typed meanwhile', async () => {
  const key = (page: Page) => page.locator('input[name=apikey]')
  // The test before has uninstalled the tool again, so both pages start from one without an
  // account.
  for (const page of [admin, colleague]) {
    await press(page, '接入')
    await press(page, '应用商店')
    await page.getByRole('article', { name: 'Deepl翻译' }).getByRole('button').click()
    await key(page).fill('12345678901234567890:fx')
  }
  await press(colleague, '保存')
  await key(colleague).waitFor({ state: 'detached' })
  // The colleague's account is stored by now, so the admin's save is held back by a question, even
  // though both typed the same key. 继续编辑 leads back to the form with its text kept.
  await press(admin, '保存')
  await press(admin, '继续编辑')
  expect(await key(admin).inputValue()).toBe('12345678901234567890:fx')
  await press(admin, '取消')
})

it('joins what two changed of a picture, and keeps one whose picture was deleted', async () => {
  // A tile is found by the name of the checkbox in it. The name may be a part of the whole one, so
  // 桌腿 also finds 断了的桌腿.
  const tile = (page: Page, name: string) =>
    page.getByRole('listitem').filter({ has: page.getByRole('checkbox', { name }) })
  const choose = async (page: Page, name: string, action: string) => {
    await tile(page, name).hover()
    await tile(page, name).getByRole('button', { name: action }).click()
  }
  const name = (page: Page) => dialog(page).getByLabel('名称')
  for (const page of [admin, colleague]) {
    await press(page, '接入')
    await page.getByRole('button', { name: /^微信公众号/ }).click()
    await row(page, '晴川家居').getByRole('button', { name: '管理' }).click()
    await press(page, '图片')
    await choose(page, '桌腿破损示例', '编辑')
  }
  await dialog(colleague).getByRole('combobox', { name: '分组' }).press('Enter')
  await colleague.getByRole('option', { name: '客厅' }).click()
  await press(colleague, '确定')
  await dialog(colleague).waitFor({ state: 'detached' })
  await name(admin).fill('桌腿')
  await press(admin, '确定')
  // The admin's dialog was opened when the picture had its old group. The picture is looked for in
  // 客厅, where it stays only if the later save of the name doesn't put that old group back.
  await press(colleague, '客厅')
  await tile(colleague, '桌腿').waitFor()

  await choose(admin, '桌腿', '编辑')
  await name(admin).fill('断了的桌腿')
  // The admin has typed a new name but not saved it when the picture goes. Saving then asks, and
  // after the consent the picture is there again under that name.
  await choose(colleague, '桌腿', '删除')
  await press(colleague, '确定')
  await tile(colleague, '桌腿').waitFor({ state: 'detached' })
  await press(admin, '确定')
  await admin.getByRole('dialog', { name: '提示' }).getByRole('button', { name: '确定' }).click()
  await tile(colleague, '断了的桌腿').waitFor()
})

it('asks before the followers of an account hear from another agent than a colleague has chosen', async () => {
  // The agents stand in a menu below their group, which opens when the pointer rests on the group.
  const choose = async (page: Page, group: string, name: string) => {
    await dialog(page).getByRole('group', { name: '绑定客服' }).getByRole('button').first().click()
    await dialog(page).getByRole('menuitem', { name: group }).hover()
    await dialog(page).getByRole('menuitemradio', { name }).click()
  }
  const edit = (page: Page) => row(page, '晴川小林').getByRole('button', { name: '编辑' }).click()
  for (const page of [admin, colleague]) {
    await press(page, '客服管理')
    await edit(page)
  }
  await choose(colleague, '售后服务', '赵敏')
  await press(colleague, '确定')
  // The new agent shows in the row behind the admin's open dialog, so the admin's choice is
  // certain to come later than the colleague's.
  await row(admin, '晴川小林').getByText('赵敏').waitFor()
  await choose(admin, '售前咨询', '周扬')
  await press(admin, '确定')
  // Going on with the edit keeps 周扬 in the dialog but stores nothing: after 取消 the row still names
  // 赵敏.
  await press(admin, '继续编辑')
  expect(await dialog(admin).innerText()).toContain('周扬')
  await press(admin, '取消')
  await dialog(admin).waitFor({ state: 'detached' })
  expect(await row(admin, '晴川小林').innerText()).toContain('赵敏')
})

it('keeps what is typed where a colleague turns it off, deletes the AI employee or unbinds the account', async () => {
  const menu = (page: Page, name: string) =>
    page.getByRole('navigation', { name: '导航' }).getByRole('button', { name }).click()
  const opening = (page: Page) => page.getByRole('region', { name: '对话开始' })
  const robot = colleague.getByRole('article', { name: '小Q' })
  for (const page of [admin, colleague]) {
    await menu(page, 'AI')
    await page.getByRole('article', { name: '小Q' }).getByRole('button', { name: '配置' }).click()
    await press(page, '对话配置')
    await opening(page).getByRole('button', { name: '编辑', exact: true }).click()
  }
  const typed = opening(admin).getByRole('textbox', { name: '引导语' })
  await typed.fill('您可以问')
  await opening(colleague).getByRole('textbox', { name: '欢迎语' }).fill('您好！')
  // Turns off the part to which the admin's unsaved 引导语 belongs. The greeting, which the admin
  // hasn't touched, takes over the colleague's text.
  await opening(colleague).getByRole('switch', { name: '热门问题' }).press('Space')
  await press(colleague, '保存')
  const greeting = opening(admin).getByRole('textbox', { name: '欢迎语' })
  await expect.poll(() => greeting.inputValue()).toBe('您好！')
  // Needs no polling: the greeting above came with the same save, so whatever that save does to
  // this field has happened.
  expect(await typed.inputValue()).toBe('您可以问')

  await press(colleague, '返回')
  await robot.getByRole('button', { name: '更多' }).click()
  await colleague.getByRole('menuitem', { name: '删除' }).click()
  // The deletion has to be confirmed by typing the name of the AI employee.
  await dialog(colleague).getByRole('textbox').fill('小Q')
  await dialog(colleague).getByRole('button', { name: '确定' }).click()
  await admin.getByText('该AI员工已被删除').waitFor()
  expect(await typed.inputValue()).toBe('您可以问')
  // Leaving for another page of the deleted employee asks about the unsaved text first; giving it
  // up leads back to the list of employees.
  await press(admin, '技能配置')
  await press(admin, '放弃修改')
  await admin.getByRole('button', { name: '创建AI员工' }).waitFor()

  for (const page of [admin, colleague]) {
    await menu(page, '接入')
    await page.getByRole('button', { name: /^微信公众号/ }).click()
  }
  await row(admin, '晴川家居').getByRole('button', { name: '管理' }).click()
  await admin.getByRole('tab', { name: '关键词回复' }).click()
  await press(admin, '添加关键词回复')
  const name = dialog(admin).getByRole('textbox', { name: '规则名称' })
  await name.fill('保修')
  // Nothing below binds the account again, and the test of the pictures opens it, so that one has
  // to run earlier. The same goes for the employee deleted above.
  await row(colleague, '晴川家居').getByRole('button', { name: '解除绑定' }).click()
  await press(colleague, '确定')
  await admin.getByText('该账号已解除绑定').waitFor()
  expect(await name.inputValue()).toBe('保修')
  await press(admin, '取消')
})

it('leaves a rule of sensitive words off that a colleague has switched off while its words were edited', async () => {
  const rule = (page: Page) => row(page, '返现')
  const words = dialog(admin).locator('[name=words]')
  for (const page of [admin, colleague]) {
    await press(page, 'AI')
    await press(page, '敏感词')
  }
  await press(admin, '添加敏感词')
  await words.fill('返现')
  await press(admin, '确定')
  await rule(admin).getByRole('button', { name: '修改' }).click()
  // One word per line: the rule had 返现 and gets 刷单 as its second.
  await words.fill('返现\n刷单')
  await rule(colleague).getByRole('button', { name: '停用' }).click()
  // The admin's dialog still comes from when the rule was on. It is saved only once the row behind
  // it shows the rule as off, so a save of the old state would switch it on again.
  await rule(admin).getByText('已停用').waitFor()
  await press(admin, '确定')
  await rule(colleague).getByText('刷单').waitFor()
  expect(await rule(colleague).innerText()).toContain('已停用')
})

it('offers what was drawn of an automation that a colleague has deleted, to be stored as a new one', async () => {
  for (const page of [admin, colleague]) await press(page, '自动化')
  const card = (page: Page) => page.getByRole('article').first()
  // Read before the deletion, to be compared with the name that the program suggests at the end.
  const name = await card(admin).getByRole('heading').innerText()
  await card(admin).hover()
  await card(admin).getByRole('button', { name: '编辑', exact: true }).click()
  await press(admin, '我已了解')
  await addNode(admin, '结束对话', { x: 800, y: 600 })
  // Leaves the editor without saving and comes back to the list.
  for (const screen of ['历史', '自动化']) await press(admin, screen)
  await card(admin).waitFor()
  // As long as the automation exists, the unsaved drawing isn't offered as a new one. The card is
  // awaited first, since the count is taken at once.
  expect(await admin.getByRole('button', { name: '未保存的新流程' }).count()).toBe(0)
  await card(colleague).hover()
  await card(colleague).getByRole('button', { name: '更多' }).click()
  await colleague.getByRole('menuitem', { name: '删除' }).click()
  await press(colleague, '确定')
  await press(admin, '未保存的新流程')
  await nodeOf(admin, '结束对话').waitFor()
  await press(admin, '保存')
  // The stored copy is offered the name of the deleted automation.
  expect(await dialog(admin).getByRole('textbox').inputValue()).toBe(name)
})
