/*
 * Runs a small shop server whose pages carry the chat widget, then sets up campaign cards as the
 * company and watches them as visitors. The request handler reads service, shop and appid whenever
 * a page is asked for, so beforeAll has to fill all three before a test opens the shop. The first
 * test builds its campaign through the admin pages; the other two do it over an agent's line with
 * addCard. What visitors see is read through cardOn and chatOn, which look into the widget's
 * frame, and the effects are then checked on the company's side.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page, Response } from 'playwright-core'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { buttonAct } from '@/contract/campaignButtons'
import { embedCode } from '@/contract/embedCode'
import type { AgentLine } from './support/agentLine'
import { useProgram } from './support/useProgram'

const program = useProgram()
/**
 * An origin without a slash at its end: the handler adds the slash for the embed code, and the
 * byte count uses the bare origin as a prefix.
 */
let service: string
let shop: string
let appid: string

/** A shop that tells the widget how good a customer its visitor is, as each address says. */
const site = createServer((request, response) => {
  // A request carries only path and query, such as /sofa?level=3, so URL needs the shop's origin
  // as a base to parse it.
  const { pathname, searchParams } = new URL(request.url!, shop)
  const code = embedCode({ appid, address: `${service}/`, host: new URL(service).host })
  // JSON.stringify turns the value into a quoted script literal: ?level=3 gives "3", a string, and
  // an address without level gives "".
  const level = JSON.stringify(searchParams.get('level') ?? '')
  response.setHeader('Content-Type', 'text/html; charset=utf-8')
  response.end(`<!doctype html><title>${pathname}</title>${code}<script>_QVTLINK('level', ${level})</script>`)
})

beforeAll(async () => {
  service = new URL(program.visitor).origin
  // Port 0 lets the system pick a free port, which address() can tell only once the server
  // listens.
  await once(site.listen(0, '127.0.0.1'), 'listening')
  shop = `http://127.0.0.1:${(site.address() as AddressInfo).port}`
  const agent = await program.signInLine()
  const { list } = (await agent.call('hostWebApp', 'post', { api: 'list', data: { apptype: 0 } })) as {
    list: { appid: string }[]
  }
  // The first entry is also the one whose code the first test opens in the admin table, where this
  // appid is expected again.
  appid = list[0]!.appid
  agent.close()
})
afterAll(() => {
  site.close()
  // close() only stops new connections; browsers may hold theirs open, so those are cut as well.
  site.closeAllConnections()
})

/** As high as the card is wide allows. */
const PICTURE = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 2"/>')}`

/** Shows everybody a card; gives what turns it on and off. */
async function addCard(agent: AgentLine, title: string, ...texts: string[]) {
  // A card takes three calls in this order: add gives the id, update fills in the content under
  // that id, and enable shows it. Without texts the card simply gets an empty list of buttons.
  const { model } = await agent.call('hostInteraction', 'post mktcampaign/add', { kind: 0, name: title })
  const buttons = texts.map((text) => ({ color: '#A5673F', style: 1, acttype: buttonAct.send, text }))
  const appearance = { displayimg: 1, imgurl: PICTURE, title, subtitle: '', buttons, enablemsg: 1 }
  // Appearance and conditions travel as JSON text inside the call, and the casts only quiet the
  // type checker. The empty list of rules is what leaves nobody out.
  await agent.call('hostInteraction', 'post mktcampaign/update', {
    id: model.id,
    appearance: JSON.stringify(appearance) as never,
    conditions: JSON.stringify({ visitortype: 0, duration: 0, mode: 0, rules: [] }) as never,
    expirytime: 0,
  })
  // Keeps the id of this one card, so a caller with several cards can switch each by itself.
  const turn = (state: 0 | 1) =>
    agent.call('hostInteraction', 'post mktcampaign/enable', { id: model.id, state })
  await turn(1)
  return turn
}

/**
 * A locator looks its target up anew at each use, so these work before the frame exists and again
 * after the page has moved on.
 */
const cardOn = (page: Page) => page.frameLocator('iframe.window').locator('.campaign-card')
const chatOn = (page: Page) => page.frameLocator('iframe.window')

