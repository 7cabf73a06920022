/*
 * Visitors write to a whole shop in which `playModel` plays the language model or the outside
 * agent, and the tests look at what the visitors are told in the end. Where the model takes its
 * replies from a list with `shift`, each request uses up one, so a request more or less would move
 * all later replies. Those tests therefore wait for one message to be dealt with before they write
 * the next. `said` gives the replies to a visitor in their order, and `currentoperatortype` tells
 * who goes on: 1 is the AI employee, 0 a person.
 */
import { Readable } from 'node:stream'
import { expect, it, onTestFinished, vi } from 'vitest'
import { contentType } from '@/contract/enums'
import type { SettingValue } from '@/contract/settings'
import { install } from '@/cloud/channels/apps/apps'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { playModel } from '@/cloud/testing/playModel'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, write } from '@/cloud/testing/visitors'

type Shop = Awaited<ReturnType<typeof startShop>>

/** A model that the AI employee uses for everything; it refuses what `answer` says nothing to. */
async function connectModel({ desk, store, robotid }: Shop, answer: Parameters<typeof playModel>[0]) {
  const { url, heard } = await playModel(answer)
  const account = { id: 0, platform: 7, apikey: 'key', url, models: '[]' }
  await desk.as('mia').call('hostRobotFlow', 'post custom/save', account)
  const aiset = { type: 1, platform: 7, model: 'small' } as const
  const kbs = [{ id: '1', btype: '0' }]
  // With `faqpolishenabled: 0` answers from the knowledge go out as they are written, and the
  // model's replies are left for other work, such as judging. Tests in which the model shall word
  // the answers save `kbset: {}` over this; `modelOf` then still finds the account, as it is
  // connected.
  saveSetting(store, 'dialog_prepare', { kbset: { aiset, faqpolishenabled: 0 }, kbs, fid: 0 }, robotid)
  return heard
}

it('lets a model find the words, and goes on without it when it fails', async () => {
  const { desk, store, robotid, said } = await startShop()
  const { call } = desk.as('mia')
  let isThere = true
  let more = ''
  // The model repeats the last line of its instruction, where the answer of the entry must stand
  // for "Model: Three days." to come out. Both variables are read at each request, so the test can
  // let the model fail or add to its words midway.
  const { url, heard } = await playModel(({ messages }) =>
    isThere ? `Model: ${String(messages[0]!.content).split('\n').at(-1)}${more}` : undefined,
  )
  await call('hostRobotFlow', 'post custom/save', { id: 0, platform: 7, apikey: 'key', url, models: '[]' })
  const aiset = { type: 1, platform: 7, model: 'small' } as const
  const kbs = [{ id: '1', btype: '0' }]
  saveSetting(store, 'dialog_prepare', { kbset: { aiset, prompt: 'Be &lt;brief&gt;' }, kbs, fid: 0 }, robotid)

  addVisitor(desk, 'ann')
  write(desk, 'ann', 'delivery how long')
  await expect.poll(() => said('ann')).toEqual(['Model: Three days.'])
  // The prompt was saved with its signs escaped, and the model must get it as it was typed.
  expect(heard[0]!.messages[0]!.content).toMatch(/^Be <brief>[^]*Three days\./)
  isThere = false
  write(desk, 'ann', 'returning an item')
  await expect.poll(() => said('ann')[1]).toBe('Within two weeks.')
  // Without the instruction in front and the new question at the end, what is left is the earlier
  // talk, told in the words that the visitor really got.
  expect(heard[1]!.messages.slice(1, -1)).toEqual([
    { role: 'user', content: 'delivery how long' },
    { role: 'assistant', content: 'Model: Three days.' },
  ])

  isThere = true
  // The same must hold where the AI employee is only tried out: these messages come from no
  // visitor, and their replies are read from the test's own list.
  const question = { robotid, clientmsgid: '1', contenttype: contentType.txt, content: 'returning an item' }
  await call('hostRobotFlow', 'post test/send', question)
  const texts = async () =>
    (await call('hostRobotFlow', 'post test/message', { robotid })).msgs.map(
      ({ content }) => (JSON.parse(content) as { content: string }).content,
    )
  await expect.poll(texts).toContain('Model: Within two weeks.')
  // What models and people type is no markup.
  more = ' <b>'
  await call('hostRobotFlow', 'post test/send', {
    ...question,
    clientmsgid: '2',
    content: 'returning an item <b>',
  })
  await expect.poll(texts).toContain('Model: Within two weeks. &lt;b>')
})

