import { existsSync, mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { FOUNDED } from '@/contract/serviceProcess'
import { StartError } from '@/contract/startError'
import type { Area } from './area'
import type { Log } from './office'
import released from '@/cloud/ground/store/released.json'
import { Store, type Migration } from '@/cloud/ground/store/store'

export const databaseIn = (folder: string) => join(folder, 'service.db')

export const isFounded = (folder: string) => existsSync(join(folder, FOUNDED))

export function markFounded(folder: string): void {
  if (!isFounded(folder)) writeFileSync(join(folder, FOUNDED), '')
}

/** The tables of a database and the steps that its schema took; read without a change to the file. */
function contentOf(path: string): { tables: unknown[]; migrations: unknown[] } {
  const store = new Store(path, { readonly: true })
  const read = (sql: string) => store.statement(sql).pluck().all()
  try {
    const tables = read('SELECT name FROM sqlite_master')
    return { tables, migrations: tables.includes('migrations') ? read('SELECT name FROM migrations') : [] }
  } finally {
    store.close()
  }
}

/** In the order of their release, on every database alike: an old step never meets the tables of a newer one. */
export function migrationsOf(areas: readonly Area[]): Migration[] {
  const places = new Map(Object.keys(released).map((name, place) => [name, place]))
  const placeOf = ({ name }: Migration) => places.get(name) ?? places.size
  return areas.flatMap((area) => area.migrations ?? []).sort((one, other) => placeOf(one) - placeOf(other))
}

/** Opens the database of a data folder, a new one where no company was founded yet. */
export function openStore(folder: string, areas: readonly Area[], log: Log): Store {
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  const path = databaseIn(folder)
  const { tables, migrations: done } = existsSync(path) ? contentOf(path) : { tables: [], migrations: [] }
  if (!tables.length && isFounded(folder)) {
    throw new StartError(
      `The company's database ${path} is gone. Put it back; to begin with a new company, move ${folder} away.`,
    )
  }
  if (tables.length && !tables.includes('migrations')) {
    throw new StartError(`${path} is the database of another program. Move it away and start again.`)
  }
  const migrations = migrationsOf(areas)
  const known = new Set<unknown>(migrations.map(({ name }) => name))
  if (!done.every((name) => known.has(name))) {
    throw new StartError(
      `A newer version of this program has used ${folder}. Start that one, or choose another folder with --data <folder>.`,
    )
  }
  const store = new Store(path, { log })
  store.migrate(migrations)
  return store
}
