/*
 * Drives the visitor's chat page in a browser while an agent acts over a line of calls without a
 * window. A typical test writes on the page, finds the visitor's id through `agent.sessions()`,
 * answers or changes a setting as the agent, and waits for the page to follow. Program and agent
 * are shared by all tests, so conversations and settings carry over from one to the next, and a
 * test that changes a setting others depend on puts it back. Tabs from `openTab` come back as the
 * same visitor; tests that need someone new use `openElsewhere`.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { triggerType } from '@/contract/flows/automations'
import { SILENCE } from '@/contract/heartbeat'
import type { Session } from '@/contract/session'
import { settingRecord } from '@/contract/settings'
import type { AgentLine } from './support/agentLine'
import { useProgram } from './support/useProgram'

/**
 * Has to stand above the hook below, which signs in to the program that this one starts.
 */
const program = useProgram()
let agent: AgentLine

beforeAll(async () => {
  agent = await program.signInLine()
})
afterAll(() => agent.close())

it('lets a visitor write, leave, come back to the same conversation and rate it', async () => {
  const page = await program.openTab(program.visitor)
  await page.getByRole('textbox').fill('Is the sofa in stock?')
  await page.keyboard.press('Enter')
  await page.getByText('已送达').waitFor()
  const [session] = await agent.sessions()
  // The page is gone before the agent answers, so the answer has to be there when the visitor
  // returns.
  await page.close()

  // One message tests three things: markup shown as bold, a number and a mail address turned into
  // links. The number loses its hyphen in the link: `0571-80002266` becomes `tel:057180002266`.
  await agent.write(session!.visitorid, 'Yes, in <b>grey</b>, call 0571-80002266 or ask hi@sofa.example')
  const back = await program.openTab(program.visitor)
  await back.getByText('Is the sofa in stock?').waitFor()
  await back.locator('b', { hasText: 'grey' }).waitFor()
  const links = back.getByRole('article').last().getByRole('link')
  expect(await links.evaluateAll((all) => all.map((link) => (link as HTMLAnchorElement).href))).toEqual([
    'tel:057180002266',
    'mailto:hi@sofa.example',
  ])
  // Looked up by visitor, since the place in the list may have changed. The same `sessionid` shows
  // that coming back opened no second conversation.
  const same = (await agent.sessions()).find(({ visitorid }) => visitorid === session!.visitorid)
  expect(same!.sessionid).toBe(session!.sessionid)

  await agent.call('hostChat', 'closeChat', session!.visitorid)
  await back.getByRole('button', { name: '不满意' }).click()
  await back.getByLabel('回复太慢').check({ force: true })
  // What was chosen stays in sight though the company offers other words by now.
  await agent.call(
    'hostSettings',
    'saveSettingWith',
    settingRecord('evatset', { unsattags: [{ default: '太贵' }] }),
  )
  // Once the new word is there, the changed setting has reached the page, and the check of the old
  // word means something. `attached` asks for presence in the document, not for visibility.
  await back.getByLabel('太贵').waitFor({ state: 'attached' })
  expect(await back.getByLabel('回复太慢').isChecked()).toBe(true)
  // Beside the rating, who goes on writing still writes to the company.
  await back.getByRole('button', { name: '表情' }).click()
  // The typing that follows goes to whatever has the focus, so `😀Hm` proves that choosing an emoji
  // puts the cursor back behind it in the text box.
  await back.getByRole('button', { name: '😀' }).click()
  await back.keyboard.type('Hm')
  expect(await back.getByRole('textbox', { name: '请输入消息' }).inputValue()).toBe('😀Hm')
  // A rating that was begun stays for the conversation that has ended, whoever writes or invites meanwhile.
  await agent.write(session!.visitorid, 'Anything else?')
  await back.getByText('Anything else?').waitFor()
  await back.keyboard.press('Enter')
  await back.getByText('已送达').waitFor()
  await agent.call('hostChat', 'inviteScore', { visitorid: session!.visitorid })
  // What is pressed during a break counts once it is over.
  await back.context().setOffline(true)
  await back.getByRole('button', { name: '提交' }).click()
  // The changed label shows that the press was taken while offline. Going online sooner would not
  // test the break.
  await back.getByRole('button', { name: '发送中…' }).waitFor()
  await back.context().setOffline(false)
  await back.getByText('已评价：不满意').waitFor()
  // `session` was read before the conversation was closed, so its id still names the ended one,
  // though the visitor has written since.
  const { visitorid, sessionid } = session!
  const { messages } = await agent.call('hostMain', 'loadHistorySessionMessage', visitorid, sessionid)
  // The rating is stored as a message whose content is JSON. It must hold the word chosen at
  // first, not the one offered later.
  const rating = messages.findLast(({ contenttype }) => contenttype === 30)
  expect(JSON.parse(rating!.content)).toEqual({ score: 0, tags: ['回复太慢'], remark: '' })

  await agent.write(session!.visitorid, 'Sorry for the delay')
  await back.getByText('Sorry for the delay').waitFor()
  // The later invitation, about the new conversation, waits for an answer of its own.
  expect(await back.locator('[aria-pressed=false]', { hasText: '不满意' }).count()).toBe(1)
  await back.close()
})

