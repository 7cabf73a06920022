import { once } from 'node:events'
import { setTimeout as pause } from 'node:timers/promises'
import { WebSocket } from 'ws'

interface Target {
  url: string
  webSocketDebuggerUrl: string
}

/**
 * Runs an expression in the window that shows a page, as soon as it is there. Much lighter than a test's way to steer a
 * browser, which would slow the start that is measured.
 */
export async function runIn(browser: string, page: string, expression: string): Promise<number> {
  const find = async () => {
    const targets = (await (await fetch(`${browser}/json`)).json()) as Target[]
    return targets.find(({ url }) => url.includes(page))
  }
  let target = await find()
  while (!target) {
    await pause(10)
    target = await find()
  }
  const socket = new WebSocket(target.webSocketDebuggerUrl)
  await once(socket, 'open')
  const params = { expression, awaitPromise: true, returnByValue: true }
  socket.send(JSON.stringify({ id: 1, method: 'Runtime.evaluate', params }))
  const [answer] = (await once(socket, 'message')) as [Buffer]
  socket.terminate()
  return (JSON.parse(String(answer)) as { result: { result: { value: number } } }).result.result.value
}

/** An expression for the time at which an element is drawn. */
export const whenDrawn = (selector: string): string => `new Promise((resolve) => {
  const look = () =>
    document.querySelector('${selector}')
      ? requestAnimationFrame(() => resolve(performance.timeOrigin + performance.now()))
      : requestAnimationFrame(look)
  look()
})`
