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
