/*
 * Plays through what agents do with conversations (accepting, rating, handing over, ending,
 * inviting) against a whole test office. A test sets up agents, lets visitors write, calls
 * hostChat and hostMain as one agent or another, and then looks at the live sessions, the database
 * or what was pushed to an agent. In several tests an agent goes to status 3 before a visitor
 * writes, so that the visitor waits or falls to a colleague. Refusals are compared by number: 1013
 * where the agent lacks the right, 1019 where the conversation is in the wrong state for the act.
 */
import { describe, expect, it } from 'vitest'
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, forbid, openWindows, outgoing, synced, write } from '@/cloud/testing/visitors'
import { chatState } from '@/cloud/visitor/state'
import { mayInvite } from '../chat/acts/score'
import { visitorRates, visitorTypes } from '../chat/visitorActions'

/**
 * These are status values. A test that also unpacks `chat` from the office shadows this one or
 * renames its own.
 */
const { chat, visit, wait } = visitorStatus

/** Agents who may do everything but what the name says, all at work. */
async function startOffice(rights: Record<string, string[]>) {
  // The codes go in as the agent's rights. An empty list is not the same as leaving the key out:
  // such an agent is refused things that one set up without `rights` may do.
  const desk = await startDesk({
    agents: Object.fromEntries(Object.entries(rights).map(([name, codes]) => [name, { rights: codes }])),
  })
  await openWindows(desk)
  return desk
}

describe('accepting', () => {
  // Both agents are at status 3, so the message leaves omar waiting instead of giving him to one
  // of them.
  it('gives a waiting visitor to the first who accepts, and no second one', async () => {
    const desk = await startDesk({ agents: ['mia', 'lena'] })
    await openWindows(desk)
    for (const name of ['mia', 'lena']) await desk.as(name).call('hostMain', 'changeStatus', 3, 0)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const lena = await synced(desk.as('lena'))
    expect(lena).toMatchObject({ NewWait: 1, Sessions: [{ visitorid: 'omar', status: wait }] })

    await desk.as('mia').call('hostChat', 'acceptChat', 'omar')
    // acceptChat refuses a session that no longer waits, but the batch passes over a visitor whom
    // a colleague already serves. The call must resolve and leave omar with mia.
    await desk.as('lena').call('hostChat', 'batchAcceptChat', ['omar'])
    expect(desk.office.chat.live.get('omar')).toMatchObject({
      status: chat,
      currentoperatorid: desk.as('mia').id,
    })
    // She took him herself, so nothing is announced as new to her. An agent who is handed a
    // conversation does get NewChat.
    expect((await synced(desk.as('mia'))).NewChat).toBeUndefined()
  })

  // Three messages take three ways through sendMessage: a note returns through `keep` before the
  // step that assigns, a held back message skips that step, and a plain answer goes through it.
  it('happens with the first answer, and not with a note or what is held back', async () => {
    const desk = await startDesk()
    const mia = desk.as('mia')
    await openWindows(desk)
    await mia.call('hostMain', 'changeStatus', 3, 0)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    forbid(desk, 'refund')
    // A replytype of 1 makes it a note, which is kept without looking at who serves the visitor.
    await mia.call('hostChat', 'sendText', outgoing('omar', 'a regular', 'n1', { replytype: 1 }))
    // The forbidden word makes marksFor set `entsenshit`, and with that mark a waiting visitor is
    // not assigned to the writer.
    await mia.call('hostChat', 'sendText', outgoing('omar', 'a refund', 'n2'))
    // The live session is one object changed in place, so the same constant shows the new state
    // after the third message.
    const omar = desk.office.chat.live.get('omar')
    expect(omar).toMatchObject({ status: wait, currentoperatorid: 0 })
    await mia.call('hostChat', 'sendText', outgoing('omar', 'hello, Omar', 'n3'))
    expect(omar).toMatchObject({ status: chat, currentoperatorid: mia.id })
  })

  // Before the first batch omar is served by mia, ana still waits and the conversation with ben is
  // over. Accepting succeeds for the first two and fails for ben alone.
  it('fails in a batch for those alone whom nobody serves now', async () => {
    const desk = await startOffice({ mia: ['k5'], lena: ['k5'] })
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    for (const agent of [mia, lena]) await agent.call('hostMain', 'changeStatus', 3, 0)
    for (const name of ['omar', 'ana', 'ben']) {
      addVisitor(desk, name)
      write(desk, name, 'hello')
    }
    await mia.call('hostChat', 'acceptChat', 'omar')
    await lena.call('hostChat', 'closeChat', 'ben')
    // omar stays with mia and ana goes to lena, without an error for either.
    await lena.call('hostChat', 'batchAcceptChat', ['omar', 'ana'])
    // ana is lena's already, which counts as success. The error names just those who failed, so a
    // page can tell which visitors to drop from its selection.
    await expect(lena.call('hostChat', 'batchAcceptChat', ['ana', 'ben'])).rejects.toMatchObject({
      code: 1019,
      details: { failed: ['ben'] },
    })
    // The same where a conversation is to end that is over by now.
    await mia.call('hostChat', 'closeChat', 'omar')
    // omar's conversation has ended one line earlier. The batch takes that as done and still ends
    // ana's.
    await lena.call('hostChat', 'batchCloseChat', ['omar', 'ana'])
    expect(['omar', 'ana'].map((name) => desk.office.chat.live.get(name)!.status)).toEqual([visit, visit])
  })

  it('happens by itself as soon as somebody has room, the longest wait first', async () => {
    const desk = await startDesk()
    const mia = desk.as('mia')
    await mia.call('hostMain', 'changeStatus', 3, 0)
    // Time passes after each visitor, which makes omar's wait longer than ana's and the expected
    // order certain.
    for (const name of ['omar', 'ana']) {
      addVisitor(desk, name)
      write(desk, name, 'hello')
      await desk.pass(1)
    }
    const { store, chat: all } = desk.office
    // With room for one conversation, mia can take just one of the two who wait. The limit has to
    // be stored before she changes her status, or both could be given to her.
    store.run(store.query.updateTable('agents').set({ maxreception: 1 }))
    await mia.call('hostMain', 'changeStatus', 1, 0)
    await desk.pass(1)
    // Nobody has called acceptChat: omar, who waited longer, has mia, and ana still has nobody,
    // shown as 0.
    expect(['omar', 'ana'].map((name) => all.live.get(name)!.currentoperatorid)).toEqual([mia.id, 0])
  })
})

