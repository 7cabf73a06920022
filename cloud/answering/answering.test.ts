/*
 * Plays whole conversations between visitors, a robot, and two agents, and checks who holds a chat
 * and what the robot has said. Each test calls `startShop`, then saves the settings it is about
 * under the robot's id, writes as a visitor, and waits for the outcome. Outcomes are read from two
 * places: the stored messages, through `said`, and the live chat, whose `currentoperatortype` is 1
 * while the robot has the visitor and 0 once an agent does. Answers may arrive after `write` has
 * returned, so the first look at one is polled; later checks can then read directly.
 */
import { expect, it } from 'vitest'
import { contentType, msgType, visitorStatus } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { install } from '../apps/apps'
import { saveSetting } from '../settings/records'
import { startDesk } from '../testing/startDesk'
import { playModel } from '../testing/playModel'
import { addVisitor, openWindows, write } from '../testing/visitors'
import { chatState } from '../visitor/state'
import { askForPerson } from './person'

/**
 * Two of the questions share the word "return", so a vague message about returning fits both,
 * while "returning an item" fits one. They are inserted in this order, and the lists expected
 * below keep it.
 */
const shop = {
  'How long does delivery take?': 'Three days.',
  'How do I return an item?': 'Within two weeks.',
  'How do I return a gift?': 'With the card.',
}

/** An AI employee who knows the shop's answers and takes everybody before the agents do. */
async function startShop() {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  await openWindows(desk)
  const { store, chat } = desk.office
  const { query } = store
  const robotid = store.run(query.insertInto('robots').values({ name: 'Sunny' })).id
  const now = { updateby: 0, updatetime: '' }
  // Some tests below write this id as a literal 1, so it must stay the first knowledge base that
  // is inserted.
  const rbid = store.run(query.insertInto('knowledge_bases').values({ name: 'Shop', btype: 0, ...now })).id
  for (const [question, content] of Object.entries(shop)) {
    const answer = JSON.stringify([{ contenttype: '0', content }])
    const learnt = { rbid, status: 1 as const, learntime: '', createtime: '', updatetime: '' }
    store.run(query.insertInto('faqs').values({ question, similars: '[]', answer, ...learnt }))
  }
  // The base is named by its id as a string. The flow test empties `kbs` and puts the id of a flow
  // into `fid` instead.
  const prepared = { kbset: {}, kbs: [{ id: String(rbid), btype: '0' }], fid: 0 }
  saveSetting(store, 'dialog_prepare', prepared, robotid)
  saveSetting(
    store,
    'reception_basic',
    {
      target: { kind: 0 },
      worktime: { type: 0 },
      reception: { mode: 1, sub: 0 },
      humanlike: { enabled: 0, rhythm: 0, typing: 1 },
    },
    robotid,
  )
  // Queries the store anew on each call, so it can be polled. Sorting by id makes `said('ann')[1]`
  // the robot's second message, and the filter keeps what visitors write from shifting that index.
  const said = (visitorid: string) =>
    store
      .all(query.selectFrom('messages').selectAll().where('visitorid', '=', visitorid).orderBy('id'))
      .filter(({ msgtype }) => msgtype === msgType.robotmsg)
      .map(({ content }) => {
        // The content is cast to a list's shape, but plain texts pass through here too. They have
        // no `list`, so they give their text, such as "Three days.", while a list gives an array
        // of its questions.
        const { content: text, list } = JSON.parse(content) as MessageContents['txtlist']
        return list ? list.map((one) => one.text) : text
      })
  return { desk, store, chat, robotid, said }
}

