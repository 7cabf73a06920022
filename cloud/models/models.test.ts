/*
 * Runs a company's own model account through saving, listing, saving again and trying, against a
 * local server that plays the platform. That server records what it hears and accepts a single
 * key, so its answer shows which key was really sent. The steps build on each other: the masked
 * key from the first listing is what the later calls send back.
 */
import { createServer, type IncomingHttpHeaders } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it, onTestFinished } from 'vitest'
import { startDesk } from '../testing/startDesk'

it('keeps one account for each platform, its key masked, and tries it with the stored key', async () => {
  const heard: { headers: IncomingHttpHeaders; path?: string; body: string }[] = []
  const server = createServer((request, response) => {
    let body = ''
    request.on('data', (part) => (body += part))
    request.on('end', () => {
      heard.push({ headers: request.headers, path: request.url, body })
      const isKnown = request.headers.authorization === 'Bearer sk-0123456789abcdef'
      response.statusCode = isKnown ? 200 : 401
      response.end(JSON.stringify({ choices: [{ message: { role: 'assistant', content: 'Hi' } }] }))
    })
  }).listen(0, '127.0.0.1')
  onTestFinished(() => void server.close())
  await new Promise((resolve) => server.once('listening', resolve))
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/v1/`

  const { call } = (await startDesk({ agents: ['mia'] })).as('mia')
  const models = JSON.stringify([{ Value: 'small', Name: 'Small' }])
  const account = { id: 0, platform: 7, apikey: 'sk-0123456789abcdef', url }
  await call('hostRobotFlow', 'post custom/save', { ...account, models })
  const [stored] = (await call('hostRobotFlow', 'get custom/list')).list
  // The mask keeps the first and last four characters: "sk-0", stars, "cdef".
  expect(stored).toMatchObject({ platform: 7, url, models, apikey: expect.stringMatching(/^sk-0\*+cdef$/) })
  expect((await call('hostRobotFlow', 'get param/aiplatform/list')).myservices).toEqual([stored])

  const { id, apikey } = stored!
  // Saved with id 0 again, the same platform keeps its row and id. The masked key must not replace
  // the stored one, which the full key read back below proves.
  await call('hostRobotFlow', 'post custom/save', { ...account, apikey, models: '[]' })
  expect((await call('hostRobotFlow', 'get custom/list')).list).toMatchObject([{ id, models: '[]' }])
  expect(await call('hostRobotFlow', 'post custom/key', { id })).toEqual({ apikey: account.apikey })

  // The server would refuse the masked key with 401, so success means that the stored one was
  // used.
  await call('hostRobotFlow', 'post custom/test', { ...account, id, apikey, model: 'small' })
  expect(heard[0]).toMatchObject({ path: '/v1/chat/completions', body: expect.stringContaining('"small"') })
  // A key that isn't the mask is tried as given, and the 401 makes the call fail.
  await expect(
    call('hostRobotFlow', 'post custom/test', { ...account, apikey: 'wrong', model: 'small' }),
  ).rejects.toThrow()
})
