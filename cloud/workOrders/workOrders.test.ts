/*
 * Checks the rule on repeated orders through the same call that the chat uses, with a template put
 * straight into the store because `addWorkOrder` refuses an order without one.
 */
import { expect, it } from 'vitest'
import { saveSetting } from '../settings/records'
import { startDesk } from '../testing/startDesk'
import { addVisitor, openWindows, write } from '../testing/visitors'

const order = {
  description: 'broken leg',
  accessway: 100,
  ccids: '',
  extra: '[]',
  attachment: '',
  followids: '',
} as const

it('creates one work order for a customer within the time of the rule', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const mia = desk.as('mia')
  const { store } = desk.office
  const tmplateid = store.run(
    store.query.insertInto('work_order_templates').values({ name: 't', fields: '[]', seq: 1 }),
  ).id
  const add = (visitorid: string) => mia.call('hostChat', 'addWorkOrder', { ...order, tmplateid, visitorid })
  // Lena's order goes through right after Omar's: the rule counts for each customer apart.
  for (const visitorid of ['omar', 'lena']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'hello')
    await add(visitorid)
  }
  await expect(add('omar')).rejects.toMatchObject({ details: { description: '1016' } })
  // A whole day in minutes, after which Omar's first order no longer counts.
  desk.clock.pass(24 * 60)
  await add('omar')
  saveSetting(store, 'worepeat', { allow: 1, hours: 24 })
  await add('omar')
  // Three from Omar and one from Lena; the refused one left no row.
  expect(store.all(store.query.selectFrom('work_orders').select('orderno'))).toHaveLength(4)
})
