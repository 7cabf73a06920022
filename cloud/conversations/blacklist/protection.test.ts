/*
 * Checks, through the agents' requests and the visitors' writing, whom the blacklist keeps out and
 * when it lets them in again. Each test starts a desk of its own, and the time of a block passes
 * by moving that desk's clock. Blocks of addresses, blocks of visitors and the company's rules are
 * tried apart from each other, and pattern matching is compared directly, without a desk.
 */
import { describe, expect, it } from 'vitest'
import type { SettingName } from '@/contract/settings'
import { currentSession } from '../chat/visitors/visits'
import { recordFact } from '@/cloud/company/facts'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'
import { mayWrite } from '@/cloud/visitor/mayWrite'
import { fitsPattern } from './patterns'

const HOST = 'hostPreventMalicious'

async function openDesk() {
  const desk = await startDesk()
  await openWindows(desk)
  const mia = desk.as('mia')
  const addresses = async (islate: '0' | '1', ip = '') =>
    (await mia.call(HOST, 'ipBlackPage', { page: 1, size: 20, islate: Number(islate) as 0, ip })).list
  return { desk, mia, addresses }
}

/**
 * A single address is a range with the same start and end; `expirekind` 0 holds for ever.
 */
const range = (ipsstart: string, ipsend = ipsstart, expirekind = 0) => ({
  ipsstart,
  ipsend,
  reason: '',
  expirekind,
})

describe('blocks of addresses', () => {
  it('hold for their time, which begins anew when they are changed, and are found by an address inside', async () => {
    const { desk, mia, addresses } = await openDesk()
    addVisitor(desk, 'omar', { ip: '203.0.113.7' })
    await mia.call(HOST, 'addIpBlack', range('203.0.113.05', '203.0.113.20', 1))
    expect(() => write(desk, 'omar', 'buy!')).toThrow('block_error')
    // The leading zero of ".05" makes no other range of it: the same one typed with ".5" counts as
    // taken.
    const again = mia.call(HOST, 'addIpBlack', range('203.0.113.5', '203.0.113.20'))
    await expect(again).rejects.toMatchObject({ code: 1013 })
    // ".11" is neither end of the block but lies between 5 and 20, so it finds it; ".21" finds
    // nothing.
    expect([await addresses('0', '203.0.113.11'), await addresses('0', '.21')]).toMatchObject([[{}], []])

    desk.clock.pass(20)
    const [block] = await addresses('0')
    await mia.call(HOST, 'editIpBlack', { ...range('203.0.113.5', '203.0.113.20', 1), id: block!.id })
    // The clock stands 40 minutes after the block was made but 20 after the change. The visitor is
    // still refused, so the time runs from the change; 10 more minutes end it.
    desk.clock.pass(20)
    expect(() => write(desk, 'omar', 'buy!')).toThrow('block_error')
    desk.clock.pass(10)
    expect(write(desk, 'omar', 'hello')).toBeDefined()
    // A block that has run out moves from the current list (`islate` 0) to the late one (1) and
    // isn't deleted.
    expect([await addresses('0'), await addresses('1')]).toMatchObject([[], [{ ipsstart: '203.0.113.5' }]])
  })

  it('can be changed where a visitor was blocked with an address that nobody types', async () => {
    const { desk, mia, addresses } = await openDesk()
    const ip = '2001:db8::7'
    // The row goes straight into the table, past the checks of `addIpBlack`, so the test shows
    // what `editIpBlack` alone accepts.
    const row = { ...range(ip), expiretime: 0, createtime: 0, updateby: 0 }
    desk.office.store.run(desk.office.store.query.insertInto('blocked_ips').values(row))
    const [block] = await addresses('0')
    await mia.call(HOST, 'editIpBlack', { ...range(ip, ip, 2), reason: 'spam', id: block!.id })
    expect(await addresses('0')).toMatchObject([{ ipsstart: ip, expirekind: 2, reason: 'spam' }])
  })

  // In turn: a last number above 255, an end before its start, and a range that runs from 113 into
  // 114.
  it.each([range('203.0.113.256'), range('203.0.113.9', '203.0.113.5'), range('203.0.113.5', '203.0.114.9')])(
    'are refused outside of one segment: $ipsstart to $ipsend',
    async (block) => {
      const { mia } = await openDesk()
      await expect(mia.call(HOST, 'addIpBlack', block)).rejects.toMatchObject({ code: 1001 })
    },
  )
})

