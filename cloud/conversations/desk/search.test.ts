/*
 * Tests three searches: messages in live conversations, live visitors, and conversations that are
 * over. Each test opens the windows, lets visitors write and then compares counts or visitor ids.
 * Besides the matching of words they cover the index, reading rights, the limits on how much is
 * returned, and records that cannot be read.
 */
import { expect, it, vi } from 'vitest'
import { accessway, contentType, msgType } from '@/contract/enums'
import { find } from '@/cloud/testing/searchHistory'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { indexMessages } from '../chat/messages/messageSearch'
import { addMessage } from '../chat/messages/messages'
import { visitorEnds } from '../chat/visitorActions'

/**
 * A query without limits: 0 stands for every sender, every type and no bound in time. Tests spread
 * it and override what they need.
 */
const all = { sender: 0, type: 0, starttime: 0, endtime: 0 } as const

// Both runs expect the same results; without the index, messages must be found just as well.
it.each([true, false])(
  'finds what was said, whether the index is filled (%s) or not yet',
  async (isFilled) => {
    const desk = await startDesk()
    await openWindows(desk)
    const mia = desk.as('mia')
    addVisitor(desk, 'omar')
    write(desk, 'omar', '这款沙发还有货吗?\n100% "cotton"')
    await mia.call('hostChat', 'sendText', outgoing('omar', 'Yes, the <strong>SOFA</strong> is here', 'm1'))
    await mia.call('hostChat', 'sendText', outgoing('omar', 'content with it?'))
    await mia.call('hostChat', 'sendText', outgoing('omar', '<p>&lt;L> 2 &lt; 3 R&reg;</p>'))
    // The loop has no body on purpose: it calls until the answer is falsy, as one call need not
    // take in everything.
    if (isFilled) while (indexMessages(desk.office.store));

    const found = async (keyword: string, changes: object = {}) => {
      // A visitor without a hit is missing from maps, which counts as 0 here.
      const { maps } = await mia.call('hostChat', 'chatHistorySearch', { ...all, keyword, ...changes })
      return maps.omar?.length ?? 0
    }
    // Signs are taken literally: as a LIKE pattern, "10_%" would match "100%", but here it must
    // find nothing. "strong" is only the tag around SOFA and no word that anybody reads.
    expect(
      await Promise.all(
        ['沙发', '沙发还有', 'sofa', '100%', '0% "c', '10_%', 'strong'].map((word) => found(word)),
      ),
    ).toEqual([1, 1, 1, 1, 1, 0, 0])
    // The message reads as <L> 2 < 3 R® once its markup is resolved. That form is searched,
    // regardless of case, so pieces of the entities such as "lt;" find nothing.
    const signs = ['<L>', '<l', '2 < 3 r®', 'lt;', 'reg;'].map((word) => found(word))
    expect(await Promise.all(signs)).toEqual([1, 1, 1, 0, 0])
    // The names of a record's keys are no words of anybody.
    expect(await found('content')).toBe(1)
    // Mia said "sofa" and Omar said 沙发, so sender 2, the visitors, finds only the second. Type 1
    // asks for files, and none was sent.
    expect([
      await found('sofa', { sender: 2 }),
      await found('沙发', { sender: 2 }),
      await found('sofa', { type: 1 }),
    ]).toEqual([0, 1, 0])

    // What went out translated is found by the words that were typed, too.
    desk.office.engines.translate = async () => 'There are two of them'
    const typed = outgoing('omar', 'R&D 部门说有两个', 'm2', { to_lang: 'en' })
    await mia.call('hostChat', 'sendText', typed)
    if (isFilled) while (indexMessages(desk.office.store));
    expect([await found('R&D 部门'), await found('两个'), await found('two of')]).toEqual([1, 1, 1])
    // What a visitor wrote, by the words in which an agent read it.
    const { msgid } = write(desk, 'omar', 'Do you pick up at the airport?')
    if (isFilled) while (indexMessages(desk.office.store));
    desk.office.engines.translate = async () => '你们去机场 &amp; 酒店接人吗？'
    await mia.call('hostChat', 'batchTranslate', {
      visitorid: 'omar',
      msgid,
      content: '',
      form: 'auto',
      to: 'cn',
    })
    // The translation may be stored only after the call has returned, so the search is repeated
    // until it finds it.
    await vi.waitFor(async () => expect(await found('机场 & 酒店')).toBe(1))
    // The message is found by its translation and by its original words, but not by "amp;", which
    // is only part of an entity.
    expect([await found('机场'), await found('amp;'), await found('airport')]).toEqual([1, 0, 1])

    await mia.call('hostChat', 'editMsg', { visitorid: 'omar', msgid: 'm1', content: 'Yes, one armchair' })
    // Nothing fills the index again after the edit, so the edit itself must drop the old words and
    // bring in the new ones.
    expect([await found('sofa'), await found('armchair')]).toEqual([0, 1])

    visitorEnds(desk.office, 'omar')
    await desk.pass(1)
    // Once the conversation is over, the history must still find it by a translation and by the
    // words typed before one.
    for (const chatcontent of ['机场', 'R&D 部门'])
      expect((await find(mia, { chatcontent })).list.Item1, chatcontent).toBe(1)
  },
)

