/*
 * Tests what blocking a visitor or an address does to everybody concerned: the one kept out,
 * others at the same address, those who wait in the queue and the agent who gets room. Visitors
 * write through test helpers, agents block through the operations that pages call, and the live
 * state of the chats shows the result. Time moves only when a test passes it.
 */
import { describe, expect, it } from 'vitest'
import { accessway, msgType, operatorStatus, visitorStatus } from '@/contract/enums'
import { visitorRates } from '../chat/visitorActions'
import { beginVisit } from '../chat/visitors/visits'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'

describe('the blacklist', () => {
  it('keeps a visitor out, and with the address everybody who comes from there', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar', { ip: '203.0.113.7' })
    write(desk, 'omar', 'hello')
    const mia = desk.as('mia')
    await mia.call('hostChat', 'addBlacklist', { visitorid: 'omar', reason: 'spam', blockip: 1 })
    expect(() => write(desk, 'omar', 'buy!')).toThrow('block_error')
    // A rating carries a remark, so it would be another way to write and has to be refused as
    // well.
    const rate = () => visitorRates(desk.office, 'omar', { score: 0, tags: [], remark: 'buy!' }, 'rating1')
    expect(rate).toThrow('block_error')
    expect(mia.last('JSChat.updateVisitorInfo')).toMatchObject([{ isblack: true }])
    // One visitor shares the blocked address, the other comes from the one next to it: the block
    // must reach the first and spare the second.
    addVisitor(desk, 'twin', { ip: '203.0.113.7' })
    addVisitor(desk, 'other', { ip: '203.0.113.8' })
    expect(() => write(desk, 'twin', 'buy!')).toThrow('block_error')
    expect(write(desk, 'other', 'hello')).toBeDefined()

    const unblock = () => mia.call('hostChat', 'removeBlacklist', { visitorid: 'omar' })
    // The answer says that the address was blocked along with the visitor, whose next message is
    // accepted again.
    expect(await unblock()).toEqual({ ipblocked: true })
    expect(write(desk, 'omar', 'sorry')).toBeDefined()
    const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
    // Blocking and unblocking each leave a line in the conversation, in the order they happened.
    const lines = Messages.filter(({ msgtype }) => msgtype === msgType.blacklist)
    expect(lines.map(({ content }) => JSON.parse(content))).toEqual([
      { isblack: true, nickname: 'mia', reason: 'spam' },
      { isblack: false, nickname: 'mia', reason: '' },
    ])
  })

  it('takes whoever may no longer write out of the queue, so that no agent gets them', async () => {
    const desk = await startDesk()
    const { store, chat } = desk.office
    // With no room at any agent, all four visitors stay in the queue.
    store.run(store.query.updateTable('agents').set({ maxreception: 0 }))
    // Omar and his twin share an address and go with one block, Lea goes with a block of her own
    // address, and Kim is left alone.
    const ips = { omar: '203.0.113.7', twin: '203.0.113.7', lea: '203.0.113.9', kim: '203.0.113.8' }
    for (const [visitorid, ip] of Object.entries(ips)) {
      addVisitor(desk, visitorid, { ip })
      write(desk, visitorid, 'hello')
    }
    const mia = desk.as('mia')
    await mia.call('hostChat', 'addBlacklist', { visitorid: 'omar', reason: 'spam', blockip: 1 })
    const address = { ipsstart: ips.lea, ipsend: ips.lea, reason: '', expirekind: 0 }
    await mia.call('hostPreventMalicious', 'addIpBlack', address)
    // Now there is room for all four, so whoever isn't served is kept out by a block and not by
    // the limit.
    store.run(store.query.updateTable('agents').set({ maxreception: 9 }))
    await desk.pass(1)
    const { visit, chat: served } = visitorStatus
    expect(Object.keys(ips).map((visitorid) => chat.live.get(visitorid)!.status)).toEqual([
      visit,
      visit,
      visit,
      served,
    ])

    // What blocked visitors wrote must not turn up as messages left for the agents.
    const left = () => store.statement('SELECT visitorid, lastmsg FROM leave_messages').all()
    expect(left()).toEqual([])
    // By then the page is open again.
    beginVisit(desk.office, 'omar')
    await mia.call('hostChat', 'removeBlacklist', { visitorid: 'omar' })
    // Once Omar is unblocked, what he wrote while waiting is there as a left message. The twin and
    // Lea have none, as nobody unblocked them.
    expect(left(), 'blocked by mistake').toEqual([{ visitorid: 'omar', lastmsg: 'hello' }])
  })

  it('lets nobody wait whose agent leaves the company, and promises them none', async () => {
    const desk = await startDesk({ agents: ['mia', 'leo'] })
    await openWindows(desk)
    const [mia, leo] = [desk.as('mia'), desk.as('leo')]
    // With Mia busy, Leo is the agent left for the visitor.
    await mia.call('hostMain', 'changeStatus', operatorStatus.busy, 0)
    addVisitor(desk, 'omar', { accessway: accessway.line })
    write(desk, 'omar', 'hello')
    await leo.call('hostChat', 'addBlacklist', { visitorid: 'omar', reason: '', blockip: 0 })
    // Leo goes after he has blocked Omar, whose chat now has no agent. It must end instead of
    // going back to the queue.
    await mia.call('hostOperators', 'oprsDelOperator', { id: leo.id })
    await desk.pass(0)
    const { store, chat } = desk.office
    const told = store.statement('SELECT content FROM messages WHERE msgtype = ?').all(msgType.autoreply)
    // No automatic reply either, as it would tell a blocked visitor something about being served.
    expect([chat.live.get('omar')!.status, told]).toEqual([visitorStatus.leave, []])
  })

  it.each(['visitor', 'address'])(
    'makes room at the agent who has whom it keeps out by their %s',
    async (by) => {
      const desk = await startDesk()
      await openWindows(desk)
      // Room for a single visitor: Omar comes first and takes it, so Lea has to wait.
      desk.office.store.statement('UPDATE agents SET maxreception = 1').run()
      for (const [visitorid, ip] of [
        ['omar', '203.0.113.7'],
        ['lea', '203.0.113.8'],
      ] as const) {
        addVisitor(desk, visitorid, { ip })
        write(desk, visitorid, 'hello')
      }
      const stateOf = () => desk.office.chat.live.get('lea')!.status
      expect(stateOf()).toBe(visitorStatus.wait)
      const mia = desk.as('mia')
      // A range that starts and ends at Omar's address, which leaves out Lea's.
      const address = { ipsstart: '203.0.113.7', ipsend: '203.0.113.7', reason: '', expirekind: 0 }
      if (by === 'address') await mia.call('hostPreventMalicious', 'addIpBlack', address)
      else await mia.call('hostChat', 'addBlacklist', { visitorid: 'omar', reason: '', blockip: 0 })
      // Six seconds are enough for the freed place to go to Lea.
      await desk.pass(0.1)
      expect(stateOf()).toBe(visitorStatus.chat)
    },
  )
})