// Each of these fails in another way: the first adds the figure 30, which the entry lacks, the
// second refuses, and the third says nothing of delivery. The entry's own "Three days." is told
// instead.
it.each([
  'Three days, or 30 abroad.',
  'I’m sorry, but as an AI language model I can’t help with that.',
  'Lovely weather today! What is your favourite sport?',
])('keeps the company’s own answer where a model makes of it: %s', async (told) => {
  const shop = await startShop()
  const { desk, store, robotid, said } = shop
  await connectModel(shop, () => told)
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [{ id: '1', btype: '0' }], fid: 0 }, robotid)
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How long does delivery take?')
  await expect.poll(() => said('ann')).toEqual(['Three days.'])
})

it('says what stands in a document where a model makes up figures or refuses', async () => {
  const shop = await startShop()
  const { desk, store, chat, robotid, said } = shop
  // One reply for each of six questions. The refusal, "50%" and "fifteen percent" are all dropped
  // for the piece itself, so figures written as words are noticed as well. "10%" stands in the
  // piece and goes out without its "[1]". With "[0]" the model says that the answer isn't there:
  // the first time its words are told, the second time in a row a person takes over.
  const answers = [
    'Je ne peux pas répondre à cette demande.',
    '[1] Gold members get 50% off.',
    '[1] Gold members get fifteen percent off.',
    '[1] It’s 10%, enjoy!',
    '[0] That isn’t said.',
    '[0] Nobody says.',
  ]
  await connectModel(shop, () => answers.shift())
  const piece = 'Gold members get 10% off each order.'
  // Base, document and piece are written straight into their tables, so nothing has to be uploaded
  // or cut up. The answers come from the text in `document_chunks`, not from the single byte that
  // is the document's content.
  store
    .statement(`INSERT INTO knowledge_bases (id, name, btype, updateby, updatetime) VALUES (9, '', 1, 0, '')`)
    .run()
  store
    .statement(
      `INSERT INTO knowledge_documents (id, rbid, displayname, length, hash, content, chunksettings, status, uploadtime, learntime)
       VALUES (1, 9, 'Club', 1, '', x'00', '{}', 1, '', '')`,
    )
    .run()
  store.statement('INSERT INTO document_chunks (rdocid, seq, content) VALUES (1, 1, ?)').run(piece)
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [{ id: '9', btype: '1' }], fid: 0 }, robotid)
  addVisitor(desk, 'ann')
  for (const told of [piece, piece, piece, 'It’s 10%, enjoy!', 'That isn’t said.']) {
    // The same piece is expected three times in a row, so only the place in the list shows that a
    // new reply has come.
    const before = said('ann').length
    write(desk, 'ann', 'What do gold members get?')
    await expect.poll(() => said('ann')[before]).toBe(told)
  }
  write(desk, 'ann', 'What do gold members get?')
  await expect.poll(() => chat.live.get('ann')!.currentoperatortype).toBe(0)
})

it('answers what it knows though a model thinks about the questions of many others', async () => {
  const shop = await startShop()
  const { desk, store, robotid, said } = shop
  // Questions about anything but delivery get a promise that never settles, like a model that
  // thinks without end.
  const heard = await connectModel(shop, ({ messages }) =>
    String(messages.at(-1)!.content).includes('delivery') ? 'Just three days.' : new Promise(() => {}),
  )
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [{ id: '1', btype: '0' }], fid: 0 }, robotid)
  saveSetting(
    store,
    'dialog_process',
    { ...readSetting(store, 'dialog_process', robotid), nomatch: 1 },
    robotid,
  )
  for (let number = 0; number < 20; number++) {
    addVisitor(desk, `v${number}`)
    write(desk, `v${number}`, 'Will it rain tomorrow?')
  }
  // All twenty must be waiting for the model before the next visitor writes. Otherwise she might
  // be answered ahead of them, and the test would show nothing.
  await expect.poll(() => heard.length).toBe(20)
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How long does delivery take?')
  await expect.poll(() => said('ann')).toEqual(['Just three days.'])
})

