import { once } from 'node:events'
import { readdirSync, readFileSync } from 'node:fs'
import { request, type IncomingMessage } from 'node:http'
import { join } from 'node:path'
import sharp from 'sharp'
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { contentType, msgType, visitorStatus } from '@/contract/enums'
import { brokenFrames } from '@/test/hostileMessages'
import type { LiveSession } from '../chat/liveSessions'
import { messagesOf } from '../chat/messages'
import { visitorLeaves } from '../chat/visitorActions'
import { changeVisitor } from '../chat/visitors'
import { beginVisit } from '../chat/visits'
import { fileAt } from '../files/fileAt'
import type { ShownMessage } from '@/contract/visitorLink'
import { settingRecord } from '@/contract/settings'
import { readSetting, saveSetting } from '../settings/records'
import { listen, openChat, TestPage, written } from '../testing/openChat'
import { startDesk } from '../testing/startDesk'
import { addVisitor, forbid } from '../testing/visitors'

let number = 0

/** A message of an agent, as its window hands it over. */
const answer = (visitorid: string, content: string, extra = {}) => {
  const clientmsgid = `a${++number}`
  return {
    visitorid,
    clientmsgid,
    msgid: clientmsgid,
    msgtype: msgType.operatormsg,
    contenttype: contentType.txt,
    createtime: 0,
    content: JSON.stringify({ content, extra: JSON.stringify(extra) }),
  }
}

/** The name under which the service keeps a visitor's file, or the code of its refusal. */
async function upload(
  address: string,
  token: string,
  name: string,
  body: BodyInit,
): Promise<string | number> {
  const headers = { Authorization: `Bearer ${token}`, 'Content-Type': 'application/octet-stream' }
  const url = `${address}visitors/files?name=${encodeURIComponent(name)}`
  const answered = await fetch(url, { method: 'PUT', headers, body })
  return answered.ok ? ((await answered.json()) as { file: string }).file : answered.status
}

async function openDesk(...agents: string[]) {
  const desk = await startDesk({ agents: agents.length ? agents : ['mia'] })
  for (const name of agents.length ? agents : ['mia']) await desk.as(name).call('hostMain', 'ready', {})
  const { store } = desk.office
  saveSetting(store, 'cwebfeatures', { ...readSetting(store, 'cwebfeatures'), filetransfer: 1 })
  return { desk, mia: desk.as('mia'), address: await listen(desk) }
}

