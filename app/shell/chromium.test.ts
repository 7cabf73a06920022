/*
 * Checks, with a fake process and a fake clock, that a browser which never replies is given up and
 * killed.
 */
import { EventEmitter } from 'node:events'
import { PassThrough } from 'node:stream'
import { expect, it, onTestFinished, vi } from 'vitest'
import { Chromium, UnsteeredBrowser } from './chromium'

const silent = Object.assign(new EventEmitter(), {
  stdio: Array.from({ length: 5 }, () => new PassThrough()),
  kill: vi.fn<() => void>(),
})
vi.mock('node:child_process', () => ({ spawn: () => silent }))

it('closes a browser that answers nothing', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const browser = new Chromium({ executable: '', profile: '', openingPage: 'http://127.0.0.1:1/', name: '' })
  const refused = expect(browser.open('http://127.0.0.1:1/login')).rejects.toThrow(UnsteeredBrowser)
  // By now open() has run up to its first await and set its timer; these 15 seconds equal
  // LONGEST_SILENCE and fire it.
  vi.advanceTimersByTime(15_000)
  await refused
  expect(silent.kill).toHaveBeenCalledOnce()
})
