/*
 * Follows channel accounts through binding, unbinding, return, search and renaming, and checks
 * what visitors, live conversations and operation records show afterwards. Most cases work on the
 * office of a fresh desk, where the default widget already exists; the last one builds a store by
 * hand to run the migration over older rows.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { accessway } from '@/contract/enums'
import { areas } from '../../areas'
import { migrationsOf } from '../../openStore'
import { Store } from '@/cloud/ground/store/store'
import { listen, openChat } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import {
  accountOf,
  bindAccount,
  boundAccounts,
  changeAccount,
  countAccounts,
  findAccounts,
  finishBinding,
  unbindAccount,
} from './accounts'
import { customerOf } from '@/cloud/platforms/incoming/pushed'

const { web, wxkefu, line } = accessway
const shop = { kind: line, appid: 'line-1', appname: 'Shop 100%' }

it('keeps an unbound account out of every list, without its secrets, until it returns', async () => {
  const { office, as } = await startDesk()
  const { store, secrets } = office
  const mia = as('mia').id
  bindAccount(office, mia, { ...shop, details: { greeting: 'hi' }, secrets: { appsecret: 'line-secret' } })
  expect(() => bindAccount(office, mia, shop)).toThrow('appid_error')
  const omar = customerOf(office, shop, 'omar')
  // The one web account is the default widget, which nobody bound here.
  const count = () => countAccounts(store).filter(({ kind }) => kind === web || kind === line)
  expect(count()).toEqual([
    { kind: web, count: 1 },
    { kind: line, count: 1 },
  ])

  unbindAccount(office, mia, line, shop.appid)
  // The channel stays in the list with 0 instead of dropping out, so windows can correct the
  // number they show.
  expect(count()[1]).toEqual({ kind: line, count: 0 })
  expect(boundAccounts(store, line)).toEqual([])
  expect(accountOf(store, line, shop.appid)).toBeUndefined()
  // No details are given this time: bindAccount merges them into the stored ones, so the greeting
  // survives, while the secrets start from nothing.
  bindAccount(office, mia, { ...shop, appname: 'Shop' })
  const back = accountOf(store, line, shop.appid)!
  expect(back).toMatchObject({ appname: 'Shop', details: { greeting: 'hi' } })
  expect(secrets.open(back.secrets)).toEqual({})
  // The customer's row carries a copy of the account's name, which the return under a new name has
  // to update as well.
  const source = store.statement('SELECT appname FROM visitors WHERE visitorid = ?')
  expect(source.pluck().get(omar)).toBe('Shop')

  const records = store.all(store.query.selectFrom('operation_records').selectAll())
  // Three records for four attempts: the refused second binding threw before it could write one.
  expect(records.map(({ agentid, actiontype, content }) => [agentid, actiontype, content])).toEqual([
    [mia, 116, '{"name":"Shop 100%","kind":114}'],
    [mia, 117, '{"name":"Shop 100%","kind":114}'],
    [mia, 116, '{"name":"Shop","kind":114}'],
  ])
})

it('shows an account that is bound in two steps after the second', async () => {
  const { office } = await startDesk()
  const { store, secrets } = office
  const firm = { kind: wxkefu, appid: 'kf-1', appname: 'Firm' }
  // A pending account may be started again, as bindAccount refuses bound ones alone; the second
  // token replaces the first.
  for (const token of ['t-1', 't-2']) {
    bindAccount(office, 0, { ...firm, secrets: { token } }, { isPending: true })
  }
  expect(findAccounts(store, wxkefu, { size: 10 })).toEqual({ count: 0, list: [] })
  // Adds appsecret to the secrets of the first step, which finishBinding opens and passes on,
  // since bindAccount would otherwise drop them.
  finishBinding(office, 0, wxkefu, firm.appid, { appsecret: 's' })
  const kept = () => secrets.open(accountOf(store, wxkefu, firm.appid)!.secrets)
  expect(kept()).toEqual({ token: 't-2', appsecret: 's' })

  unbindAccount(office, 0, wxkefu, firm.appid)
  bindAccount(office, 0, { ...firm, secrets: { token: 't-3' } }, { isPending: true })
  // Binding directly instead of finishing replaces the pending secrets, so t-3 must not linger.
  bindAccount(office, 0, firm)
  expect(kept(), 'bound in another way in the end').toEqual({})
})

it('finds accounts by any part of their name, taken literally, the newest first', async () => {
  const { office, clock } = await startDesk()
  for (const [appid, appname] of [
    ['a', '100% Oak'],
    ['b', '1000 oaks'],
    ['c', 'OAK'],
  ] as const) {
    bindAccount(office, 0, { kind: line, appid, appname })
    // Gives each account its own createtime; with equal times the order would fall back to appid.
    clock.pass(1)
  }
  const find = (name: string, page = 1) => {
    const { count, list } = findAccounts(office.store, line, { name, page, size: 2 })
    return [count, list.map(({ appid }) => appid).join('')]
  }
  // Newest first is c, b, a, so pages of two are cb and a. "0%" finds a alone, though b has a 0 as
  // well, because % is no wildcard here. Page 3 starts at offset 4, past the last row, and still
  // gets the full count.
  expect([find('oak'), find('oak', 2), find('0%'), find('', 3)]).toEqual([
    [3, 'cb'],
    [3, 'a'],
    [1, 'a'],
    [3, ''],
  ])
})

it('takes visitors of the website to the default widget, whose new name their conversations show', async () => {
  const desk = await startDesk()
  const { office } = desk
  const mia = desk.as('mia')
  await mia.call('hostMain', 'ready', {})
  await openChat(await listen(desk))
  const [widget] = boundAccounts(office.store, web)
  expect(office.chat.live.all()[0]).toMatchObject({ appid: widget!.appid, appname: 'test' })
  // Reaches the open conversation through showName, which changes the live session and tells the
  // windows.
  changeAccount(office, web, widget!.appid, { appname: 'Main site' })
  expect(mia.last('JSChat.updateVisitorInfo')).toMatchObject([{ appname: 'Main site' }])
  // The default widget can't be unbound, or visitors who come by no other would have no account.
  expect(() => unbindAccount(office, mia.id, web, widget!.appid)).toThrow('appid_error')
})

it('gives accounts to the conversations of a company that had none', () => {
  const folder = mkdtempSync(join(tmpdir(), 'channels-'))
  const store = new Store(join(folder, 'service.db'))
  onTestFinished(() => {
    store.close()
    rmSync(folder, { recursive: true, force: true })
  })
  const migrations = migrationsOf(areas)
  // Leaves out the channels migrations at first, so that the rows below are there when channels-1
  // derives accounts from them.
  store.migrate(migrations.filter(({ name }) => !name.startsWith('channels-')))
  store.statement(`INSERT INTO company (accountid, name, active) VALUES (1, 'Oak', 1)`).run()
  const visitor = store.statement(
    'INSERT INTO visitors (visitorid, accessway, appid, appname) VALUES (?, ?, ?, ?)',
  )
  visitor.run('omar', line, 'line-1', 'Oak TH')
  // Has no appid, so the migration has to move this visitor to the new default widget.
  visitor.run('lena', web, '', '')
  store.migrate(migrations)
  const [widget, account] = boundAccounts(store)
  // The list is sorted by kind, and web (100) comes before line (114). The widget is named after
  // the company, the other account after its visitor's row.
  expect([widget!.appname, account]).toEqual(['Oak', { kind: line, appid: 'line-1', appname: 'Oak TH' }])
  const { appid } = store.statement(`SELECT appid FROM visitors WHERE visitorid = 'lena'`).get() as {
    appid: string
  }
  expect(appid).toBe(widget!.appid)
})
