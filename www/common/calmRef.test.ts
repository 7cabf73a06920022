/*
 * Checks on fake timers when a calm ref redraws what shows it: at once after a rest, otherwise
 * when the pause ends or `drawNow` is called.
 */
import { expect, it, vi } from 'vitest'
import { watchEffect } from 'vue'
import { calmRef, drawNow } from './calmRef'

it('draws the first change at once and those soon after together, none of them lost', async () => {
  vi.useFakeTimers()
  const [name, order] = [calmRef('a'), calmRef(1)]
  const drawn: string[] = []
  // Runs on each trigger itself, so `drawn` shows the refs' timing and not Vue's batching.
  watchEffect(() => drawn.push(`${name.value}${order.value}`), { flush: 'sync' })
  const change = async (newName: string, newOrder: number) => {
    name.value = newName
    order.value = newOrder
    // Lets the queued microtask begin the pause, after both refs have changed.
    await Promise.resolve()
  }

  await change('b', 2)
  expect(drawn.at(-1)).toBe('b2')
  await change('c', 3)
  await change('d', 4)
  expect([name.value, drawn.at(-1)]).toEqual(['d', 'b2'])
  vi.runOnlyPendingTimers()
  expect(drawn.at(-1)).toBe('d4')

  // Drawing what waited began another pause, so this change waits too.
  await change('e', 5)
  expect(drawn.at(-1)).toBe('d4')
  drawNow()
  expect(drawn.at(-1)).toBe('e5')
  // A pause that ends with nothing waiting starts no further one.
  vi.runAllTimers()
  await change('f', 6)
  expect(drawn.at(-1)).toBe('f6')
})