it('shows that it is writing as long as a model thinks', async () => {
  // Only intervals are faked, before the shop starts, so that the repeated sign of typing follows
  // this clock. Timeouts stay real, as the rest of the shop may wait for them.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const shop = await startShop()
  const { desk, store, robotid, said } = shop
  await connectModel(shop, () => {
    // Nine seconds pass while the request is still open, which is the only time when typing should
    // be shown. The test itself needn't wait for them.
    vi.advanceTimersByTime(9_000)
    return 'Two weeks.'
  })
  const basic = readSetting(store, 'reception_basic', robotid)
  saveSetting(
    store,
    'reception_basic',
    { ...basic, humanlike: { enabled: 1, rhythm: 0, typing: 1 } },
    robotid,
  )
  const kbs = [{ id: '1', btype: '0' }]
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs, fid: 0 }, robotid)
  const news: string[] = []
  desk.office.events.on('news', (event) => news.push(event.news.kind))
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How do I return an item?')
  await expect.poll(() => said('ann')).toEqual(['Two weeks.'])
  expect(news.filter((kind) => kind === 'typing')).toHaveLength(3)
})

it('lets a model hear that a person is needed, and what visitors tell of themselves', async () => {
  const shop = await startShop()
  const { desk, store, chat, robotid, said } = shop
  // "none" has no braces, so `judge` reads it as `{}` and hears nothing. The second reply stands
  // between signs of code, and only what is from the first brace to the last is read. The third
  // names scene 1.
  const answers = [
    'none',
    '```json\n{"scene":0,"details":{"address":"Riga","phone":"+371 2000 2222"}}\n```',
    '{"scene":1,"details":{"phone":"+37120001111"}}',
  ]
  const heard = await connectModel(shop, () => answers.shift())
  const targets = JSON.stringify([{ oid: String(desk.as('leo').id), gid: '1' }])
  // With the three usual signs off, the company's own scene is the only one listed and so gets the
  // number 1.
  const signs = { emotionexcited: 0, requestmanual: 0, leftcontact: 0 } as const
  const transfer = {
    ...signs,
    enabled: 1,
    customscenes: 'Wants to buy for a hotel',
    allot: 1,
    targets,
  } as const
  const fields = ['phone', 'address'].map((name) => ({ name, label: name }))
  saveSetting(store, 'skills_config', { transfer, cluepush: { enabled: 1, fields }, autoask: {} }, robotid)

  addVisitor(desk, 'ann')
  for (const [place, text] of ['returning an item', 'delivery how long to Riga'].entries()) {
    write(desk, 'ann', text)
    // The message must be judged before the next is written, so that each takes the reply that is
    // meant for it.
    await desk.office.jobs.settle()
    expect(said('ann')).toHaveLength(place + 1)
  }
  expect(heard[0]!.messages[0]!.content).toContain('1. Wants to buy for a hotel')
  // Only the customer's own words tell their number.
  const customers = store.statement('SELECT address, phone FROM customers')
  // The address is taken as the model gives it, but a phone number needs its digits in what the
  // customer wrote, and so far they have written none.
  expect(customers.all()).toEqual([{ address: 'Riga', phone: '' }])
  // The digits needn't stand together: "+371 2000, then 1111" becomes 37120001111, which holds the
  // number that the model gives. Scene 1 hands over to the colleague in `targets` at the same
  // time.
  write(desk, 'ann', 'How do I return an item from my hotel? Its number is +371 2000, then 1111')
  await expect.poll(() => chat.live.get('ann')?.currentoperatorid).toBe(desk.as('leo').id)
  expect(customers.all()).toEqual([{ address: 'Riga', phone: '+37120001111' }])
})

