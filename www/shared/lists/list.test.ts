/*
 * Drives the state behind lists with no component mounted: paging, saved filters, chosen columns,
 * stepping between rows, a prepared export and rows held still under a pointer. The tests hand in
 * answers themselves, then read the state, the stored text or the calls made. Clock, storage,
 * prompts and spies are shared, so what one test leaves there can reach the next unless it is
 * cleared.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, shallowRef } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { storage } from '@/www/shared/config/storage'
import { prompts } from '@/www/shared/prompts'
import { backgroundExport } from './backgroundExport'
import { columnChoice } from './columnChoice'
import { newsMissed } from '@/www/common/requests/missedNews'
import { pagedList } from './pagedList'
import { savedFilters } from './savedFilters'
import { stepping } from './stepping'
import { useSteady } from './useSteady'

beforeEach(async () => {
  // Waits are stepped by hand below; `vi.waitFor` moves a faked clock on by itself while it polls.
  vi.useFakeTimers()
  localStorage.clear()
  // `Operation failed` is compared word for word below, so the language has to be fixed.
  await Main_MultiLang.load('en')
})
afterEach(() => vi.useRealTimers())

it('pages through the search that filled the list, and shows the newest answer alone', async () => {
  const answers: ((found?: { rows: number[]; total?: number; page: number; size: number }) => void)[] = []
  const ask = vi.fn((_search: string, _page: number, _size: number) => {
    return new Promise<Parameters<(typeof answers)[number]>[0]>((resolve) => answers.push(resolve))
  })
  const list = pagedList<string, number>(ask)
  list.turn(2)
  expect(ask).not.toHaveBeenCalled()
  void list.load('sofa', { by: ask })
  // The first answer is still awaited, so `turn` takes the search that was asked last: that of the
  // rows is still undefined.
  list.turn(2, 50)
  expect(ask.mock.calls).toEqual([
    ['sofa', 1, 20],
    ['sofa', 2, 50],
  ])
  // The later question is answered first, and the older answer must not replace it. With 51 rows
  // at 50 a page, page 2 is the last and is kept.
  answers[1]!({ rows: [2], total: 51, page: 2, size: 50 })
  answers[0]!({ rows: [1], page: 1, size: 20 })
  await vi.waitFor(() => expect(list).toMatchObject({ rows: [2], loading: false, search: 'sofa' }))

  // The page's only row was deleted.
  list.reload()
  // 50 rows fill one page of 50, so an empty page 2 lies behind the last: `isLeft` drops this
  // answer and turns to page 1. That question stays unanswered until the next load outdates it.
  answers[2]!({ rows: [], total: 50, page: 2, size: 50 })
  await vi.waitFor(() => expect(ask).toHaveBeenLastCalledWith('sofa', 1, 50))

  vi.spyOn(console, 'error').mockReturnValue()
  for (const answer of [async () => undefined, () => Promise.reject(new Error('gone'))]) {
    const refused = vi.fn(answer)
    await list.load('refused', { by: refused })
    expect(prompts.toast).toMatchObject({ style: 'error' })
    expect(list).toMatchObject({ rows: [2], loading: false, search: 'sofa' })
    // Both ways repeat the failed search with its own `by`, not with `ask`. The first fails anew,
    // which sets `again` for the second.
    for (const again of [list.again!, newsMissed]) {
      again()
      await vi.waitFor(() => expect(list.loading).toBe(false))
      expect(refused).toHaveBeenLastCalledWith('refused', 1, 20)
    }
    expect(refused).toHaveBeenCalledTimes(3)
  }
  // The failed search is over, so paging goes on with `sofa` and its page size of 50, though
  // `refused` was asked for last.
  list.turn(3)
  expect(ask).toHaveBeenLastCalledWith('sofa', 3, 50)
})

it.each(['reload', 'refresh'] as const)(
  'turns back from a page that has lost its only row: %s',
  async (act) => {
    // With 20 to a page, 21 rows leave one on page 2; with 20 in all, page 2 is empty and page 1
    // is the last.
    let total = 21
    const list = pagedList(async (_: string, page, size) => {
      const rows = Array.from({ length: total }, (_, row) => row).slice((page - 1) * size, page * size)
      return { rows, total, page, size }
    })
    await list.load('sofa', { page: 2 })
    total = 20
    list[act]()
    await vi.waitFor(() => expect(list).toMatchObject({ page: 1, rows: { length: 20 } }))
  },
)

it('keeps saved filters over a restart, and offers to update only one that is still there', () => {
  const filters = savedFilters<number>({ key: 'some' })
  filters.load()
  filters.add('one', 1)
  filters.add('two', 2)
  expect(JSON.parse(storage.get<string>('some')!)).toEqual([
    { name: 'one', value: 1 },
    { name: 'two', value: 2 },
  ])

  // Stands for the restart: ids aren't stored, so the random ones from `add` give way to places in
  // the stored list, and 0 can be applied.
  filters.load()
  expect(filters.entries.map(({ id }) => id)).toEqual([0, 1])
  filters.applied = 0
  filters.update('first', 3)
  expect(filters.entries[0]).toEqual({ id: 0, name: 'first', value: 3 })
  filters.remove(0)
  expect(filters.applied).toBeUndefined()
  filters.remove(1)
  expect(storage.get('some')).toBe('[]')
})

it('says so when a filter could not be kept, and leaves the list as it is stored', () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const filters = savedFilters<number>({ key: 'some', empty: '' })
  filters.load('no list')
  filters.add('one', 1)
  vi.spyOn(storage, 'set').mockReturnValue(false)
  expect(filters.remove(filters.entries[0]!.id)).toBe(false)
  expect(prompts.toast).toMatchObject({ style: 'error', text: 'Operation failed' })
  expect(filters.entries).toHaveLength(1)
  // `afterEach` gives back the timers alone; without this, `storage.set` would go on refusing in
  // the tests that follow.
  vi.restoreAllMocks()
})

// With `keepsFixed` the fixed column is stored before the chosen ones, and `read` leaves it out
// again. An empty choice is then stored as `name`, otherwise as an empty text.
it.each([
  ['|', true, 'name|a|b', 'name'],
  [',', false, 'a,b', ''],
] as const)('stores columns with "%s"', (separator, keepsFixed, stored, none) => {
  const columns = columnChoice({ key: 'columns', separator, fixed: 'name', keepsFixed, defaults: ['b'] })
  expect(columns.read()).toEqual(['b'])
  columns.save(['a', 'b'])
  expect([storage.get('columns'), columns.read()]).toEqual([stored, ['a', 'b']])
  columns.save([])
  expect(storage.get('columns')).toBe(none)
})

it('steps through the rows of one page and never beyond', () => {
  const open = vi.fn()
  let rows = [1, 2, 3]
  const steps = stepping(() => rows, open)
  // `step` goes by the arrows as last set, and `refresh` sets them only after a pause: unless the
  // timers run first, a step meets the old arrows.
  const arrows = () => {
    steps.refresh()
    vi.runAllTimers()
    return [steps.previous, steps.next]
  }
  expect(arrows()).toEqual([false, true])
  steps.step(-1)
  steps.step(1)
  expect([open.mock.calls, arrows()]).toEqual([[[1]], [true, true]])
  steps.step(1)
  expect(arrows()).toEqual([true, false])
  rows = [1]
  steps.place = 0
  expect(arrows()).toEqual([false, false])
})

it('asks for a prepared export until it is ready, and forgets one that was given up', () => {
  const [check, discard] = [vi.fn(), vi.fn()]
  const task = backgroundExport({ check, discard })
  task.started({ code: 1, status: 0, tsid: 't' })
  vi.advanceTimersByTime(2_000)
  expect([task.state, check.mock.calls]).toEqual(['preparing', [['t']]])
  task.checked({ code: 1, status: 1, tsid: 't' })
  vi.advanceTimersByTime(4_999)
  expect(check).toHaveBeenCalledOnce()
  vi.advanceTimersByTime(1)
  task.checked({ code: 1001, status: 0, tsid: '' })
  vi.advanceTimersByTime(5_000)
  expect(check.mock.calls).toEqual([['t'], ['t'], ['t']])
  // This one has no answer at all.
  vi.advanceTimersByTime(5_000)
  expect(check).toHaveBeenCalledTimes(4)
  task.discard()
  // This answer comes after the export was given up; it must not start the asking again, so the
  // count stays at 4.
  task.checked({ code: 1, status: 1, tsid: 't' })
  vi.runAllTimers()
  expect([task.state, check.mock.calls.length, discard.mock.calls]).toEqual(['idle', 4, [['t']]])

  // One of which nothing came says so, unless another window gave it up.
  for (const [tsid, told] of [
    ['', undefined],
    ['t', 'Operation failed'],
  ] as const) {
    // An earlier toast would otherwise pass for one of this round, and the first round expects
    // none.
    Object.assign(prompts, { toast: undefined })
    task.started({ code: 1, status: 0, tsid: 't' })
    task.checked({ code: 1, status: 3, tsid })
    expect([task.state, prompts.toast?.text]).toEqual(['idle', told])
  }

  Object.assign(prompts, { toast: undefined })
  task.started({ code: 1, status: 0, tsid: 'u' })
  task.checked({ code: 1, status: 2, tsid: 'u' })
  expect([task.state, task.tsid, task.isPast]).toEqual(['ready', 'u', false])
  // What another search finds can be exported beside it, and so can the list when the screen opens anew.
  task.searched()
  expect([task.state, task.isPast]).toEqual(['ready', true])
  task.reset()
  task.found({ code: 1, status: 2, tsid: 'u' })
  expect([task.state, task.tsid, task.isPast]).toEqual(['ready', 'u', true])
  task.started({ code: 1013, status: 0, tsid: '' })
  expect([task.state, prompts.toast?.text]).toEqual(['idle', 'Operation failed'])
})

it('keeps rows in their places while a pointer is on its way to one', async () => {
  const viewport = shallowRef<HTMLElement | null>(null)
  const newest = shallowRef(['a', 'b'])
  const rows = effectScope().run(() => useSteady(viewport, () => newest.value))!
  const list = document.createElement('div')
  viewport.value = list
  const after = async (...changed: string[]) => {
    newest.value = changed
    await nextTick()
    return rows.value.join('')
  }
  expect(await after('b', 'a')).toBe('ba')
  // The move holds `ba` against the change; once the timers have run, the newest order shows.
  list.dispatchEvent(new Event('pointermove'))
  expect(await after('a', 'b')).toBe('ba')
  vi.runAllTimers()
  expect(rows.value.join('')).toBe('ab')
  // A press holds the rows too, and leaving lets go of them at once: no timer is run before `c`
  // shows.
  list.dispatchEvent(new Event('pointerdown'))
  expect(await after('c')).toBe('ab')
  list.dispatchEvent(new Event('pointerleave'))
  expect(rows.value.join('')).toBe('c')
})
