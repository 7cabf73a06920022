/*
 * Runs work orders through the operations that agents call, each test in an office of its own from
 * startOffice. Its helpers add, change, find and reply act under an agent's name, while desk.as
 * gives that agent's pushes and direct calls. Rows are set by SQL where a test needs a state
 * directly, and times depend on desk.clock, which tests move by hand. The tests follow an order
 * from its making through assignment, replies and resolving, and check along the way who may see
 * it, who is told and what is refused.
 */
import { expect, it, vi } from 'vitest'
import { accessway, visitorStatus } from '@/contract/enums'
import type { OrderScope } from '@/contract/workOrders'
import type { NewWorkOrder, WorkOrderCondition } from '@/contract/workOrderRequests'
import { deskOf } from '@/cloud/company/agents/signIn'
import { saveSetting } from '@/cloud/ground/settings/records'
import { listen } from '@/cloud/testing/openChat'
import { rowsOf } from '@/cloud/testing/rowsOf'
import { addVisitor, write } from '@/cloud/testing/visitors'
import { got, startOffice } from '@/cloud/testing/startOffice'

it('leads a promise from the first agent to the last, told to everybody whom it concerns', async () => {
  const { desk, id, add, change, find, said, reply } = await startOffice({ agents: ['mia', 'lena'] })
  const [mia, lena] = [desk.as('mia'), desk.as('lena')]
  addVisitor(desk, 'omar', { accessway: accessway.line })
  write(desk, 'omar', 'The leg is broken')
  // Without a last agent on the session, nobody is put down for the order, which is expected in
  // state 0 below.
  desk.office.store.statement('UPDATE sessions SET lastchatoid = 0').run()
  const order = await add('mia', { visitorid: 'omar' })
  expect(lena.last('JSWorkOrder.orderChanged')).toMatchObject([
    { id: order, state: 0, accessway: accessway.line },
  ])

  await change('lena', { id: order, assignedoid: lena.id, assignedgid: 1, state: 1, oldstate: 0 })
  // Sent with the same oldstate as lena's change just before. The order is in state 1 by now, so
  // the later of the two is refused with 1019 instead of taking it from her.
  const late = change('mia', { id: order, assignedoid: mia.id, assignedgid: 1, state: 1, oldstate: 0 })
  await expect(late).rejects.toMatchObject({ code: 1019 })
  // The count goes up for the agent who took the order and stays 0 for the one who came late.
  expect([mia, lena].map((agent) => agent.last('JSMain.noticeUpdate'))).toEqual([
    [{ wocount: 0 }],
    [{ wocount: 1 }],
  ])

  await change('mia', { id: order, reminder: 1 })
  // An internal note, marked by replytype 1: it moves the order on to state 2 and clears the
  // reminder, but omar gets only the reply after it.
  await reply('lena', order, 'Ask for a photo', { replytype: 1 })
  expect((await find('lena', 2)).workorders).toMatchObject([{ id: order, state: 2, reminder: 0 }])
  // The customer gets the break as a new line, while the stream of the order keeps the markup, as
  // the list further down shows.
  await reply('lena', order, 'Send a photo,<br>please')
  expect(got(desk, 'omar')).toEqual(['Send a photo,\nplease'])
  // What the customer writes in the chat is added to the order as well, as msgtype 0 with senderid
  // 0.
  write(desk, 'omar', 'Here it is')
  expect(mia.last('JSWorkOrder.messageAdded')).toMatchObject([{ workorderid: order, msgtype: 0 }])
  // No handler is named here, and lena, who makes the change, is put down as the handler.
  await change('lena', { id: order, handleroid: 0, handlergid: 0, state: 3 })
  await change('mia', { id: order, state: 1 })
  // The stream holds log entries (2), answers (1) and the customer's words (0) in the order they
  // came. The reopening just before adds no entry to this list.
  expect(await said('mia', order)).toEqual([
    { msgtype: 2, senderid: id('lena'), acttype: 2, assignedoid: id('lena') },
    { msgtype: 2, senderid: id('mia'), acttype: 6 },
    { msgtype: 1, senderid: id('lena'), contenttype: 0, content: 'Ask for a photo', replytype: 1 },
    { msgtype: 1, senderid: id('lena'), contenttype: 0, content: 'Send a photo,<br>please' },
    { msgtype: 0, senderid: 0, contenttype: 0, content: 'Here it is' },
    { msgtype: 2, senderid: id('lena'), acttype: 9, handleroid: id('lena') },
  ])
  // Opening the order again puts it back to state 1 but keeps who handled it.
  expect((await find('lena')).workorders).toMatchObject([{ state: 1, handleroid: id('lena') }])
})

