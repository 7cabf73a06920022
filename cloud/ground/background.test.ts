/*
 * Checks that background work outlives a full database: the failure is logged once, and the work
 * catches up when there is room.
 */
import { expect, it } from 'vitest'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'

it('goes on once a full disk has room again, having told of it once', async () => {
  const log: unknown[] = []
  const desk = await startDesk({ log: { error: (name, error) => void log.push([name, String(error)]) } })
  const { store } = desk.office
  await openWindows(desk)
  addVisitor(desk, 'omar')
  for (let n = 0; n < 200; n++) write(desk, 'omar', `${n} `.repeat(500))
  // SQLite doesn't set this limit below the present size, so 1 means that the file can't grow any
  // further.
  store.statement('PRAGMA max_page_count = 1').get()
  await desk.pass(1)
  await desk.pass(1)
  // Two passes leave one line, which comes without the error itself, hence 'undefined'.
  expect(log).toEqual([[expect.stringContaining('The disk is full'), 'undefined']])
  expect(() => write(desk, 'omar', 'x'.repeat(9_000))).toThrow('full')

  store.statement('PRAGMA max_page_count = 1000000').get()
  await desk.pass(1)
  // The index has to reach the newest message, so none written before the failure may be left out.
  const indexed = store.statement('SELECT upto FROM message_search_state').pluck().get()
  expect(indexed).toBe(store.statement('SELECT max(id) FROM messages').pluck().get())
  write(desk, 'omar', 'there again')
})
