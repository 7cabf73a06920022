/*
 * Drives the agents' side of conversations through the named calls that windows make, on a desk
 * that each test starts for itself. Helpers add visitors and write for them, while agents call
 * operations through `desk.as(...)`. The outcome is read in several places: the answer to a call,
 * the last push an agent got, what `synced` hands over, the live session in the office, and the
 * office's own events, which stand for the visitor's side. Steps build on each other within a
 * test, so the order of calls and of clock movements is part of what is checked. Refusals are
 * matched by their numeric code.
 */
import { describe, expect, it } from 'vitest'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { SettingValue } from '@/contract/settings'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, forbid, openWindows, outgoing, synced, write } from '@/cloud/testing/visitors'
import { messagePage } from '@/cloud/visitor/history'
import type { VisitorNews } from '../chat/events'
import { extraOf } from '../chat/messages/forVisitor'
import { messagesOf } from '../chat/messages/messages'
import { visitorTypes } from '../chat/visitorActions'

/** Two agents have Omar's conversation open, and his page hears what reaches him. */
async function startTalk(recall: SettingValue<'cmundo'> = { enable: 1, timespan: 5 }) {
  // The recall rule is saved before anything is sent, and both listeners are attached before the
  // visitor's hello. `seen` may thus hold more than replies, which is why tests filter it by
  // message type or compare it with an earlier length. `news` takes edits and recalls, which reach
  // the visitor apart from messages.
  const desk = await startDesk({ agents: ['mia', 'lena'] })
  const { store, events } = desk.office
  saveSetting(store, 'cmundo', recall)
  await openWindows(desk)
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  const seen: Message[] = []
  const news: VisitorNews[] = []
  events.on('message', ({ message }) => seen.push(message))
  events.on('news', (event) => news.push(event.news))
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  for (const agent of [mia, lena]) await agent.call('hostChat', 'loadConversation', 'omar')
  return { desk, mia, lena, seen, news }
}

