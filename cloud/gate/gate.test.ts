/*
 * Checks the limits on strangers: connections that get nowhere are ended in time, and shares and
 * places run out and come back as they should. The first test drives a real server with faked
 * timers, the others move a clock by hand.
 */
import { once } from 'node:events'
import { request } from 'node:http'
import { expect, it, onTestFinished, vi } from 'vitest'
import { listen, TestPage } from '../testing/openChat'
import { startDesk } from '../testing/startDesk'
import { Share } from './allowance'
import { Places } from './places'

it('ends what comes without ever getting anywhere', async () => {
  // Faked before the desk starts, so that the timeouts it sets obey the test. `setImmediate` stays
  // real, as the network traffic here is real too.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const desk = await startDesk()
  const address = await listen(desk)
  const headers = {
    Authorization: `Bearer ${desk.as('mia').sid}`,
    'Content-Type': 'application/octet-stream',
    'Content-Length': 9,
    Expect: '100-continue',
  }
  // The headers promise nine bytes and none follow, so after `continue` the server waits for a
  // body that never comes.
  const stalled = request(`${address}files?name=a.txt`, { method: 'PUT', headers })
  stalled.flushHeaders()
  await once(stalled, 'continue')
  const silent = await TestPage.open(address)
  // Both listeners must be in place before time moves on, because `once` misses an event that has
  // already happened.
  const [ended, closed] = [once(stalled, 'error'), once(silent.socket, 'close')]
  vi.advanceTimersByTime(10_000)
  await closed
  vi.advanceTimersByTime(20_000)
  await ended
})

it('gives each its share, and none at the cost of others', () => {
  const clock = { time: 0, now: () => new Date(0), elapsed: () => clock.time }
  const share = new Share(clock, [
    [2, 1],
    [3, 1],
  ])
  const take = (...keys: string[]) => share.take(keys)
  // Ann's third take fails at her own rate of 2, and `every` stops there, so the office has still
  // used only 2 of its 3. Bob gets the last one; his second take passes his own rate but fails at
  // the office's.
  expect([take('ann', 'office'), take('ann', 'office'), take('ann', 'office')]).toEqual([true, true, false])
  expect([take('bob', 'office'), take('bob', 'office'), take('cat', 'home')]).toEqual([true, false, true])
  clock.time += 1_000
  // One second gives back one to Ann and one to the office, and this take needs both.
  expect(take('ann', 'office')).toBe(true)

  const places = new Places(1, 2)
  const leave = places.enter(['office'])!
  expect(places.enter(['office'])).toBeUndefined()
  places.enter(['home'])
  expect(places.enter(['train'])).toBeUndefined()
  leave()
  // Leaving twice must free one place only. Home and train then fill both, so the office is
  // refused below.
  leave()
  expect(places.enter(['train'])).toBeDefined()
  expect(places.enter(['office'])).toBeUndefined()
})

it('has room for who comes new, however many addresses take all they can get', () => {
  const clock = { time: 0, now: () => new Date(0), elapsed: () => clock.time }
  const share = new Share(clock, [[100, 1]], [200, 2])
  const places = new Places(100, 200)
  const flood = () => {
    for (let number = 0; number < 4_000; number++) {
      share.take([`flood ${number % 20}`])
      places.enter([`flood ${number % 20}`])
    }
  }
  for (let minute = 0; minute < 5; minute++, clock.time += 60_000) {
    flood()
    expect([share.take([`new ${minute}`]), !!places.enter([`new ${minute}`])]).toEqual([true, true])
  }
})
