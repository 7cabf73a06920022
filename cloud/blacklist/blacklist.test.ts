/*
 * Takes one visitor through being blocked together with the address, turned away, and let in
 * again, by an agent's calls and the visitors' own writes.
 */
import { describe, expect, it } from 'vitest'
import { msgType } from '@/contract/enums'
import { startDesk } from '../testing/startDesk'
import { addVisitor, openWindows, write } from '../testing/visitors'

describe('the blacklist', () => {
  it('keeps a visitor out, and with the address everybody who comes from there', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar', { ip: '203.0.113.7' })
    write(desk, 'omar', 'hello')
    const mia = desk.as('mia')
    await mia.call('hostChat', 'addBlacklist', { visitorid: 'omar', reason: 'spam', blockip: 1 })
    expect(() => write(desk, 'omar', 'buy!')).toThrow('block_error')
    expect(mia.last('JSChat.updateVisitorInfo')).toMatchObject([{ isblack: true }])
    // Nobody blocked twin, who is refused for sharing omar's address; other differs in the last
    // number alone and gets through, so the block covers exactly one address.
    addVisitor(desk, 'twin', { ip: '203.0.113.7' })
    addVisitor(desk, 'other', { ip: '203.0.113.8' })
    expect(() => write(desk, 'twin', 'buy!')).toThrow('block_error')
    expect(write(desk, 'other', 'hello')).toBeDefined()

    await mia.call('hostChat', 'removeBlacklist', { visitorid: 'omar' })
    expect(write(desk, 'omar', 'sorry')).toBeDefined()
    const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
    // The conversation keeps a line for the block and one for its end, in that order, the second
    // with an empty reason.
    const lines = Messages.filter(({ msgtype }) => msgtype === msgType.blacklist)
    expect(lines.map(({ content }) => JSON.parse(content))).toEqual([
      { isblack: true, nickname: 'mia', reason: 'spam' },
      { isblack: false, nickname: 'mia', reason: '' },
    ])
  })
})
