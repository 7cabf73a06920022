/*
 * Tests the customer list and the actions on chosen customers through the operations that windows
 * call. `startCompany` builds its customers by such calls too, so the database's triggers fill
 * names, tags and the search index as they do in use. `page` asks for the list, and `ids` and
 * `found` cut its answer down to what a test compares. Lists come newest first, so all four read
 * 'null,anna,lea,omar'. Each test starts a desk of its own and leaves nothing to the next.
 */
import { describe, expect, it } from 'vitest'
import type { CustomerCondition, CustomerQuery } from '@/contract/customer'
import { accessway } from '@/contract/enums'
import { agent } from '@/cloud/conversations/chat/acts/by'
import { startDesk, type TestAgent } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'
import { keepAsCustomer } from './records'

/**
 * In minutes, as the desk's clock counts: the four customers are made at 23:30 on 2, 3, 4 and 5
 * March.
 */
const DAY = 24 * 60

/** Four customers, each a day younger: Omar and Lea are Mia's, Anna is Lena's, and the last is nobody's. */
async function startCompany(rights?: string[]) {
  const agents = { mia: rights ? { rights } : {}, lena: {} }
  // Half an hour before midnight, so the range from 2 to 3 March finds Lea only if its last day
  // counts in full.
  const desk = await startDesk({ agents, now: '2026-03-02T23:30:00' })
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  const { store } = desk.office
  // The group's id is read back, not taken to be 1: `customers-4` moved those ids past 1000000,
  // away from the tags' own.
  const pid = store.run(store.query.insertInto('customer_tag_groups').values({ name: 'g', seq: 1 })).id
  // The tags get the ids 1 and 2 in this order, which the rows below and the conditions on
  // `tagids` rely on.
  for (const name of ['vip', 'new'])
    store.run(store.query.insertInto('customer_tags').values({ name, op: '#fff', pid, seq: 1 }))
  // The last visitor's nickname is the text 'null', which the triggers store as an empty name; the
  // search for customers without a name finds that one alone.
  const known = [
    ['omar', mia.id, accessway.web, { phone: '13800138000', remark: 'Likes OAK' }, [1]],
    ['lea', mia.id, accessway.whatsapp, { address: '12 Rue Élysée' }, [1, 2]],
    [
      'anna',
      lena.id,
      accessway.web,
      { phone: '13900139000', remark: '橡木餐桌', address: 'Đống Đa, Hà Nội' },
      [],
    ],
    ['null', 0, accessway.mp, { qq: '12345' }, [2]],
  ] as const
  for (const [visitorid, owner, channel, fields, tags] of known) {
    // Lea has no `phone`; searches by number find her through the one she writes from.
    const openid = channel === accessway.whatsapp ? '447700900123' : ''
    addVisitor(desk, visitorid, { accessway: channel, openid })
    // Makes the record with its owner before Lena fills it in: an existing record keeps its owner,
    // while one that her call had to make could become hers.
    keepAsCustomer(desk.office, visitorid, agent(owner))
    const whose = { visitorid, sessionid: '' }
    await lena.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { ...fields } })
    for (const tagid of tags) await lena.call('hostChat', 'tagCustomer', { ...whose, tagid })
    desk.clock.pass(DAY)
  }
  return desk
}

/**
 * The default value is for types that don't look at it, such as 5 and 6. The cast lets tests build
 * pairs that the list must refuse.
 */
const condition = (name: CustomerCondition['name'], type: number, value: string | number = 'x') =>
  ({ name, type, value }) as CustomerCondition
const page = (agent: TestAgent, query: Partial<CustomerQuery> = {}) =>
  agent.call('hostCustormer', 'crmGetCustomers', {
    page: 1,
    size: 20,
    scope: '',
    search: '',
    ...query,
  } as never)
const ids = async (agent: TestAgent, query?: Partial<CustomerQuery>) =>
  (await page(agent, query)).customers.map(({ id }) => id)
const found = async (agent: TestAgent, query?: Partial<CustomerQuery>) =>
  (await page(agent, query)).customers.map(({ visitorid }) => visitorid).join()

/** Pages pass ids as JSON text. */
const asText = (chosen: number[]) => JSON.stringify(chosen) as never

/** 00:00 UTC of a day, as pages name it. */
const day = (text: string) => Date.parse(text)

