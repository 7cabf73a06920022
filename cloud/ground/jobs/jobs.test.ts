/*
 * Runs `Jobs` against a real store in a temporary folder, with a clock that moves only when a test
 * moves it. Each test declares its own kinds, orders jobs and usually lets `settle` do what is
 * due. It then looks at the lists its jobs filled, or at the rows in the table. `restart` ends the
 * running `Jobs` and starts another on the same store, which knows the open jobs only from their
 * rows.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished, vi } from 'vitest'
import type { Office } from '../../office'
import { Store } from '../store/store'
import { job, longJob, type JobKind } from './job'
import { Jobs } from './jobs'
import { jobMigrations } from './schema'

/** Jobs on a database of their own; `restart` is what a kill leaves to the next process. */
function openJobs(...kinds: JobKind[]) {
  const folder = mkdtempSync(join(tmpdir(), 'jobs-'))
  const clock = {
    time: 1_000_000,
    /** By how much it was set back. */
    back: 0,
    now: () => new Date(clock.time),
    // Setting the clock back lowers `time` and raises `back` by the same, so this sum shows only
    // what really passed.
    elapsed: () => clock.time + clock.back,
  }
  const store = new Store(join(folder, 'service.db'))
  store.migrate(jobMigrations)
  let end = () => {}
  onTestFinished(() => {
    // The jobs end before the store closes, so that none of them still needs it.
    end()
    store.close()
    rmSync(folder, { recursive: true, force: true })
  })
  const restart = () => {
    end()
    const jobs = new Jobs(store, clock, kinds)
    end = jobs.start({ store, log: { error: () => {} }, secrets: { hide: String } } as unknown as Office)
    return jobs
  }
  const rows = () => store.all(store.query.selectFrom('jobs').selectAll())
  return { jobs: restart(), restart, clock, store, rows }
}

/** Work that lasts until it is ended. */
function endlessWait() {
  let begin = () => {}
  const begun = new Promise<void>((resolve) => (begin = resolve))
  const until = (signal: AbortSignal) =>
    new Promise<void>((_, reject) => {
      // Listening comes before `begin`: whoever awaits `begun` may end the work at once, and the
      // abort is still heard.
      signal.addEventListener('abort', () => reject(new Error('ended')))
      begin()
    })
  return { begun, until }
}

it('runs a job once, at its time, and only if the change that ordered it is stored', async () => {
  const ran: string[] = []
  const note = job<string>({ name: 'note', change: (_office, text) => void ran.push(text) })
  const { jobs, clock, store } = openJobs(note)
  store.write(() => jobs.add(note, 'later', { at: clock.time + 60_000 }))
  store.write(() => jobs.add(note, 'now'))
  expect(() =>
    store.write(() => {
      // The order is part of the change, so the error below takes it back too.
      jobs.add(note, 'never')
      throw new Error('refused')
    }),
  ).toThrow('refused')
  await jobs.settle()
  expect(ran).toEqual(['now'])
  clock.time += 60_000
  await jobs.settle()
  // Settled twice at the same time, since a job that has run must not run again.
  await jobs.settle()
  expect(ran).toEqual(['now', 'later'])
})

it('lets spans pass as they are and keeps to times of day when the clock is set', async () => {
  const ran: string[] = []
  const note = job<string>({ name: 'note', change: (_office, text) => void ran.push(text) })
  const { jobs, clock } = openJobs(note)
  jobs.add(note, 'in a minute', { after: 60_000 })
  jobs.add(note, 'at noon', { at: clock.time + 60_000 })
  const setBack = (by: number) => {
    clock.time -= by
    clock.back += by
  }
  setBack(600_000)
  // The clock now reads 400,000, while 1,000,000 have elapsed. This job is due at 1,120,000
  // elapsed and the first at 1,060,000, so setting the clock delays neither.
  jobs.add(note, 'in two minutes', { after: 120_000 })
  for (const expected of [[], ['in a minute'], ['in a minute', 'in two minutes']]) {
    await jobs.settle()
    expect(ran).toEqual(expected)
    clock.time += 60_000
  }
  // Three steps of a minute brought the clock to 580,000; this makes it 1,080,000, past the
  // 1,060,000 of noon.
  clock.time += 500_000
  await jobs.settle()
  expect(ran.at(-1)).toBe('at noon')
})

it('tries again after growing pauses and tells its subject when it gives up', async () => {
  const tried: number[] = []
  const given: string[] = []
  const send = job<string>({
    name: 'send',
    tries: 3,
    // `push` gives the new length, so each error carries the number of its try, and the row ends
    // up with the last.
    work: () => Promise.reject(new Error(`try ${tried.push(clock.time)}`)),
    failed: (_office, to) => void given.push(to),
  })
  const { jobs, clock, rows } = openJobs(send)
  jobs.add(send, 'omar')
  for (let second = 0; second < 60; second++) {
    await jobs.settle()
    clock.time += 1_000
  }
  // The pauses between the tries are 5 and then 20 seconds.
  expect(tried.map((time) => time - tried[0]!)).toEqual([0, 5_000, 25_000])
  expect(given).toEqual(['omar'])
  expect(rows()).toMatchObject([{ outcome: 'failed', tries: 3, error: 'try 3' }])
})

