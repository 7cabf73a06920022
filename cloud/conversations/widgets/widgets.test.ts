/*
 * Checks web widgets from both ends: agents change them by calls to a test desk, and visitors open
 * chats at its listening address. What an agent saves is thus followed through storage and into
 * the look that the open page is sent. Steps within a case build on one another, since widgets,
 * settings and live conversations stay on the desk until the case ends. Waiting for a certain kind
 * of news on a chat also keeps the steps in order. The table at the end compares domains directly,
 * without a desk.
 */
import { expect, it } from 'vitest'
import { settingRecord } from '@/contract/settings'
import type { WidgetSettings } from '@/contract/widgets'
import { listen, openChat, TestPage, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { openWindows } from '@/cloud/testing/visitors'
import { covers } from './domains'

it('keeps the widgets of a company, of which one always stays', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  const list = async (apptype: '' | 0 | 1 = '') =>
    (await call('hostWebApp', 'post list', { apptype })).list.map(({ appname }) => appname)
  await call('hostWebApp', 'post create', { appname: 'Shop', apptype: 0 })
  // Widgets are listed by creation time and then by `appid`. A moment between the two puts Shop
  // before Mail whatever their ids are.
  desk.clock.pass(1)
  await call('hostWebApp', 'post create', { appname: 'Mail', apptype: 1 })
  expect([await list(), await list(0), await list(1)]).toEqual([
    ['test', 'Shop', 'Mail'],
    ['test', 'Shop'],
    ['Mail'],
  ])
  // Leo made none of these changes, so this shows that the news reaches colleagues too.
  expect(desk.as('leo').last('JSChannels.accountsChanged')).toEqual([100])

  // The default widget is sorted first, which makes `main` the one that can't be deleted and
  // `shop` the first that an agent made.
  const [main, shop] = (await call('hostWebApp', 'post list', { apptype: '' })).list
  await expect(call('hostWebApp', 'post delete', { appid: main!.appid })).rejects.toThrow('appid_error')
  await call('hostWebApp', 'post state', { appid: shop!.appid, state: 1 })
  // Index 1 is Shop, behind the default one. A widget with state 1 stays on the list, unlike a
  // deleted one.
  expect((await call('hostWebApp', 'post list', { apptype: 0 })).list[1]).toMatchObject({ state: 1 })
  await call('hostWebApp', 'post delete', { appid: shop!.appid })
  expect(await list()).toEqual(['test', 'Mail'])
  await expect(call('hostWebApp', 'post get', { appid: shop!.appid })).rejects.toThrow('appid_error')
})

it('gives every widget all settings that pages count on, and keeps those that they do not know', async () => {
  const { call } = (await startDesk()).as('mia')
  await call('hostWebApp', 'post create', { appname: 'Mail', apptype: 1 })
  const [plugin, link] = (await call('hostWebApp', 'post list', { apptype: '' })).list
  // Settings travel as JSON text inside the answer, so they are parsed here to compare single
  // values.
  const read = async (appid: string) => {
    const { settings, ...widget }: WidgetSettings = await call('hostWebApp', 'post get', { appid })
    return { ...widget, settings: JSON.parse(settings) as Record<string, unknown> }
  }
  // Nothing has been saved for this widget yet: these values are filled in when it is read.
  expect((await read(plugin!.appid)).settings).toMatchObject({ themecolor: '#0B8276', winsize: 3 })
  // Whoever saves the first menu shows it.
  expect((await read(plugin!.appid)).settings).not.toHaveProperty('smvisible')
  // A title is JSON within JSON, a text for each language that is itself kept as a string.
  expect((await read(link!.appid)).settings).toMatchObject({ title: '{"default":"test"}' })

  const { appid } = link!
  // The preset type 1 is that of the link widget. Another type contradicts the stored widget and
  // is refused.
  const save = (settings: string, apptype: 0 | 1 = 1) =>
    call('hostWebApp', 'post savesettings', { appid, apptype, settings })
  // `later` stands for a setting that the pages don't know. It has to come back unchanged, though
  // its value is a list.
  await save('{"themecolor":"red","later":[1]}')
  // The first is valid JSON but no record, the second can't be parsed, and the third is a fine
  // record under the wrong `apptype`.
  for (const attempt of [save('[]'), save('{'), save('{}', 0)])
    await expect(attempt).rejects.toThrow('param_error')
  // The refused attempts have left the earlier save alone, and `sound`, which it didn't name, is
  // filled in on reading.
  expect((await read(appid)).settings).toMatchObject({ themecolor: 'red', later: [1], sound: 1 })
})

