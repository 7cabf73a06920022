/*
 * Checks `useCheckAll` on one list of three rows through a sequence of ticks, each step building
 * on the one before.
 */
import { expect, it } from 'vitest'
import { ref } from 'vue'
import type { Id } from '@/contract/sharedConfig'
import { useCheckAll } from './checkAll'

it('ticks the rows of its own list and keeps what was chosen elsewhere', () => {
  // 9 is on no row of this list, and the string '2' has to count as row 2; so ticking all adds
  // just 1 and 3.
  const chosen = ref<Id[]>([9, '2'])
  const { all, partial, tick, tickAll } = useCheckAll(() => [1, 2, 3], chosen)
  const state = () => (all.value ? 'all' : partial.value ? 'partial' : 'none')

  expect(state()).toBe('partial')
  tickAll(true)
  expect([state(), chosen.value]).toEqual(['all', [9, '2', 1, 3]])
  tick(2, false)
  expect([state(), chosen.value]).toEqual(['partial', [9, 1, 3]])
  tickAll(false)
  expect([state(), chosen.value]).toEqual(['none', [9]])
})