it('finds words and names by who leaves out their accents, and only what is meant by who types them', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const mia = desk.as('mia')
  addVisitor(desk, 'omar', { nickname: 'Trần Thị Hạnh' })
  // NFD keeps letters and their accents as separate code points, so the match must not depend on
  // how the text was composed.
  write(desk, 'omar', 'Bạn ơi, đơn giao trễ quá'.normalize('NFD'))
  await mia.call('hostChat', 'sendText', outgoing('omar', '<b>Hóa đơn</b> của bạn'))
  while (indexMessages(desk.office.store));
  const said = async (keyword: string) =>
    (await mia.call('hostChat', 'chatHistorySearch', { ...all, keyword })).maps.omar?.length ?? 0
  // Accents left out of the keyword are ignored, those typed must fit: "hoa don" finds "Hóa đơn",
  // while "bán" does not find "bạn".
  expect([
    await said('hoa don'),
    await said('don giao tre'),
    await said('hóa đơn'),
    await said('bán'),
  ]).toEqual([1, 1, 1, 0])

  visitorEnds(desk.office, 'omar')
  await desk.pass(1)
  for (const [search, count] of [
    [{ chatcontent: 'don giao tre' }, 1],
    [{ chatcontent: 'giao trễ' }, 1],
    [{ chatcontent: 'bán' }, 0],
    [{ visitorname: 'hanh' }, 1],
  ] as const)
    expect((await find(mia, search)).list.Item1, JSON.stringify(search)).toBe(count)
})

it('counts the whole last day, and shows nobody what they may not read', async () => {
  const desk = await startDesk({ agents: { mia: { rights: [] }, lena: { rights: [] } } })
  await openWindows(desk)
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello there')
  const search = (name: string, day: string) => {
    const midnight = new Date(`${day}T00:00:00`).getTime()
    // Both bounds are the same midnight. The search moves the end to the next midnight, so the
    // range covers one whole day.
    const range = { starttime: midnight, endtime: midnight }
    return desk.as(name).call('hostChat', 'chatHistorySearch', { ...all, ...range, keyword: 'hello' })
  }
  expect((await search('mia', '2026-03-02')).sessions).toMatchObject([{ visitorid: 'omar' }])
  expect((await search('mia', '2026-03-01')).sessions).toEqual([])
  // Lena may not see Omar's conversation, and gets an empty result instead of an error.
  expect(await search('lena', '2026-03-02')).toEqual({ sessions: [], maps: {} })
})

it.each([
  ['an agent', { rights: [] }, ['omar']],
  ['who sees all conversations', {}, ['ana', 'omar']],
])(
  'finds the own conversation of %s, however often others have said the same since',
  async (_who, may, found) => {
    const desk = await startDesk({ agents: { mia: may, lena: {} } })
    await openWindows(desk)
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello there')
    // After this change the next visitor goes to Lena, as the check of currentoperatorid below
    // confirms.
    await mia.call('hostMain', 'changeStatus', 3, 0)
    addVisitor(desk, 'ana')
    write(desk, 'ana', 'hello again')
    const { live } = desk.office.chat
    expect([live.get('omar'), live.get('ana')].map((one) => one!.currentoperatorid)).toEqual([
      mia.id,
      lena.id,
    ])
    // Copies Ana's message 1,000 times. The hex of 1,000 zero bytes is 1,000 pairs "00"; each
    // becomes ",0", the first comma is cut off, and the brackets make a JSON array whose rows
    // multiply the join. That equals MOST_MESSAGES, so Omar's older hit would drop out if only the
    // newest of all were fetched.
    desk.office.store
      .statement(
        `INSERT INTO messages (visitorid, sessionid, clientmsgid, msgtype, contenttype, content, createtime, sender, receiver,
         nickname, avatar, translate)
       SELECT visitorid, sessionid, '', msgtype, contenttype, content, createtime, sender, receiver, '', '', ''
       FROM messages JOIN json_each('[' || substr(replace(hex(zeroblob(1000)), '00', ',0'), 2) || ']')
       WHERE visitorid = 'ana' AND content LIKE '%again%'`,
      )
      .run()
    // Mia's own hit is fetched first and takes one of the 1,000 places; only the other 999 are
    // open to Ana's.
    const { sessions } = await mia.call('hostChat', 'chatHistorySearch', { ...all, keyword: 'hello' })
    expect(sessions.map(({ visitorid }) => visitorid)).toEqual(found)
  },
)

