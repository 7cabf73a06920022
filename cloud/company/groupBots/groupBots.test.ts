/*
 * Drives the robots through the calls that pages make, against a small HTTP server that stands in
 * for all three providers and keeps each post. The tests cover the signature of each kind,
 * refusals and failed connections, and how masked secrets survive an edit. `openDesk` ties it
 * together by pointing the stored provider addresses at that server.
 */
import { createHmac } from 'node:crypto'
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { expect, it, onTestFinished } from 'vitest'
import type { BotKind, GroupBot } from '@/contract/groupBot'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'

/** A provider on this machine, which keeps what it is sent. */
async function startProvider(answer: object = { errcode: 0 }) {
  const posts: { url: URL; body: Record<string, unknown> }[] = []
  const server = createServer(async (request, response) => {
    const url = new URL(request.url!, 'http://provider')
    posts.push({ url, body: JSON.parse(await text(request)) as Record<string, unknown> })
    // The HTTP status is 200 whatever the answer says, so a refusal shows only in the body.
    response.end(JSON.stringify(answer))
  })
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  server.listen(0, '127.0.0.1')
  await once(server, 'listening')
  onTestFinished(() => void server.close())
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  return { posts, address }
}

const TOKEN = 'a1b2c3d4e5f6-token'
const paths = {
  1: '/robot/send?access_token=',
  2: '/cgi-bin/webhook/send?key=',
  3: '/open-apis/bot/v2/hook/',
}
const secrets = { 1: 'SEC0123456789abcdef', 2: '', 3: 'feishu-secret_0123' }

async function openDesk(answer?: object) {
  const provider = await startProvider(answer)
  const desk = await startDesk({ agents: ['mia', 'leo'], log: { error: () => undefined } })
  const { address } = provider
  // A robot's url must begin with the configured address of its provider, so this has to be saved
  // before any is added.
  saveSetting(desk.office.store, 'webhookaddresses', { dingding: address, qiwei: address, feishu: address })
  const mia = desk.as('mia')
  const bot = (channeltype: BotKind, more: object = {}) =>
    JSON.stringify({
      name: `b${channeltype}`,
      url: address + paths[channeltype] + TOKEN,
      secret: secrets[channeltype],
      channeltype: String(channeltype),
      ...more,
    }) as never
  const add = (kind: BotKind, more?: object) =>
    mia.call('hostNoticeService', 'notifyChannelAdd', bot(kind, more))
  const test = (id: number) =>
    mia.call('hostNoticeService', 'notifychannelTest', JSON.stringify({ id: String(id) }) as never)
  return { ...provider, desk, mia, bot, add, test }
}

const hmac = (key: string, words: string) => createHmac('sha256', key).update(words).digest('base64')

it('writes into the group chats, signed as each provider wants it', async () => {
  const { posts, add, test, desk } = await openDesk()
  const now = desk.clock.now().getTime()
  // Each robot is added and tested before the next, so the posts arrive in the order of the kinds.
  for (const kind of [1, 2, 3] as const) expect(await test((await add(kind))!.id)).toEqual({ Item1: true })
  const [dingding, qiwei, feishu] = posts
  expect(Object.fromEntries(dingding!.url.searchParams)).toEqual({
    access_token: TOKEN,
    timestamp: String(now),
    sign: hmac(secrets[1], `${now}\n${secrets[1]}`),
  })
  expect(qiwei).toMatchObject({ body: { msgtype: 'text', text: { content: expect.any(String) } } })
  // Feishu counts in seconds, and its key is made of timestamp and secret while the signed text is
  // empty, the reverse of DingTalk's roles.
  const timestamp = String(now / 1000)
  expect(feishu!.url.pathname.endsWith(TOKEN)).toBe(true)
  expect(feishu!.body).toMatchObject({ timestamp, sign: hmac(`${timestamp}\n${secrets[3]}`, '') })
})

it('tells when the provider refuses or cannot be reached', async () => {
  const { add, test, desk } = await openDesk({ errcode: 310_000 })
  const { id } = (await add(1))!
  expect(await test(id)).toEqual({ Item1: false })
  // Nothing is expected to listen on port 1. The robot added before is affected too, because only
  // its token is stored and the address is read at each push.
  const nobody = 'http://127.0.0.1:1'
  saveSetting(desk.office.store, 'webhookaddresses', { dingding: nobody, qiwei: nobody, feishu: nobody })
  expect(await test(id)).toEqual({ Item1: false })
})

it('shows token and secret as masks, which keep what is stored', async () => {
  const { posts, desk, mia, bot, add, test } = await openDesk()
  const added = (await add(1))!
  const everything = JSON.stringify([added, await mia.call('hostNoticeService', 'notifyChannelList')])
  const { store } = desk.office
  const stored = JSON.stringify(store.all(store.query.selectFrom('group_bots').selectAll()))
  // Neither the answers to pages nor the rows in the database may contain the plain values.
  for (const hidden of [TOKEN, secrets[1]]) expect(everything + stored).not.toContain(hidden)

  // Starts from the robot as pages got it, so token and secret go back as masks unless `more`
  // replaces them.
  const edit = (more: Partial<GroupBot>) =>
    mia.call('hostNoticeService', 'notifyChannelEdit', bot(1, { ...added, ...more }))
  await edit({ name: 'other' })
  await test(added.id)
  // The edit sent only masks, yet the push still carries the real token.
  expect(posts[0]!.url.searchParams.get('access_token')).toBe(TOKEN)

  // The first is no valid signing secret, the second does not begin with the provider's address.
  const wrong = [{ secret: 'abc' }, { url: 'https://elsewhere.test/robot/send?access_token=x' }]
  for (const more of wrong) await expect(edit(more)).rejects.toThrow('param_error')
  // A mask with something added to it no longer stands for the stored token and is refused with an
  // error of its own.
  await expect(edit({ url: `${added.url}&x=1` })).rejects.toThrow('token_error')
  // With the one from above this makes five, the most of a kind, so the next is refused. Another
  // kind has its own count.
  for (let count = 1; count < 5; count++) await add(1)
  await expect(add(1)).rejects.toThrow('limit_error')
  await add(2)
  expect(desk.as('leo').last('JSMain.listChanged')).toEqual(['groupBots'])
})