describe('what an agent writes', () => {
  it('stays among agents as a note, and goes out under the serving name when anonymous', async () => {
    const { mia, lena, seen } = await startTalk()
    // The note has its reply type as a number and the anonymous reply has it as a string; both
    // forms must take effect.
    await lena.call('hostChat', 'sendText', outgoing('omar', 'a difficult one', 'n1', { replytype: 1 }))
    await lena.call('hostChat', 'sendText', outgoing('omar', 'good morning', 'n2', { replytype: '2' }))
    // What goes out is n2 alone, under Mia's id although Lena wrote it, because Mia serves the
    // conversation. The note never shows up among the replies.
    const replies = seen.filter(({ msgtype }) => msgtype === msgType.operatormsg)
    expect(replies).toMatchObject([{ clientmsgid: 'n2', sender: mia.id }])
    // Agents still read who really wrote: both messages carry Lena's id when the conversation is
    // loaded.
    const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
    expect(Messages.slice(-2)).toMatchObject([
      { clientmsgid: 'n1', sender: lena.id },
      { clientmsgid: 'n2', sender: lena.id },
    ])
  })

  it('is unread for the agent as a note, unless they have the conversation open or wrote it themselves', async () => {
    const { desk, mia, lena } = await startTalk()
    const unread = () => desk.office.chat.live.get('omar')?.unread
    const note = (agent: typeof mia, name: string) =>
      agent.call('hostChat', 'sendText', outgoing('omar', 'a difficult one', name, { replytype: 1 }))
    // Reading up to the largest possible number brings the count down to 0 whatever was written
    // before. Then n1 adds nothing because Mia has the conversation open, n2 adds nothing because
    // it is her own, and n3 alone makes it 1.
    await mia.call('hostChat', 'readMessages', { visitorid: 'omar', seqid: Number.MAX_SAFE_INTEGER })
    await note(lena, 'n1')
    expect(unread()).toBe(0)
    // Mia must leave the conversation first, or n3 would be taken as read like n1.
    await mia.call('hostChat', 'clearSelected')
    await note(mia, 'n2')
    await note(lena, 'n3')
    expect(unread()).toBe(1)
  })

  it('has only the marks that pages choose, whatever a window sends', async () => {
    const { desk, mia, lena, seen } = await startTalk()
    forbid(desk, 'refund')
    // One of these marks may pass, `reply_msgid`. The forbidden word stands in `edited_content`,
    // so a message judged by that mark would be held back, and `sendas` would put Mia's name on
    // what Lena writes.
    const marks = { reply_msgid: '1', edited_content: 'a refund', sendas: mia.id, aigenerated: 1 }
    const given = outgoing('omar', 'hi', 'm1', marks)
    // Further fields are slipped into the content itself, beside the marks, to show that they are
    // dropped there as well.
    const content = JSON.stringify({ ...JSON.parse(given.content), nickname: 'The boss', sendertype: 1 })
    await lena.call('hostChat', 'sendText', { ...given, content })
    const link = { title: 'A refund', description: '', imgurl: '', linkurl: 'https://shop.example' }
    const card = {
      ...outgoing('omar', '', 'm2'),
      contenttype: contentType.imgtxtlink,
      content: JSON.stringify(link),
    }
    // The card has the forbidden word in its title, so it is looked through like a text and held
    // back. The call itself doesn't fail.
    await lena.call('hostChat', 'sendMsg', card)
    // The list must match in length too: the text is there and the card is not. `extra` is a JSON
    // string within the JSON content, hence the doubled escapes.
    const replies = seen.filter(({ msgtype }) => msgtype === msgType.operatormsg)
    expect(replies).toMatchObject([
      { sender: lena.id, content: '{"content":"hi","extra":"{\\"reply_msgid\\":\\"1\\"}"}' },
    ])
  })

  it('is refused where it is too long to be looked through for each who gets it', async () => {
    const { mia } = await startTalk()
    const long = 'x'.repeat(20_001)
    const refused = { code: 1018 }
    await expect(mia.call('hostChat', 'sendText', outgoing('omar', long))).rejects.toMatchObject(refused)
    // A copy has its text one level deeper, inside JSON, and the same limit holds there. Given the
    // bare text, which is no JSON, the call fails with another code, 1001.
    const copy = { content: JSON.stringify({ contenttype: 0, content: long }), vids: ['omar'], note: '' }
    await expect(mia.call('hostChat', 'forwardMsg', copy)).rejects.toMatchObject(refused)
    const broken = mia.call('hostChat', 'forwardMsg', { ...copy, content: long })
    await expect(broken).rejects.toMatchObject({ code: 1001 })
    // One character less, exactly 20,000, is still accepted, so the limit includes that length.
    await mia.call('hostChat', 'sendText', outgoing('omar', long.slice(1)))
  })

  it('can be worded anew for half an hour, in every window and for the visitor', async () => {
    const { desk, mia, lena, news } = await startTalk()
    await mia.call('hostChat', 'sendText', outgoing('omar', 'tomorow', 'm1'))
    const edit = { visitorid: 'omar', msgid: 'm1', content: 'tomorrow' }
    const { msg } = await mia.call('hostChat', 'editMsg', edit)
    expect(msg.content).toContain('tomorrow')
    // Lena's window learns of the edit by a push. Mia's doesn't get one, since the answer to her
    // own call already carries the message.
    expect(lena.last('JSChat.onEditMsg')).toEqual([msg])
    expect(mia.last('JSChat.onEditMsg')).toBeUndefined()
    expect(news.at(-1)).toEqual({ kind: 'edited', message: msg })
    // The edited message is also the latest one, so the line in the list has to change with it.
    expect(desk.office.chat.live.get('omar')?.lastmsg).toBe('tomorrow')
    // The editor is noted when it is somebody other than the writer: Mia's edit of her own message
    // leaves no `edited_by`, while Lena's edit of it does.
    expect(extraOf(msg.content).edited_by).toBeUndefined()
    const byLena = await lena.call('hostChat', 'editMsg', { ...edit, content: 'on Monday' })
    expect(extraOf(byLena.msg.content)).toMatchObject({ edited_content: 'on Monday', edited_by: lena.id })
    // The clock counts in minutes; 31 is just past the half hour in which edits are taken.
    desk.clock.pass(31)
    await expect(mia.call('hostChat', 'editMsg', edit)).rejects.toMatchObject({ code: 1037 })
  })

  it('can be recalled by its sender while the rule allows it', async () => {
    const { desk, mia, lena, news } = await startTalk()
    await mia.call('hostChat', 'sendText', outgoing('omar', 'oops', 'm1'))
    await mia.call('hostChat', 'sendText', outgoing('omar', 'too late', 'm2'))
    // Lena may edit Mia's message, as the test before shows, but not recall it.
    await expect(lena.call('hostChat', 'undoMsg', 'omar', 'm1')).rejects.toMatchObject({ code: 1013 })
    // With a rule of 5 minutes a recall still works at 5.9 and is refused at 6.0, after the
    // further 0.1 below. Both messages were sent at the same time, so m2 is the one that meets the
    // later moment.
    desk.clock.pass(5.9)
    await mia.call('hostChat', 'undoMsg', 'omar', 'm1')
    // A window asks again where the service started anew before it could answer.
    await mia.call('hostChat', 'undoMsg', 'omar', 'm1')
    expect(lena.last('JSChat.onUndoMsg')).toEqual([{ undoclientid: 'm1' }])
    expect(news.at(-1)).toMatchObject({ kind: 'recalled' })
    // A recalled message can't be edited any more; the code differs from the one for being too
    // late.
    const late = lena.call('hostChat', 'editMsg', { visitorid: 'omar', msgid: 'm1', content: 'tomorrow' })
    await expect(late).rejects.toMatchObject({ code: 1060 })
    // The message itself is gone from what agents load, and an entry about the recall stands at
    // the end, even after m2, which was sent later than m1.
    const { Messages } = await lena.call('hostChat', 'loadConversation', 'omar')
    expect(Messages.map(({ clientmsgid }) => clientmsgid)).not.toContain('m1')
    expect(Messages.at(-1)).toMatchObject({ msgtype: msgType.undomsg })
    desk.clock.pass(0.1)
    await expect(mia.call('hostChat', 'undoMsg', 'omar', 'm2')).rejects.toMatchObject({ code: 1037 })

    addVisitor(desk, 'douyin', { accessway: accessway.douyin })
    write(desk, 'douyin', 'hi')
    await mia.call('hostChat', 'sendText', outgoing('douyin', 'oops', 'm3'))
    // On this channel too a recall at exactly 5 minutes goes through.
    desk.clock.pass(5)
    await mia.call('hostChat', 'undoMsg', 'douyin', 'm3')
    expect(news.at(-1)).toMatchObject({ kind: 'recalled' })
  })

  it.each([
    ['a note', 'a difficult one', { replytype: 1 }],
    ['what was held back', 'a refund', {}],
  ])('is recalled without a word to the visitor who never got it: %s', async (_what, text, extra) => {
    const { desk, mia, lena, seen, news } = await startTalk()
    forbid(desk, 'refund')
    await mia.call('hostChat', 'sendText', outgoing('omar', text, 'n1', extra))
    // The hello has been heard already, so the number is taken here and must be the same after the
    // recall.
    const heard = seen.length
    await mia.call('hostChat', 'undoMsg', 'omar', 'n1')
    expect(lena.last('JSChat.onUndoMsg')).toEqual([{ undoclientid: 'n1' }])
    // Agents do get the entry about the recall, in both cases, while the visitor's events stay as
    // they were.
    expect((await synced(lena)).Messages).toMatchObject([{ msgtype: msgType.undomsg }])
    expect([seen.length, news]).toEqual([heard, []])
    // The visitor's page, loaded anew, must not hint at a message that never arrived, so no recall
    // may stand in its history.
    const { messages } = messagePage(desk.office, 'omar', { lng: 'en' })
    expect(messages.filter((message) => message.side === 'event' && message.event === 'recalled')).toEqual([])
  })

  it('is forwarded as a message of its own, with some words, to those whose channel takes it', async () => {
    const { desk, mia } = await startTalk()
    addVisitor(desk, 'line', { accessway: accessway.line })
    addVisitor(desk, 'mp', { accessway: accessway.mp })
    write(desk, 'line', 'hi')
    write(desk, 'mp', 'hi')
    // Asks with an empty word, which offers conversations that can take the given kind of message.
    const offered = async (message: { contenttype: number; formatted?: boolean }) => {
      const found = await mia.call('hostChat', 'forwardSearch', { word: '', ...message })
      return found.map(({ visitorid }) => visitorid)
    }
    // The latest to write comes first. Plain text fits all three, formatted text fits Omar alone,
    // and a file of type 2 leaves out `line`.
    expect(await offered({ contenttype: 0 })).toEqual(['mp', 'line', 'omar'])
    expect(await offered({ contenttype: 0, formatted: true })).toEqual(['omar'])
    expect(await offered({ contenttype: 2 })).toEqual(['mp', 'omar'])
    const file = { contenttype: 2, url: 'u', name: 'n.pdf', length: 3, extra: '{"replytype":2}' }
    const sent = { content: JSON.stringify(file), vids: ['mp', 'line'], note: 'as promised: <L>' }
    // One target that can't take the file makes the call fail, but `mp`, named before it, has
    // received both messages all the same.
    await expect(mia.call('hostChat', 'forwardMsg', sent)).rejects.toMatchObject({ code: 1018 })
    const { Messages } = await mia.call('hostChat', 'loadConversation', 'mp')
    // The copy keeps what describes the file and loses its old `extra`, so the new message isn't
    // marked as the first one was. The note has its `<` escaped, while `>` stays.
    expect(Messages.slice(-2).map(({ content }) => JSON.parse(content))).toEqual([
      { url: 'u', name: 'n.pdf', length: 3 },
      { content: 'as promised: &lt;L>' },
    ])

    // Here the original was a note among agents. That one mark must survive, as a number, on the
    // copy and on the words added to it, or an internal remark would go out to the visitor. The
    // link to message 7 is dropped.
    const inside = { ...file, extra: '{"replytype":"1","reply_msgid":"7"}' }
    await mia.call('hostChat', 'forwardMsg', { ...sent, content: JSON.stringify(inside), vids: ['mp'] })
    const notes = (await mia.call('hostChat', 'loadConversation', 'mp')).Messages.slice(-2)
    expect(notes.map(({ content }) => extraOf(content))).toEqual([{ replytype: 1 }, { replytype: 1 }])
  })
})

