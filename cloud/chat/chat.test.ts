/*
 * Tests the life of a conversation from both sides: visitors write through the testing helpers,
 * agents call the service and read what their windows were sent. It covers the way from first
 * message to read answer, repeated messages, the order in a newly opened window, and who may see a
 * conversation. Windows are opened before the visitor writes, except where the late opening is
 * itself the test.
 */
import { describe, expect, it } from 'vitest'
import { msgType, visitorStatus } from '@/contract/enums'
import { startDesk } from '../testing/startDesk'
import { addVisitor, openWindows, outgoing, synced, write } from '../testing/visitors'
import { visitorReads } from './visitorActions'

describe('a conversation', () => {
  it('reaches a free agent with the first message and is answered', async () => {
    const desk = await startDesk({ agents: ['mia'] })
    const mia = desk.as('mia')
    await openWindows(desk)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const first = await synced(mia)
    expect(first.NewChat).toBe(1)
    expect(first.Sessions).toMatchObject([
      { visitorid: 'omar', status: visitorStatus.chat, currentoperatorid: mia.id },
    ])
    expect(first.States).toMatchObject([{ lastmsg: 'hello', unread: 1, vcount: 1, newmsg: 1 }])

    const opened = await mia.call('hostChat', 'loadConversation', 'omar')
    expect(opened.Session).toMatchObject({ unread: 0 })
    // Request and acceptance are stored ahead of the message that caused them, so the history
    // reads in that order.
    expect(opened.Messages.map(({ msgtype }) => msgtype)).toEqual([
      msgType.visitorrequestchat,
      msgType.operatoracceptchat,
      msgType.visitormsg,
    ])

    await mia.call('hostChat', 'sendText', outgoing('omar', 'hi', 'mine'))
    const answer = (await synced(mia)).Messages![0]!
    expect(answer).toMatchObject({ clientmsgid: 'mine', sender: mia.id })
    visitorReads(desk.office, 'omar', answer.seqid)
    expect(mia.last('JSChat.onCSeqIdUpdate')).toEqual([{ maxseqid: answer.seqid }])
  })

  it('stores a message once, however often it is sent', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar')
    // Both writes carry the same client id, so the second gives back the number of the first, and
    // the visitor's count stays at 1.
    expect(write(desk, 'omar', 'hello', 'same').seqid).toBe(write(desk, 'omar', 'hello', 'same').seqid)
    expect(desk.office.chat.live.get('omar')?.vcount).toBe(1)
  })

  it('reaches a window that opens with the others, the one with the oldest activity first', async () => {
    const desk = await startDesk()
    for (const visitor of ['omar', 'lena']) addVisitor(desk, visitor)
    for (const visitor of ['omar', 'lena', 'omar']) {
      // Moves the clock so that no two messages share a time. Omar writes first and third, Lena
      // second, which leaves hers as the oldest activity.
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
    // Mia has the conversation because she took part, Lena has neither part nor right, and the
    // boss holds the right k5.
    expect([await all('mia'), await all('lena'), await all('boss')].map((list) => list.length)).toEqual([
      1, 0, 1,
    ])
    // Leaving it out of the list isn't enough: loading it by the visitor's id must fail too.
    await expect(desk.as('lena').call('hostChat', 'loadConversation', 'omar')).rejects.toMatchObject({
      code: 1013,
    })
  })
})