it('lets a flow ask on when a model hears a number in the answer, and hands over then', async () => {
  const shop = await startShop()
  const { desk, store, chat, robotid, said } = shop
  // Scene 3 is the number left behind, as all three usual signs are on where the skill names none
  // of them. The reply has no `details`, which then count as empty.
  const answers = ['{"scene":3}', '{"scene":0}']
  await connectModel(shop, () => answers.shift())
  const ask = (id: string, messagecontent: string, target: string) => ({
    id,
    type: 'custom-questions',
    data: { messagecontent },
    target,
  })
  // Nodes are linked by `target`, and the flow ends with the last one, which has none.
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    ask('b', 'Your number?', 'c'),
    ask('c', 'Which day?', 'd'),
    { id: 'd', type: 'message', data: { messages: [{ contenttype: 0, content: 'Thanks!', delay: 30 }] } },
  ]
  const flow = { name: 'Numbers', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  saveSetting(store, 'dialog_prepare', { ...readSetting(store, 'dialog_prepare', robotid), fid }, robotid)
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'hi')
  await desk.office.jobs.settle()
  // The skill is switched on only after the flow has put its first question, which leaves both
  // judgements for the two answers of the visitor.
  saveSetting(store, 'skills_config', { transfer: { enabled: 1 }, cluepush: {}, autoask: {} }, robotid)
  for (const text of ['one three eight double-oh', 'Sunday']) {
    write(desk, 'ann', text)
    await desk.office.jobs.settle()
    // A person is already promised after the first answer, but the AI employee stays until the
    // flow is through, even while its last message is still waiting.
    expect(chat.live.get('ann')!.currentoperatortype).toBe(1)
  }
  // The time that goes by here covers the delay of "Thanks!". Only when that is said does a person
  // take over.
  await desk.pass(1)
  expect(said('ann')).toEqual(['Your number?', 'Which day?', 'Thanks!'])
  expect(chat.live.get('ann')!.currentoperatortype).toBe(0)
})

