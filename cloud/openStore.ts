import { existsSync, mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { FOUNDED } from '@/contract/serviceProcess'
import { StartError } from '@/contract/startError'
import type { Area } from './area'
import type { Log } from './office'
import { Store } from './store/store'

export const databaseIn = (folder: string) => join(folder, 'service.db')

export const isFounded = (folder: string) => existsSync(join(folder, FOUNDED))

export function markFounded(folder: string): void {
  if (!isFounded(folder)) writeFileSync(join(folder, FOUNDED), '')
}

/** Read without a change to the file, which may be another program's. */
function tablesIn(path: string): unknown[] {
  const store = new Store(path, { readonly: true })
  try {
    return store.statement('SELECT name FROM sqlite_master').pluck().all()
  } finally {
    store.close()
  }
}

/** Opens the database of a data folder, a new one where no company was founded yet. */
export function openStore(folder: string, areas: readonly Area[], log: Log): Store {
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  const path = databaseIn(folder)
  const tables = existsSync(path) ? tablesIn(path) : []
  if (!tables.length && isFounded(folder)) {
    throw new StartError(
      `The company's database ${path} is gone. Put it back; to begin with a new company, move ${folder} away.`,
    )
  }
  if (tables.length && !tables.includes('migrations')) {
    throw new StartError(`${path} is the database of another program. Move it away and start again.`)
  }
  const store = new Store(path, { log })
  store.migrate(areas.flatMap((area) => area.migrations ?? []))
  return store
}
