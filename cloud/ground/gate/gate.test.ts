/*
 * Tries the limits on what strangers and agents may take: time, requests, places and the size and
 * shape of JSON. `Share`, `Places` and `isCostly` are also tried alone, the first two with a clock
 * moved by hand where time matters; the rest goes over real sockets to a listening desk. Most
 * cases use up a limit first and then check that somebody else, or the same one later, still gets
 * through.
 */
import { once } from 'node:events'
import { request } from 'node:http'
import { connect } from 'node:net'
import { expect, it, onTestFinished, vi } from 'vitest'
import { WebSocket } from 'ws'
import { isCostly } from '@/contract/costlyJson'
import { drawnFlow } from '@/contract/flows/records'
import { listen, openChat, TestPage, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { Share } from './allowance'
import { Places } from './places'
import { Turns } from './turns'

it('ends what comes without ever getting anywhere, and nobody who waits for their turn', async () => {
  // Only these timers stand still; the network goes on as usual, so answers can be awaited between
  // two jumps of the clock.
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
  const stalled = request(`${address}files?name=a.txt`, { method: 'PUT', headers })
  stalled.flushHeaders()
  // The service has taken the headers and now waits for nine bytes that never come.
  await once(stalled, 'continue')
  const silent = await TestPage.open(address)
  const patient = await TestPage.open(address)
  // The first work handed to `Turns` is caught here instead of run, so the patient page stays in
  // the queue until `greet` is called.
  const turn = new Promise<() => void>((resolve) => {
    vi.spyOn(Turns.prototype, 'add').mockImplementationOnce(resolve)
  })
  const page = { url: 'https://shop.test/sofa', title: 'Sofa', referrer: '' }
  patient.send({ kind: 'visit', lng: 'en', page, again: false })
  const greet = await turn
  // Listened for before the clock moves, or the events could pass unheard.
  const [ended, closed] = [once(stalled, 'error'), once(silent.socket, 'close')]
  vi.advanceTimersByTime(10_000)
  await closed
  // The patient page has waited the same ten seconds that closed the silent one; its welcome
  // proves that its line was kept.
  greet()
  await patient.next('welcome')
  vi.advanceTimersByTime(20_000)
  await ended
})

it('gives a sign of life with each message, as thousands may come before the host’s ping', async () => {
  const atWork = vi.fn()
  const { chat } = await openChat(await listen(await startDesk(), { atWork }))
  // Opening the chat may have given signs already; only those of the message count.
  atWork.mockClear()
  chat.send(written('hello'))
  await chat.next('message')
  expect(atWork).toHaveBeenCalledOnce()
})

it('gives each its share, and none at the cost of others', () => {
  const clock = { time: 0, now: () => new Date(0), elapsed: () => clock.time }
  // Two a moment for each person, three for each address, and both regain one a second.
  const share = new Share(clock, [
    [2, 1],
    [3, 1],
  ])
  const take = (...keys: string[]) => share.take(keys)
  // Ann's third try fails at her own rate, and `every` stops there, so the office is not charged
  // and keeps one of its three. Bob gets that one; his second try is within his own two but finds
  // the office at zero. Cat comes from another address and is untouched.
  expect([take('ann', 'office'), take('ann', 'office'), take('ann', 'office')]).toEqual([true, true, false])
  expect([take('bob', 'office'), take('bob', 'office'), take('cat', 'home')]).toEqual([true, false, true])
  clock.time += 1_000
  expect(take('ann', 'office')).toBe(true)

  const places = new Places(1, 2)
  const leave = places.enter(['office'])!
  expect(places.enter(['office'])).toBeUndefined()
  places.enter(['home'])
  expect(places.enter(['train'])).toBeUndefined()
  leave()
  // Leaving twice must free one place only. Home and train then fill both places and the office is
  // refused; had the second call counted, it would have got in.
  leave()
  expect(places.enter(['train'])).toBeDefined()
  expect(places.enter(['office'])).toBeUndefined()
})

it('has room for who comes new, however many addresses take all they can get', () => {
  const clock = { time: 0, now: () => new Date(0), elapsed: () => clock.time }
  // In the first minute the 20 addresses stop at 191 of 200 together: one that has 9 would need
  // 191 + 9 + 1 = 201. Somebody new has nothing yet, and 191 + 0 + 1 fits.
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

/** A host's line to the service. */
async function openLine(address: string) {
  const socket = new WebSocket(`${address.replace('http', 'ws')}agents`)
  await once(socket, 'open')
  let asked = 0
  /** The code of the answer, or of the end. */
  return async (...request: unknown[]) => {
    // The number comes first, then the request; an `undefined` in the list travels as null.
    socket.send(JSON.stringify([++asked, ...request]))
    const heard = await Promise.race([once(socket, 'message'), once(socket, 'close')])
    // A close gives its code as a number, a message gives data, in which the code is the last but
    // one.
    return typeof heard[0] === 'number' ? heard[0] : (JSON.parse(String(heard[0])) as unknown[]).at(-2)
  }
}

it('lets an office load as much as its agents would from addresses of their own', async () => {
  const desk = await startDesk({ agents: ['mia', 'omar'] })
  const address = await listen(desk)
  /** As many requests as one address has in a moment. */
  const flood = async () => {
    const head = 'HEAD /terms HTTP/1.1\r\nHost: desk\r\n'
    // 30 lines with 100 requests each make 3,000. They are written without waiting for answers,
    // and the last on each line asks the service to close it.
    for (let times = 0; times < 30; times++) {
      const line = connect(Number(new URL(address).port), '127.0.0.1')
      line.write(`${`${head}\r\n`.repeat(99)}${head}Connection: close\r\n\r\n`)
      await once(line.resume(), 'close')
    }
  }
  const ask = async () => (await fetch(`${address}terms`)).status
  await flood()
  expect(await ask()).toBe(429)
  for (const name of ['mia', 'omar']) {
    const line = await openLine(address)
    expect(await line('signIn', { accountid: 100001, name, password: desk.passwordOf(name) })).toBe(0)
  }
  // The same flood from the same address, now with two agents signed in there, leaves room.
  await flood()
  expect(await ask()).toBe(200)
})

it('reads little of who has not signed in, and nothing that is nested deeply or has millions of values', async () => {
  const failures: string[] = []
  const desk = await startDesk({ log: { error: (message) => failures.push(message) } })
  const address = await listen(desk)
  const request = { accountid: 100001, name: 'mia', password: desk.passwordOf('mia') }
  // 100 deep by itself, which is still allowed; the list around it, in a request or a body, makes
  // it 101.
  const nested = JSON.parse('['.repeat(100) + ']'.repeat(100)) as unknown
  const long = 'a'.repeat(20_000)

  const stranger = await openLine(address)
  // An object whose `toString` is no function throws when it is made into text, so its type must
  // be checked before that.
  for (const odd of [
    undefined,
    { ...request, password: long.slice(0, 101) },
    { ...request, name: { toString: 1 } },
  ])
    expect(await stranger('signIn', odd)).toBe(1001)
  for (const odd of [{ toString: 1 }, null]) {
    expect(await stranger('resume', odd, 0)).toBe(1001)
    expect(await stranger('hostMain', odd)).toBe(1001)
  }
  expect(await stranger('hostMain', 'getSettings', long)).toBe(1006)

  const agent = await openLine(address)
  expect(await agent('signIn', request)).toBe(0)
  // Twice the text that ended the stranger's line gets an ordinary answer here, and the line goes
  // on.
  expect(await agent('hostMain', 'changePassword', long, long)).toBe(1001)
  // Brackets or commas inside a string are just text: this gets an answer, while real nesting or a
  // million real values give 1003.
  expect(await agent('hostMain', 'getSettings', '['.repeat(200))).toBe(1001)
  expect(await agent('hostMain', 'getSettings', nested)).toBe(1003)
  const crowded = await openLine(address)
  expect(await crowded('signIn', request)).toBe(0)
  const zeros = Array<number>(1_000_000).fill(0)
  expect(await crowded('hostMain', 'getSettings', ','.repeat(2_000_000))).toBe(1001)
  expect(await crowded('hostMain', 'getSettings', zeros)).toBe(1003)
  const names = Object.fromEntries(zeros.slice(0, 20_000).map((zero, place) => [`n${place}`, zero]))
  expect(isCostly(JSON.stringify(names))).toBe(true)
  // Here the list is text within a field, so the flow's own schema has to refuse it.
  expect(drawnFlow.safeParse({ flow_info: '[]', flow_data: JSON.stringify(zeros) }).success).toBe(false)
  // None of these refusals may reach the log as an error.
  expect(failures).toEqual([])

  const consent = { method: 'POST', headers: { 'Content-Type': 'application/json' } }
  const answer = await fetch(`${address}platforms/consents/x`, { ...consent, body: JSON.stringify([nested]) })
  expect(answer.status).toBe(400)
})

// 100 deep passes and 101 does not. Brackets that close again don't add up, and those in strings
// don't count, but an escaped backslash must not hide the end of its string.
it.each([
  ['['.repeat(101), true],
  [`${'[{"a":'.repeat(50)}1${'}]'.repeat(50)}`, false],
  ['[],'.repeat(200), false],
  [JSON.stringify(['['.repeat(200), '\\', `"${'{'.repeat(200)}`]), false],
  [`["\\\\",${'['.repeat(100)}`, true],
  ['{"a" :1, "b":"c"}', false],
  ['"a"::', true],
])('tells whether it takes long to read %s', (text, isLong) => expect(isCostly(text)).toBe(isLong))
