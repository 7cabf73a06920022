import { createHash } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { areas } from '../../areas'

/**
 * What databases have run already, in the order in which they do: by name, a hash of the SQL. New migrations are entered at the
 * end, by this test. Whoever goes on with one that only their own database has run takes its line out again.
 */
const RELEASED = new URL('released.json', import.meta.url)

const hashOf = (sql: string) =>
  createHash('sha256').update(sql.replace(/\s+/g, ' ').trim()).digest('hex').slice(0, 16)

it('leaves every migration as it was released', () => {
  const released = JSON.parse(readFileSync(RELEASED, 'utf8')) as Record<string, string>
  const migrations = areas.flatMap((area) => area.migrations ?? [])
  const today = Object.fromEntries(migrations.map(({ name, sql }) => [name, hashOf(sql)]))

  expect(new Set(migrations.map(({ name }) => name)).size, 'two migrations have the same name').toBe(
    migrations.length,
  )
  expect(
    Object.keys(released).filter((name) => today[name] !== released[name]),
    'Databases have run these migrations and will not run them again. Put them back as they were, with their names, and write the change as a new migration',
  ).toEqual([])

  const added = Object.keys(today).filter((name) => !(name in released))
  if (process.env.CI) expect(added, 'Run this test, and commit released.json with the migration').toEqual([])
  if (!added.length) return
  const entered = { ...released, ...Object.fromEntries(added.map((name) => [name, today[name]])) }
  writeFileSync(RELEASED, `${JSON.stringify(entered, null, 2)}\n`)
})
