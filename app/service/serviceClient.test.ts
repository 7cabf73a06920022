import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { WebSocketServer, type WebSocket } from 'ws'
import { expect, it, onTestFinished, vi } from 'vitest'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, outgoing, write } from '@/cloud/testing/visitors'
import { BEAT, SILENCE } from '@/contract/heartbeat'
import type { ServiceError } from '@/contract/serviceError'
import { VERSION_HEADER } from '@/contract/version'
import { openRelay } from '../testing/relay'
import { ServiceClient } from './serviceClient'

type Request = [number: number, ...rest: unknown[]]

/** A service that answers sign-ins and leaves everything else to the test. */
async function openLine() {
  const server = new WebSocketServer({ port: 0, host: '127.0.0.1' })
  const asked: { link: WebSocket; request: Request }[] = []
  let heard = () => {}
  server.on('connection', (link) =>
    link.on('message', (data) => {
      const request = JSON.parse(String(data)) as Request
      if (request[1] === 'signIn') return link.send(JSON.stringify(['answer', request[0], 0, { sid: 's' }]))
      asked.push({ link, request })
      heard()
    }),
  )
  await new Promise((resolve) => server.once('listening', resolve))
  const { port } = server.address() as { port: number }
  const client = new ServiceClient({
    address: `http://127.0.0.1:${port}/`,
    onPush: () => {},
    onConnection: () => {},
    onEnded: () => {},
  })
  onTestFinished(() => {
    client.close()
    server.close()
  })
  await client.signIn({ accountid: 1, name: 'mia', password: '' })
  const next = async () => {
    while (!asked.length) await new Promise<void>((resolve) => (heard = resolve))
    return asked.shift()!
  }
  const answer = ({ link, request }: Awaited<ReturnType<typeof next>>, result: unknown) =>
    link.send(JSON.stringify(['answer', request[0], 0, result]))
  return { client, next, answer }
}

it('asks a restarted service again for what may be repeated, then for what waited, in their order', async () => {
  const { client, next, answer } = await openLine()
  const repeated = client.call('hostChat', 'sendText', ['first'], true)
  const once = client.call('hostMain', 'changeStatus', [1, 0])
  once.catch(() => {})
  const { link } = await next()
  await next()
  // The line stays half closed.
  link.pause()
  link.close()
  await vi.waitFor(() => expect(client.isConnected).toBe(false))
  const closing = client.call('hostChat', 'sendText', ['second'], true)
  link.terminate()

  const resume = await next()
  expect(resume.request[1]).toBe('resume')
  const later = client.call('hostMain', 'getSettings', [])
  answer(resume, { heard: 0, stale: true })
  await expect(once).rejects.toMatchObject({ code: 1002 })
  const requests = [await next(), await next(), await next()]
  expect(requests.map(({ request }) => request.slice(2))).toEqual([
    ['sendText', 'first'],
    ['sendText', 'second'],
    ['getSettings'],
  ])
  for (const request of requests) answer(request, request.request[2])
  await expect(Promise.all([repeated, closing, later])).resolves.toEqual([
    'sendText',
    'sendText',
    'getSettings',
  ])
})

it('uses no service of another version, at the sign-in or when a lost line is taken up', async () => {
  const server = new WebSocketServer({ port: 0, host: '127.0.0.1' })
  onTestFinished(() => server.close())
  let version = 'older'
  server.on('headers', (headers) => void headers.push(`${VERSION_HEADER}: ${version}`))
  server.on('connection', (link) =>
    link.on('message', (data) => {
      const [number] = JSON.parse(String(data)) as Request
      link.send(JSON.stringify(['answer', number, 0, { now: Date.now() }]))
    }),
  )
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  const ended = vi.fn<(code: number) => void>()
  const options = { address: `http://127.0.0.1:${port}/`, version: 'same', onEnded: ended }
  const who = { accountid: 1, name: 'mia', password: '' }
  await expect(new ServiceClient(options).signIn(who)).rejects.toMatchObject({ code: 1040 })

  version = 'same'
  await new ServiceClient(options).signIn(who)
  version = 'newer'
  for (const link of server.clients) link.terminate()
  await vi.waitFor(() => expect(ended).toHaveBeenCalledWith(1040))
})

it('takes a line that swallows everything for dead on both ends, and catches up on another', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const desk = await startDesk()
  const { hub } = desk.office
  const { address, swallow } = await openRelay(await listen(desk))
  const heard: unknown[] = []
  const connections: boolean[] = []
  const client = new ServiceClient({
    address,
    onPush: (entryPoint, args) => heard.push([entryPoint, ...args]),
    onConnection: (connected) => connections.push(connected),
    onEnded: () => {},
  })
  onTestFinished(() => client.close())
  const { operatorid } = await client.signIn({
    accountid: 100001,
    name: 'mia',
    password: desk.passwordOf('mia'),
  })
  const agentid = Number(operatorid)

  swallow()
  hub.toAgent(agentid, 'JSMain.setMaxState', 2)
  const held = client.call('hostMain', 'getSettings', [])
  for (let time = 0; time < SILENCE; time += BEAT) vi.advanceTimersByTime(BEAT)
  await expect(held).resolves.toHaveProperty('language')
  expect(connections).toEqual([false, true])
  expect(heard).toContainEqual(['JSMain.setMaxState', 2])
  expect(hub.isConnected(agentid)).toBe(true)
})

