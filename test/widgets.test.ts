/*
 * Tests the embedded chat from the visitor's side, on pages of a small site served here whose
 * styles and content policy work against whatever is embedded. A page gets its code with the
 * address of the service or, under /far, that of a line which the tests can make hang, break or
 * pass traffic on. The agent acts through calls, while visitors are browser pages, and those that
 * must start as strangers are opened elsewhere. Program and settings are shared by all tests, so
 * several save an empty object before they end.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import { connect, createServer as createLine, type AddressInfo, type Socket } from 'node:net'
import type { Page, Response } from 'playwright-core'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { embedCode } from '@/contract/embedCode'
import type { AgentLine } from './support/agentLine'
import { useProgram } from './support/useProgram'

/** Rules of a site that would spoil everything they reach, and what it lets pages load. */
const STRICT = `* { all: unset } div, iframe, button, svg { display: none !important; width: 9px !important }`
/**
 * What is not listed falls back to default-src, so the page itself may not fetch from anywhere.
 * Styles need the nonce that the site's own style element carries. The address of the line is read
 * at each call, as it is known only after beforeAll.
 */
const policyFor = (service: string) =>
  `default-src 'none'; script-src 'unsafe-inline' ${service}; style-src 'nonce-own'; frame-src ${service} ${far}`

const program = useProgram()
let agent: AgentLine
let service: string
let shop: string
/** The service behind a line that can break or hang. */
let far: string

/**
 * Any path gives a page with that path in its title, which lets tests tell sessions apart by
 * address. The code is built for each request because the values it needs are filled in by
 * beforeAll.
 */
const site = createServer((request, response) => {
  response.writeHead(200, {
    'Content-Type': 'text/html; charset=utf-8',
    'Content-Security-Policy': policyFor(service),
  })
  // Both /far and /far/away go through the line, but the host handed over remains that of the
  // service itself.
  const address = request.url!.startsWith('/far') ? far : service
  const lng = request.url!.startsWith('/en') ? 'en' : undefined
  const code = embedCode({ appid, address: `${address}/`, host: new URL(service).host, lng })
  response.end(`<!doctype html><title>Page ${request.url}</title><style nonce="own">${STRICT}</style>
    <body><p>Sofas <input></p>${code}</body>`)
})
let appid: string

/**
 * Connections are dropped until a test puts another function here.
 */
let take = (socket: Socket): void => void socket.destroy()
/**
 * The wrapper looks the function up for each connection. Handing it over directly would fix the
 * first one, and later assignments would change nothing.
 */
const line = createLine((socket) => take(socket))
/**
 * Joins a connection to the service in both directions, as pipe returns the stream it writes to.
 * Both ends need an error handler, since an error event on a socket without one is thrown and
 * would bring down the test process.
 */
function pass(socket: Socket): void {
  const onward = connect(Number(new URL(service).port), '127.0.0.1')
  for (const end of [socket, onward]) end.on('error', () => end.destroy())
  socket.pipe(onward).pipe(socket)
}