it('shows visitors what was set, in their language, and takes nobody in while it is switched off', async () => {
  const desk = await startDesk()
  const { call } = desk.as('mia')
  const address = await listen(desk)
  await call('hostWebApp', 'post create', { appname: 'Mail', apptype: 1 })
  const { appid } = (await call('hostWebApp', 'post list', { apptype: 1 })).list[0]!
  const save = (settings: object) =>
    call('hostWebApp', 'post savesettings', { appid, apptype: 1, settings: JSON.stringify(settings) })
  // The title has two languages and the bulletin just a default, which lets one visitor show both
  // the choice of a language and the fallback.
  await save({
    themecolor: '#F03D3D',
    title: '{"default":"客服","en":"Help"}',
    ntcvisible: 1,
    ntccontent: '{"default":"元旦休息"}',
    ntcurl: 'javascript:alert(1)',
  })

  const { chat, welcome } = await openChat(address, undefined, appid)
  const look = { appid, colour: '#F03D3D', title: 'Help', sound: true, menu: [], entrances: [] }
  // The bulletin keeps its text but loses its address, because a `javascript:` link must not reach
  // the page. Its Chinese default is shown as there is no English text.
  expect(welcome.look).toEqual({ ...look, bulletin: { text: '元旦休息', url: '' } })
  expect(desk.office.chat.live.all()[0]).toMatchObject({ appid, appname: 'Mail', apptype: 1 })
  // A save replaces the whole settings text. The title and the bulletin are left out here, so the
  // next look has the preset title and no bulletin.
  await save({ themecolor: 'teal', sound: 0 })
  expect((await chat.next('look')).look).toEqual({ ...look, colour: 'teal', title: 'test', sound: false })
  const card = { name: 'test', tel: '0571 8800' }
  await call('hostEnterprise', 'saveEnterprisecard', settingRecord('enterprisescard', card))
  // Changing the company's card also sends a new look to the open page. The space in `0571 8800`
  // is dropped to form the `tel:` link.
  expect((await chat.next('look')).look.entrances).toEqual([{ kind: 'tel', url: 'tel:05718800' }])

  // State 1 switches the widget off: the open chat is closed, and what is written there afterwards
  // is refused.
  await call('hostWebApp', 'post state', { appid, state: 1 })
  await chat.next('closed')
  chat.send(written('anybody there?'))
  await chat.next('refused')
  // This visit is sent by hand because it is to be answered with `closed`, not with a welcome.
  const stranger = await TestPage.open(address)
  const page = { url: '', title: '', referrer: '' }
  stranger.send({ kind: 'visit', lng: 'en', page, again: false, appid })
  await stranger.next('closed')
  // The one live visitor is the first. Whoever was turned away has left no session behind.
  expect(desk.office.chat.live.all()).toHaveLength(1)
})

it('takes a value of another kind for none, and nothing else from the visitor', async () => {
  const desk = await startDesk()
  const { call } = desk.as('mia')
  const { appid } = (await call('hostWebApp', 'post list', { apptype: 0 })).list[0]!
  // Each value is odd in its own way: a list for a colour, numbers as text, null for a number, a
  // record for a size. The settings are saved all the same, since saving asks just for a JSON
  // record.
  const settings = {
    themecolor: [1],
    sidespace: '30',
    bottomspace: null,
    winsize: {},
    sound: '0',
    showline: 1,
    lineinfo: null,
    showwa: '1',
    wacode: 44,
    wanum: 7700900001,
    smvisible: 1,
    smitems: { default: [] },
    wlcmvisible: 1,
    wlcmcontent: '{"default":{}}',
    wlcmapps: '{"links":{"visible":1,"items":{}}}',
  }
  await call('hostWebApp', 'post savesettings', { appid, apptype: 0, settings: JSON.stringify(settings) })
  const { welcome } = await openChat(await listen(desk), undefined, appid)
  // Text that reads as a number counts, so `'30'` gives 30 and `'0'` turns the sound off. Null
  // counts as missing and not as 0, so `bottom` is 24. The numeric code 44 and number 7700900001
  // are joined into one WhatsApp address, and the menu that is no text becomes empty.
  expect(welcome.look).toMatchObject({
    colour: '#0B8276',
    sound: false,
    menu: [],
    entrances: [{ kind: 'whatsapp', url: 'https://wa.me/447700900001' }],
    site: { desktop: { side: 30, bottom: 24, width: 360 } },
    welcome: { greeting: '', links: [] },
  })
})

it('greets visitors in their language where the company has left the words as they were', async () => {
  const desk = await startDesk()
  const { call } = desk.as('mia')
  const { appid } = (await call('hostWebApp', 'post list', { apptype: 0 })).list[0]!
  const address = await listen(desk)
  // Each call saves a fresh set of settings and then opens a new chat in Vietnamese, so that
  // nothing of an earlier greeting carries over.
  const greetingFor = async (settings: object) => {
    const changed = JSON.stringify({ wlcmvisible: 1, ...settings })
    await call('hostWebApp', 'post savesettings', { appid, apptype: 0, settings: changed })
    return (await openChat(address, undefined, appid, 'vi-VN')).welcome.look?.welcome
  }
  const start = 'Bắt đầu trò chuyện'
  expect(await greetingFor({})).toMatchObject({ greeting: expect.stringContaining('Xin chào'), start })
  const own = { wlcmcontent: '{"default":"Hi there"}' }
  // The company's own greeting has no Vietnamese text, so its default is shown as it is. The start
  // button wasn't changed and still comes in the visitor's language.
  expect(await greetingFor(own)).toMatchObject({ greeting: 'Hi there', start })
})