it('makes no order without what the template requires by now', async () => {
  const { desk, store, add } = await startOffice()
  // Fields are required unless told otherwise, so only "more" below may be left out.
  const field = (name: string, required = 1) => ({
    name,
    label: name,
    type: 0,
    kind: 0,
    required,
    values: '',
  })
  const names = ['tmplateid', 'description', 'priority', 'ccids', 'attachment', 'orderno']
  const fields = JSON.stringify([...names.map((name) => field(name)), field('more', 0)])
  // There is no condition on the update, so whichever template the order is made from has these
  // fields.
  store.run(store.query.updateTable('work_order_templates').set({ fields }))
  // JSON.stringify leaves out a value that is undefined, so extra() names the field but gives
  // nothing for it.
  const extra = (value?: string) => JSON.stringify([{ name: 'orderno', label: 'No.', type: 0, value }])
  const attachment = JSON.stringify([{ name: 'a.png', url: 'https://a.example/a.png', size: '1' }])
  const whole = { ccids: String(desk.as('mia').id), attachment, extra: extra('CB-1') }
  // Each round spoils one part of a request that is otherwise whole: no copies, an empty list of
  // files, no extra fields at all, or the field without a value. The refusal carries the
  // template's present fields.
  for (const lacking of [{ ccids: '' }, { attachment: '[]' }, { extra: '' }, { extra: extra() }])
    await expect(add('mia', { ...whole, ...lacking }), JSON.stringify(lacking)).rejects.toMatchObject({
      details: { description: 'form outdated', fields },
    })
  // Passes although "more" is missing, as that field is not required.
  await add('mia', whole)
})

it('makes one order for a customer and one escalation within the times of the rules', async () => {
  const { desk, store, add, change, find } = await startOffice()
  const refused = { details: { description: '1016' } }
  addVisitor(desk, 'omar')
  const order = await add('mia', { visitorid: 'omar' })
  // Set after the first order was made: from here a second order for the same customer within 24
  // hours is refused.
  saveSetting(store, 'worepeat', { allow: 0, hours: 24 })
  const { tmplateid } = store.statement('SELECT tmplateid FROM work_orders').get() as { tmplateid: number }
  // Calls the operation directly with a request written out in full. newOrder is declared below
  // it, which works because again runs only later.
  const again = () =>
    desk.as('mia').call('hostChat', 'addWorkOrder', { ...newOrder, tmplateid, visitorid: 'omar' })
  const newOrder = { description: 'x', extra: '[]', attachment: '', ccids: '', followids: '' } as const
  await expect(again()).rejects.toMatchObject(refused)
  // The clock passes in minutes, so this is exactly the 24 hours of the rule, and the order is let
  // through at that very moment.
  desk.clock.pass(24 * 60)
  await again()

  // Two reminders in a row both pass, as no rule for them has been saved yet.
  await change('mia', { id: order, reminder: 1 })
  await change('mia', { id: order, reminder: 1 })
  saveSetting(store, 'woreminder', { allow: 1, minutes: 10 })
  desk.clock.pass(9)
  // Refused 9 minutes after the last reminder where the rule asks for 10. One minute later it
  // passes, so the refused attempt does not start the wait anew.
  await expect(change('mia', { id: order, reminder: 1 })).rejects.toMatchObject(refused)
  desk.clock.pass(1)
  await change('mia', { id: order, reminder: 1 })
  await change('mia', { id: order, assignedoid: desk.as('mia').id, assignedgid: 1, state: 1 })
  await change('mia', { id: order, handleroid: 0, handlergid: 0, state: 3 })
  // Resolving the order also clears the reminder that was still standing. It is looked up by id
  // because the second order is in the list too.
  expect((await find('mia')).workorders.find((one) => one.id === order)).toMatchObject({
    state: 3,
    reminder: 0,
  })
})