// The service address and the appid have to be there before the first page is asked for, since
// each page is built from them.
beforeAll(async () => {
  service = new URL(program.visitor).origin
  agent = await program.signInLine()
  const { list } = (await agent.call('hostWebApp', 'post', { api: 'list', data: { apptype: 0 } })) as {
    list: { appid: string }[]
  }
  appid = list[0]!.appid
  // Port 0 lets the system pick a free port, which can be read only once the server is listening.
  await once(site.listen(0, '127.0.0.1'), 'listening')
  await once(line.listen(0, '127.0.0.1'), 'listening')
  const here = (server: typeof site | typeof line) =>
    `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  shop = here(site)
  far = here(line)
})
afterAll(() => {
  agent.close()
  site.close()
  // Closing only stops new connections; those that browsers still hold would keep the server from
  // ending.
  site.closeAllConnections()
  line.close()
})

const buttonOn = (page: Page) => page.locator('button.button')
const chatOn = (page: Page) => page.frameLocator('iframe.window')
/**
 * The settings travel as one JSON string inside the call, for the application found in beforeAll.
 */
const save = (settings: object) =>
  agent.call('hostWebApp', 'post', {
    api: 'savesettings',
    data: { appid, apptype: 0, settings: JSON.stringify(settings) },
  })

it('brings the chat to a strict page of another site, with little to load before it is opened', async () => {
  const page = await program.openTab('about:blank')
  let loaded = 0
  // Counts the bytes of bodies that come from the service and leaves out the site's own page.
  // Reading a body takes time and nobody waits for it here, so the sum can still grow after the
  // event.
  const weigh = (response: Response) => {
    if (response.url().startsWith(service)) void response.body().then(({ length }) => (loaded += length))
  }
  // Listening starts on the blank page, so that the very first response is counted too.
  page.on('response', weigh)
  await page.goto(`${shop}/sofa`)
  await buttonOn(page).waitFor()
  // What comes later may still be on its way when the page closes.
  page.off('response', weigh)
  // The lower bound proves that the count saw something at all; without it, a listener that missed
  // everything would pass the upper bound.
  expect(loaded).toBeGreaterThan(1_000)
  expect(loaded).toBeLessThan(30_000)
  // The site's paragraph is one of the three, with its input inside it, so the embedded code may
  // account for two.
  expect(await page.evaluate(() => document.body.children.length)).toBe(3)

  await buttonOn(page).click()
  await chatOn(page).getByRole('textbox').fill('Is it in stock?')
  await page.keyboard.press('Enter')
  await chatOn(page).getByText('已送达').waitFor()
  const [session] = await agent.sessions()
  // The session has to name the page around the chat, not the address of the frame.
  expect(session).toMatchObject({ pageurl: `${shop}/sofa`, pagetitle: 'Page /sofa', appid })

  // Another page of the same visitor has the same conversation; closed windows show what comes, until it is seen.
  const other = await program.openTab(`${shop}/table`)
  await chatOn(page).getByRole('button', { name: '关闭' }).click()
  // The text is sent with markup, while the notice beside the closed window is looked for without
  // it.
  await agent.write(session!.visitorid, 'Yes, in <b>grey</b>')
  await page.getByText('Yes, in grey').waitFor()
  await other.getByText('Yes, in grey').click()
  await chatOn(other).getByText('Is it in stock?').waitFor()
  // Opening the chat in one tab counts as having seen the message, so the notice goes from the
  // other tab as well.
  await page.getByText('Yes, in grey').waitFor({ state: 'hidden' })

  // Whoever had it open finds it open on the next page, with what they were writing.
  await chatOn(other).getByRole('textbox').fill('Does it come')
  await other.goto(`${shop}/chair`)
  await chatOn(other).getByText('Is it in stock?').waitFor()
  expect(await chatOn(other).getByRole('textbox').inputValue()).toBe('Does it come')

  // They read it beside the page, without a click into the chat.
  const { visitorid } = session!
  await agent.write(visitorid, 'With a cover')
  const newest = (await agent.messages(visitorid)).at(-1)!.seqid
  // Tells how far the visitor has read. It is polled against the number of the newest message,
  // because the news of reading reaches the agent a little later.
  const readTo = async () => (await agent.sessions()).find((one) => one.visitorid === visitorid)!.maxseqid
  await expect.poll(readTo).toBe(newest)
  await page.close()
  await other.close()
})

it('knows visitors again where the browser keeps nothing for the chat in a frame', async () => {
  const first = await program.openElsewhere('about:blank')
  const visitor = first.context()
  // Runs in each document of this browser context, before the page's own scripts. The top window
  // is its own parent and is left alone; in frames both storages throw on access, as they do in
  // browsers that block them there. Setting it on the context covers the page opened later too.
  await visitor.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('Access is denied for this document.', 'SecurityError')
    }
    if (parent === window) return
    for (const name of ['localStorage', 'sessionStorage'])
      Object.defineProperty(window, name, { get: refuse })
  })
  await first.goto(`${shop}/bed`)
  await buttonOn(first).click()
  await chatOn(first).getByRole('textbox').fill('Is the bed soft?')
  await first.keyboard.press('Enter')
  await chatOn(first).getByText('已送达').waitFor()
  // Earlier tests have left sessions in the same program, so this one is picked by its page.
  const session = (await agent.sessions()).find(({ pageurl }) => pageurl === `${shop}/bed`)!
  await chatOn(first).getByRole('textbox').fill('Does it come')
  // With storage closed to the frame, the draft has to land in that of the site's page. Leaving
  // before it is there would lose it and fail the next step by chance.
  await expect.poll(() => first.evaluate(() => JSON.stringify(localStorage))).toContain('Does it come')
  await first.goto(`${shop}/bed`)
  await expect.poll(() => chatOn(first).getByRole('textbox').inputValue()).toBe('Does it come')
  await first.close()

  const next = await visitor.newPage()
  await next.goto(`${shop}/lamp`)
  await buttonOn(next).waitFor()
  // This is written to the visitor of the first page. It turning up in a new tab, with the chat
  // not opened there, shows that both count as one visitor.
  await agent.write(session.visitorid, 'As a cloud')
  await next.getByText('As a cloud').waitFor()
  await visitor.close()
})

it('speaks on each page as the visitor wants, and leaves the company where it stood in the conversation', async () => {
  // Stores the company's card as a JSON string under one setting name, and is called again with an
  // empty card at the end.
  const saveCard = (card: object) =>
    agent.call('hostMain', 'saveSettingWith', {
      paramname: 'enterprisescard',
      paramvalue: JSON.stringify(card),
      lng: 'none',
    })
  await saveCard({ tel: '0571 1234' })
  // The /en prefix makes the site ask for English, which is why the labels below are English until
  // the visitor chooses another language.
  const page = await program.openElsewhere(`${shop}/en/sofa`)
  await buttonOn(page).click()
  const chat = chatOn(page)
  await chat.getByRole('button', { name: 'Delivery', exact: true }).click()
  const answer = chat.getByRole('article')
  await answer.waitFor()
  await chat.getByRole('button', { name: 'More' }).click()
  await chat.getByRole('combobox').selectOption('vi')
  // The first round checks the page as it stands, the second after moving on to another one, where
  // the chat has to be open already and still in Vietnamese.
  for (const next of ['sofa', 'lamp']) {
    if (next === 'lamp') await page.goto(`${shop}/en/${next}`)
    await chat.getByRole('textbox', { name: 'Nhập tin nhắn…' }).waitFor()
    const card = await chat.getByRole('link', { name: '0571 1234' }).boundingBox()
    // A smaller y is higher on the screen, so the card has to stay above the answer that came
    // after it, instead of moving below it when the conversation is loaded again.
    expect(card!.y).toBeLessThan((await answer.boundingBox())!.y)
  }
  const other = await page.context().newPage()
  await other.goto(`${shop}/en/chair`)
  // A new tab starts with the chat closed, unlike the next page in the same tab, but it keeps the
  // language.
  await buttonOn(other).click()
  await chatOn(other).getByRole('textbox', { name: 'Nhập tin nhắn…' }).waitFor()
  const card = await chatOn(other).getByRole('link', { name: '0571 1234' }).boundingBox()
  expect(card!.y).toBeLessThan((await chatOn(other).getByRole('article').boundingBox())!.y)
  await page.context().close()
  await saveCard({})
})

it('takes a share of the screen on phones, and follows what the company sets', async () => {
  const page = await program.openElsewhere('about:blank')
  await page.setViewportSize({ width: 390, height: 800 })
  // The query sets this visitor's session apart from that of the plain /sofa page in an earlier
  // test.
  await page.goto(`${shop}/sofa?phone`)
  await buttonOn(page).waitFor()
  // Saved while the page is open: the button has to move without a reload.
  await save({
    usedesktop: 1,
    pagepos_mobile: 1,
    sidespace_mobile: 10,
    bottomspace_mobile: 30,
    height_mobile: 3,
  })
  // The x is the side space of 10, and the y comes to 714, which is the screen height of 800 less
  // the bottom space of 30 and another 56.
  await expect.poll(() => buttonOn(page).boundingBox()).toMatchObject({ x: 10, y: 800 - 30 - 56 })
  await buttonOn(page).click()
  // The window takes 560 of 800, seven tenths of the height, over the full width. As 240 and 560
  // make 800, it ends at the lower edge.
  await expect
    .poll(() => page.locator('iframe.window').boundingBox())
    .toMatchObject({ x: 0, y: 240, width: 390, height: 560 })

  await chatOn(page).getByRole('button', { name: '关闭' }).click()
  await save({ showmode: 1 })
  await buttonOn(page).waitFor({ state: 'hidden' })
  // Who has talked finds the way back, also once that is over.
  const { visitorid } = (await agent.sessions()).find(({ pageurl }) => pageurl === `${shop}/sofa?phone`)!
  await agent.call('hostChat', 'inviteChat', visitorid)
  await buttonOn(page).click()
  await agent.call('hostChat', 'closeChat', visitorid)
  await chatOn(page).getByText('对话已结束').waitFor()
  await chatOn(page).getByRole('button', { name: '关闭' }).first().click()
  await buttonOn(page).waitFor()
  await page.goto(`${shop}/lamp`)
  await buttonOn(page).waitFor()
  await save({})
  await buttonOn(page).waitFor()
  await page.context().close()
})

it('leaves the keyboard to whoever fills in a form of the site while the chat opens by itself', async () => {
  await save({ autostart: 1, startdelay: 0, keepstate: 1 })
  const page = await program.openElsewhere(`${shop}/pay`)
  const box = chatOn(page).getByRole('textbox')
  for (const next of ['/pay', '/address']) {
    await page.goto(`${shop}${next}`)
    // Half of the number is typed before the chat shows and half after. The second half goes to
    // whatever has the focus, so a chat that took it would end up with 2222 in its own box.
    await page.locator('input').pressSequentially('4111')
    await box.waitFor()
    await page.keyboard.type('2222')
    expect(await page.locator('input').inputValue()).toBe('41112222')
    expect(await box.inputValue()).toBe('')
  }
  await chatOn(page).getByRole('button', { name: '关闭' }).click()
  await buttonOn(page).click()
  // Once the visitor opens the chat by a click, the focus does belong in its text box. The
  // comparison runs inside the frame, against the frame's own document.
  await expect.poll(() => box.evaluate((element) => element === document.activeElement)).toBe(true)

  // Who has closed it is left alone in other tabs too.
  await chatOn(page).getByRole('button', { name: '关闭' }).click()
  const other = await page.context().newPage()
  await other.goto(`${shop}/terms`)
  await buttonOn(other).waitFor()
  // One turn of the timer queue gives a chat with a start delay of 0 the chance to open. The check
  // after it does not wait, so without this it could pass too early.
  await other.evaluate(() => new Promise((shown) => setTimeout(shown)))
  expect(await buttonOn(other).isVisible()).toBe(true)
  await page.context().close()
  await save({})
})

it('shows who only looks around the first message of an agent, on each page until they look or close it', async () => {
  const page = await program.openElsewhere(`${shop}/shelf`)
  await buttonOn(page).waitFor()
  // Relies on the session of the visitor who has just come being first in the list.
  const [session] = await agent.sessions()
  const { visitorid } = session!
  await agent.call('hostChat', 'inviteChat', visitorid)
  await agent.write(visitorid, 'May I help?')
  const preview = page.getByRole('status').getByText('May I help?')
  await preview.waitFor()
  await page.goto(`${shop}/desk`)
  await preview.waitFor()
  await page.getByRole('button', { name: '在线客服, 有新消息: 1' }).waitFor()

  const other = await page.context().newPage()
  await other.goto(`${shop}/lamp`)
  await other.getByText('May I help?').waitFor()
  // Closing the notice takes it away in the other tab too, but the message stays unread: the count
  // on the button is still 1 on the next page.
  await page.getByRole('button', { name: '关闭' }).click()
  await other.getByText('May I help?').waitFor({ state: 'hidden' })
  await page.goto(`${shop}/shelf`)
  // Waiting for the count first makes sure the page knows of the message. Only then does a missing
  // notice mean that it was closed.
  await page.getByRole('button', { name: '在线客服, 有新消息: 1' }).waitFor()
  expect(await preview.isVisible()).toBe(false)
  // Two blocks of markup become one line in the notice, with a space where they met.
  await agent.write(visitorid, '<div>It is on sale</div><div>Until Monday</div>')
  await page.getByText('It is on sale Until Monday').waitFor()

  // What is recalled is no news, and who is asked for a rating hears of it.
  const slip = await agent.write(visitorid, 'It costs 19')
  await page.getByRole('button', { name: '有新消息: 3' }).waitFor()
  await agent.call('hostChat', 'undoMsg', visitorid, slip)
  await page.getByRole('button', { name: '有新消息: 2' }).waitFor()
  await agent.call('hostChat', 'inviteScore', { visitorid })
  await page.getByRole('button', { name: '有新消息: 3' }).waitFor()
  await page.getByText('感谢来访').click()
  await chatOn(page).getByText('May I help?').waitFor()
  await page.context().close()
})

it('holds up nothing of a site while the service is slow or away, and is there once that is over', async () => {
  const page = await program.openElsewhere('about:blank')
  // Puts the page's timers under the test's control, so that waits between attempts can be skipped
  // below.
  await page.clock.install()
  const held: Socket[] = []
  // Connections are accepted and kept without an answer, which is how a hanging service looks to a
  // browser.
  take = (socket) => void held.push(socket)
  // The load event has to come although nothing of the service has been delivered.
  await page.goto(`${shop}/far`, { waitUntil: 'load' })
  await expect.poll(() => held.length).toBeGreaterThan(0)
  take = pass
  // The kept connections are joined to the service now, and later ones go straight through. What
  // the browser had already sent waits in the sockets until they are piped.
  held.forEach(pass)
  await buttonOn(page).waitFor()

  // From here on connections break at once, instead of hanging.
  take = (socket) => void socket.destroy()
  await page.goto(`${shop}/far/away`)
  // Taken before the attempts start to succeed. A frame that is loaded again must not add entries,
  // or the visitor's back button would step through failed attempts.
  const entries = await page.evaluate(() => history.length)
  await page.locator('iframe.window').waitFor({ state: 'attached' })
  take = pass
  await expect
    .poll(async () => {
      // Each poll moves the page's clock on by five seconds, so the next attempt comes without a
      // real wait.
      await page.clock.runFor(5_000)
      return buttonOn(page).isVisible()
    })
    .toBe(true)
  expect(await page.evaluate(() => history.length)).toBe(entries)
  await page.context().close()
})

it('tells pages that a site shows without loading them, whatever the browser tells of them', async () => {
  const page = await program.openElsewhere('about:blank')
  // Without the Navigation API a page gets no event from it for pushState, so the new address has
  // to be noticed in some other way.
  await page.addInitScript(() => Object.defineProperty(window, 'navigation', { value: undefined }))
  await page.goto(`${shop}/sofa`)
  await buttonOn(page).waitFor()
  await page.evaluate(() => history.pushState({}, '', '/cart'))
  await expect.poll(async () => (await agent.sessions())[0]!.chatpage).toBe(`${shop}/cart`)
  await page.context().close()
})

it('shows visitors the welcome page and the entrances that an administrator sets', async () => {
  const admin = await program.signIn('admin')
  const press = (name: string) => admin.getByRole('button', { name, exact: true }).click()
  await press('接入')
  await admin.getByRole('row').nth(1).getByRole('button', { name: '查看代码' }).click()
  await admin.getByLabel('查看代码', { exact: true }).getByText('_QVTLINK("appid"').waitFor()
  await admin.keyboard.press('Escape')
  await admin.getByRole('row').nth(1).getByRole('button', { name: '配置' }).click()

  // Hides the outer function of the same name within this test: here the settings are saved
  // through the administrator's page, and its message of success is awaited.
  const save = async () => {
    await press('保存')
    await admin.getByText('保存成功').waitFor()
  }
  await press('入口集成')
  await admin.getByRole('switch', { name: '显示WhatApp入口' }).locator('..').click()
  await admin.getByRole('textbox', { name: '输入号码' }).fill('138 0000')
  // Pressed directly, because the number lacks a country code and the success that the helper
  // waits for would not come.
  await press('保存')
  await admin.getByText('请输入WhatsApp账号国际区号和电话号码').waitFor()
  await admin.getByRole('combobox', { name: '国际区号' }).click()
  await admin.getByRole('option', { name: '加拿大（+1）' }).click()
  await save()
  await press('欢迎页')
  await admin.getByRole('switch', { name: '欢迎页' }).locator('..').click()
  await admin.getByRole('textbox', { name: '问候语 默认' }).fill('Hello\nthere')
  await save()

  // The page on which a company tries it.
  const page = await program.openElsewhere(`${service}/preview?appid=${appid}`)
  await buttonOn(page).click()
  await chatOn(page).getByRole('heading', { name: 'Hello there' }).waitFor()
  await chatOn(page).getByRole('button', { name: '开始对话' }).click()
  const entrance = chatOn(page).getByRole('link', { name: 'WhatsApp' })
  // The code 1 of Canada goes in front of 138 0000, and the space is dropped, which gives
  // 11380000.
  expect(await entrance.getAttribute('href')).toBe('https://wa.me/11380000')

  // What the visitor has closed stays closed until the company tells something else.
  const bulletin = chatOn(page).locator('.bulletin')
  const tell = async (text: string) => {
    await admin.getByRole('textbox', { name: '公告内容 默认' }).fill(text)
    await save()
  }
  await press('公告栏')
  await admin.getByRole('switch', { name: '公告栏' }).locator('..').click()
  await tell('Closed on Monday')
  await bulletin.getByText('Closed on Monday').waitFor()
  const other = await page.context().newPage()
  await other.goto(`${shop}/lamp`)
  await buttonOn(other).click()
  await chatOn(other).getByRole('button', { name: '开始对话' }).click()
  await chatOn(other).getByText('Closed on Monday').waitFor()
  await bulletin.getByRole('button').click()
  await bulletin.waitFor({ state: 'detached' })
  // The two tabs are on different origins, the service's own and the site's, and closing the
  // bulletin in one still removes it from the other.
  await chatOn(other).getByText('Closed on Monday').waitFor({ state: 'detached' })
  await other.close()
  await page.reload()
  await chatOn(page).getByRole('button', { name: '开始对话' }).click()
  await entrance.waitFor()
  // A count does not wait. The entrance link is awaited first, so that the conversation is drawn
  // before the bulletin is found missing.
  expect(await bulletin.count()).toBe(0)
  await tell('Open again')
  await bulletin.getByText('Open again').waitFor()
  await page.context().close()
})