it('lets visitors finish a conversation through a widget that is deleted meanwhile', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const { call } = desk.as('mia')
  const address = await listen(desk)
  await call('hostWebApp', 'post create', { appname: 'Mail', apptype: 1 })
  const { appid } = (await call('hostWebApp', 'post list', { apptype: 1 })).list[0]!
  const { chat, welcome } = await openChat(address, undefined, appid)
  chat.send(written('hello'))
  await chat.next('message')
  // The conversation has begun with the first message. Deleting the widget now must not cut it
  // off.
  await call('hostWebApp', 'post delete', { appid })
  chat.send(written('and goodbye'))
  // Other messages may arrive in between, so the wait is for one from the visitor's side.
  await chat.next('message', ({ message }) => message.side === 'visitor')
  // Coming back with the token from the first welcome resumes the visitor, even though `appid` no
  // longer names a widget.
  await openChat(address, welcome.token, appid)

  // Afterwards nothing can be written there, unless an agent begins anew.
  const { visitorid } = desk.office.chat.live.all()[0]!
  await call('hostChat', 'closeChat', visitorid)
  await chat.next('closed')
  // An invitation from an agent opens the closed chat again, which the page learns from a new
  // look.
  await call('hostChat', 'inviteChat', visitorid)
  await chat.next('look')
})

it('lets conversations begin only on the pages of listed domains, and those that run go on', async () => {
  const desk = await startDesk()
  const address = await listen(desk)
  const running = (await openChat(address)).chat
  running.send(written('hello'))
  // The conversation has to have an agent before the list is saved. Otherwise it would be treated
  // like the second chat, which is open but hasn't begun.
  await running.next('state', ({ state }) => !!state.agent)
  const { chat } = await openChat(address)
  const list = (...domains: string[]) =>
    desk.as('mia').call('hostSecurity', 'saveSettingWith', {
      paramname: 'dwhitelist',
      paramvalue: JSON.stringify({ enable: 1, domains }),
      lng: 'none',
    })
  await list('other.test')
  // The message gets an id of its own, so that the wait can't be met by the earlier `hello`.
  running.send(written('still here', 'v-running-1'))
  await running.next('message', ({ message }) => message.clientmsgid === 'v-running-1')

  // The second visitor has written nothing yet, so the new list closes their chat.
  await chat.next('closed')
  chat.send(written('foreign'))
  expect(await chat.next('refused')).toMatchObject({ code: 1020 })
  // Once the page's domain is listed, the same chat opens again without a new visit, and its next
  // message finds an agent.
  await list('other.test', 'shop.test')
  await chat.next('look')
  chat.send(written('listed now'))
  await chat.next('state', ({ state }) => !!state.agent)

  // The service's own chat page stands for no site, unless another shows it in a frame.
  const page = { url: `${address}chat?appid=`, title: '', referrer: '' }
  // `site` is the address of the page around the chat page. It is left undefined where the chat
  // stands by itself.
  const visit = async (site?: string) => {
    const visitor = await TestPage.open(address)
    visitor.send({ kind: 'visit', lng: 'en', page, site, again: false })
    return visitor
  }
  await (await visit()).next('welcome')
  // A frame whose site can't be told is treated like one on a foreign site.
  for (const site of ['https://evil.test/chat', 'unknown']) await (await visit(site)).next('closed')
  // The list is still enabled but names no domain, and then it keeps nobody out: the site refused
  // a moment ago is welcomed.
  await list()
  await (await visit('https://evil.test/')).next('welcome')
})

// Each row holds the listed domain, the visited host and whether the first covers the second. A
// plain domain covers itself and what stands before it with a dot, in any case of letters. `*.`
// asks for a subdomain, while `*` without a dot takes any beginning. Domains in other scripts
// match their `xn--` form.
it.each([
  ['shop.test', 'shop.test', true],
  ['Shop.test', 'www.eu.shop.test', true],
  ['shop.test', 'myshop.test', false],
  ['shop.test', 'shop.test.evil.com', false],
  ['*.shop.test', 'shop.test', false],
  ['*.shop.test', 'a.shop.test', true],
  ['*shop.test', 'myshop.test', true],
  ['例子.公司', 'www.xn--fsqu00a.xn--55qx5d', true],
])('compares the domain %s with %s', (domain, host, isCovered) =>
  expect(covers(domain, host)).toBe(isCovered),
)