it('answers visitors from its knowledge, asks back, and hands over what it doesn’t understand twice', async () => {
  const { desk, chat, robotid, said } = await startShop()
  addVisitor(desk, 'ann')
  // The words are out of order, so comparing the whole text with the stored question wouldn't find
  // the answer.
  write(desk, 'ann', 'delivery how long')
  await expect.poll(() => said('ann')).toEqual(['Three days.'])
  expect(chat.live.get('ann')).toMatchObject({ currentoperatorid: robotid, currentoperatortype: 1 })

  // Only "return" is found in the knowledge, and it fits two questions equally, so the robot has
  // to offer both instead of picking one.
  write(desk, 'ann', 'return after the birthday party')
  await expect.poll(() => said('ann')[1]).toEqual(['How do I return an item?', 'How do I return a gift?'])

  write(desk, 'ann', 'qwertz')
  write(desk, 'ann', 'uiop')
  await expect.poll(() => chat.live.get('ann')?.currentoperatortype).toBe(0)
  // The poll above has just found the chat, which is why `!` can't meet undefined here.
  expect(desk.as('mia').id).toBe(chat.live.get('ann')!.currentoperatorid)
})

it('gives a visitor who says a keyword to the agents named for it', async () => {
  const { desk, store, chat, robotid } = await startShop()
  const leo = desk.as('leo').id
  // The capital letter matters: the visitor writes "a person, please", so the keyword has to be
  // found regardless of case and inside a longer sentence.
  const keyword = { keyword: 'Person', mode: 0, state: 1, allot: 1, unmatch: 1 } as const
  const keywords = [{ ...keyword, targets: JSON.stringify([{ oid: leo, gid: 1 }]) }]
  saveSetting(store, 'reception_transfer', { showbtn: 1, keywords }, robotid)
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'hello')
  write(desk, 'ann', 'a person, please')
  // Expecting leo shows that the keyword's `targets` were followed, because the hand-over in the
  // test before, which names nobody, goes to mia.
  await expect
    .poll(() => chat.live.get('ann'))
    .toMatchObject({ currentoperatorid: leo, currentoperatortype: 0 })
})

it('leads visitors along its flow, and goes on by itself when nothing is said', async () => {
  const { desk, store, chat, robotid, said } = await startShop()
  const leo = desk.as('leo').id
  const text = (content: string) => [{ contenttype: 0, content }]
  // Node b has two ways out. An answer is stored as the address and leads to d, which hands over
  // to leo; 60 seconds of silence lead to c. So ann goes a, b, d and bob goes a, b, c.
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    {
      id: 'b',
      type: 'custom-questions',
      data: {
        messagecontent: 'Where do you live?',
        storagetype: 0,
        storagefield: 'address',
        silentprobe: 1,
        silentopensecond: 60,
        silenttarget: 'c',
      },
      target: 'd',
    },
    { id: 'c', type: 'message', data: { messages: text('Still there?') }, target: null },
    { id: 'd', type: 'tomanual', data: { operators: String(leo) }, target: null },
  ]
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', {
    name: 'Homes',
    flow_info: '{}',
    flow_data: JSON.stringify(nodes),
  })
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  // Both have to be waiting at node b before either goes on, so the loop polls for the question
  // each time.
  for (const visitorid of ['ann', 'bob']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'hi')
    await expect.poll(() => said(visitorid)).toEqual(['Where do you live?'])
  }
  write(desk, 'ann', 'Riga')
  await expect
    .poll(() => chat.live.get('ann'))
    .toMatchObject({ currentoperatorid: leo, currentoperatortype: 0 })
  // Read once, without polling, so the address has to be stored by the time leo has the chat.
  expect(store.statement(`SELECT address FROM customers WHERE visitorid = 'ann'`).get()).toEqual({
    address: 'Riga',
  })

  // Only bob is still waiting at node b, since ann has gone on to leo.
  desk.pass(1)
  await desk.office.jobs.settle()
  await expect.poll(() => said('bob')).toEqual(['Where do you live?', 'Still there?'])
})