// The addresses are functions because this table is built while the tests are collected, before
// the program has started.
it.each([
  ['the website', () => program.visitor],
  ['Telegram', () => program.platform({ channel: accessway.telegram, account: 'tg-qingchuan' })],
])('puts the question for a rating away on %s', async (place, address) => {
  const page = await program.openTab(address())
  await page.getByRole('textbox').last().fill(`Hello from ${place}`)
  await page.keyboard.press('Enter')
  // The visitor's id is not known yet, so the conversation is found by its last message. The place
  // in the text keeps the two cases apart.
  const find = async () => (await agent.sessions()).find(({ lastmsg }) => lastmsg === `Hello from ${place}`)
  // `expect.poll` hands back no value, so `find` is called once more after it has succeeded.
  await expect.poll(find).toBeTruthy()
  const { visitorid } = (await find())!
  await agent.write(visitorid, 'Hello!')
  await agent.call('hostChat', 'closeChat', visitorid)
  const close = page.getByRole('log').getByRole('button', { name: '关闭' })
  await close.click()
  await close.waitFor({ state: 'detached' })
  await page.close()
})

it('takes back the question for a rating once the visitor writes again', async () => {
  const page = await program.openElsewhere(program.visitor)
  const write = async (text: string) => {
    await page.getByRole('textbox').last().fill(text)
    await page.keyboard.press('Enter')
  }
  await write('Do you deliver?')
  const find = async () => (await agent.sessions()).find(({ lastmsg }) => lastmsg === 'Do you deliver?')
  await expect.poll(find).toBeTruthy()
  const { visitorid } = (await find())!
  await agent.write(visitorid, 'We do.')
  await agent.call('hostChat', 'closeChat', visitorid)
  const rating = page.getByRole('button', { name: '不满意' })
  // The question has to appear first; otherwise its absence further down would prove nothing.
  await rating.waitFor()
  // Of an AI employee who goes on no line tells that they joined.
  const { list } = await agent.call('hostRobotFlow', 'get base/list')
  const { id } = list[0]!
  const reception = {
    target: { kind: 0 },
    worktime: { type: 0 },
    reception: { mode: 1, sub: 0 },
    humanlike: { enabled: 0, rhythm: 0, typing: 0 },
  }
  const setting = {
    robotid: id,
    paramname: 'reception_basic',
    paramvalue: JSON.stringify(reception),
  } as const
  await agent.call('hostRobotFlow', 'post param/set', setting)
  await agent.call('hostRobotFlow', 'post base/enabled', { id, state: 0 })
  await write('One more thing')
  // `nth` counts from zero, so this waits for the fourth article. It has to come before the next
  // line, because `count()` looks once and does not wait.
  await page.getByRole('article').nth(3).waitFor()
  expect(await rating.count()).toBe(0)
  // Switched on again for the tests that follow, which use the same program.
  await agent.call('hostRobotFlow', 'post base/enabled', { id, state: 1 })
  await page.close()
})