it('lists the words of a message whole, whatever signs a visitor or an agent writes', async () => {
  const { desk, mia } = await startTalk()
  const listed = () => desk.office.chat.live.get('omar')?.lastmsg
  // A visitor's text is plain: each `<` and `&` is escaped, so `&lt;` becomes `&amp;lt;`, and the
  // line break becomes a space.
  write(desk, 'omar', '沙发宽<2米，深>90厘米\n<L> &lt; <b>')
  expect(listed()).toBe('沙发宽&lt;2米，深>90厘米 &lt;L> &amp;lt; &lt;b>')
  // An agent's text may hold markup: `<b>` and `&lt;` stay as they are, and just the `<` before
  // the 2, which opens no tag, is escaped.
  await mia.call('hostChat', 'sendText', outgoing('omar', '宽<2米，<b>&lt;L></b>'))
  expect(listed()).toBe('宽&lt;2米，<b>&lt;L></b>')
  // The text is cut to fit the list, and the cut falls before `&lt;` rather than inside it, since
  // half an entity would be shown as stray signs.
  await mia.call('hostChat', 'sendText', outgoing('omar', `${'x'.repeat(197)}&lt;L>`))
  expect(listed()).toBe('x'.repeat(197))
})

it('shows whoever gave a conversation away, and may not read others, nothing of what follows', async () => {
  const desk = await startDesk({ agents: { mia: { rights: ['k2'] }, lena: { rights: ['k2'] } } })
  await openWindows(desk)
  const { office } = desk
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  await mia.call('hostChat', 'sendText', outgoing('omar', 'one moment'))
  await mia.call('hostChat', 'transferChat', { visitorid: 'omar', opid: String(lena.id), remark: '' })
  for (const agent of [mia, lena]) await agent.call('hostChat', 'loadConversation', 'omar')
  // Takes what is waiting for Mia, so that her next sync can hold nothing but what comes after the
  // transfer.
  await synced(mia)

  saveSetting(office.store, 'sensvenable', 1)
  // The rule masks phone numbers: the eleven digits become eleven stars, both while the visitor
  // types and in the list.
  const rule = { kind: 0, ruletype: 1, word: '["phone"]', accessway: '[]', updatetime: 0 }
  office.store.run(office.store.query.insertInto('sensitive_rules').values(rule))
  const text = 'call 13800138000'
  visitorTypes(office, 'omar', text)
  // Mia still has the conversation open, yet gets no typing preview. Having it open isn't enough;
  // she must also be allowed to read what is written.
  expect(mia.last('JSChat.onVisitorInputting')).toBeUndefined()
  expect(lena.last('JSChat.onVisitorInputting')).toMatchObject([
    { content: '{"content":"call ***********"}' },
  ])

  write(desk, 'omar', text)
  const [toMia, toLena] = [await synced(mia), await synced(lena)]
  expect(toLena).toMatchObject({
    Messages: [{ msgtype: msgType.visitormsg }],
    States: [{ lastmsg: 'call ***********' }],
  })
  // Mia's state keeps the last words from her own time, so the new text doesn't leak through the
  // list either.
  expect([toMia.Messages, toMia.States?.[0]?.lastmsg]).toEqual([undefined, 'one moment'])
  // A list loaded anew is built separately from the sync, so it is checked as well.
  const [listed] = await mia.call('hostChat', 'reloadSessions', { type: 'allChat' })
  expect(listed?.lastmsg).toBe('one moment')
})