it('answers a test as it answers visitors, and begins anew when asked', async () => {
  const { desk, store, robotid } = await startShop()
  const { call } = desk.as('mia')
  const hot = [{ question: 'Delivery?' }]
  const first = { prologue: 'Hi!', showhot: 1, hottype: 1, hottip: 'Often asked', hotlist: hot } as const
  saveSetting(store, 'dialog_start', { ...first, hotlist: [...hot] }, robotid)

  const { seqid } = await call('hostRobotFlow', 'post test/start', { robotid })
  // Nobody has written yet: the two messages are the prologue and the list of hot questions.
  expect((await call('hostRobotFlow', 'post test/message', { robotid })).msgs).toHaveLength(2)
  const question = { robotid, clientmsgid: '1', contenttype: contentType.txt, content: 'returning an item' }
  await call('hostRobotFlow', 'post test/send', question)
  // Asking from the `seqid` of the start leaves out the two opening messages, so just the question
  // and its answer come back. There is no poll, so the answer must be stored once the send call
  // resolves.
  const { msgs } = await call('hostRobotFlow', 'post test/sync', { robotid, seqid })
  expect(msgs.map(({ content }) => (JSON.parse(content) as { content: string }).content)).toEqual([
    'returning an item',
    'Within two weeks.',
  ])
  expect(
    await call('hostRobotFlow', 'post test/recquestions', { robotid, question: 'delivery' }),
  ).toMatchObject([{ text: 'How long does delivery take?' }])
  await call('hostRobotFlow', 'post test/restart', { robotid })
  // Even the opening messages are gone after a restart, until the test is started again.
  expect((await call('hostRobotFlow', 'post test/message', { robotid })).msgs).toEqual([])
})

it('offers questions first that it answers without using their knowledge base, until they are deleted', async () => {
  const { desk, store, robotid, said } = await startShop()
  const { call } = desk.as('mia')
  const lite = { rbid: 1, page: 1, size: 2, question: 'return' }
  const { list } = await call('hostRobotFlow', 'post faq/lite', lite)
  const hotlist = list.map(({ id, rbid, question }) => ({ id: String(id), rbid: String(rbid), question }))
  const save = (paramname: 'dialog_start' | 'dialog_prepare', value: object) =>
    call('hostRobotFlow', 'post param/set', { robotid, paramname, paramvalue: JSON.stringify(value) })
  const refs = async () => (await call('hostRobotFlow', 'get base/list')).list.at(-1)
  // No flow with id 7 is made here. The number only has to show up in `flowrefs`, and the next
  // save removes it before a visitor writes.
  await save('dialog_prepare', { kbset: {}, kbs: [{ id: '1', btype: '0' }], fid: 7 })
  expect(await refs()).toMatchObject({ baserefs: '1', flowrefs: '7' })
  // With no knowledge base left in use, the answer about gifts can only be reached through the hot
  // questions.
  await save('dialog_prepare', { kbset: {}, kbs: [], fid: 0 })
  expect(await refs()).toMatchObject({ baserefs: '', flowrefs: '' })
  await save('dialog_start', { prologue: '', showhot: 1, hottype: 0, hottip: 'Often asked', hotlist })

  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How do I return a gift?')
  await expect.poll(() => said('ann').at(-1)).toBe('With the card.')
  // The first message is the list of both hot questions, ahead of the answer.
  expect(said('ann')[0]).toHaveLength(2)

  store.statement('DELETE FROM faqs WHERE question LIKE ?').run('%gift%')
  // The statement above deletes no more than the row, so the base's revision is raised separately
  // to mark the change.
  store.statement('UPDATE knowledge_bases SET revision = revision + 1').run()
  addVisitor(desk, 'bob')
  write(desk, 'bob', 'hello')
  // The saved `hotlist` still names the gift question, so it has to be dropped when the list is
  // made. A new visitor is needed because ann has had her list already.
  await expect.poll(() => said('bob')[0]).toEqual(['How do I return an item?'])
})