it('joins whom two agents add to the copies and leave out of them at once', async () => {
  const { add, change, find } = await startOffice()
  const order = await add('mia', { ccids: '1,2' })
  // With oldccids given, only the difference counts: from 1,2 to 1,2,3 adds 3.
  await change('mia', { id: order, ccids: '1,2,3', oldccids: '1,2' })
  // This agent still started from 1,2, so the change means without 1 and with 4. Applied to 1,2,3
  // it gives 2,3,4, and the 3 added meanwhile survives.
  await change('mia', { id: order, ccids: '2,4', oldccids: '1,2' })
  const copied = async () => (await find('mia')).workorders.find(({ id }) => id === order)!.ccids
  expect(await copied()).toBe('2,3,4')
  // Without oldccids there is nothing to compare with, and the list is replaced as a whole.
  await change('mia', { id: order, ccids: '4' })
  expect(await copied()).toBe('4')
})

it('gives a new order to whoever was chosen, who knows the customer, or whose turn it is', async () => {
  const { desk, store, id, add, find } = await startOffice({
    groups: ['service', 'chat'],
    agents: { mia: {}, lena: {}, noor: {}, ravi: { rights: ['k1'], groups: [1] } },
  })
  // Makes an order as mia and gives back its state and agent: 1 with an id for one that was given
  // to somebody, 0 and 0 for one that waits to be taken.
  const whose = async (given: Partial<NewWorkOrder>) => {
    const order = await add('mia', given)
    const { state, assignedoid } = (await find('mia')).workorders.find((one) => one.id === order)!
    return [state, assignedoid]
  }
  // One customer belongs to lena, who can take work orders, and one to ravi, whose rights do not
  // let him.
  for (const owner of ['lena', 'ravi']) {
    addVisitor(desk, `of ${owner}`)
    const insert = 'INSERT INTO customers (visitorid, owneroid, createtime) VALUES (?, ?, 0)'
    store.statement(insert).run(`of ${owner}`, id(owner))
  }
  expect(await whose({ state: 1, assignedoid: id('noor'), assignedgid: 1 })).toEqual([1, id('noor')])
  // State 1 is asked for with neither agent nor group, so the order falls back to state 0.
  expect(await whose({ state: 1, assignedoid: 0, assignedgid: 0 })).toEqual([0, 0])
  // In a group in which nobody can see to it, it would stand on nobody's list.
  expect(await whose({ state: 1, assignedoid: 0, assignedgid: 2 })).toEqual([0, 0])
  // An unknown agent, an unknown group and an agent who may not open work orders are refused, not
  // quietly replaced.
  for (const unable of [{ assignedoid: 999 }, { assignedgid: 999 }, { assignedoid: id('ravi') }])
    await expect(whose(unable)).rejects.toThrow()
  expect(await whose({ visitorid: 'of lena' })).toEqual([1, id('lena')])
  // Who may not open work orders gets none.
  expect(await whose({ visitorid: 'of ravi' })).toEqual([0, 0])
  // ravi stands in the middle of the turn to show that he is passed over: noor, then mia, then
  // round again to noor.
  const oids = [id('noor'), id('ravi'), id('mia')].map(String)
  store.statement('UPDATE work_order_templates SET settings = ?').run(JSON.stringify({ mode: '1', oids }))
  expect([await whose({}), await whose({}), await whose({})]).toEqual([
    [1, id('noor')],
    [1, id('mia')],
    [1, id('noor')],
  ])
})