it('shows quotes as the quoted message is now, and none of one that was recalled', async () => {
  await agent.call('hostChat', 'clearSelected')
  const page = await program.openTab(program.visitor)
  await page.getByRole('textbox').fill('What does it cost?')
  await page.keyboard.press('Enter')
  await page.getByText('已送达').waitFor()
  const [{ visitorid }] = (await agent.sessions()) as [Session]
  // `write` gives the id of the message, which the next message quotes and which is then edited
  // and recalled.
  const price = await agent.write(visitorid, '<b>100</b> a piece')
  await agent.write(visitorid, 'That is without delivery', { reply_msgid: price })
  const quote = page.locator('blockquote')
  await quote.locator('b', { hasText: '100' }).waitFor()
  await agent.call('hostChat', 'editMsg', { visitorid, msgid: price, content: '1000 a piece' })
  await quote.getByText('1000 a piece').waitFor()
  await agent.call('hostChat', 'undoMsg', visitorid, price)
  // The message that quotes has to stay; what goes is the quote inside it.
  await page.getByText('That is without delivery').waitFor()
  await quote.waitFor({ state: 'detached' })
  await page.close()
})

it('shows an answer below a file that was refused or is still being uploaded', async () => {
  await agent.call('hostChat', 'clearSelected')
  const page = await program.openTab(program.visitor)
  await page.getByRole('textbox').fill('Can you open this?')
  await page.keyboard.press('Enter')
  await page.getByText('已送达').waitFor()
  const file = { name: 'run.exe', mimeType: 'application/x-msdownload', buffer: Buffer.from('MZ') }
  await page.locator('input[type=file]').setInputFiles(file)
  await page.getByText('不能发送这种文件').waitFor()
  const [session] = await agent.sessions()
  await agent.write(session!.visitorid, 'Send a picture instead')
  await page.getByText('Send a picture instead').waitFor()
  // Place matters here, not just presence: the refused file must not hold on to the end of the
  // conversation.
  expect(await page.getByRole('article').last().innerText()).toContain('Send a picture instead')

  // Holds the upload: the route stores how to continue instead of continuing, so the request hangs
  // until `goOn()` is called. The agent's answer falls into that gap.
  let goOn = () => {}
  await page.route('**/visitors/files?*', (route) => void (goOn = () => void route.continue()))
  await page.locator('input[type=file]').setInputFiles({ ...file, name: 'run.txt', mimeType: 'text/plain' })
  await page.getByText('发送中…').waitFor()
  await agent.write(session!.visitorid, 'Take your time')
  await page.getByText('Take your time').waitFor()
  expect(await page.getByRole('article').last().innerText()).toContain('Take your time')
  goOn()
  // When the upload is done the file takes its place by arrival, below the answer that came while
  // it was under way.
  await expect.poll(() => page.getByRole('article').last().innerText()).toContain('run.txt')
  await page.close()
})

it('brings a message whose answer got lost exactly once', async () => {
  await agent.call('hostChat', 'clearSelected')
  // The blank page comes first so that the route stands before the chat opens its connection.
  const page = await program.openTab('about:blank')
  let lost = 0
  // Frames from the page go through untouched, as no handler is set for them, so the service does
  // receive the text. The first frame that comes back with it is dropped and both ends are closed:
  // the page cannot know whether it arrived and has to settle that over a new connection.
  await page.routeWebSocket('**/visitors', (socket) => {
    const service = socket.connectToServer()
    service.onMessage((frame) => {
      if (lost || !String(frame).includes('only once')) return socket.send(frame)
      lost++
      void socket.close()
      void service.close()
    })
  })
  await page.goto(program.visitor)
  await page.getByRole('textbox').fill('only once')
  await page.keyboard.press('Enter')
  await expect.poll(() => lost).toBe(1)
  await page.getByText('发送中…').waitFor({ state: 'detached' })
  const [session] = await agent.sessions()
  const texts = (await agent.messages(session!.visitorid)).filter(({ content }) =>
    content.includes('only once'),
  )
  // Counted on both sides, since a second sending could double the message at the service or on
  // the page.
  expect(texts).toHaveLength(1)
  expect(await page.getByText('only once').count()).toBe(1)
})

