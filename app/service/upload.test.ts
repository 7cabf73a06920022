/*
 * Runs `upload` against a local server in the service's place, which gives one prepared bad answer
 * per request, and expects code 1002 each time.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it, onTestFinished } from 'vitest'
import { startHost } from '../testing/startHost'
import { upload } from './upload'

const PAGE = '<html>Sign in to the network</html>'

it('ends with an error where a proxy answers with a page of its own, or breaks off', async () => {
  // Status, body and, if it differs from the body's, the announced length. The page fails in
  // `JSON.parse`, which `upload` reaches before it looks at 200 or 413. The last answer announces
  // 10 bytes but breaks off after "{".
  const answers = [
    [200, PAGE],
    [502, PAGE],
    [413, PAGE],
    [200, '', 10],
  ] as const
  let asked = 0
  const proxy = createServer((request, response) => {
    const [status, body, length = body.length] = answers[asked++]!
    // Answers only once the whole file has been read.
    request.resume().once('end', () => {
      response.writeHead(status, { 'Content-Length': length }).write(body || '{', () => {
        if (body) response.end()
        else response.destroy()
      })
    })
  }).listen(0, '127.0.0.1')
  await once(proxy, 'listening')
  onTestFinished(() => void proxy.close())

  const { open, program } = await startHost()
  const { context } = await open()
  program.options.service = `http://127.0.0.1:${(proxy.address() as AddressInfo).port}/`
  const file = await program.server.keep('plan.txt', Buffer.from('our plan'))
  for (const [status] of answers)
    await expect(upload(context, file), String(status)).rejects.toMatchObject({ code: 1002 })
})