it('shows each scope, and those without the right to all only what concerns them', async () => {
  // Group indexes count from 0, so mia and noor belong to "b" and lena to "a".
  const few = { rights: ['k18'], groups: [1] }
  const { desk, store, id, add, change, find, said } = await startOffice({
    agents: {
      boss: {},
      mia: few,
      lena: { rights: ['k18'], groups: [0] },
      noor: few,
      ravi: { rights: ['k8'] },
    },
    groups: ['a', 'b'],
  })
  const group = store.statement("SELECT id FROM agent_groups WHERE name = 'b'").pluck().get() as number
  const free = await add('boss')
  const own = await add('mia', { assignedoid: id('boss'), assignedgid: 1, state: 1 })
  const groups = await add('boss', { assignedoid: 0, assignedgid: group, state: 1 })
  // mia is second in the copies, so the whole list has to be searched, not just its start.
  const copied = await add('boss', { assignedoid: id('boss'), state: 1, ccids: `12,${id('mia')}` })
  // The id in the copies begins with mia's but is another: were hers 2, this would read 21.
  // Matching a part of the text would wrongly show her the order.
  const others = await add('boss', { assignedoid: id('boss'), state: 1, ccids: `${id('mia')}1` })
  // mia names lena as a follower too, but only her own following is kept. lena's list below
  // therefore does not contain this order.
  await change('mia', { id: groups, followids: `${id('lena')},${id('mia')}` })
  const ids = async (name: string, scope?: OrderScope) =>
    (await find(name, scope)).workorders.map((order) => order.id)

  // Newest first. boss sees all five, mia all but the one that merely resembles hers, and lena
  // just the one that nobody has taken.
  expect(await ids('boss')).toEqual([others, copied, groups, own, free])
  expect(await ids('mia')).toEqual([copied, groups, own, free])
  expect(await ids('lena')).toEqual([free])
  // The scopes in turn: to be taken, on mia's own list through her group, copied to her, made by
  // her, and followed by her.
  expect(await Promise.all(([1, 2, 3, 4, 6] as const).map((scope) => ids('mia', scope)))).toEqual([
    [free],
    [groups],
    [copied],
    [own],
    [groups],
  ])
  // Following is each agent's own, whatever the request says of others.
  expect((await find('boss')).workorders[2]).toMatchObject({ followids: String(id('mia')) })
  expect(desk.as('mia').last('JSMain.noticeUpdate')).toEqual([{ wocount: 1 }])
  // Reading the stream and changing the order are both refused with 1013 for an order outside her
  // view.
  await expect(said('mia', others)).rejects.toMatchObject({ code: 1013 })
  await expect(change('mia', { id: others, priority: 3 })).rejects.toMatchObject({ code: 1013 })

  const batch = desk
    .as('mia')
    .call('hostWorkOrder', 'updateWorkOrderProcessed', { ids: JSON.stringify([free, others, own]) as never })
  // The call fails and names just the order she may not see. The other two are resolved all the
  // same, as scope 5 shows next.
  await expect(batch).rejects.toMatchObject({ code: 1013, details: { failed: [others] } })
  expect(await ids('mia', 5)).toEqual([own, free])
  // Resolved by a colleague, who alone sees it: nothing is left to do.
  await change('boss', { id: others, handleroid: 0, handlergid: 0, state: 3 })
  // The same order no longer makes the batch fail, since it has been resolved already.
  await desk
    .as('mia')
    .call('hostWorkOrder', 'updateWorkOrderProcessed', { ids: JSON.stringify([others]) as never })
  // Nobody had it: who opens it again finds it among those to be taken.
  await change('boss', { id: String(free), state: '1' })
  expect(await ids('boss', 1)).toEqual([free])
  // Who had it has left since, or can't open it any more: it falls to the group.
  for (const lost of ['deleted = 1', "roleid = (SELECT id FROM roles WHERE permissions = 'k8')"]) {
    // Gives the order to mia and resolves it, so that she is lost to it while it is closed. Only
    // the reopening has to notice that she can't take it back.
    await change('boss', { id: groups, assignedoid: id('mia'), assignedgid: 0, state: 1 })
    await change('boss', { id: groups, handleroid: 0, handlergid: 0, state: 3 })
    // The second round moves her to the role with k8 alone, which ravi has. He is in the office
    // for that role.
    store.statement(`UPDATE agents SET ${lost} WHERE id = ?`).run(id('mia'))
    await change('boss', { id: groups, state: 1 })
    const reopened = (await find('boss')).workorders.find((order) => order.id === groups)
    expect(reopened).toMatchObject({ assignedoid: 0, assignedgid: group, state: 1 })
    // Brings her back for the next round, which has to assign the order to her again.
    store.statement(`UPDATE agents SET deleted = 0 WHERE id = ?`).run(id('mia'))
  }
})

