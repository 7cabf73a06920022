/*
 * Checks keys, webhooks and their deliveries from the outside. A test starts a desk, sets up keys
 * or webhooks through calls made as `mia`, and causes events by writing, saving or closing.
 * `desk.pass` then lets queued deliveries go out, and the test reads what a local HTTP server
 * collected. Each receiver fills its own `received` array, so the order of steps matters: later
 * checks count from the entries that earlier ones left there.
 */
import { createHmac } from 'node:crypto'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it, onTestFinished } from 'vitest'
import { webhookEvent } from '@/contract/developer'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { changeCustomer, deleteCustomer } from '@/cloud/crm/customers/records'
import { addDirectory } from '@/cloud/sample/directory'
import { wordsIn } from '@/cloud/ground/sampleCompany/words'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'

interface Received {
  path?: string
  headers: IncomingMessage['headers']
  body: string
}

/** The company's own server. */
async function startReceiver(answer: (response: ServerResponse) => void = (response) => response.end()) {
  // The array is handed out before any request comes and grows as they arrive, so tests read it
  // again after each pass. A request is entered once its body has been read to the end and before
  // it is answered, so tries that end in a failure are counted too.
  const received: Received[] = []
  const server = createServer(async (request, response) => {
    let body = ''
    for await (const part of request) body += String(part)
    received.push({ path: request.url, headers: request.headers, body })
    answer(response)
  })
  // Port 0 lets the system choose a free port, which `server.address()` knows only once the server
  // listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  onTestFinished(() => {
    // A request left unanswered would keep `close` waiting, so open connections are cut first.
    server.closeAllConnections()
    server.close()
  })
  return { received, address: `http://127.0.0.1:${(server.address() as AddressInfo).port}/hook?from=desk` }
}

/**
 * A webhook hears of one event, whose number goes into `powerlist` as text: event 4 becomes '4',
 * which is what the delivery compares with.
 */
const webhook = (pushurl: string, event: number) => ({
  appname: 'crm',
  openname: '',
  state: 1 as const,
  pushurl,
  powerlist: String(event),
})

const eventsIn = (received: Received[]) =>
  received.map(({ body }) => (JSON.parse(body) as { event: number }).event)

it('keeps keys and webhooks apart, each with a secret that only a reset changes and that is sealed', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  const key = await mia.call('hostApis', 'addAPIs', { appname: 'shop', openname: '', state: 1 })
  expect(key).toMatchObject({ apptype: 1, appsecret: expect.stringMatching(/^\w{32}$/) })

  // The update brings a secret of its own. The list below must still show the one from `key`, with
  // only the name and state changed.
  const stale = { appid: key.appid, appname: 'store', appsecret: 'leaked' }
  await mia.call('hostApis', 'updAPIs', stale)
  await mia.call('hostApis', 'updAPIs', { appid: key.appid, state: 0 })
  expect(await mia.call('hostApis', 'apisList')).toEqual([{ ...key, appname: 'store', state: 0 }])
  const reset = await mia.call('hostApis', 'updAPIsSecret', { appid: key.appid })
  expect(reset.appsecret).not.toBe(key.appsecret)

  const { appid } = await mia.call('hostWebhooks', 'addWebhook', webhook('https://shop.example/', 1))
  // The id belongs to a webhook, so the call for keys must refuse it.
  await expect(mia.call('hostApis', 'delAPIs', { appid })).rejects.toMatchObject({ code: 1027 })
  // Another address makes no difference: event 1 already has its webhook, and the table allows one
  // for each event.
  await expect(
    mia.call('hostWebhooks', 'addWebhook', webhook('https://other.example/', 1)),
  ).rejects.toMatchObject({ code: 1029 })

  // Reads the table itself, as the calls would hand the secret out readable.
  const stored = desk.office.store.all(desk.office.store.query.selectFrom('developer_apps').selectAll())
  expect(JSON.stringify(stored)).not.toContain(reset.appsecret)
})