it('brings a text whole that is too long for one message', async () => {
  await agent.call('hostChat', 'clearSelected')
  const page = await program.openTab(program.visitor)
  // Numbered lines, from `at step 0` to `at step 299`, show any loss, doubling or wrong order in
  // the comparison below.
  const lines = Array.from({ length: 300 }, (_, line) => `at step ${line}`).join('\n')
  await page.getByRole('textbox').fill(lines)
  await page.keyboard.press('Enter')
  await page.getByText('at step 299').waitFor()
  await page.getByText('发送中…').waitFor({ state: 'detached' })
  const [session] = await agent.sessions()
  const told = (await agent.messages(session!.visitorid)).filter(({ content }) => content.includes('at step'))
  const texts = told.map(({ content }) => (JSON.parse(content) as { content: string }).content)
  expect(texts.length).toBeGreaterThan(1)
  // Parts `at step 0<br>at step 1` and `at step 2` give three lines again. Joining with a line
  // break expects the text to be cut between lines, never inside one.
  expect(texts.join('\n').split(/\n|<br>/)).toEqual(lines.split('\n'))
  await page.close()
})

it('begins again where a break took away a part of the page while it came', async () => {
  const page = await program.openElsewhere('about:blank')
  // While this is true the page's script fails to load. A fetch of the page's own address ends the
  // break; the first load is a document request and changes nothing.
  let isDown = true
  await page.route('**/assets/visitor-*.js', (route) => (isDown ? route.abort() : route.continue()))
  await page.route(program.visitor, (route) => {
    // The page asks whether the service is back.
    if (route.request().resourceType() === 'fetch') isDown = false
    return route.continue()
  })
  await page.goto(program.visitor)
  // The test does not reload anything. The text box can appear only if the page itself noticed the
  // service and began again.
  await page.getByRole('textbox').waitFor()
  await page.context().close()
})

it('notices a line that swallows everything, and catches up over another', async () => {
  await agent.call('hostChat', 'clearSelected')
  const page = await program.openTab('about:blank')
  // Installed before the page loads, so that its timers run on the clock that is moved forward
  // below.
  await page.clock.install()
  let connections = 0
  let swallowed = 0
  await page.routeWebSocket('**/visitors', (socket) => {
    // Connections are numbered from 1, and those up to `swallowed` are dead. At 0 all of them
    // work; set to 1, the first falls silent and a second one works. A dead one stays open, so the
    // page gets no close event to go by.
    const own = ++connections
    const service = socket.connectToServer()
    const isDead = () => own <= swallowed
    socket.onMessage((frame) => (isDead() ? undefined : service.send(frame)))
    service.onMessage((frame) => (isDead() ? undefined : socket.send(frame)))
  })
  await page.goto(program.visitor)
  await page.getByRole('textbox').fill('Are you there?')
  await page.keyboard.press('Enter')
  await page.getByText('已送达').waitFor()
  swallowed = connections
  const [session] = await agent.sessions()
  await agent.write(session!.visitorid, 'Written into the void')
  expect(await page.getByText('Written into the void').count()).toBe(0)
  // Passes the agreed time of silence at once. The page has to give up the mute line, connect
  // again and fetch what it missed.
  await page.clock.fastForward(SILENCE)
  await page.getByText('Written into the void').waitFor()
  await page.close()
})