// omar is served by mia, so lena is the one without the right. The same three acts are tried by
// lena, by mia, and by mia again once the visitor is blocked.
it('lets nobody ask for a rating, reword or show as typing who may not write there', async () => {
  const desk = await startOffice({ mia: ['k5'], lena: ['k5'] })
  const { office } = desk
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  // Collects the kind of each piece of news over the whole test and is never emptied. An unchanged
  // list after a try therefore means that nothing new went out.
  const heard: string[] = []
  office.events.on('news', ({ news }) => heard.push(news.kind))
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  // The id m1 given here is the one by which editMsg finds the message below.
  await mia.call('hostChat', 'sendText', outgoing('omar', 'tomorow', 'm1'))
  const tries = async (agent: typeof mia) => {
    // Showing somebody as typing is not refused with an error, even for lena. Whether it had an
    // effect can be seen in `heard` alone.
    await agent.call('hostChat', 'inputting', { visitorid: 'omar', content: 'x' })
    const asked = [
      agent.call('hostChat', 'inviteScore', { visitorid: 'omar' }),
      agent.call('hostChat', 'editMsg', { visitorid: 'omar', msgid: 'm1', content: 'tomorrow' }),
    ]
    // Turns each outcome into a number, 0 for success and otherwise the error's code, so that one
    // refusal does not hide the other.
    return (await Promise.allSettled(asked)).map((one) => (one.status === 'rejected' ? one.reason.code : 0))
  }
  expect([await tries(lena), heard]).toEqual([[1013, 1013], []])
  expect([await tries(mia), heard]).toEqual([
    [0, 0],
    ['typing', 'edited'],
  ])
  // mia still serves omar, so it is the block that stops her now, with another code than a missing
  // right. The list of news keeps its two entries, so typing is dropped as well.
  office.chat.live.changeVisitor(office.chat.live.get('omar')!, { isblack: 1 })
  expect([await tries(mia), heard]).toEqual([
    [1020, 1020],
    ['typing', 'edited'],
  ])
})

