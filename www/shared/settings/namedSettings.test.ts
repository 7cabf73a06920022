/*
 * Runs `useNamedSettings` against a map that plays the settings service, from loading through
 * editing to what ends up stored. The blocks and instant settings of one call share a single load,
 * and each test then compares the map or the recorded calls with what was changed. Refusals, a
 * faster colleague and a host that saves all at once are covered as well.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { useTransport } from '@/www/common/requests/api'
import { Outdated } from '@/www/common/requests/joined'
import { useNamedSettings } from './namedSettings'

const stored = new Map<string, string>()
let refused: string | undefined
/**
 * Any operation other than `getSystemSettings` is taken for a save of one record. Names that were
 * never saved are left out of an answer, so that their defaults show.
 */
const invoke = vi.fn(async (_object: string, operation: string, given: unknown) => {
  if (operation === 'getSystemSettings') {
    const names = (given as { paramname: string }[]).map(({ paramname }) => paramname)
    const data = [...stored].map(([paramname, paramvalue]) => ({ paramname, paramvalue, lng: 'none' }))
    return { code: 0, data: { data: data.filter(({ paramname }) => names.includes(paramname)) } }
  }
  const { paramname, paramvalue } = given as { paramname: string; paramvalue: string }
  // Returns before the map is written, so a refused value is never stored.
  if (paramname === refused) return { code: 1001 }
  stored.set(paramname, paramvalue)
  return { code: 0 }
})

beforeEach(() => {
  stored.clear()
  refused = undefined
  // Forgets the recorded calls but keeps the implementation.
  invoke.mockClear()
  useTransport({ invoke, send: vi.fn() })
})

it('edits settings by their names, with the defaults of those never saved', async () => {
  stored.set('cmundo', '{"enable":1,"timespan":"30"}')
  const settings = useNamedSettings()
  const recall = settings.block('cmundo')
  const words = settings.blockOf(['sensvenable', 'sensoenable'])
  const preview = settings.instant(['cmpredict'])
  // Comes after the blocks are declared, since only names registered by then are read.
  expect(await settings.load()).toBe(true)
  expect([recall.values, words.values, preview.values.value]).toEqual([
    { enable: 1, timespan: 30 },
    { sensvenable: 0, sensoenable: 0 },
    { cmpredict: 0 },
  ])

  recall.edit()
  recall.values.timespan = 5
  expect(await recall.save()).toBe(true)
  words.edit()
  words.values.sensoenable = 1
  expect(await words.save()).toBe(true)
  await preview.set('cmpredict', 1)
  // `sensvenable` is missing because it still equals its default 0, and a block skips settings
  // that haven't changed.
  expect(Object.fromEntries(stored)).toEqual({
    cmundo: '{"enable":1,"timespan":5}',
    sensoenable: '1',
    cmpredict: '1',
  })
})

it('saves again only what was refused', async () => {
  const settings = useNamedSettings()
  const words = settings.blockOf(['sensvenable', 'sensoenable'])
  await settings.load()
  words.edit()
  Object.assign(words.values, { sensvenable: 1, sensoenable: 1 })
  // Settings are saved in the order of their names, so `sensvenable` is already stored when this
  // one fails.
  refused = 'sensoenable'
  expect([await words.save(), words.state]).toEqual([false, 'editing'])
  refused = undefined
  invoke.mockClear()
  expect(await words.save()).toBe(true)
  // The block noted `sensvenable` as stored during the failed save, so the second one skips it.
  expect(invoke.mock.calls.map(([, , given]) => given)).toMatchObject([{ paramname: 'sensoenable' }])
})

it('joins a list that is saved at once with what a colleague was faster to save', async () => {
  stored.set('antiblockurl', '["a","b"]')
  const { instant, load } = useNamedSettings()
  const links = instant(['antiblockurl'])
  await load()
  // Only the next call, the first save, meets this; the read and the save that follow use the map
  // again.
  invoke.mockImplementationOnce(async () => {
    stored.set('antiblockurl', '["b","theirs"]')
    throw new Outdated()
  })
  expect(await links.set('antiblockurl', ['mine', 'a', 'b'])).toBe(true)
  // 'a' is gone because the colleague deleted it and the edit left it alone, while 'mine' and
  // 'theirs' are both additions. Sorting leaves the order out of the check.
  expect(links.values.value!.antiblockurl.toSorted()).toEqual(['b', 'mine', 'theirs'])
  expect(stored.get('antiblockurl')).toBe(JSON.stringify(links.values.value!.antiblockurl))
})

it('saves a block at once where the host takes several settings', async () => {
  const saveAll = vi.fn(async () => true)
  const words = useNamedSettings({ saveAll }).blockOf(['sensvenable', 'sensoenable'])
  words.load({ sensvenable: 0, sensoenable: 1 })
  words.edit()
  words.values.sensvenable = 1
  expect(await words.save()).toBe(true)
  // `sensoenable` was 1 before and is sent all the same: `saveAll` gets the whole block in one
  // call, without the comparison made for single saves.
  const records = ['sensvenable', 'sensoenable'].map((paramname) => ({ paramname, paramvalue: '1' }))
  expect(saveAll.mock.calls).toMatchObject([[records]])
})