describe('a visitor', () => {
  it('writes, gets answers without the notes among agents, and finds all again on coming back', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    chat.send(written('hello'))
    expect(
      (await chat.next('message', ({ message }) => message.side === 'visitor')).message.id,
    ).toBeGreaterThan(0)

    const [session] = desk.office.chat.live.all()
    const { visitorid } = session!
    expect(session).toMatchObject({ searchkey: 'sofa', lng: 'en', browser: 'unknown', pagetitle: 'Sofa' })
    await mia.call('hostChat', 'sendText', answer(visitorid, 'a note', { replytype: 1 }))
    forbid(desk, 'refund')
    const held = answer(visitorid, 'held back for a refund')
    await mia.call('hostChat', 'sendText', held)
    await mia.call('hostChat', 'sendText', answer(visitorid, 'hi', { reply_msgid: held.clientmsgid }))
    const { message } = await chat.next('message', ({ message: { side } }) => side === 'company')
    expect(message).toMatchObject({ form: 'txt', content: { content: 'hi' }, name: 'mia' })
    expect(message).not.toHaveProperty('quote')

    chat.socket.close()
    const back = await openChat(address, welcome.token)
    expect(
      back.welcome.messages.map((shown) => (shown.side === 'event' ? shown.event : shown.content)),
    ).toEqual(['joined', { content: 'hello' }, { content: 'hi' }])
    expect(desk.office.chat.live.all()).toHaveLength(1)
  })

  it('is told how far an agent has read, also once the conversation was ended', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const say = async (text: string) => {
      chat.send(written(text))
      return (await chat.next('message', ({ message }) => message.side === 'visitor')).message.id
    }
    const readSince = async () => (await openChat(address, welcome.token)).welcome.read
    const first = await say('hello')
    const { visitorid } = desk.office.chat.live.all()[0]!
    await mia.call('hostChat', 'readMessages', { visitorid, seqid: first })
    const { id } = await chat.next('read')
    await say('anybody there?')
    await mia.call('hostChat', 'closeChat', visitorid)
    expect([id, await readSince()]).toEqual([first, first])
    await say('hello again')
    expect(await readSince()).toBe(first)
  })

  it('reads the name under which visitors know an agent who was renamed, or has left', async () => {
    const { desk, mia, address } = await openDesk()
    const { store } = desk.office
    const change = (columns: object) =>
      store.run(store.query.updateTable('agents').set(columns).where('id', '=', mia.id))
    change({ friendlyname: 'Aunt Mia' })
    const { chat, welcome } = await openChat(address)
    chat.send(written('hello'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    const joined = async () => {
      const [first] = (await openChat(address, welcome.token)).welcome.messages
      return first
    }
    const shown = { event: 'joined', name: 'Aunt Mia' }
    change({ operatorname: 'mia2' })
    expect(await joined()).toMatchObject(shown)
    // Events of before that told the login name alone.
    store.statement("UPDATE messages SET content = json_remove(content, '$.receiver')").run()
    change({ operatorname: 'mia', deleted: 1 })
    expect(await joined()).toMatchObject(shown)
  })

  it('sees the present conversation alone, where the company wants that, until an earlier one is asked for', async () => {
    const { desk, mia, address } = await openDesk()
    const { store, chat: office } = desk.office
    saveSetting(store, 'cwebfeatures', {
      ...readSetting(store, 'cwebfeatures'),
      viewhistory: 1,
      viewlatest: 1,
    })
    const { chat, welcome } = await openChat(address)
    for (const text of ['first', 'second', 'third']) {
      await desk.pass(1)
      chat.send(written(text))
      await chat.next('message', ({ message }) => message.side === 'visitor')
      await mia.call('hostChat', 'closeChat', office.live.all()[0]!.visitorid)
    }
    const said = ({ messages }: { messages: ShownMessage[] }) =>
      messages.flatMap((message) => (message.side === 'visitor' ? message.content : []))
    const back = await openChat(address, welcome.token)
    expect([said(back.welcome), back.welcome.waits]).toEqual([[{ content: 'third' }], true])
    back.chat.send({ kind: 'earlier', before: back.welcome.messages[0]!.id })
    const earlier = await back.chat.next('earlier')
    expect([said(earlier), earlier.waits]).toEqual([[{ content: 'second' }], true])
    back.chat.send({ kind: 'earlier', before: earlier.messages[0]!.id })
    expect(await back.chat.next('earlier')).toMatchObject({ more: false })
  })

  it('sends again after a lost answer without writing twice or beginning anew', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat } = await openChat(address)
    chat.send(written('once'))
    const first = await chat.next('message', ({ message }) => message.side === 'visitor')
    const [session] = desk.office.chat.live.all()
    await mia.call('hostChat', 'closeChat', session!.visitorid)
    chat.send(written('once'))
    const second = await chat.next('message', ({ message }) => message.side === 'visitor')
    expect(second).toEqual(first)
    expect(desk.office.chat.live.get(session!.visitorid)?.sessionid).toBe(session!.sessionid)
  })

  it('comes to the agent whom the link names, before the first message only where the company wants that', async () => {
    const { desk, address } = await openDesk('mia', 'lena')
    const page = { url: 'https://shop.test/', title: '', referrer: '' }
    const come = async () => {
      const chat = await TestPage.open(address)
      chat.send({ kind: 'visit', lng: 'en', page, again: false, oid: desk.as('lena').id })
      return { chat, state: (await chat.next('welcome')).state }
    }
    const { chat, state } = await come()
    expect(state.status).toBe(visitorStatus.visit)
    chat.send(written('hello'))
    const served = await chat.next('state', ({ state: { agent } }) => agent?.name === 'lena')
    expect(served.state.card).toBeUndefined()
    const card = { signature: 'Sofas', mobile: '', tel: '', email: 'lena@shop.test', qq: '', weixin: '' }
    await desk.as('lena').call('hostMain', 'updateOperatorInfo', { friendlyname: 'Lena', ...card })
    saveSetting(desk.office.store, 'nomsgfilter', 0)
    expect((await come()).state).toMatchObject({
      status: visitorStatus.chat,
      agent: { name: 'Lena' },
      card: { name: 'Lena', ...card },
    })
  })

  it('is asked for a rating at the end, which needs what the company asks for and counts once', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat } = await openChat(address)
    const rating = { score: 1 as const, tags: ['quick'], remark: '' }
    chat.send({ kind: 'rate', clientmsgid: 'v-too-early', rating })
    await chat.next('refused')
    chat.send(written('hello'))
    await chat.next('state', ({ state }) => !!state.agent)
    const { visitorid } = desk.office.chat.live.all()[0]!
    await mia.call('hostChat', 'closeChat', visitorid)
    await chat.next('message', ({ message }) => message.side === 'event' && message.event === 'inviteScore')
    await chat.next('state', ({ state }) => state.mayRate)
    await mia.call('hostChat', 'addBlacklist', { visitorid, reason: '', blockip: 0 })
    await chat.next('state', ({ state }) => !state.mayRate)
    await mia.call('hostChat', 'removeBlacklist', { visitorid })
    await chat.next('state', ({ state }) => state.mayRate)
    saveSetting(desk.office.store, 'evatset', {
      unsatcontreqd: 1,
      sattags: [{ default: '回复很快', en: 'quick' }],
      unsattags: [],
    })
    chat.send({ kind: 'rate', clientmsgid: 'v-no-remark', rating: { ...rating, score: 0, remark: ' ' } })
    expect(await chat.next('refused')).toMatchObject({ clientmsgid: 'v-no-remark', code: 1001 })
    chat.send({ kind: 'rate', clientmsgid: 'v-rating-1', rating })
    expect(
      (await chat.next('message', ({ message }) => message.side === 'visitor' && message.form === 'score'))
        .message,
    ).toMatchObject({ content: { ...rating, tags: ['回复很快'] } })
    chat.send({ kind: 'rate', clientmsgid: 'v-rating-2', rating })
    await chat.next('refused')
  })

  it('may do from then on what the company allows meanwhile', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    expect(welcome.features.files).toBe(true)
    const paramvalue = JSON.stringify({ ...readSetting(desk.office.store, 'cwebfeatures'), filetransfer: 0 })
    await mia.call('hostMain', 'saveSettingWith', { paramname: 'cwebfeatures', paramvalue, lng: 'none' })
    expect((await chat.next('features')).features.files).toBe(false)
  })

  it('reads the company’s new name where the chat is open already', async () => {
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    const place = { industry: '', country: '', province: '', city: '', contact: '', mobile: '' }
    await desk
      .as('mia')
      .call('hostEnterprise', 'enterpriseUpdateEnterpriseInfo', { company: 'Oak', ...place })
    expect((await chat.next('company')).company).toBe('Oak')
  })

  it('reads and presses on each page what is there in its language, whatever they write in', async () => {
    const { desk, address } = await openDesk()
    const { store, chat } = desk.office
    const items = [{ label: { default: '购买', en: 'Buy' }, gid: 0, oid: desk.as('mia').id }]
    saveSetting(store, 'callotform', { items, tip: { default: '服务', en: 'Service' }, enable: 1 })
    const english = await openChat(address)
    const chinese = await openChat(address, english.welcome.token, undefined, 'zh-CN')
    expect(chinese.welcome.state.question?.answers).toEqual(['购买'])
    const { visitorid, appid } = chat.live.all()[0]!
    const answer = (content: string) => [{ kind: 1, icon: '', name: content, data: { type: 1, content } }]
    const smitems = JSON.stringify({ default: answer('价格'), en: answer('Price') })
    const settings = JSON.stringify({ smvisible: 1, smitems })
    await desk.as('mia').call('hostWebApp', 'post savesettings', { appid, apptype: 0, settings })
    expect((await english.chat.next('look')).look.menu).toMatchObject([{ name: 'Price' }])
    expect((await chinese.chat.next('look')).look.menu).toMatchObject([{ name: '价格' }])
    english.chat.send({ kind: 'press', appid, place: 0, name: 'Price' })
    await chinese.chat.next('message', ({ message }) => JSON.stringify(message).includes('Price'))
    english.chat.send({ kind: 'choose', answer: 'Buy' })
    await english.chat.next('state', ({ state }) => !state.question)
    expect(chat.live.get(visitorid)).toMatchObject({ wantedoid: desk.as('mia').id, lng: 'cn' })
    const rating = { ...readSetting(store, 'evatset'), tip: { default: '满意吗？', en: 'Happy?' } }
    await desk.as('mia').call('hostSettings', 'saveSettingWith', settingRecord('evatset', rating))
    expect((await english.chat.next('features')).features.rating.tip).toBe('Happy?')
    expect((await chinese.chat.next('features')).features.rating.tip).toBe('满意吗？')

    // The page words itself what the company has left as it was.
    const kept = { ...rating, tip: { default: '感谢来访，请对我们的服务进行评价~' } }
    await desk.as('mia').call('hostSettings', 'saveSettingWith', settingRecord('evatset', kept))
    expect((await english.chat.next('features')).features.rating.tip).toBe('')
  })

  it('sees at once under which name somebody serves them now', async () => {
    const { mia, address } = await openDesk()
    const { chat } = await openChat(address)
    chat.send(written('hello'))
    await chat.next('state', ({ state }) => state.agent?.name === 'mia')
    const card = { signature: '', mobile: '', tel: '', email: '', qq: '', weixin: '' }
    await mia.call('hostMain', 'updateOperatorInfo', { ...card, friendlyname: 'Aunt Mia' })
    await chat.next('state', ({ state }) => state.agent?.name === 'Aunt Mia')
  })

  it('was there until they were last heard of, though the service was down for a night since', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
    onTestFinished(() => void vi.useRealTimers())
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    desk.clock.pass(5)
    chat.send(written('hello'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    await desk.restart({ died: true })
    desk.clock.pass(14 * 60)
    await desk.open('mia')
    await listen(desk)
    vi.advanceTimersByTime(120_000)
    const [{ status, createtime, endtime, leavetime }] = desk.office.chat.live.all() as [LiveSession]
    expect(status).toBe(visitorStatus.leave)
    const left = desk.office.store.statement('SELECT createtime FROM leave_messages').pluck().get() as number
    expect([endtime, leavetime, left].map((time) => (time - createtime) / 60_000)).toEqual([5, 5, 5])
  })

  it('was there at least until an agent ended their conversation, though last heard of before', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat } = await openChat(address)
    chat.send(written('hello'))
    await chat.next('state', ({ state }) => state.agent?.name === 'mia')
    const { visitorid, createtime } = desk.office.chat.live.all()[0]!
    desk.clock.pass(1)
    await mia.call('hostChat', 'closeChat', visitorid)
    visitorLeaves(desk.office, visitorid, createtime)
    const { endtime, leavetime } = desk.office.chat.live.get(visitorid)!
    expect(leavetime).toBe(endtime)
  })

  it('can neither write nor send files when blocked', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const { visitorid } = desk.office.chat.live.all()[0]!
    const served = await openChat(address)
    served.chat.send(written('hello'))
    await served.chat.next('state', ({ state }) => state.agent?.name === 'mia')
    await mia.call('hostChat', 'addBlacklist', { visitorid, reason: 'spam', blockip: 1 })
    chat.send(written('hello'))
    expect((await chat.next('refused')).code).toBe(1020)
    expect(await upload(address, welcome.token, 'a.txt', 'hello')).toBe(403)
    expect(await upload(address, 'another', 'a.txt', 'hello')).toBe(401)
    // Others from the same address are kept out as well.
    const other = await openChat(address)
    other.chat.send(written('hello'))
    expect((await other.chat.next('refused')).code).toBe(1020)

    // Whoever waits for one of them learns why nothing comes.
    for (const text of ['still there?', 'hello?']) {
      served.chat.send(written(text))
      expect((await served.chat.next('refused')).code).toBe(1020)
    }
    const lines = desk.office.chat.live
      .all()
      .filter((session) => session.visitorid !== visitorid)
      .flatMap(({ sessionid }) => messagesOf(desk.office, sessionid))
      .filter(({ msgtype: type }) => type === msgType.blacklist)
    expect(lines).toHaveLength(1)
  })
})

