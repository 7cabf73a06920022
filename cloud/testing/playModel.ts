import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { onTestFinished } from 'vitest'
import type { Said, Shown } from '@/cloud/language/models/asking'

interface Heard {
  path?: string
  key?: string
  model: string
  messages: (Said | Shown)[]
}

/** It refuses what this says nothing to, and can think for long. */
type Answer = (asked: Heard) => string | undefined | Promise<string>

/** Plays a service of large models on this machine. */
export async function playModel(answer: Answer, finish_reason = 'stop') {
  const heard: Heard[] = []
  const server = createServer((request, response) => {
    let body = ''
    request.on('data', (part) => (body += part))
    request.on('end', async () => {
      const asked: Heard = {
        path: request.url,
        key: request.headers.authorization?.replace('Bearer ', ''),
        ...(JSON.parse(body) as Pick<Heard, 'model' | 'messages'>),
      }
      heard.push(asked)
      const content = await answer(asked)
      response.statusCode = content ? 200 : 401
      // Models answer with choices, a company's own agent with a code and a text.
      const choices = [{ finish_reason, message: { role: 'assistant', content } }]
      response.end(JSON.stringify({ choices, code: 1000, text: content }))
    })
  }).listen(0, '127.0.0.1')
  onTestFinished(() => {
    server.closeAllConnections()
    server.close()
  })
  await new Promise((resolve) => server.once('listening', resolve))
  return { heard, url: `http://127.0.0.1:${(server.address() as AddressInfo).port}/v1/` }
}