it('opens customers with their orders alone, but no customer by making one', async () => {
  const { desk, id, add, change } = await startOffice({
    agents: { boss: {}, mia: { rights: ['k18', 'k8'] }, lena: { rights: ['k18', 'k15'] } },
  })
  const { store } = desk.office
  const fields = { phone: '13800138000' }
  // One customer of somebody else, one without an owner and one of mia's own. "stranger" is a
  // visitor for whom no customer is saved.
  const owners = { omar: id('boss'), pool: 0, own: id('mia') }
  addVisitor(desk, 'stranger')
  for (const [visitorid, owner] of Object.entries(owners)) {
    addVisitor(desk, visitorid)
    // Saving the fields creates the customer; the owner is then set directly in the table.
    await desk.as('boss').call('hostCustormer', 'saveCRMInfo', { visitorid, sessionid: '', fields })
    store.statement('UPDATE customers SET owneroid = ? WHERE visitorid = ?').run(owner, visitorid)
  }
  // Searches for a part of the phone number that all three share, so differences come from rights
  // alone. Sorted, as the order of the results doesn't matter here.
  const offered = async (name: string) => {
    const query = { page: 1, size: 20, content: '1380013' }
    const { customers, count } = await desk.as(name).call('hostWorkOrder', 'workOrderGetCustomers', query)
    expect(count).toBe(customers.length)
    return customers.map(({ visitorid }) => visitorid).toSorted()
  }
  // boss finds all three, mia only her own, and lena, who has k15 instead of k8, only the one
  // without an owner.
  expect([await offered('boss'), await offered('mia'), await offered('lena')]).toEqual([
    ['omar', 'own', 'pool'],
    ['own'],
    ['pool'],
  ])
  const free = await add('mia', { visitorid: 'own' })
  // Neither a new order nor linking an existing one gets mia to a customer she could not open
  // anyway.
  for (const visitorid of ['omar', 'pool', 'stranger']) {
    await expect(add('mia', { visitorid })).rejects.toMatchObject({ code: 1013 })
    await expect(change('mia', { id: free, visitorid })).rejects.toMatchObject({ code: 1013 })
  }
  await add('lena', { visitorid: 'pool' })
  // Another customer is linked by now.
  await expect(change('boss', { id: free, visitorid: 'omar' })).rejects.toMatchObject({ code: 1019 })

  // The customer is closed to mia until boss gives her an order for him; the order alone then
  // opens it.
  const open = () => desk.as('mia').call('hostWorkOrder', 'crmGetSingleCustomer', { visitorid: 'omar' })
  await expect(open()).rejects.toMatchObject({ code: 1013 })
  await add('boss', { visitorid: 'omar', assignedoid: id('mia'), state: 1 })
  expect(await open()).toMatchObject({ customer: fields })
})

