/*
 * Drives a `Hub` over a store with a single window, whose deliveries land in the list `heard`. The
 * first test follows the numbers of pushes while a line is lost and resumed; the second checks
 * that pushes wait until the change around them is stored.
 */
import { expect, it } from 'vitest'
import { Hub } from './hub'
import { startDesk } from '@/cloud/testing/startDesk'

it('numbers pushes on after a restart of the service, and tells which were lost', async () => {
  const { office } = await startDesk()
  const before = 41
  const hub = new Hub(office.store)
  const heard: number[] = []
  const resume = (lastPush: number) => hub.resume('window', 1, (number) => heard.push(number), lastPush)
  // No line is known yet, so numbers go on at 41 + 2 = 43, and the gap at 42 makes this false.
  expect(resume(before)).toBe(false)
  hub.toSid('window', 'JSMain.setMaxState', 1)
  hub.toSid('window', 'JSMain.setMaxState', 2)
  expect(heard[0]).toBeGreaterThan(before)

  const [first, second] = heard.splice(0)
  expect(resume(first!)).toBe(true)
  expect(heard).toEqual([second])
  // 43 and 44 are kept, but three numbers came after 41.
  expect(resume(before)).toBe(false)

  // Answers count like pushes, and go once the host has them.
  hub.answer('window', [7, 0, 'long'])
  const answered = heard.at(-1)!
  expect(resume(second!)).toBe(true)
  expect(heard.at(-1)).toBe(answered)
  hub.confirm('window', answered)
  expect(resume(answered)).toBe(true)
  expect(resume(second!)).toBe(false)
})

it('tells windows nothing of a change that was undone, whole or in part', async () => {
  const { office } = await startDesk()
  const { store } = office
  const hub = new Hub(store)
  const heard: unknown[] = []
  hub.connect('window', 1, (_number, _entryPoint, [state]) => heard.push(state))
  const push = (state: number) => hub.toSid('window', 'JSMain.setMaxState', state as never)
  const fail = () => {
    throw new Error('refused')
  }

  expect(() => store.write(() => (push(1), fail()))).toThrow()
  store.write(() => {
    push(2)
    // The inner failure takes back push 3 alone; the outer change goes on.
    store.attempt(() => (push(3), fail()))
    push(4)
    expect(heard).toEqual([])
  })
  expect(heard).toEqual([2, 4])
})
