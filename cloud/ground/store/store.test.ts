/*
 * Checks how `Store` shares prepared statements and how it undoes parts of a change, each time on
 * a new database in memory.
 */
import { expect, it } from 'vitest'
import { Store } from './store'

it('gives whole rows where somebody has taken one column or plain values of the same statement', () => {
  const store = new Store(':memory:')
  const sql = 'SELECT 1 AS id'
  expect(store.statement(sql).pluck().get()).toBe(1)
  expect(store.statement(sql).get()).toEqual({ id: 1 })
  expect(store.statement(sql).raw().get()).toEqual([1])
  expect(store.statement(sql).get()).toEqual({ id: 1 })
  store.close()
})

it('undoes a part that fails, with what it did in parts of its own, and nothing around it', () => {
  const store = new Store(':memory:')
  store.migrate([{ name: 'notes', sql: 'CREATE TABLE notes (text TEXT)' }])
  const note = (text: string) => store.statement('INSERT INTO notes VALUES (?)').run(text)
  const look = () => store.statement('SELECT count(*) FROM notes').get()
  // Reads first, writes only when `text` is not empty, then throws. With '' the part fails without
  // having set a savepoint, so there must be nothing to go back to.
  const fail = (text: string) => () => {
    look()
    if (text) note(text)
    throw new Error(text)
  }
  store.write(() => {
    note('before')
    store.attempt(fail(''))
    store.attempt(fail('alone'))
    store.attempt(() => {
      store.attempt(look)
      store.attempt(() => note('within'))
      store.attempt(fail('within, failing'))
      note('behind')
    })
    // The inner part succeeds, but its row lies within the outer savepoint and goes when the outer
    // part fails.
    store.attempt(() => {
      store.attempt(() => note('within what fails'))
      fail('')()
    })
    note('after')
  })
  expect(() =>
    store.write(() => {
      store.attempt(() => note('in a change that fails'))
      fail('')()
    }),
  ).toThrow()
  // Outside of a change, `attempt` opens a transaction of its own and returns the error instead of
  // throwing it.
  store.attempt(fail('by itself'))
  expect(store.statement('SELECT text FROM notes').pluck().all()).toEqual([
    'before',
    'within',
    'behind',
    'after',
  ])
  store.close()
})
