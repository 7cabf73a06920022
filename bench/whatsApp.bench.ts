/*
 * Measures the import, search and export of 10,000 contacts, and then how messages between two
 * agents fare beside that work. `open` founds the company in this process, closes the service and
 * starts the built program on the same folder, so the measured work is done in a process of its
 * own. The steps build on each other: searches and export need the imported contacts, and their
 * results are checked before they are timed.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { foundCompany } from '@/cloud/sample/company'
import { permissionCodes } from '@/contract/permissions'
import { MOST_IMPORTED } from '@/contract/whatsApp'
import { AgentLine } from '@/test/support/agentLine'
import { messagesBeside } from './besideWork'
import { openAt } from './liveCompany'
import { median, percentile, timed, type Measurement } from './measure'

const PORT = 39_431
const RUNS = 15
const CONTACTS = 10_000
const countries = ['中国', '英国', '泰国', '越南', '']

/**
 * Follows from the number alone, so the searches can know their counts beforehand. 7 gives
 * '+447700000007', 'Customer 7' and country 7 % 5 = 2, '泰国'.
 */
const contact = (number: number) => ({
  phone: `+4477${String(number).padStart(8, '0')}`,
  nickname: `Customer ${number}`,
  country: countries[number % countries.length]!,
})

const none = { create_start: '', create_end: '', country: '', name: '' }
const today = Date.UTC(new Date().getFullYear(), new Date().getMonth(), new Date().getDate())
/**
 * The last value is the count that must be found. Each of the five countries has 10,000 / 5 =
 * 2,000 contacts. '0000999' occurs in the padded numbers of 999 and of 9990 to 9999, which makes
 * 11.
 */
const searches: [name: string, filter: object, found: number][] = [
  ['all', {}, CONTACTS],
  ['of a country', { country: '泰国' }, CONTACTS / countries.length],
  ['of today by a part of the number', { name: '0000999', create_start: today, create_end: today }, 11],
]

/** A service with two agents, the first of them signed in. */
async function open(folder: string) {
  const service = openAt(folder)
  const [signIn] = await foundCompany(service.office, {
    accountid: 100001,
    name: 'many',
    groups: ['one'],
    roles: [{ rolename: 'all', isadmin: 1, permissions: permissionCodes.join(',') }],
    staff: ['agent', 'colleague'].map((name) => ({ name, role: 0, groups: [0] })),
  })
  // The colleague stands last in `staff` and is taken to have the highest id.
  const colleague = service.office.store.statement('SELECT max(id) FROM agents').pluck().get() as number
  // Closed before the program starts, as that opens the same folder.
  service.close()
  const program = fork(resolve(import.meta.dirname, '../dist/cloud.js'), [folder, String(PORT), '--empty'])
  await once(program, 'message')
  return { program, colleague, agent: await AgentLine.signIn(`http://127.0.0.1:${PORT}/`, signIn!) }
}

/** What thousands of WhatsApp contacts take to be imported, found and exported, and what they take from those who talk. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'contacts-'))
  const { program, colleague, agent } = await open(folder)

  const imports: number[] = []
  // Goes by full batches, so CONTACTS must be a multiple of MOST_IMPORTED. Otherwise the last
  // batch would run past 10,000 and the counts of the searches wouldn't fit.
  for (let from = 0; from < CONTACTS; from += MOST_IMPORTED) {
    const contacts = Array.from({ length: MOST_IMPORTED }, (_, at) => contact(from + at))
    imports.push(await timed(() => agent.call('hostWhatsApp', 'post batchimportfans', { contacts })))
  }
  const measurements: Measurement[] = [
    { name: `Import of ${MOST_IMPORTED} contacts`, value: percentile(imports), unit: 'ms', atMost: 1_000 },
    { name: '  the slowest of ten', value: Math.max(...imports), unit: 'ms', atMost: 1_000 },
  ]

  // The filter is spread last, so it replaces the empty fields of `none`.
  const find = (filter: object) =>
    agent.call('hostWhatsApp', 'post getfans', {
      ...none,
      page: 1,
      size: 20,
      ...filter,
    } as never)
  for (const [name, filter, found] of searches) {
    const { count } = await find(filter)
    // Fails the run rather than time a search that finds the wrong contacts.
    if (count !== found) throw new Error(`${count} contacts ${name} are found instead of ${found}`)
    const value = await median(RUNS, () => timed(() => find(filter)))
    measurements.push({
      name: `A page of the contacts ${name}, ${found} found`,
      value,
      unit: 'ms',
      atMost: 100,
    })
  }

  const sheet = {
    filter: none,
    name: 'contacts',
    titles: ['Phone', 'Name', 'Country', 'Added'],
    language: 'en',
  }
  // Only hosts ask for it.
  const host = agent as unknown as { call(...request: unknown[]): Promise<string> }
  const exportAll = () => host.call('hostSelf', 'exportWhatsAppContacts', sheet)
  const exported = await exportAll()
  // A full export has more than one character per contact, so a shorter text can't hold them all
  // and is shown in the error.
  if (!(exported.length > CONTACTS)) throw new Error(`No export of ${CONTACTS} contacts: ${exported}`)
  const value = await median(RUNS, () => timed(exportAll))
  measurements.push({ name: `Export of ${CONTACTS} contacts`, value, unit: 'ms', atMost: 3_000 })
  // One turn of this work is an export and all three searches at the same time.
  const work = () => Promise.all([exportAll(), ...searches.map(([, filter]) => find(filter))])
  measurements.push(...(await messagesBeside(agent, colleague, 'export and search contacts', work)))

  agent.close()
  program.kill()
  // The folder is removed only after the process has ended, since until then it may still write
  // there.
  await once(program, 'exit')
  rmSync(folder, { recursive: true, force: true })
  return measurements
}