it('takes orders from who may not open them any more', async () => {
  const { desk, id, add, change, find } = await startOffice({
    groups: ['service', 'abroad'],
    agents: { boss: {}, mia: {}, lena: { rights: ['k18'], groups: [0] }, noor: { groups: [1] } },
  })
  const order = await add('boss', { assignedoid: id('lena'), assignedgid: 1, state: 1 })
  // Rights belong to the role, so lena loses hers when her role is changed, without a change to
  // herself.
  const role = desk.office.store.statement('SELECT roleid FROM agents WHERE id = ?').pluck().get(id('lena'))
  await desk.as('boss').call('hostRoles', 'roleUpdateRole', { id: role as number, permission: 'k1' })
  // The agents are listed as they were created, so the third entry, now 0, is lena.
  expect(desk.as('mia').last('JSMain.updateJSConfig')).toMatchObject([
    { OperatorList: [{ takesorders: 1 }, { takesorders: 1 }, { takesorders: 0 }, { takesorders: 1 }] },
  ])
  // The order keeps state 1 without an agent: it is left to the group, where others can take it.
  expect((await find('boss')).workorders).toMatchObject([{ id: order, assignedoid: 0, state: 1 }])

  // Nobody is left in the group who would see to it.
  const [done] = [
    await add('boss', { assignedgid: 2 }),
    await add('boss', { assignedoid: id('noor'), assignedgid: 2 }),
  ]
  // Only the first of the two is resolved, so noor's deletion meets one closed order and one open
  // one.
  await change('boss', { id: done, handleroid: 0, handlergid: 0, state: 3 })
  await desk.as('boss').call('hostOperators', 'oprsDelOperator', { id: id('noor') })
  // The resolved order is freed when it is opened again, the other was freed by the deletion. Both
  // end in state 0 with neither agent nor group.
  await change('boss', { id: done, state: 1 })
  const free = { assignedoid: 0, assignedgid: 0, state: 0 }
  expect((await find('mia', 1)).workorders).toMatchObject([free, free])
})

it('tells whoever loses sight of an order who has it now, and nothing else of it', async () => {
  const few = { rights: ['k18'] }
  const { desk, id, add, change } = await startOffice({
    agents: { boss: {}, mia: few, lena: few, noor: few },
  })
  const order = await add('boss')
  const own = await add('mia')
  for (const taken of [order, own])
    await change('lena', { id: taken, assignedoid: id('lena'), assignedgid: 1, state: 1, oldstate: 0 })
  // Gathers what every orderLost push to this agent carried, so an unexpected one makes the
  // comparison fail as well.
  const lost = (name: string) =>
    desk
      .as(name)
      .pushes.flatMap(([entry, lostOrder]) => (entry === 'JSWorkOrder.orderLost' ? [lostOrder] : []))
  const holder = { id: order, assignedoid: id('lena'), assignedgid: 1, handleroid: 0 }
  // mia loses only the order that boss made, since she still sees her own. noor loses both, and
  // toEqual makes sure that nothing beyond these four fields is told.
  expect(lost('mia')).toEqual([holder])
  expect(lost('noor')).toEqual([holder, { ...holder, id: own }])
  expect([lost('boss'), lost('lena')]).toEqual([[], []])
  await change('boss', { id: order, assignedoid: id('noor'), assignedgid: 1, state: 1 })
  // lena had the order and is told of its new holder once it is passed on.
  expect(lost('lena')).toEqual([{ ...holder, assignedoid: id('noor') }])
})