it('shows a campaign to whom it is for, and counts what comes of it', async () => {
  const admin = await program.signIn('admin')
  const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
  const fill = (name: string, text: string) => admin.getByRole('textbox', { name, exact: true }).fill(text)

  // The widget's code names it.
  await press('接入')
  await admin.getByRole('row').nth(1).getByRole('button', { name: '查看代码' }).click()
  // Ties both sides together: the appid fetched over the agent's line must be the one the admin
  // page hands out.
  await admin.getByLabel('查看代码', { exact: true }).getByText(`_QVTLINK("appid", "${appid}")`).waitFor()
  await admin.keyboard.press('Escape')

  await press('互动营销')
  await press('转化目标')
  await press('创建目标')
  await fill('目标名称', '感谢页面')
  // The port differs from run to run, so the goal's address has to be put together here.
  await fill('URL路径', `${shop}/thanks`)
  await press('确定')
  await admin.getByRole('cell', { name: '感谢页面' }).waitFor()

  await press('营销活动')
  await press('创建活动')
  await admin.getByRole('dialog').getByRole('textbox').fill('沙发')
  await press('确定')
  // Going on is meant to be refused here: the picture is switched on but none was uploaded. The
  // test waits for that message and then switches the picture off.
  await press('下一个：设定条件')
  await admin.getByText('开启广告时请上传广告图').waitFor()
  // Element Plus puts the switch role on an input that is hidden from view, so the click goes to
  // its parent.
  await admin.getByRole('switch', { name: '是否开启广告图' }).locator('..').click()
  await fill('标题（选填）', '沙发八折')
  await press('添加按钮')
  await fill('按钮文本', '哪些沙发？')
  await press('确定')
  await press('下一个：设定条件')
  await press('添加条件')
  await admin.getByRole('group').locator('.el-select').first().click()
  await admin.getByRole('option', { name: '插件自定义变量' }).click()
  await fill('输入变量名', 'level')
  // Saved on purpose with a variable name but no value, to see the incomplete condition refused
  // before 3 is filled in.
  await press('保存')
  await admin.getByText('设置的营销条件不完整，请确认').waitFor()
  await fill('输入变量值', '3')
  await press('保存')
  // Row 0 is the heading. The locator is resolved again after the tabs have changed, so it still
  // serves for the figures at the end.
  const row = admin.getByRole('row').nth(1)
  await row.getByRole('button', { name: '启用' }).click()
  await row.getByText('已启用').waitFor()

  // Starts on an empty page so that the listener is in place before the shop's first request;
  // otherwise early responses would go uncounted.
  const visitor = await program.openElsewhere('about:blank')
  // Counts bytes of response bodies from the service alone. The shop's page comes from another
  // port and adds nothing.
  let loaded = 0
  const weigh = (response: Response) => {
    if (response.url().startsWith(service)) void response.body().then(({ length }) => (loaded += length))
  }
  visitor.on('response', weigh)
  await visitor.goto(`${shop}/sofa?level=3`)
  await cardOn(visitor).getByText('沙发八折').waitFor()
  // What comes later may still be on its way when the page closes.
  visitor.off('response', weigh)
  // With the card, it is still little before somebody asks for the chat.
  expect(loaded).toBeLessThan(31_000)
  await cardOn(visitor).getByRole('button', { name: '关闭' }).click()
  await cardOn(visitor).waitFor({ state: 'hidden' })

  const buyer = await program.openElsewhere(`${shop}/sofa?level=2`)
  // Level 2 does not meet the condition. Waiting for the widget's button makes sure the widget is
  // there before the level changes.
  await buyer.locator('button.button').waitFor()
  // Here the level is the number 3, while the shop's page passed the string "3"; the condition
  // typed as 3 has to match both, and without a reload.
  await buyer.evaluate(`_QVTLINK('level', 3)`)
  await cardOn(buyer).getByRole('button', { name: '哪些沙发？' }).click()
  await chatOn(buyer).getByText('已送达').waitFor()
  await chatOn(buyer).getByText('哪些沙发？').waitFor()
  const goal = admin.getByRole('row', { name: '感谢页面' })
  await press('转化目标')
  // The goal must stand at 0 before the thanks page is opened, or the 1 expected afterwards would
  // not prove that this visit was counted.
  await goal.getByRole('cell', { name: '0', exact: true }).waitFor()
  await buyer.goto(`${shop}/thanks`)
  await chatOn(buyer).getByText('哪些沙发？').waitFor()

  // Back from the shop's window.
  await admin.evaluate(() => dispatchEvent(new Event('focus')))
  await goal.getByRole('cell', { name: '1', exact: true }).waitFor()
  await press('营销活动')
  // Two visitors saw the card, and one of them pressed its button: 1 of 2 is 50.00%.
  await row.getByRole('cell', { name: '50.00%' }).waitFor()
  expect(await row.getByRole('cell').allTextContents()).toEqual(
    expect.arrayContaining(['沙发', '2', '1', '50.00%']),
  )
})