it('lists blocked visitors, who can write again once their blocks are lifted', async () => {
  const { desk, mia } = await openDesk()
  // The order matters: omar is blocked first, so with the newest first and two to a page he falls
  // to the second page, while `count` still says 3.
  for (const visitorid of ['omar', 'ana', 'ben']) {
    addVisitor(desk, visitorid)
    await mia.call('hostChat', 'addBlacklist', { visitorid, reason: 'spam', blockip: 0 })
  }
  const page = () => mia.call(HOST, 'blackListPage', { page: 1, size: 2 })
  const { list, count } = await page()
  expect([count, list.map(({ name }) => name)]).toEqual([3, ['ben', 'ana']])
  const [ids, vids] = [list.map(({ id }) => id), list.map(({ visitorid }) => visitorid)]
  await mia.call(HOST, 'batchdelBlackList', { ids, vids })
  expect(write(desk, 'ana', 'hello')).toBeDefined()
  expect(() => write(desk, 'omar', 'hello')).toThrow('block_error')
  // With ben and ana gone, omar's block has moved up to the first page.
  await mia.call(HOST, 'delBlackList', { id: (await page()).list[0]!.id })
  expect((await page()).count).toBe(0)
})

describe('the company’s own rules', () => {
  it.each<[SettingName, unknown]>([
    ['antiblockarea', ['日本', '广东省']],
    ['antiblockuseragent', ['*spider*']],
    ['antiblockurl', ['*shop.test/sale*']],
    ['antiblockchaturlenable', 1],
  ])('keep out whom %s means, also when the conversation runs already', async (name, value) => {
    const { desk } = await openDesk()
    // Omar fits each of the four rules by one of these facts or by the page visit below, while ana
    // fits none. So whichever setting is saved, he alone must be kept out. `apptype` 1 is enough
    // for the chat link rule as long as `antiblockchaturlmode` is off.
    const facts = { apptype: 1, country: '中国', province: '广东', useragent: 'Great Spider/1.0' }
    addVisitor(desk, 'omar', facts)
    addVisitor(desk, 'ana', { country: '中国', province: '浙江', useragent: 'Firefox' })
    const { sessionid, visitorid } = currentSession(desk.office, 'omar')
    const visit = { pageurl: 'https://shop.test/sale/1', pagetitle: '', pagerefer: '', searchkey: '' }
    recordFact(desk.office, 'page_visits', 0, { visitorid, sessionid, ...visit })
    // Saved after both conversations have begun, so the rule has to be read anew when somebody
    // writes.
    saveSetting(desk.office.store, name as 'antiblockarea', value as string[])
    expect([mayWrite(desk.office, 'omar', ''), mayWrite(desk.office, 'ana', '')]).toEqual([false, true])
    expect(write(desk, 'ana', 'hello')).toBeDefined()
  })

  // The pieces of a pattern may not overlap in the text. "ab*ba" needs two letters at each end and
  // "aba" has three, so it fails. "*a*b*a" finds "a" at 0 and "b" at 1, which leaves the last "a"
  // for the end. A dot stands for itself.
  it.each([
    ['*chrome*', 'Mozilla Chrome/120', true],
    ['shop.test/a', 'https://shop.test/a/', true],
    ['https://shop.test/a', 'https://shop.test/ab', false],
    ['*a*b*a', 'aba', true],
    ['ab*ba', 'aba', false],
    ['a.c', 'abc', false],
    ['*', '', true],
  ])('compare %s with %s', (pattern, text, fits) => expect(fitsPattern(pattern, text)).toBe(fits))
})