// The next conversation is begun once by the agent, for omar, and once by the visitor, for ana. In
// both cases the rating must still go to the one that ended.
it('rates the conversation about which the visitor was asked, whoever has written since', async () => {
  const desk = await startOffice({ mia: ['k1'] })
  const { store, chat } = desk.office
  const { call } = desk.as('mia')
  for (const visitorid of ['omar', 'ana']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'hello')
    // Taken before the end, because the live session carries another sessionid once the next
    // conversation has begun.
    const { sessionid } = chat.live.get(visitorid)!
    await call('hostChat', 'inviteScore', { visitorid })
    await call('hostChat', 'closeChat', visitorid)
    // Writing to a visitor whose conversation is over makes sendMessage begin a new one through
    // inviteChat.
    if (visitorid === 'omar') await call('hostChat', 'sendText', outgoing(visitorid, 'Bye'))
    else write(desk, visitorid, 'And who pays for it?')
    expect(chatState(desk.office, visitorid).mayRate).toBe(true)
    // Both visitors rate under the id r1, and each rating is stored, so such an id need only be
    // unique for one visitor.
    visitorRates(desk.office, visitorid, { score: 0, tags: [], remark: '' }, 'r1')
    expect(store.statement('SELECT sessionid FROM scores ORDER BY id DESC').pluck().get()).toBe(sessionid)
    expect(chatState(desk.office, visitorid).mayRate).toBe(false)
  }
})

// Two conversations are each closed with their invitation unanswered, and only then are both
// rated. The invitation passed along decides where a rating counts, not which conversation came
// last.
it('counts a rating for the conversation whose invitation was answered, though another has come', async () => {
  const desk = await startOffice({ mia: ['k1'] })
  const { store, chat } = desk.office
  const { call } = desk.as('mia')
  addVisitor(desk, 'omar')
  const asked: { sessionid: string; invitation: number }[] = []
  for (const text of ['hello', 'once more']) {
    write(desk, 'omar', text)
    const { sessionid } = chat.live.get('omar')!
    await call('hostChat', 'inviteScore', { visitorid: 'omar' })
    // The highest id belongs to the invitation sent just before, as each round asks once.
    const invited = `SELECT max(id) FROM messages WHERE msgtype = ${msgType.operatorinvitescore}`
    const invitation = store.statement(invited).pluck().get() as number
    asked.push({ sessionid, invitation })
    await call('hostChat', 'closeChat', 'omar')
  }
  // The older invitation is answered first, when the newer one already exists. The ids r0 and r1
  // keep the second rating from passing for a repeat of the first.
  for (const [place, { invitation }] of asked.entries())
    visitorRates(desk.office, 'omar', { score: 1, tags: [], remark: '' }, `r${place}`, invitation)
  expect(store.statement('SELECT sessionid FROM scores ORDER BY id').pluck().all()).toEqual(
    asked.map(({ sessionid }) => sessionid),
  )
})

it('says to an agent that somebody has rated already, and asks them no more', async () => {
  const desk = await startOffice({ mia: [] })
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  // The visitor rates without having been asked, and that already uses up the conversation's
  // rating.
  visitorRates(desk.office, 'omar', { score: 0, tags: [], remark: '' }, 'r1')
  await expect(desk.as('mia').call('hostChat', 'inviteScore', { visitorid: 'omar' })).rejects.toThrow(
    'limit_error',
  )
})