describe('whoever misuses the service', () => {
  it('is cut off for broken frames, while others go on', async () => {
    const { address } = await openDesk()
    const { chat } = await openChat(address)
    for (const frame of brokenFrames) {
      const hostile = await openChat(address)
      hostile.chat.socket.send(frame)
      await once(hostile.chat.socket, 'close')
      const stranger = await TestPage.open(address)
      stranger.socket.send(frame)
      await once(stranger.socket, 'close')
    }
    chat.send(written('still here'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
  })

  it('is refused what comes too fast', async () => {
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    for (let i = 0; i < 25; i++) chat.send(written(`flood ${i}`))
    expect((await chat.next('refused')).code).toBe(1042)
    desk.clock.pass(1)
    chat.send(written('calm'))
    await chat.next('message', ({ message }) => message.clientmsgid.startsWith('vcalm'))
  })

  it('goes on when the clock is set back', async () => {
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    chat.send(written('before'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    desk.clock.time = new Date(desk.clock.time.getTime() - 600_000)
    chat.send(written('afterwards'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    await openChat(address)
  })

  it('cannot hold the service with pieces of a file, and leaves nothing of one that never ends', async () => {
    const { desk, address } = await openDesk()
    const { welcome } = await openChat(address)
    const begin = (length: number) => {
      const sending = request(`${address}visitors/files?name=a.txt`, {
        method: 'PUT',
        headers: {
          Authorization: `Bearer ${welcome.token}`,
          'Content-Type': 'application/octet-stream',
          'Content-Length': length,
        },
      })
      sending.on('error', () => undefined)
      return sending
    }
    const { folder } = desk.office.files
    const arriving = () => readdirSync(join(folder, 'arriving'))

    const slow = begin(600)
    const answer = once(slow, 'response')
    slow.write('a')
    await vi.waitUntil(() => arriving().length)
    // Answered while the rest of the file is missing.
    await openChat(address)
    slow.write('b'.repeat(300))
    slow.end('c'.repeat(299))
    const [response] = (await answer) as [IncomingMessage]
    const { file } = JSON.parse(String((await response.toArray())[0])) as { file: string }
    expect(readFileSync(join(folder, file), 'utf8')).toBe(`a${'b'.repeat(300)}${'c'.repeat(299)}`)

    const cut = begin(600)
    cut.write('a')
    await vi.waitUntil(() => arriving().length)
    cut.destroy()
    await vi.waitUntil(() => !arriving().length)
  })

  it('leaves room in the lists, however many come without a word', async () => {
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    chat.send(written('hello'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    const { office } = desk
    const [speaker] = office.chat.live.all()
    office.store.write(() => {
      visitorLeaves(office, speaker!.visitorid)
      for (let number = 0; number < 1_200; number++) {
        desk.clock.pass(0.001)
        addVisitor(desk, `silent${number}`)
        beginVisit(office, `silent${number}`)
        visitorLeaves(office, `silent${number}`)
      }
    })
    await desk.pass(1)
    expect(office.chat.live.all()).toHaveLength(1_001)
    expect(office.chat.live.get(speaker!.visitorid)).toBeDefined()
  })

  it('loses a file that no message holds after a day', async () => {
    const { desk, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const bring = async () => String(await upload(address, welcome.token, 'a.txt', 'hello'))
    const [sent, unsent] = [await bring(), await bring()]
    const names = () => readdirSync(desk.office.files.folder).filter((name) => name.endsWith('.txt'))
    chat.send({ kind: 'send', clientmsgid: 'v-with-file', body: { form: 'file', file: sent, name: 'a.txt' } })
    await chat.next('message', ({ message }) => message.side === 'visitor')
    await desk.pass(1)
    expect(names()).toContain(unsent)
    await desk.pass(24 * 60)
    expect(names()).toEqual([sent])
  })

  it('has large pictures drawn small, and those that no window could draw not at all', async () => {
    const { desk, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const send = async (name: string, body: BodyInit) => {
      const file = String(await upload(address, welcome.token, name, body))
      chat.send({ kind: 'send', clientmsgid: `v-picture-${name}`, body: { form: 'img', file } })
      return (await chat.next('message', ({ message }) => message.clientmsgid === `v-picture-${name}`))
        .message
    }
    const draw = (width: number, height: number) =>
      sharp({ create: { width, height, channels: 3, background: 'teal' } })
    const photo = await send('photo', new Uint8Array(await draw(3_000, 2_000).jpeg().toBuffer()))
    const { url, thumburl } = (photo as unknown as { content: Record<string, string> }).content
    expect(url).toMatch(/\.jpg$/)
    const small = sharp(fileAt(desk.office, thumburl!))
    expect(await small.metadata()).toMatchObject({ format: 'webp', width: 480, height: 320 })
    const badge = await send('badge', new Uint8Array(await draw(300, 200).png().toBuffer()))
    expect(badge).toMatchObject({ form: 'img', content: { thumburl: '' } })

    const heads = {
      png: '89504e470d0a1a0a0000000d4948445200003e8000003e800100000000',
      // Its screen has 10 points each way, its first frame 16,000.
      gif: '4749463839610a000a000000002c00000000803e803e00',
      // Its frame stands behind a mark that has no length. Whoever reads one there comes to the small frame at the end.
      jpg: `ffd8ffd0ffc00011083e803e80${'00'.repeat(65_463)}ffc0001108000a000a`,
      // Another kind, in which browsers find a picture of any size, with the signs of WebP at their places.
      avif: '0000002066747970574542505650385861766966000000000000000000000000',
    }
    for (const [name, head] of Object.entries(heads)) {
      const endless = await send(name, new Uint8Array(Buffer.from(head, 'hex')))
      const content = { url: expect.stringMatching(/\/[0-9a-f]{32}(\.mp4)?$/) }
      expect(endless, name).toMatchObject({ form: 'file', content })
    }
  })

  it('can send only files whose content is what it may be', async () => {
    const { address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const send = (name: string, body: BodyInit) => upload(address, welcome.token, name, body)
    const png = Buffer.from('89504e470d0a1a0a0000000d49484452000000100000001008', 'hex')
    expect(await send('photo.exe', png)).toMatch(/\.png$/)
    expect(await send('page.html', '<script>')).toBe(415)
    expect(await send('page.png', '<script>')).toBe(415)
    expect(await send('tool.txt', new Uint8Array([0x4d, 0x5a, 0, 0, 3]))).toBe(415)
    expect(await send('notes.txt', 'a, b')).toMatch(/\.txt$/)
    expect(await send('error.log', '09:12 ERROR 401')).toMatch(/\.log$/)
    chat.send({
      kind: 'send',
      clientmsgid: 'v-unknown',
      body: { form: 'img', file: `${'0'.repeat(32)}.png` },
    })
    expect((await chat.next('refused')).code).toBe(1001)
  })

  it('hears why nothing comes of what they press while their address is blocked', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat } = await openChat(address)
    const ip = desk.office.chat.live.all()[0]!.ip
    await mia.call('hostPreventMalicious', 'addIpBlack', {
      ipsstart: ip,
      ipsend: ip,
      reason: '',
      expirekind: 0,
    })
    for (const frame of [
      { kind: 'choose', answer: 'Sales' },
      { kind: 'press', appid: '', place: 0, name: 'Prices' },
      { kind: 'person' },
    ] as const) {
      chat.send(frame)
      expect(await chat.next('refused')).toEqual({ kind: 'refused', code: 1020 })
    }
  })

  it('can give a file no name that makes a program of it', async () => {
    const { desk, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const notes = String(await upload(address, welcome.token, 'notes.txt', 'MsgBox 1'))
    // It begins like a picture that is too large to be drawn.
    const script = Buffer.concat([Buffer.from('BM=1:'), Buffer.alloc(500, 'a')])
    const picture = String(await upload(address, welcome.token, 'plan.bmp', new Uint8Array(script)))
    expect(picture).toMatch(/^[0-9a-f]{32}$/)
    const named = async (clientmsgid: string, file: string, name: string) => {
      chat.send({ kind: 'send', clientmsgid, body: { form: 'file', file, name } })
      const { message } = await chat.next('message', (sent) => sent.message.clientmsgid === clientmsgid)
      return (message as { content?: { name: string } }).content?.name
    }
    expect(await named('v-named-rightly', notes, 'Notes.TXT')).toBe('Notes.TXT')
    expect(await named('v-turned-round', notes, 'invoice\u202efdp.vbs')).toBe('invoicefdp.vbs.txt')
    expect(await named('v-large-picture', picture, 'plan.bmp')).toBe('plan.bmp')
    expect(await named('v-large-program', picture, 'plan.vbs')).toBe('plan.vbs.png')
    const [omar] = desk.office.chat.live.all()
    changeVisitor(desk.office, omar!.visitorid, { nickname: 'Om\u2066ar' })
    expect(omar!.nickname).toBe('Omar')
  })
})
