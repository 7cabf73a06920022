/*
 * Drives the page on which somebody plays customers and providers, against a desk that really
 * listens: the customer's side goes over a `TestPage`, the agent's over mia's calls. `play` sets
 * up one such conversation for a channel, and most cases then check what each side is told when a
 * platform would not deliver. The last case is about who gets in at all, by key or by link.
 */
import { expect, it } from 'vitest'
import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import { settingRecord } from '@/contract/settings'
import { bindAccount } from '@/cloud/channels/accounts/accounts'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { listen, TestPage, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { playKey } from './playKey'
import { setNumberHealth, setUnreachable } from '@/cloud/channels/platformStandIn/whatsApp'

/**
 * Waits for `welcome` before it returns, because `session` reads the first live session and there
 * is none until the customer has been let in.
 */
async function play(channel: (typeof accessway)['whatsapp' | 'mp' | 'douyin' | 'line']) {
  const desk = await startDesk()
  const mia = desk.as('mia')
  await mia.call('hostMain', 'ready', {})
  const page = await TestPage.open(await listen(desk))
  const phone = channel === accessway.whatsapp ? '447700900123' : undefined
  // The key is needed even where no phone is given: official accounts, Douyin and LINE have no
  // other way in.
  page.send({ kind: 'play', key: playKey(desk.office), lng: 'en', channel, nickname: 'Omar', phone })
  await page.next('welcome')
  const send = (visitorid: string, clientmsgid: string, form: 0 | 2, content: object) =>
    mia.call('hostChat', 'sendMsg', {
      visitorid,
      clientmsgid,
      msgid: clientmsgid,
      msgtype: msgType.operatormsg,
      contenttype: form,
      content: JSON.stringify(content),
      createtime: 0,
    })
  return { desk, mia, page, send, session: () => desk.office.chat.live.all()[0]! }
}

it('brings a customer only what the platform takes, and only as long as it does', async () => {
  const { desk, mia, page, send, session } = await play(accessway.whatsapp)
  page.send(written('hello'))
  await page.next('message', ({ message }) => message.side === 'visitor')
  const { visitorid, accessway: channel, nickname } = session()
  expect([channel, nickname]).toEqual([accessway.whatsapp, 'Omar'])

  const file = { url: 'https://x.test/a.pdf', name: 'a.pdf', length: 1 }
  // The agent gets the error code, while the customer's page learns that something of the form
  // `file` did not arrive.
  await expect(send(visitorid, 'a-file', contentType.file, file)).rejects.toMatchObject({ code: 1018 })
  expect(await page.next('undelivered')).toMatchObject({ form: 'file' })
  await send(visitorid, 'a-text', contentType.txt, { content: 'hi' })
  await page.next('message', ({ message }) => message.side === 'company')

  page.send({ kind: 'act', clientmsgid: 'v-silence', act: { name: 'silence' } })
  // Nothing answers the act itself. Asking for earlier messages and waiting for them makes sure
  // that the act was handled before the agent writes.
  page.send({ kind: 'earlier', before: 1 })
  await page.next('earlier')
  const late = send(visitorid, 'a-late', contentType.txt, { content: 'still there?' })
  await expect(late).rejects.toMatchObject({ code: 1037 })
  expect(await page.next('undelivered')).toMatchObject({ code: 1037 })

  // Only the customer begins the time anew: no note of an agent, and no other conversation.
  const extra = JSON.stringify({ replytype: 1 })
  // A note goes through although the time is over, as it is not meant for the customer, and it
  // does not open the time again.
  await send(visitorid, 'a-note', contentType.txt, { content: 'gone', extra })
  await expect(send(visitorid, 'a-later', contentType.txt, { content: 'hello?' })).rejects.toThrow()
  await mia.call('hostChat', 'closeChat', visitorid)
  // The new visit starts without a word from the customer, so the time is still over in it.
  beginVisit(desk.office, visitorid)
  await expect(send(visitorid, 'a-new', contentType.txt, { content: 'hello?' })).rejects.toThrow()
  // A message from the customer is what begins the time anew, so the agent's next one arrives.
  page.send(written('here I am', 'v-back-1'))
  await page.next(
    'message',
    ({ message }) => message.side === 'visitor' && message.clientmsgid === 'v-back-1',
  )
  await send(visitorid, 'a-back', contentType.txt, { content: 'welcome back' })

  const { store } = desk.office
  const { appid, openid } = session()
  const answer = (id: string) => send(visitorid, id, contentType.txt, { content: 'one more thing' })
  // This concerns one customer and gives `accessway_error`; the health set below concerns the
  // company's number and gives `appid_error`.
  setUnreachable(store, openid, 'not on WhatsApp')
  await expect(answer('a-unreachable')).rejects.toThrow('accessway_error')
  // The customer is still unreachable here, so the expected error also shows that a blocked number
  // is reported ahead of that.
  setNumberHealth(store, appid, { state: 'BLOCKED', errmsg: 'spam' })
  await expect(answer('a-blocked')).rejects.toThrow('appid_error')
  // A limited number still sends: once the customer can be reached again, the answer goes out.
  setNumberHealth(store, appid, { state: 'LIMITED', errmsg: '' })
  setUnreachable(store, openid, '')
  await answer('a-free')
})

it('asks customers for a rating in the words that the company has chosen meanwhile', async () => {
  const { desk, mia, page } = await play(accessway.mp)
  const { store } = desk.office
  // Switched off to show that this setting does not count on an official account: `files` is still
  // true below.
  saveSetting(store, 'cwebfeatures', { ...readSetting(store, 'cwebfeatures'), filetransfer: 0 })
  const rating = { ...readSetting(store, 'evatset'), tip: { default: 'Happy?' } }
  await mia.call('hostSettings', 'saveSettingWith', settingRecord('evatset', rating))
  // The open page gets the new words by itself, without being loaded again.
  expect((await page.next('features')).features).toMatchObject({ files: true, rating: { tip: 'Happy?' } })
})

it('keeps what customers do beside writing, without asking an agent for an answer', async () => {
  const { page, session } = await play(accessway.mp)
  page.send({ kind: 'act', clientmsgid: 'v-follow-1', act: { name: 'follow', on: true } })
  page.send({ kind: 'act', clientmsgid: 'v-comment', act: { name: 'comment', text: 'not offered here' } })
  // The comment was sent after the follow, and only it is refused, as official accounts offer no
  // such act.
  expect(await page.next('refused')).toMatchObject({ clientmsgid: 'v-comment', code: 1033 })
  // Following is kept but asks for nothing: no agent has anything unread, and the session turns to
  // `chat` only with the first written message.
  expect(session()).toMatchObject({ status: visitorStatus.leave, unread: 0 })
  page.send(written('hello'))
  await page.next('message', ({ message }) => message.side === 'visitor')
  expect(session().status).toBe(visitorStatus.chat)
})

it.each([accessway.mp, accessway.line])(
  'tells agents that nothing reaches who follows no longer: %i',
  async (channel) => {
    const { mia, page, send, session } = await play(channel)
    page.send(written('hello'))
    await page.next('message', ({ message }) => message.side === 'visitor')
    const { visitorid } = session()
    // Each direction has its own message id, so the second act is not taken for the first. The
    // request for earlier messages shows when the act has been handled.
    const follow = async (on: boolean) => {
      page.send({ kind: 'act', clientmsgid: `v-follow-${on}`, act: { name: 'follow', on } })
      page.send({ kind: 'earlier', before: 1 })
      await page.next('earlier')
    }
    const answer = (id: string) => send(visitorid, id, contentType.txt, { content: 'at ten' })
    await follow(false)
    await expect(answer('a-gone')).rejects.toThrow('accessway_error')
    // The invitation to rate would have to reach the customer as well, so it fails in the same way
    // as an answer.
    await expect(mia.call('hostChat', 'inviteScore', { visitorid })).rejects.toThrow('accessway_error')
    await follow(true)
    await answer('a-back')
  },
)

it('lets who plays the provider of WhatsApp change only what the company has', async () => {
  const desk = await startDesk()
  const address = await listen(desk)
  const act = async (given: object) => {
    const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${playKey(desk.office)}` }
    const body = JSON.stringify(given)
    return (await fetch(`${address}platforms/whatsapp`, { method: 'POST', headers, body })).status
  }
  // The key is right, so these are not 401: the template and the number are simply none that the
  // company has.
  expect(await act({ name: 'write', openappid: 'made-up' })).toBe(409)
  expect(await act({ name: 'number', appid: '12025550147', state: 'x', errmsg: '' })).toBe(409)
  const { store } = desk.office
  // Adds up the rows of both tables, so a single 0 shows that neither refused act has left
  // something behind.
  const held = store.statement(
    'SELECT (SELECT count(*) FROM platform_templates) + (SELECT count(*) FROM platform_numbers)',
  )
  expect(held.pluck().get()).toBe(0)
})

it('makes a customer a lead with the first card that they fill in', async () => {
  const { desk, mia, page } = await play(accessway.douyin)
  const answers = [{ label: 'phone', value: '13800138000' }]
  // Different ids, so that the second card counts as a message of its own and not as the first one
  // repeated.
  for (const clientmsgid of ['v-card-1', 'v-card-2']) {
    page.send({ kind: 'act', clientmsgid, act: { name: 'card', answers } })
    await page.next('message', ({ message }) => message.clientmsgid === clientmsgid)
  }
  const { store } = desk.office
  const leads = store.all(store.query.selectFrom('new_leads').selectAll())
  const [{ sessionid }] = desk.office.chat.live.all() as [LiveSession]
  // The comparison includes the length of the list: two cards filled in, one lead, which belongs
  // to mia and to this session.
  expect(leads).toMatchObject([{ agentid: mia.id, field: '', sessionid }])
})

it('opens for whoever has its key, and by links of the company to customers whom nobody knows yet', async () => {
  const desk = await startDesk()
  const { office } = desk
  const address = await listen(desk)
  const headers = { Authorization: 'Bearer guessed' }
  // The key is checked before the route looks at its parameters, so the answer is 401 and not 404
  // even for an account that does not exist.
  for (const path of ['accounts/113', 'whatsapp?phone=447700900123', 'owners/111/oak'])
    expect((await fetch(`${address}platforms/${path}`, { headers })).status).toBe(401)

  const { wxkefu, whatsapp } = accessway
  const phone = '+447700900123'
  const greet = async (channel: typeof wxkefu | typeof whatsapp, more: object) => {
    const page = await TestPage.open(address)
    page.send({ kind: 'play', lng: 'en', channel, nickname: 'Omar', ...more })
    // Whoever is refused gets `closed` and no `welcome`, so waiting for one of the two alone could
    // hang.
    return Promise.race([page.next('welcome'), page.next('closed')])
  }
  // Makes the customer with this phone known, so that the attempts below try to become somebody
  // who exists.
  await greet(whatsapp, { phone, key: playKey(office) })
  const known = office.store.statement('SELECT count(*) FROM visitor_keys').pluck()
  // Compared again after the refusals: turning somebody away must not leave a new key of a visitor
  // behind.
  const before = known.get()
  office.store
    .statement(
      `INSERT INTO service_links (appid, open_kfid, linkname, open_kfname, open_kfavatar, groupid, operatorid, createtime)
       VALUES ('firm', 'kf1', 'l', 'Help', '', 0, 0, 0)`,
    )
    .run()
  // Without the right key, `mayPlay` refuses whoever names a phone before it looks at any link, so
  // a valid link does not help here either.
  for (const more of [{}, { key: 'guessed' }, { link: 'kf1' }])
    expect(await greet(whatsapp, { phone, ...more })).toMatchObject({ kind: 'closed' })
  expect(await greet(wxkefu, { link: 'made-up' })).toMatchObject({ kind: 'closed' })
  expect(known.get()).toBe(before)
  // The firm of the link has given up its account, or not bound it yet; another firm has one.
  for (const appid of ['other', 'firm']) {
    // In the first round no account is bound, in the second only `other`. The right key changes
    // nothing, because `mayPlay` looks for the account before it looks at the key. The second
    // round ends by binding `firm`, and so the same link works right after the loop.
    for (const key of [undefined, playKey(office)])
      expect(await greet(wxkefu, { link: 'kf1', appid: 'firm', key })).toMatchObject({ kind: 'closed' })
    bindAccount(office, 0, { kind: wxkefu, appid, appname: appid })
  }
  expect(await greet(wxkefu, { link: 'kf1', appid: 'firm' })).toMatchObject({ kind: 'welcome' })

  // Where others reach the service, nobody plays: not even with the key of an earlier start.
  office.plays = false
  // The key itself is still made, but `isKey` also demands `plays`, so it opens neither the routes
  // nor the chat.
  const key = playKey(office)
  const asked = fetch(`${address}platforms/accounts/113`, { headers: { Authorization: `Bearer ${key}` } })
  expect((await asked).status).toBe(401)
  expect(await greet(whatsapp, { phone, key })).toMatchObject({ kind: 'closed' })
  // Links do not depend on `plays`: customers whom the company invites still get in.
  expect(await greet(wxkefu, { link: 'kf1', appid: 'firm' })).toMatchObject({ kind: 'welcome' })
})