it('asks what the visitor needs below what greets them, and answers the menu below that', async () => {
  const triggers = [{ type: triggerType.opened, key: 'opened', target: 'hi' }]
  const messages = [{ contenttype: 0, content: 'Welcome to the shop' }]
  // The path goes from `start` to `trigger`, and from there through the `target` of the matching
  // trigger, not of the node, to the message `hi`.
  const nodes = [
    { id: 'start', type: 'start', target: 'trigger', data: {} },
    { id: 'trigger', type: 'trigger', target: null, data: { triggers } },
    { id: 'hi', type: 'message', target: null, data: { messages } },
  ]
  const flow = { name: 'Greeting', flow_info: '', flow_data: JSON.stringify(nodes) }
  const { model } = await agent.call('hostAutomation', 'post add', flow)
  const page = await program.openElsewhere(program.visitor)
  const log = page.getByRole('log')
  await log.getByText('Welcome to the shop').waitFor()
  expect(await log.innerText()).toMatch(/Welcome to the shop[^]*选购咨询/)
  await log.getByRole('button', { name: 'qingchuan-home' }).click()
  await log.getByText('已复制').waitFor()
  // Two quick clicks must bring one answer, which is counted below once the answer to the next
  // choice has arrived.
  await page.getByRole('button', { name: '退换货' }).dblclick()
  await page.getByRole('button', { name: '门店地址' }).click()
  await log.getByText('晴川路').waitFor()
  expect(await log.innerText()).toMatch(/选购咨询[^]*7 天内/)
  expect(await log.getByText('7 天内').count()).toBe(1)
  // The flow would greet the visitors of later tests too.
  await agent.call('hostAutomation', 'post delete', { id: model.id })
  await page.context().close()
})

it('gives back a form that has changed before it arrived, with all that was typed', async () => {
  // Saves the whole form anew with each call; no fields and `enable` 0 take it away.
  const ask = (fields: object[], enable = 1) => {
    const paramvalue = JSON.stringify({ onlynew: 0, tip: { default: '请填写' }, fields, enable })
    return agent.call('hostMain', 'saveSettingWith', { paramname: 'ccollectform', paramvalue, lng: 'none' })
  }
  const field = (name: string, title: string) => ({ kind: 0, name, title, must: 1, items: [] })
  await ask([field('phone', '电话')])
  const page = await program.openElsewhere(program.visitor)
  // A small window, so that the conversation does not simply fit and the check of what is in sight
  // has something to find.
  await page.setViewportSize({ width: 360, height: 560 })
  const phone = page.getByRole('textbox', { name: '电话' })
  const submit = page.getByRole('button', { name: '提交' })
  await phone.fill('13800001111')
  await page.context().setOffline(true)
  await submit.click()
  // The form leaves the page while the answers are still unsent. It is then changed at the
  // service, so what arrives after the break no longer fits it.
  await phone.waitFor({ state: 'hidden' })
  await ask([field('phone', '电话'), field('email', '邮箱')])
  await page.context().setOffline(false)
  await page.getByRole('alert').getByText('发送失败').waitFor()
  // The form comes back with the new field, and the number typed before is still in it.
  expect(await phone.inputValue()).toBe('13800001111')
  await page.getByRole('textbox', { name: '邮箱' }).fill('omar@post.test')
  await submit.click()
  await page.getByRole('textbox', { name: '请输入' }).waitFor()
  // What is asked next is before the visitor's eyes.
  const isInSight = (element: Element) =>
    element.getBoundingClientRect().bottom < element.closest('.stream')!.getBoundingClientRect().bottom
  await expect.poll(() => page.getByRole('button', { name: '海外配送' }).evaluate(isInSight)).toBe(true)

  // Who is still typing when an agent comes says it to them.
  const invited = await program.openElsewhere(program.visitor)
  await invited.getByRole('textbox', { name: '电话' }).fill('13800002222')
  await agent.call('hostChat', 'inviteChat', (await agent.sessions())[0]!.visitorid)
  const box = invited.getByRole('textbox', { name: '请输入' })
  // Title and value become the draft of a message, `电话 13800002222`, and the box has the focus, so
  // the visitor can send it at once.
  await expect.poll(() => box.inputValue()).toBe('电话 13800002222')
  await expect.poll(() => box.evaluate((element) => element === document.activeElement)).toBe(true)
  await invited.context().close()

  // Without the form the visitor can write.
  const other = await program.openElsewhere(program.visitor)
  await other.getByRole('textbox', { name: '电话' }).waitFor()
  // The page is already open and asking; the form has to give way without a reload.
  await ask([], 0)
  await other.getByRole('textbox', { name: '请输入' }).waitFor()
  await page.context().close()
  await other.context().close()
})
