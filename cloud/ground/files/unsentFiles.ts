import { rmSync } from 'node:fs'
import type { Round } from '../background'
import { smallPath } from './pictures'
import type { Office } from '../../office'

const DAY = 86_400_000
const MINUTE = 60_000
const MOST_BYTES = 1024 ** 3
const MOST_FILES = 10_000
const STEP = 50

/** Files are sent moments after they came up: the newest have the best right to stay. */
const SUPERFLUOUS = `
  SELECT name FROM (
    SELECT name, createtime, sum(length) OVER newest AS bytes, row_number() OVER newest AS place
    FROM unsent_files WINDOW newest AS (ORDER BY createtime DESC, name)
  ) WHERE createtime < ? OR bytes > ${MOST_BYTES} OR place > ${MOST_FILES} LIMIT ${STEP}`

/** Remembers a visitor's file until a message holds it. */
export function noteUnsent({ store, clock }: Office, name: string, length: number): void {
  store.statement('INSERT INTO unsent_files VALUES (?, ?, ?)').run(name, length, clock.now().getTime())
}

/** From now on the file belongs to a conversation and stays with it. */
export function noteSent({ store }: Pick<Office, 'store'>, name: string): void {
  store.statement('DELETE FROM unsent_files WHERE name = ?').run(name)
}

/** Removes some files that were never sent, by age and size; tells whether there may be more. */
export function removeUnsent({ store, clock, files }: Office): boolean {
  const rows = store.statement(SUPERFLUOUS).all(clock.now().getTime() - DAY) as { name: string }[]
  for (const path of rows.flatMap(({ name }) => [files.path(name)!, smallPath(files, name)]))
    rmSync(path, { force: true })
  store.write(() => rows.forEach(({ name }) => noteSent({ store }, name)))
  return rows.length === STEP
}

export const tidyUnsent: Round = { name: 'unsent files', every: MINUTE, run: removeUnsent }