// The second message is no answer to "Which day?". The model may reply to it, or "Pardon?" stands
// in where it fails, and either way the flow puts its question again.
it.each([
  ['We are.', 'We are.'],
  [undefined, 'Pardon?'],
])('asks on below what a model says to a question, or fails to: %j', async (written, told) => {
  const shop = await startShop()
  const { desk, store, robotid, said } = shop
  await connectModel(shop, () => written)
  const ask = { id: 'ask', type: 'custom-questions', data: { messagecontent: 'Which day?' }, target: null }
  const nodes = [{ id: 'start', type: 'start', data: {}, target: 'ask' }, ask]
  const flow = { name: 'Days', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  const { kbset } = readSetting(store, 'dialog_prepare', robotid)
  // No knowledge is connected, so nothing but the model can answer what the visitor asks beside
  // the flow.
  saveSetting(store, 'dialog_prepare', { kbset, kbs: [], fid }, robotid)
  const process = { ...readSetting(store, 'dialog_process', robotid), nomatch: 1 as const, msgs: ['Pardon?'] }
  saveSetting(store, 'dialog_process', { ...process, aiset: kbset.aiset }, robotid)
  addVisitor(desk, 'ann')
  for (const text of ['hi', 'are you nice people?']) {
    write(desk, 'ann', text)
    await desk.office.jobs.settle()
  }
  expect(said('ann')).toEqual(['Which day?', told, 'Which day?'])
})

it('answers pictures and voice messages like typed ones, and says so where it can’t', async () => {
  const shop = await startShop()
  const { desk, store, robotid, said } = shop
  const { files, address, engines } = desk.office
  // The first reply is what the model reads in the picture, and it is answered as if it had been
  // typed. "0" means that it found nothing to answer, which leads to `imgfailreply`.
  const answers = ['How do I return an item?', '0']
  const heard = await connectModel(shop, () => answers.shift())
  const process = readSetting(store, 'dialog_process', robotid)
  const fails = { imgfailreply: 'What?', voicefailreply: 'Eh?' }
  saveSetting(store, 'dialog_process', { ...process, imgenabled: 1, voiceenabled: 1, ...fails }, robotid)
  const { name } = await files.add(Readable.from([Buffer.from('picture')]), 'a.jpg', 100)
  addVisitor(desk, 'ann')
  // Each reply is awaited before the next message is sent, so the count of replies gives every
  // message an id of its own.
  const send = (contenttype: number, url = `${address}files/${name}`) =>
    visitorWrites(desk.office, 'ann', {
      contenttype,
      content: JSON.stringify({ url }),
      clientmsgid: String(said('ann').length),
    })
  const answered = (reply: string) => expect.poll(() => said('ann').at(-1)).toBe(reply)

  send(contentType.img)
  await answered('Within two weeks.')
  // The picture itself goes to the model, as data within the request, and not just its address.
  expect(JSON.stringify(heard[0]!.messages)).toContain('data:image/jpeg;base64,cGljdHVyZQ==')
  send(contentType.img)
  await answered('What?')
  // Nothing recognises speech yet, so the voice message ends in `voicefailreply`. Once `recognise`
  // gives words, they are answered from the knowledge without the model.
  send(contentType.voice)
  await answered('Eh?')
  engines.recognise = () => Promise.resolve('How long is delivery?')
  send(contentType.voice)
  await answered('Three days.')
  // This address is none of the shop's own files. The model isn't asked about it, which the count
  // of two requests shows: they belong to the first two pictures.
  send(contentType.img, 'http://127.0.0.1/secret.png')
  await answered('What?')
  expect(heard).toHaveLength(2)
})

/** Leads go to a group; gives all that was pushed to it. */
function tellGroup({ store, robotid }: Shop, autoask: SettingValue<'skills_config'>['autoask'] = {}) {
  // Nothing is expected to listen at this port of the same machine, so no lead reaches a real
  // group. What would be sent is read from the jobs instead.
  const nobody = 'http://127.0.0.1:1'
  saveSetting(store, 'webhookaddresses', { dingding: nobody, qiwei: nobody, feishu: nobody })
  const bot = { name: 'Leads', channeltype: 2, secrets: '' } as const
  // Each call adds a new group and connects it in place of the one before, which the test with the
  // deleted group relies on.
  const id = store.run(store.query.insertInto('group_bots').values(bot)).id
  const channel = { id, name: 'Leads', channeltype: 2, url: '', secret: '' }
  const fields = [{ name: 'phone', label: 'Phone' }]
  const cluepush = { enabled: 1, fields, channel, mode: 0 } as const
  saveSetting(store, 'skills_config', { transfer: {}, cluepush: { ...cluepush, fields }, autoask }, robotid)
  const pushed = store.statement(`SELECT data FROM jobs WHERE kind = 'lead to a group' ORDER BY id`)
  // The jobs are read anew at each call, in the order in which they were made. A lead without a
  // phone number gives `undefined` in its place.
  return () => (pushed.pluck().all() as string[]).map((data) => /Phone：(\d+)/.exec(data)?.[1])
}

it('asks nobody again who has said thanks or that they need nothing more', async () => {
  const shop = await startShop()
  const { desk, said } = shop
  tellGroup(shop, { enabled: 1, delayseconds: 60 })
  // The second message decides: thanks, "no need" in Chinese, and a real question. Only after the
  // last is there a reason to ask once more.
  const last = { ann: 'Thank you!', bea: '不用了', cho: 'How long does delivery take?' }
  for (const [visitorid, text] of Object.entries(last)) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'How do I return an item?')
    write(desk, visitorid, text)
  }
  await expect.poll(() => said('cho')).toHaveLength(2)
  // Only the visitor with a question gets a third message. Waiting for it gives the other two the
  // same time to be asked, so that their unchanged counts mean something.
  const before = [said('ann').length, said('bea').length]
  await desk.pass(2)
  await expect.poll(() => said('cho')).toHaveLength(3)
  expect([said('ann').length, said('bea').length]).toEqual(before)
})

it.each([
  ['without a model', undefined],
  ['where a model makes up a price', 'Shall I send you one for 49 dollars?'],
])(
  'asks once more when the visitor is silent, and tells a group what it learns of them, %s',
  async (_, line) => {
    // Both cases must end in the same ready-made line, in the second because 49 dollars are known
    // from nowhere. The pattern allows either language.
    const shop = await startShop()
    const { desk, said } = shop
    if (line) await connectModel(shop, () => line)
    const pushed = tellGroup(shop, { enabled: 1, delayseconds: 60 })
    addVisitor(desk, 'ann')
    write(desk, 'ann', 'How do I return an item? I am on 13800138000')
    await expect.poll(() => said('ann')).toHaveLength(1)
    expect(pushed()).toEqual(['13800138000'])

    await desk.pass(2)
    await expect.poll(() => said('ann')[1]).toMatch(/anything else|还有什么/)
    // More silence brings no further question: the two messages are the answer and the one that
    // asked once more.
    await desk.pass(2)
    expect(said('ann')).toHaveLength(2)
  },
)