it('finds the agent’s own visitor, however many others have the same name', async () => {
  const desk = await startDesk({ agents: ['mia', 'lena'] })
  await openWindows(desk)
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  // While Lena has status 3, "own" goes to Mia. The two then change places, so that the others go
  // to Lena.
  await lena.call('hostMain', 'changeStatus', 3, 0)
  addVisitor(desk, 'own', { nickname: 'Wang' })
  write(desk, 'own', 'hello')
  await lena.call('hostMain', 'changeStatus', 1, 0)
  await mia.call('hostMain', 'changeStatus', 3, 0)
  // 101 others and "own" make 102 hits, two more than MOST_VISITORS lets through.
  for (let count = 0; count < 101; count++) {
    addVisitor(desk, `other ${count}`, { nickname: 'Wang' })
    write(desk, `other ${count}`, 'hello')
  }
  const found = await mia.call('hostChat', 'visitorSearch', { keyword: 'wang', oid: 0 })
  // The latest come first, so "own", the oldest, stands last. It keeps its place among the 100,
  // and the other 99 go to the newest, from "other 100" down to "other 2".
  expect([found.length, found[0]!.visitorid, found.at(-1)!.visitorid]).toEqual([100, 'other 100', 'own'])
})

it('passes over messages that cannot be read, here and in the history', async () => {
  const log: string[] = []
  const desk = await startDesk({ log: { error: (message) => void log.push(message) } })
  await openWindows(desk)
  const { office } = desk
  const mia = desk.as('mia')
  // Valid JSON that holds the word sought, but with 1,500 arrays inside each other, which a parser
  // with a limit on depth refuses.
  const deep = `{"content":"hello","more":${'['.repeat(1_500)}${']'.repeat(1_500)}}`
  addVisitor(desk, 'omar')
  addVisitor(desk, 'ana', { accessway: accessway.whatsapp, openid: '447700900429' })
  for (const visitorid of ['omar', 'ana']) write(desk, visitorid, 'hello')
  const numbered = '{"content":5}'
  for (const content of [deep, numbered]) {
    const odd = mia.call('hostChat', 'sendText', { ...outgoing('omar', ''), content })
    await expect(odd).rejects.toMatchObject({ code: 1018 })
  }

  // As stored before such were refused.
  const session = office.chat.live.get('omar')!
  // addMessage stores them directly, as sendText has just refused both.
  for (const content of [deep, numbered])
    addMessage(office, session, { msgtype: msgType.operatormsg, content })
  addMessage(office, session, { msgtype: msgType.visitormsg, contenttype: contentType.form, content: '{}' })
  const found = async () => {
    const { maps } = await mia.call('hostChat', 'chatHistorySearch', { ...all, keyword: 'hello' })
    return [maps.omar?.length, maps.ana?.length]
  }
  // One hit each, from the plain "hello": the deep record contains the word too but is passed
  // over, and it must not make the whole search fail.
  expect(await found()).toEqual([1, 1])
  await desk.pass(1)
  expect(await found()).toEqual([1, 1])
  for (const visitorid of ['omar', 'ana']) visitorEnds(office, visitorid)
  expect((await find(mia)).list.Item1).toBe(2)
  // Passing over such records is no error either, so nothing may be logged.
  expect(log).toEqual([])
})

it('finds visitors by their name without its accents, and by a number or an address of theirs', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const mia = desk.as('mia')
  addVisitor(desk, 'omar')
  addVisitor(desk, 'ana', { accessway: accessway.whatsapp, openid: '447700900429', nickname: 'Đỗ Thị Hương' })
  for (const visitorid of ['omar', 'ana']) write(desk, visitorid, 'hello')
  const fields = { phone: '13912345678', email: 'Shop@example.com' }
  await mia.call('hostChat', 'saveCustomerInfo', { visitorid: 'omar', sessionid: '', fields })
  const found = async (keyword: string) =>
    (await mia.call('hostChat', 'visitorSearch', { keyword, oid: 0 })).map(({ visitorid }) => visitorid)
  const omars = ['13912345678', '139 1234 5678', '5678', 'shop@']
  // Spaces and the case of an address make no difference, and the plus is not needed in the stored
  // number. "678" also ends Omar's phone number, but is shorter than LEAST_OF_CONTACT and so finds
  // nobody, while "5678" is long enough.
  const sought = [...omars, '+447700900429', 'do thi huong', '678']
  expect(await Promise.all(sought.map(found))).toEqual([...omars.map(() => ['omar']), ['ana'], ['ana'], []])
})
