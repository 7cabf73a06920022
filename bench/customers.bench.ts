import { fork } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { findCustomers, listed } from '@/cloud/crm/customers/search'
import { foundCompany } from '@/cloud/sample/company'
import { addDirectory } from '@/cloud/sample/directory'
import { wordsIn } from '@/cloud/ground/sampleCompany/words'
import { openService } from '@/cloud/service'
import { Store } from '@/cloud/ground/store/store'
import { customerQuery, type CustomerCondition, type CustomerQuery } from '@/contract/customer'
import { accessway } from '@/contract/enums'
import { permissionCodes } from '@/contract/permissions'
import { AgentLine } from '@/test/support/agentLine'
import { median, timed, type Measurement } from './measure'

const RUNS = 15
const PORT = 39_423
const FEW = 100
const MANY = 100_000
const EVERY = 200_000
const everybody = { id: 1, seesAll: true, seesPool: true }

interface Case {
  name: string
  query: Partial<CustomerQuery>
  /** The same rows by hand, the shortest way that the indexes allow. */
  bare: string
  values?: unknown[]
}

const condition = (name: CustomerCondition['name'], type: number, value: string): CustomerCondition =>
  ({ name, type, value }) as CustomerCondition
const search = (match: string) =>
  `WHERE id IN (SELECT rowid FROM customer_search WHERE customer_search MATCH '${match}')`

const cases: Case[] = [
  { name: 'all', query: {}, bare: '' },
  { name: 'of the public pool', query: { scope: '0' }, bare: 'WHERE owneroid = 0' },
  {
    name: 'by channel',
    query: { search: [condition('accessway', 3, String(accessway.line))] },
    bare: `WHERE accessway = ${accessway.line}`,
  },
  {
    name: 'by tag',
    query: { search: [condition('tagids', 3, '2')] },
    bare: 'WHERE id IN (SELECT id FROM customer_tagged WHERE tagid = 2)',
  },
  {
    name: 'by a part of the phone number',
    query: { search: [condition('phone', 3, '13847')] },
    bare: search('phone : "13847"'),
  },
  {
    name: 'by name, channel and tag',
    query: {
      search: [
        condition('name', 3, '客户1'),
        condition('accessway', 3, String(accessway.web)),
        condition('tagids', 4, '1'),
      ],
    },
    bare: `${search('name : "客户1"')} AND accessway = ${accessway.web}
      AND id NOT IN (SELECT id FROM customer_tagged WHERE tagid = 1)`,
  },
  {
    name: 'without a word in the remark',
    query: { search: [condition('remark', 4, '橡木餐桌')] },
    bare: search('remark : "橡木餐桌"').replace('IN', 'NOT IN'),
  },
]

/** A company with so many customers, and a sign-in. */
async function company(folder: string, count: number) {
  const { office, close } = openService({ folder, address: 'http://127.0.0.1:1/' })
  const [signIn] = await foundCompany(office, {
    accountid: 100001,
    name: 'many',
    groups: ['one'],
    roles: [{ rolename: 'all', isadmin: 1, permissions: permissionCodes.join(',') }],
    staff: [{ name: 'agent', role: 0, groups: [0] }],
  })
  addDirectory(office, wordsIn('cn'), true)
  const { store } = office
  const addVisitor = store.statement(
    'INSERT INTO visitors (visitorid, accessway, nickname, tagids) VALUES (?, ?, ?, ?)',
  )
  const addCustomer = store.statement(
    'INSERT INTO customers (id, visitorid, owneroid, createtime, phone, remark) VALUES (?, ?, ?, ?, ?, ?)',
  )
  const channels = [accessway.web, accessway.web, accessway.mp, accessway.line, accessway.whatsapp]
  const begin = Date.now() - count * EVERY
  store.write(() => {
    for (let number = 0; number < count; number++) {
      const visitorid = number.toString(16).padStart(32, '0')
      const tags = number % 3 ? '' : String(1 + (number % 8))
      addVisitor.run(visitorid, channels[number % 5], `客户${number}`, tags)
      const time = begin + number * EVERY
      const phone = number % 4 ? `138${String((number * 7_368_787) % 100_000_000).padStart(8, '0')}` : ''
      addCustomer.run(
        time * 1_000,
        visitorid,
        number % 2,
        time,
        phone,
        number % 9 ? '' : `想要橡木餐桌 ${number}`,
      )
    }
  })
  store.statement('ANALYZE').run()
  close()
  return signIn!
}

/** How long the first page of each case takes, from an agent's question to the answer. */
async function ask(folder: string, count: number): Promise<number[]> {
  const signIn = await company(folder, count)
  const service = fork(resolve(import.meta.dirname, '../dist/cloud.js'), [folder, String(PORT), '--empty'])
  await once(service, 'message')
  const agent = await AgentLine.signIn(`http://127.0.0.1:${PORT}/`, signIn)
  const times: number[] = []
  for (const { query } of cases) {
    const request = { page: 1, size: 20, scope: '', search: '', ...query } as never
    await agent.call('hostCustormer', 'crmGetCustomers', request)
    times.push(await median(RUNS, () => timed(() => agent.call('hostCustormer', 'crmGetCustomers', request))))
  }
  agent.close()
  service.kill()
  await once(service, 'exit')
  return times
}

/** Whether the customer list answers as fast with a hundred thousand customers as with a hundred. */
export default async function (): Promise<Measurement[]> {
  const folders = [FEW, MANY].map((count) => mkdtempSync(join(tmpdir(), `customers-${count}-`)))
  const few = await ask(folders[0]!, FEW)
  const many = await ask(folders[1]!, MANY)

  const store = new Store(join(folders[1]!, 'service.db'), { readonly: true })
  const measurements: Measurement[] = []
  for (const [index, one] of cases.entries()) {
    const request = customerQuery.parse({ page: 1, size: 20, scope: '', search: '', ...one.query })
    const { count, customers } = findCustomers(store, { ...request, reader: everybody })
    const { total, rows } = bare(store, one)
    if (count !== total || customers.some(({ id }, place) => id !== rows[place]!.id))
      throw new Error(`The bare query ${one.name} finds something else`)
    const found = await median(RUNS, () =>
      timed(() => findCustomers(store, { ...request, reader: everybody })),
    )
    const query = await median(RUNS, () => timed(() => bare(store, one)))
    measurements.push(
      { name: `Customers ${one.name}, ${count} found`, value: many[index]!, unit: 'ms', atMost: 50 },
      { name: `  to the same among ${FEW} customers`, value: many[index]! / few[index]!, unit: 'times' },
      {
        name: `  its search to the bare query of ${query.toFixed(1)} ms`,
        value: found / query,
        unit: 'times',
        atMost: 2,
      },
    )
  }
  store.close()
  for (const folder of folders) rmSync(folder, { recursive: true, force: true })
  return measurements
}

function bare(store: Store, { bare: where, values = [] }: Case) {
  const found = store
    .statement(`SELECT id FROM customers ${where} ORDER BY id DESC LIMIT 20`)
    .all(...values) as { id: number }[]
  const { total } = store.statement(`SELECT count(*) AS total FROM customers ${where}`).get(...values) as {
    total: number
  }
  const rows = listed(
    store,
    found.map(({ id }) => id),
  )
  return { rows, total }
}