it('goes on after a kill from what was kept, and keeps nothing of a change that was cut short', async () => {
  const sent: number[] = []
  const waiting = endlessWait()
  let isUp = false
  const mail = job<{ next: number }>({
    name: 'mail',
    async work(_office, { next }, { keep, signal }) {
      for (; next < 4; next++) {
        // What was kept last is `{ next: 2 }`, so after the restart the loop begins at 2 and sends
        // neither 0 nor 1 again.
        if (next === 2 && !isUp) return waiting.until(signal)
        sent.push(next)
        keep({ next: next + 1 })
      }
    },
  })
  let fails = true
  const count = job<null>({
    name: 'count',
    change({ store }) {
      // Written before the failure, which must take it back: after both tries a single `x` is
      // left.
      store
        .statement(`INSERT INTO jobs (kind, about, data, due, createtime) VALUES ('x', '', '', 0, 0)`)
        .run()
      if (fails) throw new Error('no')
    },
  })
  const { jobs, restart, clock, rows } = openJobs(mail, count)
  jobs.add(count, null)
  jobs.add(mail, { next: 0 })
  await waiting.begun
  expect(sent).toEqual([0, 1])

  isUp = true
  fails = false
  // Lets the pause after the failed try of `count` pass, or `settle` would leave it waiting.
  clock.time += 10_000
  await restart().settle()
  expect(sent).toEqual([0, 1, 2, 3])
  expect(rows().map(({ kind, outcome }) => [kind, outcome])).toEqual([
    ['count', 'done'],
    ['mail', 'done'],
    ['x', ''],
  ])
})

it('does long work piece by piece, and after a stop what is left of it', async () => {
  let time = 0
  // No two pieces fit into one go.
  vi.spyOn(performance, 'now').mockImplementation(() => (time += 1_000))
  onTestFinished(() => void vi.restoreAllMocks())
  const left = ['ann', 'ben', 'cho', 'dan']
  const done: string[] = []
  let reach = () => {}
  const halfDone = new Promise<void>((resolve) => (reach = resolve))
  const tidy = longJob<null>({
    name: 'tidy',
    *work() {
      while (left.length) {
        // `left` lives outside the generator and loses each name as it is done, so a generator
        // begun anew finds just `cho` and `dan`.
        if (done.push(left.shift()!) === 2) reach()
        yield
      }
    },
  })
  const { jobs, restart, rows } = openJobs(tidy)
  jobs.add(tidy, null)
  await halfDone
  const next = restart()
  await new Promise(setImmediate)
  expect([done, rows()]).toMatchObject([['ann', 'ben'], [{ outcome: '' }]])
  await next.settle()
  expect([done, rows()]).toMatchObject([['ann', 'ben', 'cho', 'dan'], [{ outcome: 'done' }]])
})

it('makes happen once what was finished before a stop', async () => {
  const said: string[] = []
  const waiting = endlessWait()
  const answer = job<string>({
    name: 'answer',
    work(_office, text, { finish, signal }) {
      // Stores the end of the job along with the change, though the work itself goes on waiting.
      // The restart finds nothing open, so `hello` isn't said again.
      finish(() => said.push(text))
      return waiting.until(signal)
    },
  })
  const { jobs, restart } = openJobs(answer)
  jobs.add(answer, 'hello')
  await waiting.begun
  await restart().settle()
  expect(said).toEqual(['hello'])
})

it('cancels what is open about somebody, also while it runs', async () => {
  const waiting = endlessWait()
  const ended: string[] = []
  const wait = job<string>({
    name: 'wait',
    atOnce: 1,
    // One at a time, so the first `omar` runs while `lena` and the second `omar` still wait.
    work: (_office, who, { signal }) => waiting.until(signal).finally(() => ended.push(who)),
  })
  const { jobs, rows } = openJobs(wait)
  for (const who of ['omar', 'lena', 'omar']) jobs.add(wait, who, { about: who })
  await waiting.begun
  jobs.cancel(wait, 'omar')
  // The abort gets to `finally` through promises, so its effect is waited for. The second `omar`
  // never began and adds nothing.
  await vi.waitFor(() => expect(ended).toEqual(['omar']))
  // Cancelled jobs leave no row, neither the one that ran nor the one that waited.
  expect(rows()).toMatchObject([{ about: 'lena', outcome: '' }])
})