describe('the customer list', () => {
  // Spaces go before numbers are compared: '39 0013' becomes '390013', which is in 13900139000 but
  // not in 13800138000. A single 'a' is shorter than a trigram and still has to find 'lea', where
  // it comes last. The remark with a quote and OR must be looked for as plain text, not read as
  // search syntax, or it would find Omar's oak.
  it.each<[CustomerCondition[], string]>([
    [[condition('name', 3, 'MA')], 'omar'],
    [[condition('name', 3, 'a')], 'anna,lea,omar'],
    [[condition('name', 1, 'OMAR')], 'omar'],
    [[condition('name', 1, 'oma')], ''],
    [[condition('name', 2, 'omar')], 'null,anna,lea'],
    [[condition('name', 4, 'zz')], 'null,anna,lea,omar'],
    [[condition('name', 5)], 'null'],
    [[condition('phone', 3, '0013')], 'anna,omar'],
    [[condition('phone', 1, '+86 138-0013 8000')], 'omar'],
    [[condition('phone', 2, '138 0013 8000')], 'null,anna,lea'],
    [[condition('phone', 1, '１３８００１３８０００')], 'omar'],
    [[condition('phone', 3, '39 0013')], 'anna'],
    [[condition('phone', 6)], 'anna,omar'],
    // Lea writes from hers.
    [[condition('phone', 3, '7700 900')], 'lea'],
    [[condition('phone', 1, '+44 7700 900123')], 'lea'],
    [[condition('phone', 1, '900123')], ''],
    [[condition('phone', 4, '900123')], 'null,anna,omar'],
    [[condition('remark', 3, '木餐')], 'anna'],
    [[condition('remark', 3, 'oak" OR "x')], ''],
    [[condition('address', 3, 'élysÉE')], 'lea'],
    [[condition('address', 3, 'elysee')], 'lea'],
    [[condition('address', 3, 'dong da, ha')], 'anna'],
    [[condition('address', 3, 'đa')], 'anna'],
    [[condition('accessway', 3, '100,113')], 'anna,lea,omar'],
    [[condition('accessway', 4, '100')], 'null,lea'],
    [[condition('tagids', 3, '1,2')], 'null,lea,omar'],
    [[condition('tagids', 4, '2')], 'anna,omar'],
    [[condition('createtime', 9, `${day('2026-03-02')}~${day('2026-03-03')}`)], 'lea,omar'],
    [[condition('createtime', 7, day('2026-03-03'))], 'null,anna'],
    [[condition('createtime', 8, day('2026-03-03'))], 'omar'],
    [[condition('phone', 3, '138'), condition('accessway', 3, '100'), condition('tagids', 3, '1')], 'omar'],
  ])('finds by %j', async (search, expected) => {
    const mia = (await startCompany()).as('mia')
    expect(await found(mia, { search })).toBe(expected)
    // An empty expectation splits into one empty text, which the filter drops, so it counts as 0
    // and not 1.
    expect((await page(mia, { search })).count).toBe(expected.split(',').filter(Boolean).length)
  })

  it.each(['0571-88886666', '0571 88886666', '010-65529988'])(
    'finds the fixed line %s by the digits that a caller shows',
    async (phone) => {
      const mia = (await startCompany()).as('mia')
      await mia.call('hostChat', 'saveCustomerInfo', { visitorid: 'null', sessionid: '', fields: { phone } })
      // Each sample has one separator, so a single replacement leaves bare digits: '0571-88886666'
      // becomes '057188886666'.
      expect(await found(mia, { search: [condition('phone', 1, phone.replace(/\D/, ''))] })).toBe('null')
    },
  )

  // The leading 0 at home stands for the country code abroad: 0912345678 and +84912345678 are one
  // number, whichever of them is stored.
  it.each([
    ['+84912345678', '0912 345 678'],
    ['0912345678', '+84 912 345 678'],
    ['+33612345678', '06 12 34 56 78'],
  ])('finds %s by %s, as people at home and abroad write it', async (phone, typed) => {
    const mia = (await startCompany()).as('mia')
    await mia.call('hostChat', 'saveCustomerInfo', { visitorid: 'null', sessionid: '', fields: { phone } })
    for (const type of [1, 3] as const)
      expect(await found(mia, { search: [condition('phone', type, typed)] })).toBe('null')
  })

  // A range without its second day, a type that the field doesn't take, and a tag that is no
  // number: each must fail rather than answer an empty list.
  it.each<CustomerCondition>([
    condition('createtime', 9, '1'),
    condition('owneroid', 1, '1'),
    condition('tagids', 3, 'a'),
    condition('name', 7, 'x'),
  ])('refuses %j', async (one) => {
    const mia = (await startCompany()).as('mia')
    await expect(page(mia, { search: [one] })).rejects.toMatchObject({ code: 1001 })
  })

  // Mia owns two, the pool holds one and Lena has one, so the totals 4, 3 and 2 tell which of
  // these parts the rights open.
  it.each([
    [['k13', 'k14'], 'null,anna,lea,omar', 'null', { all: 4, public: 1, owner: 2 }],
    [['k13', 'k15'], 'null,lea,omar', 'null', { all: 3, public: 1, owner: 2 }],
    [['k13'], 'lea,omar', '', { all: 2, public: 0, owner: 2 }],
  ])('shows who holds %j their part of it, and nobody else’s record', async (rights, all, pool, counts) => {
    const mia = (await startCompany(rights)).as('mia')
    expect(await found(mia)).toBe(all)
    expect(await found(mia, { scope: '0' })).toBe(pool)
    expect(await found(mia, { scope: '1' })).toBe('lea,omar')
    expect(await found(mia, { search: [condition('owneroid', 3, mia.id)] })).toBe('lea,omar')
    expect(await page(mia)).toMatchObject(counts)
    const anna = mia.call('hostCustormer', 'crmGetSingleCustomer', { visitorid: 'anna' })
    // The expected list decides here too: whoever isn't in it can't be opened by `visitorid`
    // either.
    if (all.includes('anna'))
      await expect(anna).resolves.toMatchObject({ customer: { phone: '13900139000' } })
    else await expect(anna).rejects.toMatchObject({ code: 1011 })
    const talk = mia.call('hostMain', 'loadHistorySessions', 'anna')
    if (!all.includes('anna')) await expect(talk).rejects.toMatchObject({ code: 1013 })
  })

  it('answers the last page there is when the asked one lies beyond it', async () => {
    const mia = (await startCompany()).as('mia')
    // Four customers at three to a page make two pages, so page 9 becomes page 2 with the one left
    // over.
    const { page: shown, customers } = await page(mia, { page: 9, size: 3 })
    expect([shown, customers.length]).toEqual([2, 1])
  })
})