it('finds orders by each condition of a saved filter', async () => {
  const { desk, id, add, change, find } = await startOffice({ agents: ['mia', 'lena'] })
  // A condition carries a day as midnight UTC, while the clock and the expiry below are set in
  // local time.
  const day = (date: string) => Date.parse(`${date}T00:00:00Z`)
  // The two orders stand at the edges of their days, one at the first second and the other at the
  // last second of the next day, so a comparison that is off at either end shows.
  desk.clock.time = new Date('2026-03-02T00:00:00')
  const first = await add('mia', { priority: '3', assignedoid: id('mia'), state: 1 })
  desk.clock.time = new Date('2026-03-03T23:59:59')
  const second = await add('mia', {
    ccids: `${id('mia')}`,
    expiretime: new Date('2026-03-04T12:00').getTime(),
  })
  // The list is newest first, so this is the number of the second order.
  const { orderno } = (await find('mia')).workorders[0]!
  // Gives the second order an updatetime; the first is never changed after it was made.
  await change('mia', { id: second, priority: 1 })

  // Types 3 and 4 are opposites: one of the values, or none of them. 7 is after the day and 8
  // before it, both without the day itself, and 9 takes in both ends. An order without an expiry
  // is not found as expiring before a day, so that case is empty.
  const cases: [name: string, type: number, value: string | number, found: number[]][] = [
    ['orderno', 1, orderno, [second]],
    ['orderno', 2, orderno, [first]],
    ['state', 3, '0,2', [second]],
    ['priority', 4, '1,2', [first]],
    ['assignedoid', 3, `${id('mia')},${id('lena')}`, [first]],
    ['assignedoid', 4, String(id('mia')), [second]],
    ['ccids', 3, String(id('mia')), [second]],
    ['ccids', 4, String(id('mia')), [first]],
    ['createtime', 9, `${day('2026-03-03')}~${day('2026-03-03')}`, [second]],
    ['createtime', 7, day('2026-03-02'), [second]],
    ['createtime', 8, day('2026-03-03'), [first]],
    ['updatetime', 8, day('2026-03-09'), [second]],
    ['expiretime', 8, day('2026-03-04'), []],
    ['expiretime', 9, `${day('2026-03-01')}~${day('2026-03-04')}`, [second]],
  ]
  for (const [name, type, value, found] of cases) {
    // The count has to agree with the orders found, not with all there are.
    const { workorders, count } = await find('mia', 7, [{ name, type, value } as WorkOrderCondition])
    expect([workorders.map((order) => order.id), count], `${name} ${type}`).toEqual([found, found.length])
  }
})

it('links customers who are found by their texts, or entered by hand', async () => {
  const { desk, add, change, find } = await startOffice()
  const { call } = desk.as('mia')
  const search = async (content: string) =>
    (await call('hostWorkOrder', 'workOrderGetCustomers', { page: 1, size: 20, content })).customers
  const omar = { visitorid: '17abc', name: 'Omar 100%', phone: '0571-87654321', owneroid: desk.as('mia').id }
  const more = { remark: 'door 5', sex: 0, accountid: 100001, field1: '' }
  await call('hostWorkOrder', 'crmAddCustomer', { ...omar, ...more })
  // Found in the name whatever the case, inside the phone number, in the remark, and by a percent
  // sign taken literally.
  for (const word of ['omar', '8765', 'door', '0%']) expect(await search(word), word).toMatchObject([omar])
  // As a wildcard this would match everyone. Taken literally it finds nobody, since no text has
  // two percent signs in a row.
  expect(await search('%%')).toEqual([])
  // A visitorid that already has a customer is refused.
  await expect(call('hostWorkOrder', 'crmAddCustomer', omar)).rejects.toMatchObject({ code: 1011 })
  const abroad = { ...omar, visitorid: '17abd', name: 'Ines', phone: '+447700900999' }
  await call('hostWorkOrder', 'crmAddCustomer', abroad)
  // Spaces, dashes and the leading 00 don't count: 0044 7700-900 is looked for as 447700900, which
  // the stored number contains.
  for (const word of ['Ines', '0044 7700-900']) expect(await search(word), word).toMatchObject([abroad])
  // No phone number is saved for this customer; the match comes from the openid of the channel.
  addVisitor(desk, 'lea', { accessway: accessway.whatsapp, openid: '447700900123' })
  await call('hostCustormer', 'saveCRMInfo', { visitorid: 'lea', sessionid: '', fields: { remark: 'x' } })
  expect(await search('+44 7700 900123')).toMatchObject([{ visitorid: 'lea' }])

  const order = await add('mia')
  await change('mia', { id: order, visitorid: omar.visitorid })
  expect((await find('mia')).workorders).toMatchObject([{ visitorid: omar.visitorid }])
  await expect(add('mia', { visitorid: 'nobody' })).rejects.toMatchObject({ code: 1011 })

  addVisitor(desk, 'eve', { nickname: 'Eve' })
  // A visitor without a customer is not offered. Making an order for her creates one, and she is
  // found afterwards.
  expect(await search('Eve')).toEqual([])
  await add('mia', { visitorid: 'eve' })
  expect(await search('Eve')).toMatchObject([{ visitorid: 'eve' }])
})