it('shows that an agent invites somebody and keeps what they write into a card, and shows no other after a jump within the page', async () => {
  const agent = await program.signInLine()
  const turnTables = await addCard(agent, 'Tables')
  await addCard(agent, 'Beds')
  const page = await program.openElsewhere(`${shop}/shelf`)
  // Both cards are on, yet the one added last is the one that shows.
  await cardOn(page).getByText('Beds').waitFor()
  const other = await page.context().newPage()
  await other.goto(`${shop}/shelf`)
  await cardOn(other).getByText('Beds').waitFor()
  await cardOn(page).getByRole('button', { name: '关闭' }).click()
  // Both tabs belong to one browser context, so closing the card in one has to take it from the
  // other too.
  await cardOn(other).waitFor({ state: 'detached' })
  await other.close()
  // A plain anchor is no new page: the session's address must stay as it was, and the Tables card,
  // though still due, must not come up.
  await page.evaluate(() => (location.hash = 'reviews'))
  expect((await agent.sessions())[0]!.chatpage).not.toContain('#reviews')
  expect(await cardOn(page).count()).toBe(0)
  // A hash that starts with a slash counts as another page. Beds has been closed, so Tables is
  // next.
  await page.evaluate(() => (location.hash = '/cart'))
  await cardOn(page).getByText('Tables').waitFor()

  await cardOn(page).getByRole('textbox').fill('Do you also')
  // The card is switched off while the visitor is still typing into it; the half-written text has
  // to outlast that and the invitation.
  await turnTables(0)
  const { visitorid } = (await agent.sessions())[0]!
  await agent.call('hostChat', 'inviteChat', visitorid)
  // Page locators do not look into frames, so this finds the invitation in the shop's own page,
  // outside the chat window.
  await page.getByText('店长 为您服务').waitFor()
  await agent.write(visitorid, 'May I help?')
  await page.getByText('May I help?').click()
  // Polled because the words typed into the card reach the chat's input only after the window has
  // opened.
  await expect.poll(() => chatOn(page).getByRole('textbox').inputValue()).toBe('Do you also')
  agent.close()
})

it('says what was pressed on a card once the visitor has told what the company asks first', async () => {
  const agent = await program.signInLine()
  const fields = [{ kind: 0, name: 'phone', title: '电话', must: 1, items: [] }]
  const paramvalue = JSON.stringify({ onlynew: 0, tip: { default: '请填写' }, fields, enable: 1 })
  await agent.call('hostMain', 'saveSettingWith', { paramname: 'ccollectform', paramvalue, lng: 'none' })
  await addCard(agent, 'Lamps', 'Which lamps?')
  const page = await program.openElsewhere(`${shop}/lamps`)
  const pictureWidth = () =>
    cardOn(page)
      .getByRole('presentation')
      .evaluate((one) => one.clientWidth)
  // The picture has a 4 by 2 view box and no size of its own, so its width has to come from the
  // card's layout, which may settle after the first look.
  await expect.poll(pictureWidth).toBe(300)
  await cardOn(page).getByRole('button', { name: 'Which lamps?' }).click()
  const phone = chatOn(page).getByRole('textbox', { name: '电话' })
  await phone.waitFor()
  // Leaves the page while the form is still open: the form, and the button pressed before it, must
  // survive the load. The phone locator then finds the field in the new page.
  await page.goto(`${shop}/bulbs`)
  await phone.fill('13800001111')
  await chatOn(page).getByRole('button', { name: '提交' }).click()
  await chatOn(page).getByText('Which lamps?').waitFor()
  // The visitor's own window could show the text before it is sent, so the agent's list of
  // sessions is asked as well.
  await expect.poll(async () => (await agent.sessions())[0]!.lastmsg).toBe('Which lamps?')
  agent.close()
})