it('brings what a break held up in its place among the pushes, and does nothing twice', async () => {
  const desk = await startDesk()
  const { hub, store } = desk.office
  const relay = await openRelay(await listen(desk))
  const heard: unknown[] = []
  const client = new ServiceClient({ address: relay.address, onPush: (_, [state]) => heard.push(state) })
  onTestFinished(() => client.close())
  await client.signIn({ accountid: 100001, name: 'mia', password: desk.passwordOf('mia') })
  const groups = () => store.statement('SELECT count(*) AS number FROM reply_groups').get()
  const add = (name: string) =>
    client
      .call('hostQuickReply', 'quickreplyAddGroups', [{ id: 0, owner: 1, name }])
      .then(() => heard.push(name))
  const push = (state: 1 | 2) => hub.toAgent(client.operatorid, 'JSMain.setMaxState', state)
  const before = groups()

  relay.swallowAnswers()
  heard.length = 0
  push(1)
  const done = add('done')
  await vi.waitFor(() => expect(groups()).not.toEqual(before))
  push(2)
  relay.cut()
  const later = add('later')
  await Promise.all([done, later])
  expect(heard.filter((one) => typeof one !== 'object')).toEqual([1, 'done', 2, 'later'])
  expect(groups()).toEqual({ number: (before as { number: number }).number + 2 })
})

it('hears that it missed news where the service no longer has them', async () => {
  const desk = await startDesk()
  const relay = await openRelay(await listen(desk))
  const heard: string[] = []
  const client = new ServiceClient({ address: relay.address, onPush: (entryPoint) => heard.push(entryPoint) })
  onTestFinished(() => client.close())
  await client.signIn({ accountid: 100001, name: 'mia', password: desk.passwordOf('mia') })
  relay.cut()
  // As after a restart.
  desk.office.hub.closeAgent(client.operatorid)
  await vi.waitFor(() => expect(heard).toContain('JSMain.newsMissed'))
})

it('has windows read again what could not be answered during a break', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  const desk = await startDesk()
  const relay = await openRelay(await listen(desk))
  const heard: string[] = []
  const client = new ServiceClient({
    address: relay.address,
    onPush: (entryPoint) => heard.push(entryPoint),
    onConnection: (connected) => heard.push(String(connected)),
  })
  const hears = async (what: string) => {
    while (!heard.includes(what)) await new Promise((resolve) => setImmediate(resolve))
  }
  onTestFinished(() => client.close())
  await client.signIn({ accountid: 100001, name: 'mia', password: desk.passwordOf('mia') })
  relay.cut()
  await hears('false')
  const asked = client.call('hostQuickReply', 'loadreply', [])
  vi.advanceTimersByTime(10_000)
  await expect(asked).rejects.toMatchObject({ code: 1002 })
  await hears('JSMain.newsMissed')
})

it('waits a minute for the line, and for the beginning of an answer as long as for its end', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] })
  onTestFinished(() => void vi.useRealTimers())
  const desk = await startDesk()
  const relay = await openRelay(await listen(desk))
  const client = new ServiceClient({ address: relay.address })
  onTestFinished(() => client.close())
  await client.signIn({ accountid: 100001, name: 'mia', password: desk.passwordOf('mia') })
  relay.close()
  while (client.isConnected) await new Promise((resolve) => setImmediate(resolve))
  const failed: string[] = []
  const fails = (what: string, { code }: ServiceError) => void failed.push(`${what} ${code}`)
  const write = (text: string) => {
    client.noteWriting()
    client.call('hostChat', 'sendText', [text], true).catch((error) => fails(text, error))
  }
  client.back().catch((error) => fails('picture', error))
  write('first')
  await vi.advanceTimersByTimeAsync(50_000)
  write('last')
  await vi.advanceTimersByTimeAsync(40_000)
  client.back().catch((error) => fails('portrait', error))
  await vi.advanceTimersByTimeAsync(19_000)
  expect(failed).toEqual([])
  await vi.advanceTimersByTimeAsync(1_000)
  expect(failed.toSorted()).toEqual(['first 1002', 'last 1002', 'picture 1002'])
  await vi.advanceTimersByTimeAsync(40_000)
  expect(failed).toHaveLength(4)
})

it('brings an answer before what later requests lead to, though all arrive at once', async () => {
  const desk = await startDesk()
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  const heard: string[] = []
  const client = new ServiceClient({
    address: await listen(desk),
    onPush: (entryPoint) => heard.push(entryPoint),
    onConnection: () => {},
    onEnded: () => {},
  })
  onTestFinished(() => client.close())
  await client.signIn({ accountid: 100001, name: 'mia', password: desk.passwordOf('mia') })
  await client.call('hostMain', 'ready', [{}])
  heard.length = 0
  const opened = client.call('hostChat', 'loadConversation', ['omar']).then(() => heard.push('opened'))
  await client.call('hostChat', 'sendText', [outgoing('omar', 'hi')])
  await opened
  await vi.waitFor(() => expect(heard).toContain('JSChat.syncData'))
  expect(heard[0]).toBe('opened')
})
