/*
 * Messages of a visitor go the whole way through the shop to `askOutside`, while a played
 * `postJson` answers for Dify and notes each question with the conversation id that came with it.
 * The tests compare these notes, which show what `thread` was remembered from one message to the
 * next.
 */
import { expect, it, vi } from 'vitest'
import { install } from '@/cloud/channels/apps/apps'
import { postJson, RefusedPost } from '@/cloud/ground/postJson'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, write } from '@/cloud/testing/visitors'

// `RefusedPost` stays the real class, as `askOutside` tells a forgotten conversation by
// `instanceof` and the status 404.
vi.mock('@/cloud/ground/postJson', async (original) => ({ ...(await original()), postJson: vi.fn() }))

async function startWithDify() {
  const shop = await startShop()
  const { desk, store, robotid } = shop
  const { appid } = install(desk.office, {
    apptype: 1,
    state: 3,
    appname: 'Dify',
    settings: { apikey: 'key' },
  })
  const configs = JSON.stringify({ appid })
  saveSetting(store, 'advanced_third', { kind: 3, configs, triggertype: 1, enabled: 1 }, robotid)
  const heard: unknown[] = []
  vi.mocked(postJson).mockImplementation(async (_, body) => {
    const { query, conversation_id } = JSON.parse(body) as { query: string; conversation_id?: string }
    heard.push([query, conversation_id])
    // New conversations are named by the count of requests: "three" is refused as the third, asked
    // again as the fourth, and so begins "talk-4".
    const known = conversation_id ?? `talk-${heard.length}`
    if (query === 'three' && conversation_id) throw new RefusedPost(404)
    if (query === 'odd') return '{}'
    // "slow" is answered only once "odd" was asked, too. "odd" brings no id back, which mustn't
    // wipe out "talk-1".
    if (query === 'slow') await vi.waitFor(() => expect(heard).toHaveLength(2))
    return JSON.stringify({ answer: `${query}!`, conversation_id: known })
  })
  addVisitor(desk, 'ann')
  return { ...shop, heard }
}

it('goes on with the conversation that Dify knows, and begins another where that is gone', async () => {
  const { desk, said, heard } = await startWithDify()
  for (const asked of ['one', 'two', 'three', 'four']) {
    write(desk, 'ann', asked)
    await desk.office.jobs.settle()
  }
  expect(said('ann')).toEqual(['one!', 'two!', 'three!', 'four!'])
  expect(heard).toEqual([
    ['one', undefined],
    ['two', 'talk-1'],
    ['three', 'talk-1'],
    ['three', undefined],
    ['four', 'talk-4'],
  ])
})

it('goes on with it also when another message got no answer meanwhile', async () => {
  const { desk, heard } = await startWithDify()
  for (const asked of [['slow', 'odd'], ['next']]) {
    for (const text of asked) write(desk, 'ann', text)
    await desk.office.jobs.settle()
  }
  expect(heard).toEqual([
    ['slow', undefined],
    ['odd', undefined],
    ['next', 'talk-1'],
  ])
})
