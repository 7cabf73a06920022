import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page } from 'playwright-core'
import { WebSocketServer } from 'ws'
import { startProgram } from '@/test/support/program'
import { median, type Measurement } from './measure'

/** The page's own way to the host. */
declare const api: { invoke(object: string, operation: string): Promise<unknown> }

const CALLS = 500

/** What a click costs on its way to the service and back, and what the main window loads before the first one. */
export default async function (): Promise<Measurement[]> {
  const program = await startProgram()
  const main = await program.signIn()
  await main.waitForLoadState('networkidle')
  const loaded = await main.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .map((entry) => entry as PerformanceResourceTiming)
      .filter(({ name }) => name.startsWith(location.origin))
      .reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0),
  )

  const echo = createServer((_, response) => response.end()).listen(0, '127.0.0.1')
  new WebSocketServer({ server: echo }).on('connection', (socket) =>
    socket.on('message', (data) => socket.send(String(data))),
  )
  await once(echo, 'listening')
  const blank = await program.openTab(`http://127.0.0.1:${(echo.address() as AddressInfo).port}/`)
  const bare = await median(5, () => echoTime(blank))
  const call = await median(5, () => callTime(main))
  echo.close()
  await program.stop()
  return [
    { name: 'A call to the service and back, to a bare echo', value: call / bare, unit: 'times', atMost: 3 },
    { name: 'First load of the main window', value: loaded / 1024, unit: 'kB', atMost: 1500 },
  ]
}

const callTime = (page: Page) =>
  page.evaluate(async (calls) => {
    const started = performance.now()
    for (let call = 0; call < calls; call++) await api.invoke('hostMain', 'getSettings')
    return performance.now() - started
  }, CALLS)

const echoTime = (page: Page) =>
  page.evaluate(async (calls) => {
    const socket = new WebSocket(location.href.replace('http', 'ws'))
    await new Promise((resolve) => socket.addEventListener('open', resolve, { once: true }))
    const started = performance.now()
    for (let call = 0; call < calls; call++) {
      socket.send('["call",1,"hostMain","getSettings"]')
      await new Promise((resolve) => socket.addEventListener('message', resolve, { once: true }))
    }
    return performance.now() - started
  }, CALLS)