// mia has had omar's conversation open and ends it herself. What he writes and types afterwards
// belongs to a new one that she may not see.
it('tells an agent nothing of a conversation that is closed to them, though the one before still stands open', async () => {
  const desk = await startOffice({ mia: ['k2'], lena: ['k2'] })
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  await lena.call('hostMain', 'changeStatus', 3, 0)
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  await mia.call('hostChat', 'loadConversation', 'omar')
  await mia.call('hostChat', 'closeChat', 'omar')
  // Keeps the next conversation from being given to her, which would let her see it.
  await mia.call('hostMain', 'changeStatus', 3, 0)
  // Forgets what was pushed so far, so that the exact comparison below covers just the time after
  // the new conversation began.
  mia.pushes.length = 0
  write(desk, 'omar', 'again')
  visitorTypes(desk.office, 'omar', 'a secret')
  await synced(mia)
  // The whole list is compared: neither the new message nor the typed text may reach her, just the
  // order to take omar off her list.
  expect(mia.pushes).toEqual([['JSChat.removeSessions', ['omar']]])
})

describe('handing over', () => {
  // lena is in both groups and ben in West, by their places in `groups`. Searching for west
  // therefore finds both, and east finds lena alone.
  it('finds colleagues by their name, and all of a group by that', async () => {
    const desk = await startDesk({
      groups: ['East', 'West'],
      agents: { mia: {}, lena: { groups: [0, 1] }, ben: { groups: [1] } },
    })
    await openWindows(desk)
    const { store } = desk.office
    const ben = desk.as('ben').id
    store.run(
      store.query.updateTable('agents').set({ friendlyname: 'Benny the plumber' }).where('id', '=', ben),
    )
    const found = async (word: string) =>
      (await desk.as('mia').call('hostChat', 'loadTransferObjects', word, desk.as('mia').id)).map(
        ({ operatorname }) => operatorname,
      )
    // An empty word lists everybody but mia, who asks. Case and the space after west do not
    // matter, and plumber matches the friendly name though the answer carries the operator name.
    expect(await Promise.all(['', 'len', 'plumber', 'west ', 'east', 'north'].map(found))).toEqual([
      ['lena', 'ben'],
      ['lena'],
      ['ben'],
      ['lena', 'ben'],
      ['lena'],
      [],
    ])
  })

  // The conversation goes from mia to lena, and then boss takes it from lena without ever having
  // served it.
  it('moves the conversation with its line and open question, and rings only at the new agent', async () => {
    const desk = await startOffice({ mia: ['k2'], lena: ['k2'], boss: ['k3', 'k5'] })
    const [mia, lena, boss] = [desk.as('mia'), desk.as('lena'), desk.as('boss')]
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const transfer = { visitorid: 'omar', opid: String(lena.id), remark: 'speaks Arabic' }
    // No agent has the id 999, so transferChat throws operatorid_invalid. Nothing has moved yet,
    // and the next transfer still starts from mia.
    await expect(boss.call('hostChat', 'transferChat', { ...transfer, opid: 999 })).rejects.toMatchObject({
      code: 1030,
    })
    await mia.call('hostChat', 'loadConversation', 'omar')
    await mia.call('hostChat', 'transferChat', transfer)
    expect(await synced(lena)).toMatchObject({
      NewChat: 1,
      Sessions: [{ currentoperatorid: lena.id, unread: 1 }],
    })
    // mia gave the conversation away, so she has no right to hand it on a second time.
    await expect(mia.call('hostChat', 'transferChat', transfer)).rejects.toMatchObject({ code: 1013 })
    await boss.call('hostChat', 'transferChat', { ...transfer, opid: boss.id })

    const { Messages } = await boss.call('hostChat', 'loadConversation', 'omar')
    const lines = Messages.filter(({ msgtype }) => msgtype === msgType.operatortransferchat)
    // Each transfer leaves one line that names who did it and who received it. In the second both
    // are boss.
    expect(lines.map(({ content }) => JSON.parse(content))).toMatchObject([
      { nickname: 'mia', targetname: 'lena', remark: 'speaks Arabic' },
      { nickname: 'boss', targetname: 'boss' },
    ])
    const facts = desk.office.store.all(desk.office.store.query.selectFrom('chat_transfers').selectAll())
    // `agentid` is who made the transfer and `fromid` who served until then. They differ in the
    // second row, where boss acted on lena's conversation.
    expect(facts).toMatchObject([
      { agentid: mia.id, fromid: mia.id, toid: lena.id },
      { agentid: boss.id, fromid: lena.id, toid: boss.id },
    ])

    await boss.call('hostChat', 'closeChat', 'omar')
    // transferChat looks at whether the conversation is over before it looks at rights, hence 1019
    // and not 1013.
    await expect(boss.call('hostChat', 'transferChat', transfer)).rejects.toMatchObject({ code: 1019 })
  })

  // Everything is answered and read, which would leave nothing to count. The transfer still gives
  // lena an unread count of 1, so that she notices it.
  it('marks a conversation for its new agent, though nothing in it waits for an answer', async () => {
    const desk = await startOffice({ mia: ['k2'], lena: ['k2'] })
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    await mia.call('hostChat', 'sendText', outgoing('omar', 'hi'))
    const { seqid } = (await mia.call('hostChat', 'loadConversation', 'omar')).Messages.at(-1)!
    await mia.call('hostChat', 'readMessages', { visitorid: 'omar', seqid })
    await mia.call('hostChat', 'transferChat', { visitorid: 'omar', opid: lena.id, remark: '' })
    expect(await synced(lena)).toMatchObject({ Sessions: [{ unread: 1 }] })
    // All that was written before was for Mia.
    await lena.call('hostChat', 'readMessages', { visitorid: 'omar', seqid: 0 })
    expect(desk.office.chat.live.get('omar')?.unread).toBe(0)
  })

  // Of omar's three messages the first is answered, and the other two are what lena must get to
  // see. A note from mia in between does not count as an answer.
  it('lets the next agent read what waits for an answer, at once where the conversation is open', async () => {
    const desk = await startOffice({ mia: ['k2'], lena: ['k2'] })
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    const asked = async (agent: typeof mia) => {
      const { Messages } = await agent.call('hostChat', 'loadConversation', 'omar')
      const texts = Messages.filter(({ msgtype }) => msgtype === msgType.visitormsg)
      return texts.map(({ content }) => (JSON.parse(content) as { content: string }).content)
    }
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    await mia.call('hostChat', 'sendText', outgoing('omar', 'hi'))
    desk.clock.pass(1)
    write(desk, 'omar', 'In grey?')
    write(desk, 'omar', 'Or in red?')
    await mia.call('hostChat', 'sendText', outgoing('omar', 'Who knows?', 'note', { replytype: 1 }))
    expect(await asked(mia)).toHaveLength(3)
    // The number lies beyond the last message, so all of it is read. Reading is not answering, and
    // both questions still count as unread for lena.
    await mia.call('hostChat', 'readMessages', { visitorid: 'omar', seqid: 99 })

    await mia.call('hostChat', 'transferChat', { visitorid: 'omar', opid: lena.id, remark: '' })
    expect(await synced(lena)).toMatchObject({ Sessions: [{ unread: 2 }] })
    // The greeting is missing here: it was answered before she came, and she sees the conversation
    // from the open questions on.
    expect(await asked(lena)).toEqual(['In grey?', 'Or in red?'])
    desk.clock.pass(1)
    write(desk, 'omar', 'Hello?')
    await lena.call('hostChat', 'transferChat', { visitorid: 'omar', opid: mia.id, remark: '' })
    // mia had this conversation open before, so her page is told to load it again.
    expect(mia.last('JSChat.openAgain')).toEqual(['omar'])
    // She sees it whole, with what was written while lena had it.
    expect(await asked(mia)).toEqual(['hello', 'In grey?', 'Or in red?', 'Hello?'])
  })

  it('knows no other company account', async () => {
    const mia = (await startDesk()).as('mia')
    await expect(mia.call('hostChat', 'loadTransferOutObjects', '123456')).rejects.toMatchObject({
      code: 1004,
    })
  })
})