it('forwards to each in their language, and nothing where nobody can translate', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const mia = desk.as('mia')
  for (const visitorid of ['ana', 'omar']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'hello')
  }
  const content = JSON.stringify({ contenttype: 0, content: '三十公斤' })
  // Omar alone has a language, so Ana is to get the text and the note as they were written.
  const copy = { content, vids: ['ana', 'omar'], note: '每层', languages: { omar: 'vi' } }
  const got = (visitorid: string) =>
    messagesOf(desk.office, desk.office.chat.live.get(visitorid)!.sessionid)
      .filter(({ msgtype }) => msgtype === 3)
      .map((message) => (JSON.parse(message.content) as { content: string }).content)
  // Without a translator the whole call fails, and Ana gets nothing either although hers needs no
  // translation: all is translated before the first message is sent.
  await expect(mia.call('hostChat', 'forwardMsg', copy)).rejects.toMatchObject({ code: 1047 })
  expect([got('ana'), got('omar')]).toEqual([[], []])
  desk.office.engines.translate = async (text, _from, to) => `${text} (${to})`
  await mia.call('hostChat', 'forwardMsg', copy)
  expect([got('ana'), got('omar')]).toEqual([
    ['三十公斤', '每层'],
    ['三十公斤 (vi)', '每层 (vi)'],
  ])

  // Behind a text that is still being translated.
  await Promise.all([
    mia.call('hostChat', 'sendText', outgoing('ana', '一共', 'all', { to_lang: 'en' })),
    mia.call('hostChat', 'forwardMsg', { content, vids: ['ana'], note: '' }),
  ])
  // The first two are left from the forward above. The text sent first keeps its place although
  // the forwarded one needs no translation and could have been ready sooner.
  expect(got('ana').slice(2)).toEqual(['一共 (en)', '三十公斤'])
})