it('brings a person to who asks for one, in words or by the button', async () => {
  const { desk, store, chat, robotid } = await startShop()
  saveSetting(
    store,
    'skills_config',
    { transfer: { enabled: 1, leftcontact: 0 }, cluepush: {}, autoask: {} },
    robotid,
  )
  for (const visitorid of ['ann', 'bob']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'my number is 13800138000')
    // Both must be with the robot first, or an operator type of 0 later wouldn't show that their
    // request moved them.
    await expect.poll(() => chat.live.get(visitorid)?.currentoperatortype).toBe(1)
  }
  // No transfer keywords have been saved at this point, so the request has to be understood by the
  // transfer skill.
  write(desk, 'ann', 'Can I talk to a person?')
  await expect.poll(() => chat.live.get('ann')?.currentoperatortype).toBe(0)

  expect(chatState(desk.office, 'bob')).toMatchObject({ person: true })
  saveSetting(store, 'reception_transfer', { showbtn: 0, keywords: [] }, robotid)
  // With `showbtn` at 0 the request must change nothing, even when the function is called
  // directly. The same call succeeds below once the button is shown.
  askForPerson(desk.office, 'bob')
  expect(chat.live.get('bob')?.currentoperatortype).toBe(1)
  saveSetting(store, 'reception_transfer', { showbtn: 1, keywords: [] }, robotid)
  askForPerson(desk.office, 'bob')
  expect(chat.live.get('bob')?.currentoperatortype).toBe(0)
  expect(chatState(desk.office, 'bob').person).toBeUndefined()
})

it('blocks who goes beyond the cap of messages again and again', async () => {
  const { desk, store, chat, robotid } = await startShop()
  const reply = 'That’s enough.'
  saveSetting(
    store,
    'rate_limit',
    { enable: 1, maxnum: 10, reply, action: 0, autoblack: 1, autoblacklimit: 2 },
    robotid,
  )
  addVisitor(desk, 'ann')
  const isBlocked = () =>
    store.statement('SELECT 1 FROM blocked_visitors WHERE visitorid = ?').get('ann') !== undefined
  // The values are what `isBlocked` should give after each round: with `autoblacklimit` at 2, the
  // first excess ends the chat and the second blocks the visitor as well.
  for (const blocked of [false, true]) {
    // Counting from 0 up to and including 10 writes eleven messages, one more than `maxnum`
    // allows.
    for (let count = 0; count <= 10; count++) write(desk, 'ann', 'How long does delivery take?')
    // A chat that is no longer among the live ones passes too, as its status is then undefined.
    await expect.poll(() => chat.live.get('ann')?.status).not.toBe(visitorStatus.chat)
    expect(isBlocked()).toBe(blocked)
  }
})

it('lets a model find the words, and goes on without it when it fails', async () => {
  const { desk, store, robotid, said } = await startShop()
  const { call } = desk.as('mia')
  let isThere = true
  // Echoing the last message shows both that the model spoke and what it was asked. `isThere` is
  // read at each request, so the test can switch the model off midway; undefined stands for its
  // failure.
  const { url, heard } = await playModel(({ messages }) =>
    isThere ? `Model: ${messages.at(-1)!.content}` : undefined,
  )
  await call('hostRobotFlow', 'post custom/save', { id: 0, platform: 7, apikey: 'key', url, models: '[]' })
  // The platform number has to equal the one saved above, which ties the robot to that address and
  // key.
  const aiset = { type: 1, platform: 7, model: 'small' } as const
  const kbs = [{ id: '1', btype: '0' }]
  saveSetting(store, 'dialog_prepare', { kbset: { aiset, prompt: 'Be &lt;brief&gt;' }, kbs, fid: 0 }, robotid)

  addVisitor(desk, 'ann')
  write(desk, 'ann', 'delivery how long')
  await expect.poll(() => said('ann')).toEqual(['Model: delivery how long'])
  // The prompt is saved with escaped brackets and must reach the model unescaped, followed by the
  // matching knowledge in the same message.
  expect(heard[0]!.messages[0]!.content).toMatch(/^Be <brief>[^]*Three days\./)
  isThere = false
  write(desk, 'ann', 'returning an item')
  await expect.poll(() => said('ann')[1]).toBe('Within two weeks.')
  // The failed request was heard as well. Cutting off its first message, the prompt, and its last,
  // the new question, leaves the earlier exchange, which must be sent along as history.
  expect(heard[1]!.messages.slice(1, -1)).toEqual([
    { role: 'user', content: 'delivery how long' },
    { role: 'assistant', content: 'Model: delivery how long' },
  ])

  isThere = true
  const question = { robotid, clientmsgid: '1', contenttype: contentType.txt, content: 'returning an item' }
  await call('hostRobotFlow', 'post test/send', question)
  const texts = async () =>
    (await call('hostRobotFlow', 'post test/message', { robotid })).msgs.map(
      ({ content }) => (JSON.parse(content) as { content: string }).content,
    )
  // The reply is polled here, since it has to come from the model first. `toContain` is used
  // because the visitor's own question is in the list too.
  await expect.poll(texts).toContain('Model: returning an item')
})