describe('chosen customers', () => {
  it('are claimed from the pool alone, moved there, and deleted with name and tags', async () => {
    const desk = await startCompany()
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    const change = (type: 1 | 2, chosen: number[]) =>
      mia.call('hostCustormer', 'crmBatchUpdateOwneroid', { ids: asText(chosen), type })
    const all = await ids(mia)
    const [anna] = await ids(mia, { search: [condition('name', 1, 'anna')] })
    // Whom a colleague has stays theirs, and the answer tells.
    await expect(change(2, all)).rejects.toMatchObject({ code: 1017, details: { failed: [anna] } })
    // One refused customer doesn't undo the rest: the one from the pool is Mia's now.
    expect(await found(mia, { scope: '1' })).toBe('null,lea,omar')
    // Lea and Omar were Mia's already, so the notice names only the customer whose owner changed.
    expect(lena.last('JSMain.customersChanged')).toEqual([['null']])
    await change(1, all)
    expect(await page(mia)).toMatchObject({ all: 4, public: 4, owner: 0 })

    await mia.call('hostChat', 'saveCustomerInfo', {
      visitorid: 'omar',
      sessionid: '',
      fields: { name: 'O.' },
    })
    // The list is newest first, so leaving out its first id spares 'null' and deletes the other
    // three.
    expect(await mia.call('hostCustormer', 'crmDel', { ids: asText(all.slice(1)) })).toBe(true)
    expect(await found(mia)).toBe('null')
    const { store } = desk.office
    const left = store.first(store.query.selectFrom('visitors').selectAll().where('visitorid', '=', 'omar'))
    expect(left).toMatchObject({ nickname: 'omar', remark: '', tagids: '' })
    // Nothing of them is found any more when they come back.
    await mia.call('hostChat', 'saveCustomerInfo', {
      visitorid: 'omar',
      sessionid: '',
      fields: { qq: '54321' },
    })
    // Omar's new record has no phone, so a hit could only come from an index entry that outlived
    // the old one.
    expect(await found(mia, { search: [condition('phone', 3, '138')] })).toBe('')
  })

  it('don’t come back with a field that was open when they were deleted', async () => {
    const desk = await startDesk()
    await openWindows(desk)
    addVisitor(desk, 'omar')
    write(desk, 'omar', 'hello')
    const mia = desk.as('mia')
    const save = (remark: string, customerid?: string) =>
      mia.call('hostCustormer', 'saveCRMInfo', {
        visitorid: 'omar',
        sessionid: '',
        customerid,
        fields: { remark },
      })
    const record = async () =>
      (await mia.call('hostChat', 'getCRMInfo', 'omar')) as { id?: number; remark?: string }
    await save('A regular')
    const { id } = await record()
    await mia.call('hostCustormer', 'crmDel', { ids: asText([id!]) })
    // With the record gone its id is undefined, which can't equal the id that the window still
    // holds, so `saveCustomer` refuses. Without that id the save would make a new customer, as the
    // last one here does.
    await expect(save('Asks for Anna', String(id))).rejects.toMatchObject({ code: 1011 })
    expect((await record()).id).toBeUndefined()
    await save('Back again')
    expect(await record()).toMatchObject({ remark: 'Back again' })
  })

  it('stay as they are where the agent has nothing to do with them', async () => {
    const desk = await startCompany(['k13', 'k17'])
    // Lena looks up the id, since Mia's own list doesn't show Anna with these rights.
    const [anna] = await ids(desk.as('lena'), { search: [condition('name', 1, 'anna')] })
    for (const act of [
      desk.as('mia').call('hostCustormer', 'crmBatchUpdateOwneroid', { ids: asText([anna!]), type: 1 }),
      desk.as('mia').call('hostCustormer', 'crmDel', { ids: asText([anna!]) }),
    ])
      await expect(act).rejects.toMatchObject({ code: 1017 })
  })
})