describe('ending', () => {
  // k5 alone is not enough to end a colleague's conversation. boss has k4 as well and may.
  it('needs a right for the conversations of others, and tells how each conversation ended', async () => {
    const desk = await startOffice({ mia: [], lena: ['k5'], boss: ['k4', 'k5'] })
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    await expect(desk.as('lena').call('hostChat', 'closeChat', 'omar')).rejects.toMatchObject({ code: 1013 })
    await desk.as('boss').call('hostChat', 'closeChat', 'omar')
    expect(desk.office.chat.live.get('omar')).toMatchObject({ status: visit, currentoperatorid: 0 })
    const { store } = desk.office
    // The ending is recorded under boss, who closed it, and not under mia, who served it.
    expect(store.all(store.query.selectFrom('chat_endings').selectAll())).toMatchObject([
      { agentid: desk.as('boss').id, endtype: msgType.operatorclosechat },
    ])
  })

  it('takes the visitor out of the lists of those who may not see the next conversation', async () => {
    const desk = await startOffice({ mia: [], lena: [] })
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    await desk.as('mia').call('hostChat', 'closeChat', 'omar')
    await desk.as('mia').call('hostMain', 'changeStatus', 3, 0)
    // Takes in the changes from closing first, so that the next sync brings what the new
    // conversation causes.
    await synced(desk.as('mia'))
    write(desk, 'omar', 'one more thing')
    await synced(desk.as('mia'))
    // `last` gives the arguments of the push as a list, and the one argument is itself a list of
    // visitors.
    expect(desk.as('mia').last('JSChat.removeSessions')).toEqual([['omar']])
    expect(await synced(desk.as('lena'))).toMatchObject({ Sessions: [{ visitorid: 'omar' }] })
  })
})

