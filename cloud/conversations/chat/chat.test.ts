/*
 * Runs conversations from the visitor's first message to the agent's answer and checks them from
 * three sides: what is pushed to the agents' windows, what host calls return, and what the live
 * session or the database holds. Visitors write through the helpers, agents act through `call`,
 * and `last` gives the arguments of the latest push of a name. The clock stands still unless a
 * test moves it, in minutes. Each test starts its own desk, so none relies on another.
 */
import { describe, expect, it } from 'vitest'
import { msgType, visitorStatus } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, synced, write } from '@/cloud/testing/visitors'
import { addMessage } from './messages/messages'
import { remindOverdue } from './turn/overdue'
import { visitorReads } from './visitorActions'
import { beginVisit } from './visitors/visits'

describe('a conversation', () => {
  it('reaches a free agent with the first message and is answered', async () => {
    const desk = await startDesk({ agents: ['mia'] })
    const mia = desk.as('mia')
    await openWindows(desk)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello\nthere')
    const first = await synced(mia)
    expect(first.NewChat).toBe(1)
    expect(first.Sessions).toMatchObject([
      { visitorid: 'omar', status: visitorStatus.chat, currentoperatorid: mia.id },
    ])
    // The line break becomes a space, as the list shows the last message on one line.
    expect(first.States).toMatchObject([{ lastmsg: 'hello there', unread: 1, vcount: 1, newmsg: 1 }])

    const opened = await mia.call('hostChat', 'loadConversation', 'omar')
    const unread = () => desk.office.chat.live.get('omar')?.unread
    const { seqid } = write(desk, 'omar', 'anybody there?')
    // What the window loaded is a snapshot and stays at 1, while the live session has counted the
    // second message.
    expect([opened.Session?.unread, unread()]).toEqual([1, 2])
    // Reading goes up to a `seqid`, so stopping one short of the newest message leaves exactly
    // that one unread.
    await mia.call('hostChat', 'readMessages', { visitorid: 'omar', seqid: seqid - 1 })
    expect(unread()).toBe(1)
    await mia.call('hostChat', 'readMessages', { visitorid: 'omar', seqid })
    expect(unread()).toBe(0)
    // The request and the acceptance stand before the message that caused them. The second message
    // is missing because the conversation was loaded before it was written.
    expect(opened.Messages.map(({ msgtype }) => msgtype)).toEqual([
      msgType.visitorrequestchat,
      msgType.operatoracceptchat,
      msgType.visitormsg,
    ])

    await mia.call('hostChat', 'sendText', outgoing('omar', 'hi', 'mine'))
    // The agent's own message comes back to the window with its `clientmsgid`, by which the window
    // can tell that it is the one it sent.
    const answer = (await synced(mia)).Messages![0]!
    expect(answer).toMatchObject({ clientmsgid: 'mine', sender: mia.id })
    visitorReads(desk.office, 'omar', answer.seqid)
    expect(mia.last('JSChat.onCSeqIdUpdate')).toEqual([{ maxseqid: answer.seqid }])
  })

  it('has whole addresses of pages where it is open, and their beginning in lists', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const { live } = desk.office.chat
    const pageurl = `https://shop.test/sofa?${'a'.repeat(3_000)}`
    // Set on the live session directly, so the length that lists allow is tested apart from how
    // addresses come in.
    live.changeSession(live.get('omar')!, { pageurl })
    const { call } = desk.as('mia')
    const [listed] = await call('hostChat', 'reloadSessions', { type: 'allChat' })
    expect(listed?.pageurl).toMatch(/^https:\/\/shop\.test\/sofa\?a{100,500}$/)
    expect((await call('hostChat', 'loadConversation', 'omar')).Session?.pageurl).toBe(pageurl)
  })

  it('tells the page where the visitor is, however long ago it was opened', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const session = desk.office.chat.live.get('omar')!
    const page = addMessage(desk.office, session, {
      msgtype: msgType.trackmsg,
      content: JSON.stringify({ pageurl: '/sofa', pagetitle: 'Sofa', pagerefer: '' }),
    })
    desk.office.store.write(() => {
      // One more than the 200 newest messages that a window gets at first, so that the page,
      // stored before them, lies outside that range.
      for (let count = 0; count < 201; count++) write(desk, 'omar', 'more')
    })
    const { Messages, hasmore } = await desk.as('mia').call('hostChat', 'loadConversation', 'omar')
    // The 201 are the page plus the 200 newest messages. The page is put in front although the
    // first `more` between them is left out, which `hasmore` tells.
    expect([hasmore, Messages.length, Messages[0]!.seqid]).toEqual([true, 201, page.seqid])

    // What stands above is still there when the conversation has ended and the next one has begun.
    await desk.as('mia').call('hostChat', 'closeChat', 'omar')
    write(desk, 'omar', 'hello again')
    const { sessionid } = session
    // Scrolling up goes on from the second entry, the oldest of the unbroken run. From the page in
    // front, the messages between the two would be skipped.
    const above = { visitorid: 'omar', sessionid, seqid: Messages[1]!.seqid }
    const earlier = await desk.as('mia').call('hostChat', 'loadEarlierMessages', above)
    expect(earlier.map(({ content }) => content)).toContain('{"content":"hello"}')
    const ofNobody = { ...above, sessionid: 'none' }
    await expect(desk.as('mia').call('hostChat', 'loadEarlierMessages', ofNobody)).rejects.toMatchObject({
      code: 1012,
    })
  })

  it('still tells the page and those before in the visitor’s next conversation', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar')
    const tell = (pageurl: string) =>
      addMessage(desk.office, beginVisit(desk.office, 'omar'), {
        msgtype: msgType.trackmsg,
        content: JSON.stringify({ pageurl, pagetitle: '', pagerefer: '' }),
      })
    // The pages are stored in the order of the array, so `page` is the later one, `/sofa`.
    const [, page] = [tell('/'), tell('/sofa')]
    const { call } = desk.as('mia')
    for (let count = 0; count < 2; count++) {
      desk.clock.pass(1)
      write(desk, 'omar', 'hello')
      await call('hostChat', 'closeChat', 'omar')
    }
    write(desk, 'omar', 'One more thing')
    const { Messages } = await call('hostChat', 'loadConversation', 'omar')
    // Two conversations have ended since the page was opened, yet the latest page still stands
    // first; the call below finds the older one as well.
    expect(Messages[0]!.seqid).toBe(page!.seqid)
    expect(await call('hostChat', 'loadTrackMessages', 'omar')).toHaveLength(2)
  })

  it('ends at its first message for who scrolls up, though it began with an opened page', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'ann')
    const { sessionid } = beginVisit(desk.office, 'ann')
    const page = { pageurl: '/sofa', pagetitle: '', pagerefer: '' }
    const tells = { msgtype: msgType.trackmsg, content: JSON.stringify(page) }
    const { seqid } = addMessage(desk.office, desk.office.chat.live.get('ann')!, tells)
    write(desk, 'ann', 'hello')
    // One above the page's own `seqid`, so the page is the nearest message that could come back.
    // The empty list shows that it isn't given.
    const request = { visitorid: 'ann', sessionid, seqid: seqid + 1 }
    expect(await desk.as('mia').call('hostChat', 'loadEarlierMessages', request)).toEqual([])
  })

  it('stores a message once, however often it is sent', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar')
    // The shared `clientmsgid` makes the second call a repetition: it returns the stored message,
    // and the visitor's count stays at 1.
    expect(write(desk, 'omar', 'hello', 'same').seqid).toBe(write(desk, 'omar', 'hello', 'same').seqid)
    expect(desk.office.chat.live.get('omar')?.vcount).toBe(1)
  })

  it('reaches a window that opens with the others, the one with the oldest activity first', async () => {
    const desk = await startDesk()
    for (const visitor of ['omar', 'lena']) addVisitor(desk, visitor)
    // omar writes in minutes 1 and 3 and lena in minute 2, so lena's last activity is the older
    // one, although omar came first.
    for (const visitor of ['omar', 'lena', 'omar']) {
      desk.clock.pass(1)
      write(desk, visitor, 'hello')
    }
    await openWindows(desk)
    const [sessions] = desk.as('mia').last('JSChat.initCacheSessions') as [{ visitorid: string }[]]
    expect(sessions.map(({ visitorid }) => visitorid)).toEqual(['lena', 'omar'])
  })

  it('is seen only by those who took part, unless they may see all', async () => {
    const rights = { mia: { rights: [] }, lena: { rights: [] }, boss: { rights: ['k5'] } }
    const desk = await startDesk({ agents: rights })
    await openWindows(desk)
    await desk.as('boss').call('hostMain', 'changeStatus', 3, 0)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const all = (name: string) => desk.as(name).call('hostChat', 'reloadSessions', { type: 'allChat' })
    // mia sees the conversation because she serves it and boss by the right `k5`; lena has
    // neither.
    expect([await all('mia'), await all('lena'), await all('boss')].map((list) => list.length)).toEqual([
      1, 0, 1,
    ])
    // A window begins with the agent's own alone.
    await openWindows(desk)
    // The right to see others' conversations doesn't fill the first list: the push has one
    // argument, an empty list.
    expect(desk.as('boss').last('JSChat.initCacheSessions')).toEqual([[]])
    await expect(desk.as('lena').call('hostChat', 'loadConversation', 'omar')).rejects.toMatchObject({
      code: 1013,
    })
  })

  it('keeps lists as the database has them when a change fails half-way', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const { store, chat } = desk.office
    const { live } = chat
    // A copy, because the live session may be changed in place; a reference would then be compared
    // with itself and the test could not fail.
    const before = { ...live.get('omar') }
    const change = () => {
      // The write succeeds and has changed the live session before the error is thrown, so undoing
      // the transaction must undo that change too.
      write(desk, 'omar', 'still there?')
      throw new Error('no more')
    }
    expect(() => store.write(change)).toThrow('no more')
    expect(() => write(desk, 'nobody', 'hello')).toThrow('visitorid_invalid')
    expect(live.get('omar')).toEqual(before)
  })

  it('marks an answer that is overdue, and keeps how long each one took', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    const mia = desk.as('mia')
    // The work is a generator that does nothing until it is run through; spreading it takes it to
    // its end.
    const remind = () => void [...remindOverdue(desk.office)]
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    desk.clock.pass(2.9)
    remind()
    expect(mia.last('JSChat.onTimeOutRemind')).toBeUndefined()
    // 2.9 and 0.1 make exactly three minutes, the 180 seconds of the setting, so the limit itself
    // already counts as overdue.
    desk.clock.pass(0.1)
    remind()
    const reminded = () => JSON.parse((mia.last('JSChat.onTimeOutRemind')![0] as Message).content) as object
    expect(reminded()).toEqual({ visitorid: 'omar', waitreply: 1 })
    // Switching the reminder off takes back a mark that was already set, at the next run. Blocking
    // the visitor does the same further down.
    saveSetting(desk.office.store, 'chattimeoutrmd', { enable: 0, time: 180 })
    remind()
    expect(reminded()).toEqual({ visitorid: 'omar', waitreply: 0 })
    saveSetting(desk.office.store, 'chattimeoutrmd', { enable: 1, time: 180 })
    remind()
    await mia.call('hostChat', 'addBlacklist', { visitorid: 'omar', reason: '', blockip: 0 })
    remind()
    expect(reminded()).toEqual({ visitorid: 'omar', waitreply: 0 })
    await mia.call('hostChat', 'removeBlacklist', { visitorid: 'omar' })
    // Once the visitor is unblocked the old wait is overdue again, which the expectation after the
    // note relies on.
    remind()

    // A note for colleagues is no answer, so the mark stays.
    await mia.call('hostChat', 'sendText', outgoing('omar', 'for colleagues', 'n', { replytype: 1 }))
    expect(reminded()).toMatchObject({ waitreply: 1 })
    // A real answer clears the mark at once, without another run of the reminder.
    await mia.call('hostChat', 'sendText', outgoing('omar', 'hi'))
    expect(reminded()).toMatchObject({ waitreply: 0 })
    write(desk, 'omar', 'thanks')
    desk.clock.pass(1)
    await mia.call('hostChat', 'sendText', outgoing('omar', 'welcome'))
    const { store } = desk.office
    const times = store.all(store.query.selectFrom('response_times').select(['agentid', 'span', 'isfirst']))
    // Spans are in milliseconds: three minutes from `hello` to `hi`, then one from `thanks` to
    // `welcome`. The note left no row, and only the first answer has `isfirst`.
    expect(times).toEqual([
      { agentid: mia.id, span: 180_000, isfirst: 1 },
      { agentid: mia.id, span: 60_000, isfirst: 0 },
    ])
  })
})
