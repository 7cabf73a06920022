/*
 * Tests the visitor's chat from end to end: a real service is opened, pages connect by socket and
 * agents act through the calls of their window. Each test opens its own desk, so no conversations
 * carry over. Most wait with chat.next for the frame that matches, which makes the arrival of the
 * frame the check itself. Time moves by the desk's clock, in minutes, and where a test needs
 * another setting it saves that first.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { messagesOf } from '@/cloud/conversations/chat/messages/messages'
import { visitorLeaves } from '@/cloud/conversations/chat/visitorActions'
import type { ShownMessage } from '@/contract/visitorLink'
import { settingRecord } from '@/contract/settings'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { listen, openChat, TestPage, written } from '@/cloud/testing/openChat'
import { forbid } from '@/cloud/testing/visitors'
import { openDesk, upload } from '@/cloud/testing/openDesk'

/**
 * Shared by all tests of the file, so that no two answers have the same clientmsgid.
 */
let number = 0

/** A message of an agent, as its window hands it over. */
const answer = (visitorid: string, content: string, extra = {}) => {
  // Serves as msgid too, which lets a later answer name this one in reply_msgid.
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

describe('a visitor', () => {
  it('writes, gets answers without the notes among agents, and finds all again on coming back', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    chat.send(written('hello'))
    // A stored message has a number above 0; the page gets it back as the sign that its message
    // arrived.
    expect(
      (await chat.next('message', ({ message }) => message.side === 'visitor')).message.id,
    ).toBeGreaterThan(0)

    const [session] = desk.office.chat.live.all()
    const { visitorid } = session!
    expect(session).toMatchObject({ searchkey: 'sofa', lng: 'en', browser: 'unknown', pagetitle: 'Sofa' })
    // The replytype in the extra makes this a note among agents, which the visitor must not get.
    await mia.call('hostChat', 'sendText', answer(visitorid, 'a note', { replytype: 1 }))
    // From here on an answer with this word is held back instead of going out.
    forbid(desk, 'refund')
    const held = answer(visitorid, 'held back for a refund')
    await mia.call('hostChat', 'sendText', held)
    // Replies to the held message, so its quote would give the held text away.
    await mia.call('hostChat', 'sendText', answer(visitorid, 'hi', { reply_msgid: held.clientmsgid }))
    // Takes the first message of the company's side. That it is the third one sent shows that
    // neither the note nor the held answer came through.
    const { message } = await chat.next('message', ({ message: { side } }) => side === 'company')
    expect(message).toMatchObject({ form: 'txt', content: { content: 'hi' }, name: 'mia' })
    expect(message).not.toHaveProperty('quote')

    chat.socket.close()
    // The token of the first welcome makes this the same visitor; without it, a new one would
    // come.
    const back = await openChat(address, welcome.token)
    expect(
      back.welcome.messages.map((shown) => (shown.side === 'event' ? shown.event : shown.content)),
    ).toEqual(['joined', { content: 'hello' }, { content: 'hi' }])
    // Coming back joins the conversation that is still live and doesn't begin a second.
    expect(desk.office.chat.live.all()).toHaveLength(1)
  })

  it('is told how far an agent has read, also once the conversation was ended', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const say = async (text: string) => {
      chat.send(written(text))
      return (await chat.next('message', ({ message }) => message.side === 'visitor')).message.id
    }
    // Opens one more page of the same visitor each time, as the welcome tells what the service has
    // kept and not what the first page remembers.
    const readSince = async () => (await openChat(address, welcome.token)).welcome.read
    const first = await say('hello')
    const { visitorid } = desk.office.chat.live.all()[0]!
    await mia.call('hostChat', 'readMessages', { visitorid, seqid: first })
    const { id } = await chat.next('read')
    // A second message that no agent reads. The mark must stay at the first, though the
    // conversation is closed after it.
    await say('anybody there?')
    await mia.call('hostChat', 'closeChat', visitorid)
    expect([id, await readSince()]).toEqual([first, first])
    // Writing after the end begins anew, and the mark of before must outlast that as well.
    await say('hello again')
    expect(await readSince()).toBe(first)
  })

  it('reads the name under which visitors know an agent who was renamed, or has left', async () => {
    const { desk, mia, address } = await openDesk()
    const { store } = desk.office
    // Changes the agent's row directly, beside the calls of the service, so that the stored events
    // stay as they were.
    const change = (columns: object) =>
      store.run(store.query.updateTable('agents').set(columns).where('id', '=', mia.id))
    change({ friendlyname: 'Aunt Mia' })
    const { chat, welcome } = await openChat(address)
    chat.send(written('hello'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    // Reads the first message of a fresh welcome, which is the event that somebody joined.
    const joined = async () => {
      const [first] = (await openChat(address, welcome.token)).welcome.messages
      return first
    }
    const shown = { event: 'joined', name: 'Aunt Mia' }
    // Only the login name changes. The event still holds the agent's number, so the friendly name
    // is found by that.
    change({ operatorname: 'mia2' })
    expect(await joined()).toMatchObject(shown)
    // Events of before that told the login name alone.
    store.statement("UPDATE messages SET content = json_remove(content, '$.receiver')").run()
    // The old login name is put back first, as it is now all that leads from the event to the
    // agent. Being deleted must not hide the name.
    change({ operatorname: 'mia', deleted: 1 })
    expect(await joined()).toMatchObject(shown)
  })

  it('sees the present conversation alone, where the company wants that, until an earlier one is asked for', async () => {
    const { desk, mia, address } = await openDesk()
    const { store, chat: office } = desk.office
    // Both are needed: a history that can be seen, and one that starts with the latest
    // conversation.
    saveSetting(store, 'cwebfeatures', {
      ...readSetting(store, 'cwebfeatures'),
      viewhistory: 1,
      viewlatest: 1,
    })
    const { chat, welcome } = await openChat(address)
    for (const text of ['first', 'second', 'third']) {
      // Sets the conversations a minute apart, so that their times differ.
      await desk.pass(1)
      chat.send(written(text))
      await chat.next('message', ({ message }) => message.side === 'visitor')
      // Closing after each message makes three conversations with one message each.
      await mia.call('hostChat', 'closeChat', office.live.all()[0]!.visitorid)
    }
    // Keeps what the visitor wrote and drops events and answers, which would only clutter the
    // comparison.
    const said = ({ messages }: { messages: ShownMessage[] }) =>
      messages.flatMap((message) => (message.side === 'visitor' ? message.content : []))
    const back = await openChat(address, welcome.token)
    // The welcome holds the third conversation only, and waits tells that earlier ones are there
    // to ask for.
    expect([said(back.welcome), back.welcome.waits]).toEqual([[{ content: 'third' }], true])
    // Asks by the number of the oldest message shown. Each request brings one conversation more:
    // the second here, then the first, after which there is no more.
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
    // Closed in between, because a new message would now begin another conversation, while one
    // sent again must not.
    await mia.call('hostChat', 'closeChat', session!.visitorid)
    chat.send(written('once'))
    const second = await chat.next('message', ({ message }) => message.side === 'visitor')
    // Equal in every field, the number included: the stored message came back, not a second copy.
    expect(second).toEqual(first)
    // The session is still the one of before, so sending again didn't open a new one.
    expect(desk.office.chat.live.get(session!.visitorid)?.sessionid).toBe(session!.sessionid)
  })

  it('comes to the agent whom the link names, before the first message only where the company wants that', async () => {
    // Two agents, so that coming to lena can't be mere chance of being the only one.
    const { desk, address } = await openDesk('mia', 'lena')
    const page = { url: 'https://shop.test/', title: '', referrer: '' }
    // Each call opens a page without a token, thus as a new visitor, by a link that names lena.
    const come = async () => {
      const chat = await TestPage.open(address)
      chat.send({ kind: 'visit', lng: 'en', page, again: false, oid: desk.as('lena').id })
      return { chat, state: (await chat.next('welcome')).state }
    }
    const { chat, state } = await come()
    // As the settings stand, the link alone brings nobody; the visitor is only looking.
    expect(state.status).toBe(visitorStatus.visit)
    chat.send(written('hello'))
    const served = await chat.next('state', ({ state: { agent } }) => agent?.name === 'lena')
    // She has filled in nothing yet, and the company's card doesn't take the place of hers while
    // she serves.
    expect(served.state.card).toBeUndefined()
    const card = { signature: 'Sofas', mobile: '', tel: '', email: 'lena@shop.test', qq: '', weixin: '' }
    await desk.as('lena').call('hostMain', 'updateOperatorInfo', { friendlyname: 'Lena', ...card })
    // With this at 0 a visitor is given to an agent on arrival, so the next one is in a chat
    // before writing anything.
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
    // Nothing has been said yet, so there is no conversation to rate.
    chat.send({ kind: 'rate', clientmsgid: 'v-too-early', rating })
    await chat.next('refused')
    chat.send(written('hello'))
    await chat.next('state', ({ state }) => !!state.agent)
    const { visitorid } = desk.office.chat.live.all()[0]!
    desk.clock.pass(1)
    await mia.call('hostChat', 'closeChat', visitorid)
    await chat.next('message', ({ message }) => message.side === 'event' && message.event === 'inviteScore')
    await chat.next('state', ({ state }) => state.mayRate)
    // Blocking takes the rating away from an open page at once, and lifting the block gives it
    // back, without the page asking.
    await mia.call('hostChat', 'addBlacklist', { visitorid, reason: '', blockip: 0 })
    await chat.next('state', ({ state }) => !state.mayRate)
    await mia.call('hostChat', 'removeBlacklist', { visitorid })
    await chat.next('state', ({ state }) => state.mayRate)
    // From now on a bad score needs a remark. The tag has a text for English pages and a default
    // one.
    saveSetting(desk.office.store, 'evatset', {
      unsatcontreqd: 1,
      sattags: [{ default: '回复很快', en: 'quick' }],
      unsattags: [],
    })
    // The remark is a single space, which counts as none. With score 0 the rating is refused as a
    // wrong parameter, code 1001, under the clientmsgid of this frame.
    chat.send({ kind: 'rate', clientmsgid: 'v-no-remark', rating: { ...rating, score: 0, remark: ' ' } })
    expect(await chat.next('refused')).toMatchObject({ clientmsgid: 'v-no-remark', code: 1001 })
    // Score 1 needs no remark, so the same empty one passes. The English tag that the page sent
    // comes back as the company's default text.
    chat.send({ kind: 'rate', clientmsgid: 'v-rating-1', rating })
    expect(
      (await chat.next('message', ({ message }) => message.side === 'visitor' && message.form === 'score'))
        .message,
    ).toMatchObject({ content: { ...rating, tags: ['回复很快'] } })
    // A new clientmsgid, so it isn't taken for the same rating sent again but refused as a second
    // one.
    chat.send({ kind: 'rate', clientmsgid: 'v-rating-2', rating })
    await chat.next('refused')
  })

  it('may do from then on what the company allows meanwhile', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    expect(welcome.features.files).toBe(true)
    const paramvalue = JSON.stringify({ ...readSetting(desk.office.store, 'cwebfeatures'), filetransfer: 0 })
    // Saved by an agent's call rather than straight into the store, as the page that is already
    // open has to hear of it.
    await mia.call('hostMain', 'saveSettingWith', { paramname: 'cwebfeatures', paramvalue, lng: 'none' })
    expect((await chat.next('features')).features.files).toBe(false)
  })

  it('reads the company’s new name where the chat is open already', async () => {
    const { mia, address } = await openDesk()
    const { chat } = await openChat(address)
    const place = { industry: '', country: '', province: '', city: '', contact: '', mobile: '' }
    await mia.call('hostEnterprise', 'enterpriseUpdateEnterpriseInfo', { company: 'Oak', ...place })
    expect((await chat.next('company')).company).toBe('Oak')
    // The card can carry a name of its own, which then goes before that of the company.
    const card = settingRecord('enterprisescard', { name: 'Oak & Elm' })
    await mia.call('hostEnterprise', 'saveEnterprisecard', card)
    expect((await chat.next('company')).company).toBe('Oak & Elm')
  })

  it('reads and presses on each page what is there in its language, whatever they write in', async () => {
    const { desk, address } = await openDesk()
    const { store, chat } = desk.office
    // The first text is for all languages without one of their own, which here includes Chinese.
    const items = [{ label: { default: '购买', en: 'Buy' }, gid: 0, oid: desk.as('mia').id }]
    saveSetting(store, 'callotform', { items, tip: { default: '服务', en: 'Service' }, enable: 1 })
    const english = await openChat(address)
    // The second page has the same token: one visitor, two languages.
    const chinese = await openChat(address, english.welcome.token, undefined, 'zh-CN')
    expect(chinese.welcome.state.question?.answers).toEqual(['购买'])
    const { visitorid, appid } = chat.live.all()[0]!
    const answer = (content: string) => [{ kind: 1, icon: '', name: content, data: { type: 1, content } }]
    const smitems = JSON.stringify({ default: answer('价格'), en: answer('Price') })
    const settings = JSON.stringify({ smvisible: 1, smitems })
    await desk.as('mia').call('hostWebApp', 'post savesettings', { appid, apptype: 0, settings })
    expect((await english.chat.next('look')).look.menu).toMatchObject([{ name: 'Price' }])
    expect((await chinese.chat.next('look')).look.menu).toMatchObject([{ name: '价格' }])
    // Sent by the English page under its English name; the message has to reach the Chinese page
    // too.
    english.chat.send({ kind: 'press', appid, place: 0, name: 'Price' })
    await chinese.chat.next('message', ({ message }) => JSON.stringify(message).includes('Price'))
    // The answer is matched in the language of the page that sent it, although the session has
    // that of the page opened last, cn. Matched by the session's language, Buy wouldn't be found.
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
    // An empty tip tells the page to use its own words.
    expect((await english.chat.next('features')).features.rating.tip).toBe('')
  })

  it('sees at once under which name somebody serves them now', async () => {
    const { mia, address } = await openDesk()
    const { chat } = await openChat(address)
    chat.send(written('hello'))
    // Without a friendly name the login name is shown; the page has to see the change without
    // sending anything.
    await chat.next('state', ({ state }) => state.agent?.name === 'mia')
    const card = { signature: '', mobile: '', tel: '', email: '', qq: '', weixin: '' }
    await mia.call('hostMain', 'updateOperatorInfo', { ...card, friendlyname: 'Aunt Mia' })
    await chat.next('state', ({ state }) => state.agent?.name === 'Aunt Mia')
  })

  it('was there until they were last heard of, though the service was down for a night since', async () => {
    // Only the timers are faked. The times that are compared below come from the desk's clock,
    // which the test moves itself.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
    onTestFinished(() => void vi.useRealTimers())
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    // The message comes at minute 5, the last sign of this visitor before the service goes down.
    desk.clock.pass(5)
    chat.send(written('hello'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    // Stopped as by a crash, so nothing could write down who was there.
    await desk.restart({ died: true })
    // Fourteen hours without the service. An agent and the socket route come back after that, but
    // not the visitor.
    desk.clock.pass(14 * 60)
    await desk.open('mia')
    await listen(desk)
    // Lets the timers run for two minutes, enough for the service to notice that the visitor is
    // missing.
    vi.advanceTimersByTime(120_000)
    const [session] = desk.office.chat.live.all() as [LiveSession]
    // Thousands can be gone at once, and whatever else there is to do comes in between.
    expect(session.status).not.toBe(visitorStatus.leave)
    await vi.waitFor(() => expect(session.status).toBe(visitorStatus.leave))
    const { createtime, endtime, leavetime } = session
    const left = desk.office.store.statement('SELECT createtime FROM leave_messages').pluck().get() as number
    // All three times lie 5 minutes after the beginning. Counted from when the absence was
    // noticed, they would lie at 845 or later.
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
    // Reports the visitor as last heard of at the very beginning, a minute before the agent closed
    // the conversation.
    visitorLeaves(desk.office, visitorid, createtime)
    const { endtime, leavetime } = desk.office.chat.live.get(visitorid)!
    // The later time wins: nobody can have left before their conversation ended.
    expect(leavetime).toBe(endtime)
  })

  it('can neither write nor send files when blocked', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const { visitorid } = desk.office.chat.live.all()[0]!
    // Opened without a token, so another visitor, but from the same address as the first.
    const served = await openChat(address)
    served.chat.send(written('hello'))
    await served.chat.next('state', ({ state }) => state.agent?.name === 'mia')
    // With blockip set, the address is blocked along with the visitor, which reaches the one being
    // served as well.
    await mia.call('hostChat', 'addBlacklist', { visitorid, reason: 'spam', blockip: 1 })
    chat.send(written('hello'))
    expect((await chat.next('refused')).code).toBe(1020)
    // A known visitor who is blocked gets 403; a token that belongs to nobody gets 401, as the
    // visitor is looked up first.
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
    // Leaves out the blocked visitor's own conversation, where blocking may write lines for other
    // reasons.
    const lines = desk.office.chat.live
      .all()
      .filter((session) => session.visitorid !== visitorid)
      .flatMap(({ sessionid }) => messagesOf(desk.office, sessionid))
      .filter(({ msgtype: type }) => type === msgType.blacklist)
    // Three messages of two visitors were refused here, yet there is one line in all.
    expect(lines).toHaveLength(1)
  })
})