it.each([0, 1] as const)(
  'takes the corrected number of a visitor until somebody else has changed it, messages being read for leads: %i',
  async (customerccenable) => {
    const shop = await startShop()
    const { desk, store, said } = shop
    saveSetting(store, 'customerccenable', customerccenable)
    const pushed = tellGroup(shop)
    addVisitor(desk, 'ann')
    const phone = store.statement("SELECT phone FROM customers WHERE visitorid = 'ann'").pluck()
    // Writes a number and gives what is then saved for the customer. The number comes with a
    // question that the knowledge answers, so the reply shows that the message was dealt with.
    const tell = async (number: string) => {
      const before = said('ann').length
      write(desk, 'ann', `How do I return an item? I am on ${number}`)
      await expect.poll(() => said('ann').length).toBeGreaterThan(before)
      return phone.get()
    }
    expect(await tell('13800138000')).toBe('13800138000')
    expect(await tell('13800138001')).toBe('13800138001')
    expect(pushed()).toEqual(['13800138000', '13800138001'])
    // This plays a colleague who changes the number by hand. Until then a later number replaces
    // the one that the conversation told itself; afterwards the colleague's stays, and the group
    // isn't told a third time.
    store.statement("UPDATE customers SET phone = '13900139000'").run()
    expect(await tell('13800138002')).toBe('13900139000')
    expect(pushed()).toHaveLength(2)
  },
)

it('tells the group the name, too, by which somebody introduces themselves', async () => {
  const shop = await startShop()
  const { desk, store, robotid } = shop
  tellGroup(shop)
  const { cluepush, ...skills } = readSetting(store, 'skills_config', robotid)
  // The name goes in front of the phone number, and the message to the group keeps this order.
  const fields = [{ name: 'name', label: 'Name' }, ...cluepush.fields!]
  // Nothing is told before all is known.
  saveSetting(store, 'skills_config', { ...skills, cluepush: { ...cluepush, fields, mode: 1 } }, robotid)
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'Hi, my name is Ann Lee, I am on 13800138000')
  const pushed = store.statement(`SELECT data FROM jobs WHERE kind = 'lead to a group'`).pluck()
  // The jobs are kept as JSON, so the line break between the two details is a backslash and an "n"
  // here.
  await expect.poll(() => pushed.all().join()).toContain('Name：Ann Lee\\nPhone：13800138000')
})

it('tells the group that takes the place of a deleted one what that has missed', async () => {
  const shop = await startShop()
  const { desk, store, said } = shop
  const pushed = tellGroup(shop)
  // The settings still name the group, but it is gone. The number is learnt from the visitor all
  // the same, and no job is made for it.
  store.statement('DELETE FROM group_bots').run()
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How do I return an item? I am on 13800138000')
  await expect.poll(() => said('ann')).toHaveLength(1)
  expect(pushed()).toEqual([])
  tellGroup(shop)
  // This message tells no number. What the new group gets is the one from before, which was kept
  // until somebody could be told.
  write(desk, 'ann', 'How do I return an item?')
  await expect.poll(() => said('ann')).toHaveLength(2)
  expect(pushed()).toEqual(['13800138000'])
})

it('lets a model decide what to ask a silent visitor, and counts that', async () => {
  const shop = await startShop()
  const { desk, store, robotid, said } = shop
  // With "0", even between quotation marks, the model decides to ask nothing, so the first silence
  // brings no message. In the second round its question is sent, with the stars turned into bold
  // type.
  const answers = ['「0」', 'Is it the **chair**?']
  await connectModel(shop, () => answers.shift())
  const autoask = { enabled: 1, delayseconds: 60 } as const
  saveSetting(store, 'skills_config', { transfer: {}, cluepush: {}, autoask }, robotid)
  addVisitor(desk, 'ann')
  for (const expected of [
    ['Within two weeks.'],
    ['Within two weeks.', 'Within two weeks.', 'Is it the <b>chair</b>?'],
  ]) {
    write(desk, 'ann', 'returning an item')
    await desk.office.jobs.settle()
    // The visitor must be silent for longer than the sixty seconds of `delayseconds`. The jobs
    // settle before, so that the answer is out, and after, so that the model's decision is.
    await desk.pass(2)
    await desk.office.jobs.settle()
    expect(said('ann')).toEqual(expected)
  }
  // Only the question that was really sent is counted, not the time when the model chose silence.
  expect(store.statement('SELECT * FROM robot_answers WHERE questionid = 0').all()).toHaveLength(1)
})