it('tells the company’s server what happens, signed, and once only what it subscribed', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const mia = desk.as('mia')
  const { address, received } = await startReceiver()
  const { appsecret } = await mia.call(
    'hostWebhooks',
    'addWebhook',
    webhook(address, webhookEvent.conversationStarted),
  )
  // Event 1 has its webhook already, and `customerDeleted` gets one only further down, so that the
  // first round can't include it.
  for (const event of [2, 3, 4, 5, 7, 8])
    await mia.call('hostWebhooks', 'addWebhook', webhook(address, event))

  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  const { sessionid } = desk.office.chat.live.get('omar')!
  await mia.call('hostChat', 'sendText', outgoing('omar', 'welcome') as never)
  await mia.call('hostChat', 'sendText', outgoing('omar', 'a note', 'n1', { replytype: 1 }) as never)
  await mia.call('hostChat', 'saveCustomerInfo', { visitorid: 'omar', sessionid, fields: { qq: '12345' } })
  await desk.pass(0)

  // Sorted, because each event has its own queue and no order holds between them. No number comes
  // twice, so the two texts sent by `mia`, one of them a note, make only one delivery.
  expect(eventsIn(received).sort()).toEqual([1, 4, 5, 7, 8])
  const [started] = received.filter(({ body }) => body.includes('"event":1'))
  const time = started!.headers['x-webhook-time'] as string
  // Signed are the time header, a dot and the body exactly as received; parsing the body and
  // writing it out again could change its bytes.
  const signature = createHmac('sha256', appsecret).update(`${time}.${started!.body}`).digest('hex')
  expect(started).toMatchObject({ path: '/hook?from=desk', headers: { 'x-webhook-signature': signature } })
  expect(JSON.parse(started!.body)).toMatchObject({ conversation: { sessionid, agent: { name: 'mia' } } })
  const [created] = received.filter(({ body }) => body.includes('"event":4'))
  expect(JSON.parse(created!.body)).toMatchObject({ customer: { visitorid: 'omar', qq: '12345' } })

  await mia.call('hostWebhooks', 'addWebhook', webhook(address, webhookEvent.customerDeleted))
  // Changed and deleted before any delivery runs: the update then finds no customer and is
  // dropped, so only the deletion arrives.
  changeCustomer(desk.office, SERVICE, { visitorid: 'omar', fields: { qq: '54321' } })
  deleteCustomer(desk.office, 'omar', SERVICE)
  await desk.pass(0)
  // `splice` also takes these entries out, which leaves the first five and lets `slice(5)` below
  // begin with the next event.
  expect(eventsIn(received.splice(5))).toEqual([webhookEvent.customerDeleted])

  addDirectory(desk.office, wordsIn('cn'), true)
  // Closing comes first, since new tags are told only of a conversation that has an end time.
  await mia.call('hostChat', 'closeChat', 'omar')
  await mia.call('hostChat', 'tagSession', { visitorid: 'omar', accessway: 100, sessionid, tagid: 2 })
  await desk.pass(0)
  expect(eventsIn(received).slice(5)).toEqual([2, 3])
  expect(JSON.parse(received.at(-1)!.body)).toMatchObject({ conversation: { sessionid, tagids: [2] } })
})

it('tries again after a failure, follows no redirect, and lets no receiver hold up another', async () => {
  const errors: string[] = []
  const desk = await startDesk({ log: { error: (message) => void errors.push(message) } })
  const mia = desk.as('mia')
  // One answer for each try: a redirect, a broken connection, then success. A fourth request would
  // find none left and throw.
  const answers = [
    (response: ServerResponse) => response.writeHead(302, { location: '/elsewhere' }).end(),
    (response: ServerResponse) => response.socket!.destroy(),
    (response: ServerResponse) => response.end(),
  ]
  const failing = await startReceiver((response) => answers.shift()!(response))
  // Keeps the response open until the test ends it, so that this delivery stays under way
  // meanwhile.
  let silent: ServerResponse | undefined
  const hanging = await startReceiver((response) => void (silent = response))
  await mia.call('hostWebhooks', 'addWebhook', webhook(failing.address, webhookEvent.customerCreated))
  await mia.call('hostWebhooks', 'addWebhook', webhook(hanging.address, webhookEvent.visitorMessage))

  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  await expect.poll(() => silent).toBeDefined()
  const { sessionid } = desk.office.chat.live.get('omar')!
  await mia.call('hostChat', 'saveCustomerInfo', { visitorid: 'omar', sessionid, fields: { qq: '12345' } })
  // The first try arrives while the other receiver still hasn't answered, which shows that the
  // queues don't wait for each other.
  await expect.poll(() => failing.received.length).toBe(1)
  silent!.end()
  await desk.pass(1)
  await desk.pass(1)

  const paths = failing.received.map(({ path }) => path)
  // '/elsewhere' is never asked for, so the redirect counts as a failed try.
  expect(paths).toEqual(Array(3).fill('/hook?from=desk'))
  // Id and time belong to the queued delivery, so all three bodies are the same text.
  expect(new Set(failing.received.map(({ body }) => body)).size).toBe(1)
  expect(errors).toHaveLength(2)
})