it('asks once more when the visitor is silent, and tells a group what it learns of them', async () => {
  const { desk, store, robotid, said } = await startShop()
  const bot = { name: 'Leads', channeltype: 2, secrets: '' } as const
  const id = store.run(store.query.insertInto('group_bots').values(bot)).id
  const channel = { id, name: 'Leads', channeltype: 2, url: '', secret: '' }
  const fields = [{ name: 'phone', label: 'Phone' }]
  const cluepush = { enabled: 1, fields, channel, mode: 0 } as const
  const autoask = { enabled: 1, delayseconds: 60 } as const
  saveSetting(store, 'skills_config', { transfer: {}, cluepush: { ...cluepush, fields }, autoask }, robotid)
  addVisitor(desk, 'ann')
  // One message both asks something and gives a number, so it has to bring an answer and a lead.
  write(desk, 'ann', 'How do I return an item? I am on 13800138000')
  await expect.poll(() => said('ann')).toHaveLength(1)
  // The lead is looked up among the queued jobs, so nothing needs to reach the group. It is read
  // once, right after the answer.
  const pushed = store.statement(`SELECT data FROM jobs WHERE kind = 'lead to a group'`).all()
  expect(JSON.stringify(pushed)).toContain('Phone：13800138000')

  await desk.pass(2)
  await expect.poll(() => said('ann')[1]).toMatch(/anything else|还有什么/)
  await desk.pass(2)
  // A second stretch of silence has passed by now, and the count must still be two: the answer and
  // a single follow-up.
  expect(said('ann')).toHaveLength(2)
})

it('asks an outside agent what it doesn’t know, or everything', async () => {
  const { desk, store, robotid, said } = await startShop()
  const { url, heard } = await playModel(({ messages }) => `Agent: ${messages.at(-1)!.content}`)
  const settings = { apiurl: url, token: 'secret-token' }
  const { appid } = install(desk.office, { apptype: 1, state: 0, appname: 'Agent', settings })
  // With 0 the agent is asked only what the robot can't answer itself, with 1 it is asked
  // everything.
  const connect = (triggertype: 0 | 1) =>
    saveSetting(
      store,
      'advanced_third',
      { kind: 0, configs: JSON.stringify({ appid }), triggertype, enabled: 1 },
      robotid,
    )
  connect(0)
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How do I return an item?')
  await expect.poll(() => said('ann')).toEqual(['Within two weeks.'])
  write(desk, 'ann', 'qwertz')
  await expect.poll(() => said('ann')[1]).toBe('Agent: qwertz')
  // `toMatchObject` also compares the length of arrays, so this proves that the question the robot
  // knew never went to the agent. It has to come before `connect(1)`, after which that question
  // goes there too.
  expect(heard).toMatchObject([{ key: 'secret-token' }])
  connect(1)
  write(desk, 'ann', 'How do I return an item?')
  await expect.poll(() => said('ann')[2]).toBe('Agent: How do I return an item?')
})