describe('inviting', () => {
  // The hours lie on both sides of each limit: a full 24 hours for whatsapp and 48 for line are
  // already too late. For telegram even 400 hours do no harm. A row without a code expects the
  // invitation to succeed.
  it.each([
    ['whatsapp', 23, undefined],
    ['whatsapp', 24, 1037],
    ['line', 47, undefined],
    ['line', 48, 1037],
    ['telegram', 400, undefined],
  ] as const)('reaches a customer of %s after %i hours: %s', async (channel, hours, code) => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar', { accessway: accessway[channel] })
    write(desk, 'omar', 'hello')
    const mia = desk.as('mia')
    await mia.call('hostChat', 'closeChat', 'omar')
    // The clock counts in minutes.
    desk.clock.pass(hours * 60)
    const invited = mia.call('hostChat', 'batchInviteChat', [{ visitorid: 'omar', sessionid: 'any' }])
    if (code) return expect(invited).rejects.toMatchObject({ code })
    await invited
    const session = desk.office.chat.live.get('omar')!
    // `vcount` is 0 although omar wrote before: that message belongs to the ended conversation,
    // which is now found under `lastsid`.
    expect(session).toMatchObject({ status: chat, currentoperatorid: mia.id, vcount: 0 })
    const past = await mia.call('hostMain', 'loadHistorySessions', 'omar')
    expect(past.sessions).toMatchObject([{ sessionid: session.lastsid, lastchatoid: mia.id }])
  })

  // Both agents have k5, but mia alone has k1, and without it writing to a visitor whose
  // conversation is over is refused.
  it('happens by itself when an agent writes to somebody without a conversation, if the right is there', async () => {
    const desk = await startOffice({ mia: ['k1', 'k5'], lena: ['k5'] })
    await desk.as('lena').call('hostMain', 'changeStatus', 3, 0)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    await desk.as('mia').call('hostChat', 'closeChat', 'omar')
    // Kept because the new conversation gets an id of its own and points back to this one in
    // `lastsid`.
    const before = desk.office.chat.live.get('omar')!.sessionid

    await expect(desk.as('lena').call('hostChat', 'sendText', outgoing('omar', 'hi'))).rejects.toMatchObject({
      code: 1013,
    })
    await desk.as('mia').call('hostChat', 'sendText', outgoing('omar', 'hi again'))
    const session = desk.office.chat.live.get('omar')!
    expect(session).toMatchObject({ status: chat, lastsid: before, ocount: 1 })
    // The agent has written and the visitor has not, so there is nothing to rate yet. One message
    // from omar changes that.
    expect(mayInvite(desk.office, session), 'who never wrote rates nothing').toBe(false)
    write(desk, 'omar', 'hi')
    expect(mayInvite(desk.office, session)).toBe(true)
  })
})
