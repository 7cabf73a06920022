/*
 * Tests the accounts at model platforms and the calls to the models behind them. The first test
 * takes one account through saving, listing, choosing a model, trying and moving to another
 * address, and its steps build on the state that the earlier ones stored. The other two call
 * `askAt` directly, with answers that break off and with a server that stays silent.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it, onTestFinished } from 'vitest'
import { LatePost } from '@/cloud/ground/postJson'
import { playModel } from '@/cloud/testing/playModel'
import { startDesk } from '@/cloud/testing/startDesk'
import { askAt, placeOf } from './asking'

it('keeps one account for each platform, its key masked, and tries it with the stored key', async () => {
  const whole = 'sk-0123456789abcdef'
  // The model answers the whole key alone, so a later success proves that the stored key was sent
  // and not its masked form.
  const { url, heard } = await playModel(({ key }) => (key === whole ? 'Hi' : undefined))
  const desk = await startDesk({ agents: ['mia'] })
  const { call } = desk.as('mia')
  const models = JSON.stringify([{ Value: 'small', Name: 'Small' }])
  const account = { id: 0, platform: 7, apikey: whole, url }
  await call('hostRobotFlow', 'post custom/save', { ...account, models })
  const [stored] = (await call('hostRobotFlow', 'get custom/list')).list
  expect(stored).toMatchObject({ platform: 7, url, models, apikey: expect.stringMatching(/^sk\*+ef$/) })
  expect((await call('hostRobotFlow', 'get param/aiplatform/list')).myservices).toEqual([stored])

  const asked = (model: string) => placeOf(desk.office, { type: 1, platform: 7, model })?.model
  // A model outside the chosen list gives way to a chosen one, so `large` becomes `small`. With
  // the empty list saved below, `large` stays as asked.
  expect(['small', 'large'].map(asked)).toEqual(['small', 'small'])

  const { id, apikey } = stored!
  // This saves with id 0 and the masked key. The account of platform 7 keeps its id, and
  // `custom/key` still returns the whole key, so the mask hasn't replaced it.
  await call('hostRobotFlow', 'post custom/save', { ...account, apikey, models: '[]' })
  expect((await call('hostRobotFlow', 'get custom/list')).list).toMatchObject([{ id, models: '[]' }])
  expect(asked('large')).toBe('large')
  expect(await call('hostRobotFlow', 'post custom/key', { id })).toEqual({ apikey: whole })

  await call('hostRobotFlow', 'post custom/test', { ...account, id, apikey, model: 'small' })
  expect(heard).toMatchObject([{ path: '/v1/chat/completions', model: 'small' }])
  await expect(
    call('hostRobotFlow', 'post custom/test', { ...account, apikey: 'wrong', model: 'small' }),
  ).rejects.toThrow()

  // The key that was typed for one address goes to no other.
  const elsewhere = await playModel(() => 'Hi')
  const moved = { ...account, id, apikey, url: elsewhere.url }
  for (const change of [
    () => call('hostRobotFlow', 'post custom/test', { ...moved, model: 'small' }),
    () => call('hostRobotFlow', 'post custom/save', { ...moved, models }),
  ])
    await expect(change()).rejects.toThrow('token_error')
  // Nothing was heard there, so both calls were refused before a request went out. A key typed
  // anew is then accepted for the same address.
  expect(elsewhere.heard).toEqual([])
  await call('hostRobotFlow', 'post custom/save', { ...moved, apikey: 'sk-typed-again-0123', models })
})

it.each(['length', 'content_filter'])('takes no answer that breaks off by %s', async (reason) => {
  const { url } = await playModel(() => 'Returns are free within', reason)
  await expect(askAt({ url, key: '', model: 'small' }, [])).rejects.toThrow(reason)
})

it('lets nobody wait for a model that has been silent three times', async () => {
  const silent = createServer(() => undefined).listen(0, '127.0.0.1')
  // The requests never get an answer, so their connections are closed by force; `close` alone
  // would wait for them.
  onTestFinished(() => {
    silent.closeAllConnections()
    silent.close()
  })
  // Port 0 lets the system choose, and the number can be read once the server listens.
  await new Promise((resolve) => silent.once('listening', resolve))
  const url = `http://127.0.0.1:${(silent.address() as AddressInfo).port}/`
  const ask = () => askAt({ url, key: '', model: 'small' }, [], undefined, 10)
  // The calls run one after another, since the fourth must find three failures behind it. It fails
  // with another message than theirs.
  for (let time = 0; time < 3; time++) await expect(ask()).rejects.toThrow(LatePost)
  await expect(ask()).rejects.toThrow('too slow for others')
})