it('writes a view into a workbook that is served once, with texts that stay texts', async () => {
  const { desk, store, add } = await startOffice()
  // The description looks like a formula and has to arrive as plain text. The fields cover a value
  // that contains a comma and rich text with entities and paragraphs.
  await add('mia', {
    description: '=1+1',
    extra: JSON.stringify([
      { name: 'f', label: 'Size', type: 4, value: 'L,XL' },
      { name: 'g', label: 'Note', type: 2, value: '<p>&lt; 3 &amp; R&reg;</p><p>Oak</p>' },
    ]),
  })
  // Its group has been deleted since.
  const assignedgid = store.run(store.query.insertInto('agent_groups').values({ name: 'East' })).id
  store.run(store.query.updateTable('work_orders').set({ assignedoid: 0, assignedgid }))
  store.run(store.query.deleteFrom('agent_groups').where('id', '=', assignedgid))
  // Hides the imported write within this test. It calls the export as mia and gets the address of
  // the workbook.
  const write = (scope: number) =>
    desk.operations.call(deskOf(desk.office, desk.as('mia').sid), 'hostSelf', 'exportWorkOrders', [
      { scope, search: [] },
      'en',
    ]) as Promise<string>
  // Nothing is copied to mia, so there is no order to write and the export is refused.
  await expect(write(3)).rejects.toMatchObject({
    code: 1017,
  })
  const address = await listen(desk)
  const { pathname } = new URL(await write(0))
  // The first row holds the titles and is skipped.
  const [, row] = await rowsOf(new Uint8Array(await (await fetch(new URL(pathname, address))).arrayBuffer()))
  // Looks for these cells anywhere in the row, leaving out times and the order number. East is
  // found although its group was deleted.
  expect(row).toEqual(
    expect.arrayContaining(['=1+1', 'Unassigned', 'Low', 'East', 'mia', 'Size: L,XL\nNote: < 3 & R®\nOak']),
  )
  // The first download used the address up.
  expect((await fetch(new URL(pathname, address))).status).toBe(404)
})

it('tells whoever sees the open order of a customer which agent serves them by now', async () => {
  const { desk, id, add } = await startOffice({ agents: ['mia', 'lena'] })
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  await desk.as('mia').call('hostChat', 'closeChat', 'omar')
  await add('mia', { visitorid: 'omar' })
  // The latest push about who serves the customer, undefined until there is one.
  const served = () => desk.as('mia').last('JSWorkOrder.customerServed')?.[0]
  await desk.as('lena').call('hostChat', 'inviteChat', 'omar')
  // Waited for, as the push may arrive after the call has been answered.
  await vi.waitFor(() => expect(served()).toMatchObject({ visitorid: 'omar', currentoperatorid: id('lena') }))
  await desk.as('lena').call('hostChat', 'closeChat', 'omar')
  await vi.waitFor(() => expect(served()).not.toMatchObject({ status: visitorStatus.chat }))
})
