import { describe, expect, it } from 'vitest'
import { accessway, msgType, visitorStatus } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { startDesk } from '../testing/startDesk'
import type { SyncPayload } from '@/contract/session'
import { visitorReads, visitorWrites } from './visitorActions'

type Desk = Awaited<ReturnType<typeof startDesk>>

let number = 0

/** A visitor of the web channel, known but not yet there. */
function addVisitor({ office: { store } }: Desk, visitorid: string): void {
  const row = { visitorid, accessway: accessway.web, nickname: visitorid }
  store.run(store.query.insertInto('visitors').values(row as never))
}

function write({ office }: Desk, visitorid: string, text: string, clientmsgid = `c${++number}`): Message {
  return visitorWrites(office, visitorid, {
    contenttype: 0,
    content: JSON.stringify({ content: text }),
    clientmsgid,
  })
}

const outgoing = (visitorid: string, text: string, clientmsgid = `a${++number}`) => ({
  msgid: clientmsgid,
  clientmsgid,
  msgtype: msgType.operatormsg,
  contenttype: 0 as const,
  content: JSON.stringify({ content: text }),
  createtime: 0,
  visitorid,
})

const synced = async (agent: ReturnType<Desk['as']>) => {
  await Promise.resolve()
  return agent.last('JSChat.syncData')?.[0] as SyncPayload
}

describe('a conversation', () => {
  it('reaches a free agent with the first message and is answered', async () => {
    const desk = await startDesk({ agents: ['mia'] })
    const mia = desk.as('mia')
    await mia.call('hostMain', 'ready', {})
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
    await desk.as('mia').call('hostMain', 'ready', {})
    addVisitor(desk, 'omar')
    expect(write(desk, 'omar', 'hello', 'same').seqid).toBe(write(desk, 'omar', 'hello', 'same').seqid)
    expect(desk.office.chat.live.get('omar')?.vcount).toBe(1)
  })

  it('is seen only by those who took part, unless they may see all', async () => {
    const rights = { mia: { rights: [] }, lena: { rights: [] }, boss: { rights: ['k5'] } }
    const desk = await startDesk({ agents: rights })
    for (const name of Object.keys(rights)) await desk.as(name).call('hostMain', 'ready', {})
    await desk.as('boss').call('hostMain', 'changeStatus', 3, 0)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const all = (name: string) => desk.as(name).call('hostChat', 'reloadSessions', { type: 'allChat' })
    expect([await all('mia'), await all('lena'), await all('boss')].map((list) => list.length)).toEqual([
      1, 0, 1,
    ])
    await expect(desk.as('lena').call('hostChat', 'loadConversation', 'omar')).rejects.toMatchObject({
      code: 1013,
    })
  })
})