/** An outside agent that answers what the AI employee doesn't know, with 0, or everything, with 1. */
async function installAgent({ desk, store, robotid }: Shop, answer: Parameters<typeof playModel>[0]) {
  // The agent is one at the company's own address, which is kind 0 in `askOutside`: it gets the
  // conversation at `apiurl`, with the token as its key.
  const { url, heard } = await playModel(answer)
  const settings = { apiurl: url, token: 'secret-token' }
  const { appid } = install(desk.office, { apptype: 1, state: 0, appname: 'Agent', settings })
  const configs = JSON.stringify({ appid })
  const connect = (triggertype: 0 | 1) =>
    saveSetting(store, 'advanced_third', { kind: 0, configs, triggertype, enabled: 1 }, robotid)
  return { connect, heard }
}

it('asks an outside agent what it doesn’t know, or everything', async () => {
  const shop = await startShop()
  const { desk, said } = shop
  const { connect, heard } = await installAgent(shop, ({ messages }) => `Agent: ${messages.at(-1)!.content}`)
  connect(0)
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How do I return an item?')
  await expect.poll(() => said('ann')).toEqual(['Within two weeks.'])
  write(desk, 'ann', 'qwertz')
  await expect.poll(() => said('ann')[1]).toBe('Agent: qwertz')
  // Exactly one request so far: the first question was answered from the knowledge and never
  // reached the agent.
  expect(heard).toMatchObject([{ key: 'secret-token' }])
  // The change holds from the next message on, in the middle of the same conversation.
  connect(1)
  write(desk, 'ann', 'How do I return an item?')
  await expect.poll(() => said('ann')[2]).toBe('Agent: How do I return an item?')
})

it('lets a model that may chat look for the answer in what is nearest, and counts a miss only where it isn’t there', async () => {
  const { desk, store, chat, robotid, said } = await startShop()
  const hello = 'Hello! I can help with: [1] orders [2] returns'
  // Only a number at the start is a mark, so the greeting keeps its list. "[0]" is a miss and
  // "[1]" ends the row of misses, with its mark, stars and colon taken off. After that "[0]" is
  // the first miss and the failing model the second, which brings "Wait." and a person.
  const answers = [hello, '[0] Nice day!', '**[1]**：**Two** weeks.', '[0] No idea.', undefined]
  const { url, heard } = await playModel(() => answers.shift())
  const account = { id: 0, platform: 7, apikey: 'key', url, models: '[]' }
  await desk.as('mia').call('hostRobotFlow', 'post custom/save', account)
  const process = readSetting(store, 'dialog_process', robotid)
  // This model isn't connected in the shop, so the one that is takes its place.
  const aiset = { type: 0, platform: 1, model: 'qwen-plus' } as const
  const chatting = {
    ...process,
    nomatch: 1,
    aiset,
    prompt: 'Chat.',
    msgs: ['Pardon?'],
    fallbackguide: 'Wait.',
  }
  saveSetting(store, 'dialog_process', chatting as never, robotid)
  addVisitor(desk, 'ann')
  for (const text of ['Hello!', 'qwertz uiop', 'can you repair my watch', 'qwertz', 'uiop']) {
    write(desk, 'ann', text)
    await desk.office.jobs.settle()
  }
  expect(said('ann')).toEqual([hello, 'Nice day!', '<b>Two</b> weeks.', 'No idea.', 'Wait.'])
  // The model gets the nearest entries to look through, though none was sure enough to be told by
  // itself.
  expect(JSON.stringify(heard[2])).toContain('With the card.')
  expect(chat.live.get('ann')!.currentoperatortype).toBe(0)
})

it('tells no price that a model has made up, whatever it was asked', async () => {
  const shop = await startShop()
  const { desk, store, robotid, said } = shop
  // The mark "[1]" claims a source, but the price is in none. Each message then falls back in its
  // own way: small talk to `fallbackguide`, an unknown question to `msgs`, and a known one to the
  // answer of its entry.
  await connectModel(shop, () => '[1] That costs just 49 dollars.')
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [{ id: '1', btype: '0' }], fid: 0 }, robotid)
  const process = readSetting(store, 'dialog_process', robotid)
  const chatting = { ...process, nomatch: 1 as const, msgs: ['Pardon?'], fallbackguide: 'Ask us.' }
  saveSetting(store, 'dialog_process', chatting, robotid)
  addVisitor(desk, 'ann')
  for (const text of ['Hello!', 'can you repair my watch', 'How long does delivery take?']) {
    write(desk, 'ann', text)
    await desk.office.jobs.settle()
  }
  expect(said('ann')).toEqual(['Ask us.', 'Pardon?', 'Three days.'])
})

