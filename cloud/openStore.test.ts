/*
 * Tests how a data folder is opened: founding a company, taking schema steps, and refusing a
 * database that must not be touched. Each test works on real files in a temporary folder of its
 * own, which is removed afterwards.
 */
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import Database from 'better-sqlite3'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { startErrorOf } from '@/contract/startError'
import { signIn } from '@/cloud/company/agents/signIn'
import { areas } from './areas'
import { databaseIn, markFounded, openStore } from './openStore'
import { openSample } from '@/cloud/sample'
import { openService } from './service'

let folder: string
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'store-'))
})
afterEach(() => rmSync(folder, { recursive: true }))

it('founds the company again when the first start was interrupted before anybody was told', async () => {
  const { office, close } = openService({ folder, address: 'http://127.0.0.1:1/' })
  const interrupted = openSample(office, {
    samples: false,
    language: 'cn',
    // Fails at the moment when the new sign-in would be handed over.
    tell: () => Promise.reject(new Error('gone')),
  })
  await expect(interrupted).rejects.toThrow('gone')
  // Gives an administrator again, so the interrupted start didn't count as a founding. The call
  // after the sign-in gives none, because by then the company is founded.
  const [admin] = await openSample(office, { samples: false, language: 'cn' })
  await expect(signIn(office, admin!)).resolves.toBeDefined()
  await expect(openSample(office, { samples: false, language: 'cn' })).resolves.toEqual([])
  close()
})

/** Why a database is refused, which stays as it is. */
function refusal(): string {
  const path = databaseIn(folder)
  // A missing file reads as empty, so the comparison also notices a file that was wrongly created.
  // Latin1 turns each byte into one character and thus loses no difference.
  const content = () => (existsSync(path) ? readFileSync(path, 'latin1') : '')
  const before = content()
  let problem: Error | undefined
  try {
    openStore(folder, areas, console)
  } catch (error) {
    problem = startErrorOf(error, folder, path)
  }
  // Compares to a boolean, so that a failure doesn't print the whole database.
  expect(content() === before).toBe(true)
  return problem?.message ?? ''
}

it('refuses what a newer version has used, and opens what an older one has', () => {
  // The added step stands for a later version. Going on to it is allowed; going back isn't, as its
  // name is then unknown to the plain areas.
  const newer = [...areas, { migrations: [{ name: 'a later one', sql: 'CREATE TABLE later (id)' }] }]
  openStore(folder, areas, console).close()
  openStore(folder, newer, console).close()
  expect(refusal()).toContain('newer version')
})

// The new step stands first in the list but needs a table that a later area creates. It works on
// an empty folder only because steps without a place among the released ones are sorted to the
// end.
it('runs a new step after all that were released before, whichever area has it', () => {
  const sql = 'ALTER TABLE counted_chats RENAME COLUMN firstspan TO firstwait'
  const newer = [{ migrations: [{ name: 'a new one of the first area', sql }] }, ...areas]
  const store = openStore(folder, newer, console)
  // The query would throw if the column hadn't been renamed; no rows are expected.
  expect(store.statement('SELECT firstwait FROM counted_chats').all()).toEqual([])
  store.close()
})

// Deleted means that the folder is marked as founded but holds no database file. Foreign means a
// sound SQLite file with tables, but without the one for migrations.
it.each<[kind: string, spoil: (path: string) => void, reason: string]>([
  ['deleted', () => markFounded(folder), 'gone'],
  ['damaged', (path) => writeFileSync(path, 'no database at all'), 'damaged'],
  ['foreign', (path) => new Database(path).exec('CREATE TABLE notes (text)').close(), 'another program'],
])('names a %s database and leaves it as it is', (_kind, spoil, reason) => {
  const path = databaseIn(folder)
  spoil(path)
  const message = refusal()
  expect(message).toContain(path)
  expect(message).toContain(reason)
})

it('tells when the key of all stored secrets was lost, once', () => {
  const lines: string[] = []
  // Emptying the list on return lets each start be judged by its own messages.
  const start = () => {
    openService({
      folder,
      address: 'http://127.0.0.1:1/',
      log: { error: (line) => lines.push(line) },
    }).close()
    return lines.splice(0)
  }
  expect(start()).toEqual([])
  // Set by hand, as this test never founds a company through openSample.
  markFounded(folder)
  rmSync(join(folder, 'service.key'))
  expect(start()).toEqual([expect.stringContaining('service.key')])
  expect(start()).toEqual([])
})