describe('a talk between colleagues', () => {
  it('begins with what is forwarded to a colleague, who is found by name', async () => {
    const desk = await startDesk({ agents: ['mia', 'lena'] })
    await openWindows(desk)
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    const found = (word: string) => mia.call('hostChat', 'forwardSearch', { word, contenttype: 0 })
    // Colleagues are offered once a word is given, and agents don't find themselves.
    expect([await found(''), await found('mia')]).toEqual([[], []])
    // The default makes an empty result fail at the checks below rather than while it is taken
    // apart.
    const [{ visitorid } = { visitorid: '' }] = await found('Len')
    const content = JSON.stringify({ contenttype: 0, content: 'sold out' })
    await mia.call('hostChat', 'forwardMsg', { content, vids: [visitorid], note: '' })
    // No talk was opened beforehand: the forwarded message begins it and puts it into Lena's list
    // as unread.
    expect(await synced(lena)).toMatchObject({ Sessions: [{ visitorid, lastmsg: 'sold out', unread: 1 }] })
    // Searching again gives the same id, so the talk that now exists is found and no second one is
    // offered.
    expect(await found('Len')).toMatchObject([{ visitorid }])
  })

  it('is seen by the two alone, and counts as unread for the other one', async () => {
    const desk = await startDesk({ agents: ['mia', 'lena', 'boss'] })
    await openWindows(desk)
    const [mia, lena, boss] = [desk.as('mia'), desk.as('lena'), desk.as('boss')]
    // Opening a talk tells the other one nothing; Lena hears of it with the first message.
    const { visitorid } = await mia.call('hostChat', 'openColleagueChat', { oid: lena.id })
    await synced(lena)
    expect(lena.last('JSChat.syncData')).toBeUndefined()

    await mia.call('hostChat', 'loadConversation', visitorid)
    await mia.call('hostChat', 'sendText', outgoing(visitorid, 'lunch?'))
    // Each of the two has a view of their own. Lena's names her as the operator and counts one
    // unread, while Mia's copy of the same talk counts none.
    expect(await synced(lena)).toMatchObject({
      Sessions: [{ visitorid, currentoperatorid: lena.id }],
      States: [{ unread: 1, newmsg: 1 }],
    })
    expect(await synced(mia)).toMatchObject({ States: [{ unread: 0, newmsg: 0 }] })
    expect(await synced(boss)).toBeUndefined()
    // The third agent gets no push and can't read the talk through the history either.
    const read = boss.call('hostMain', 'loadHistorySessionMessage', visitorid, 'customer')
    await expect(read).rejects.toMatchObject({ code: 1013 })
    const mine = (await lena.call('hostChat', 'statisticUnreadData')).find(({ type }) => type === 'myChat')
    expect(mine).toMatchObject({ msgCount: 1, sessionCount: 1 })

    // Nobody in such a talk is a visitor, so details can't be saved and nobody can be blocked;
    // both are refused with the same code.
    const saving = mia.call('hostChat', 'saveCustomerInfo', {
      visitorid,
      sessionid: 'any',
      fields: { name: 'Lena' },
    })
    await expect(saving).rejects.toMatchObject({ code: 1033 })
    const blocking = mia.call('hostChat', 'addBlacklist', { visitorid, reason: '', blockip: 0 })
    await expect(blocking).rejects.toMatchObject({ code: 1033 })

    // The colleague is marked as deleted straight in the table, and the very next text is refused.
    // She is restored afterwards for the steps that follow.
    desk.office.store.statement('UPDATE agents SET deleted = 1 WHERE id = ?').run(lena.id)
    const toNobody = mia.call('hostChat', 'sendText', outgoing(visitorid, 'there?'))
    await expect(toNobody).rejects.toMatchObject({ code: 1030 })
    desk.office.store.statement('UPDATE agents SET deleted = 0 WHERE id = ?').run(lena.id)

    await lena.call('hostChat', 'closeChat', visitorid)
    await synced(lena)
    // Closing takes the talk from Lena's list, and Mia's next message brings it back as a whole
    // session, since a mere state would have no entry to apply to.
    expect(lena.last('JSChat.removeSessions')).toEqual([[visitorid]])
    await mia.call('hostChat', 'sendText', outgoing(visitorid, 'hello?'))
    expect(await synced(lena)).toMatchObject({ Sessions: [{ visitorid }] })
  })
})