it('counts what an outside agent fails to answer, unless its own knowledge answers instead', async () => {
  const shop = await startShop()
  const { desk, store, chat, robotid, said } = shop
  // Read at each request, so the test can let the agent fail or answer from one message to the
  // next.
  let answer: string | undefined
  const { connect } = await installAgent(shop, () => answer)
  const process = {
    ...readSetting(store, 'dialog_process', robotid),
    msgs: ['Pardon?'],
    fallbackguide: 'Wait.',
  }
  saveSetting(store, 'dialog_process', process, robotid)
  addVisitor(desk, 'ann')
  const answersTo = async (text: string) => {
    const before = said('ann').length
    write(desk, 'ann', text)
    await desk.office.jobs.settle()
    return said('ann').slice(before)
  }
  // "Pardon?" follows a first miss and "Wait." with a person the second in a row. The agent's
  // answer in between starts the count anew, so the third message is a first miss again.
  connect(0)
  expect(await answersTo('qwertz')).toEqual(['Pardon?'])
  answer = 'Agent'
  expect(await answersTo('qwertz')).toEqual(['Agent'])
  answer = undefined
  expect(await answersTo('qwertz')).toEqual(['Pardon?'])
  // The agent now goes first but still fails. The knowledge steps in for the known question, which
  // ends the row of misses, too.
  connect(1)
  expect(await answersTo('How do I return an item?')).toEqual(['Within two weeks.'])
  expect(await answersTo('qwertz')).toEqual(['Pardon?'])
  // A greeting that nobody answers gets the same words as a second miss, but it neither counts as
  // one nor ends the row. The next unknown message is therefore the second, and a person takes
  // over.
  expect(await answersTo('Hello!')).toEqual(['Wait.'])
  expect(chat.live.get('ann')!.currentoperatortype).toBe(1)
  expect(await answersTo('uiop')).toEqual(['Wait.'])
  expect(chat.live.get('ann')!.currentoperatortype).toBe(0)
})

it('lets whatever model is connected write, and passes on neither its thoughts nor its signs', async () => {
  const { desk, store, robotid, said } = await startShop()
  // Thoughts are dropped also where only their end is marked. Where they never end, nothing is
  // left to say, and the entry's own answer is told. In the rest, headings and double stars become
  // bold type, links show their address, tags are escaped, and single stars between spaces stay as
  // they are.
  const answers = [
    'They may ask <b>.</think>\n## Returns\n- **Within** two weeks\n- see [here](https://shop.test/r)',
    '<think>Hm. It costs',
    '<think>How long?</think>Three days, <i>mostly</i>: a * b * c hours.',
  ]
  const { url, heard } = await playModel(() => answers.shift())
  const account = { id: 0, platform: 7, apikey: 'key', url, models: '[]' }
  await desk.as('mia').call('hostRobotFlow', 'post custom/save', account)
  const aiset = { type: 0, platform: 1, model: 'qwen-plus' } as const
  const prompt = 'Show them https://shop.test/r'
  const kbs = [{ id: '1', btype: '0' }]
  saveSetting(store, 'dialog_prepare', { kbset: { aiset, prompt }, kbs, fid: 0 }, robotid)
  addVisitor(desk, 'ann')
  for (const text of [
    'How do I return an item?',
    'How do I return a gift?',
    'How long does delivery take?',
  ]) {
    write(desk, 'ann', text)
    await desk.office.jobs.settle()
  }
  expect(said('ann')).toEqual([
    '<b>Returns</b>\n• <b>Within</b> two weeks\n• see here https://shop.test/r',
    'With the card.',
    'Three days, &lt;i>mostly&lt;/i>: a * b * c hours.',
  ])
  // One request for each question: the reply that was nothing but thoughts isn't asked for again.
  expect(heard).toHaveLength(3)
})
