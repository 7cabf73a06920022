/*
 * Sends signed HTTP requests to a listening desk, as the platform would, and looks at which chats
 * and messages come of them. The helper that opens a desk binds an account first, because the
 * token and key it gets back are what its signing and sealing functions work with. Tests then
 * combine these functions rightly or wrongly: a repeated message, a signature over other parts, an
 * envelope for another account, an account that was unbound. What was refused must show both in
 * the status and in what the desk holds afterwards.
 */
import { createCipheriv, createHash } from 'node:crypto'
import { expect, it } from 'vitest'
import { accessway, contentType, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { openWindows } from '@/cloud/testing/visitors'
import { readFields } from './fields'

const { mp } = accessway
const account = {
  apptype: '1',
  appid: 'wx0123456789abcdef',
  appsecret: 'secret1234',
  appname: 'Oak',
  username: 'gh_0123456789',
  alias: '',
} as const

/**
 * Each call starts a desk of its own, so chats and message ids of one test don't reach another.
 */
async function open() {
  const desk = await startDesk()
  const mia = desk.as('mia')
  const { token, aeskey } = await mia.call('hostWxMp', 'wechatBind', account)
  const base = await listen(desk)
  // Timestamp and nonce are fixed to the values that the address carries. The parts are sorted
  // before hashing, so their order in a call doesn't matter, but one part more or less gives
  // another digest.
  const signWith = (key: string, ...parts: string[]) =>
    createHash('sha1')
      .update([key, '1772445600', 'n1', ...parts].sort().join(''))
      .digest('hex')
  const sign = (...parts: string[]) => signWith(token, ...parts)
  // What a test passes is spread last and so replaces the common values; the mini program below
  // puts its own appid in that way.
  const address = (query: Record<string, string>) => {
    const common = { accountid: '100001', appid: account.appid, timestamp: '1772445600', nonce: 'n1' }
    return `${base}api/WeiXin/index?${new URLSearchParams({ ...common, ...query }).toString()}`
  }
  const push = (query: Record<string, string>, body: string) =>
    fetch(address(query), { method: 'POST', headers: { 'content-type': 'text/xml' }, body })
  /** As the platform seals: random bytes, length, text, account, padded to 32. */
  const seal = (text: string, appid: string = account.appid) => {
    // Counted in bytes, not characters, since the reader cuts the text out of a buffer by this
    // number.
    const length = Buffer.alloc(4)
    length.writeUInt32BE(Buffer.byteLength(text))
    const content = Buffer.concat([Buffer.alloc(16, 7), length, Buffer.from(text + appid)])
    // Between 1 and 32, and each padding byte holds that number, so the reader learns from the
    // last byte how much to cut. For the text 'hello': 16 + 4 + 5 + 18 = 43 bytes, 43 % 32 = 11,
    // so 21 bytes are added and 64 are sealed. Content that already fills its blocks gets 32 more.
    const rest = 32 - (content.length % 32)
    // The key has 43 letters; with the equals sign they are 44 characters of base64, which give
    // the 32 bytes that AES-256 needs.
    const key = Buffer.from(`${aeskey}=`, 'base64')
    // The cipher's own padding goes by blocks of 16 and would come on top of the one made here, so
    // it is off.
    const cipher = createCipheriv('aes-256-cbc', key, key.subarray(0, 16)).setAutoPadding(false)
    return Buffer.concat([
      cipher.update(Buffer.concat([content, Buffer.alloc(rest, rest)])),
      cipher.final(),
    ]).toString('base64')
  }
  return { desk, mia, address, push, sign, signWith, seal }
}

/**
 * The text stands in CDATA, so markup and ampersands in it arrive as they were typed. The id is
 * what makes two pushes the same message.
 */
const message = (text: string, id: number) => `<xml>
  <ToUserName><![CDATA[gh_0123456789]]></ToUserName><FromUserName><![CDATA[omar]]></FromUserName>
  <CreateTime>1772445600</CreateTime><MsgType><![CDATA[text]]></MsgType>
  <Content><![CDATA[${text}]]></Content><MsgId>${id}</MsgId></xml>`

it('brings agents what followers write, once, as long as the platform signed it', async () => {
  const { desk, push, sign, seal, address } = await open()
  const hello = await fetch(address({ signature: sign(), echostr: '42' }))
  expect([hello.status, await hello.text()]).toEqual([200, '42'])
  // One more part in the hash makes a well-formed signature that is wrong.
  expect((await fetch(address({ signature: sign('other'), echostr: '42' }))).status).toBe(403)

  const said = message('Is it <b>oak</b> & pine?', 1)
  // The platform may send a message again; the second push must be answered like the first but add
  // nothing to the chat.
  for (let time = 0; time < 2; time++) expect((await push({ signature: sign() }, said)).status).toBe(200)
  expect((await push({ signature: '' }, message('forged', 2))).status).toBe(403)

  const sealed = seal(message('sealed', 3))
  const envelope = `<xml><Encrypt><![CDATA[${sealed}]]></Encrypt></xml>`
  // For an envelope the sealed text is among the signed parts, and the signature goes by another
  // name in the query. The next line shows that the plain signature doesn't do for the same
  // envelope.
  expect((await push({ msg_signature: sign(sealed) }, envelope)).status).toBe(200)
  expect((await push({ signature: sign() }, envelope)).status).toBe(403)
  // Sealed with the right key and signed rightly below; only the account named behind the text
  // tells that it belongs elsewhere.
  const foreign = seal(message('for another account', 4), 'wx-other')
  const misled = `<xml><Encrypt>${foreign}</Encrypt></xml>`
  expect((await push({ msg_signature: sign(foreign) }, misled)).status).toBe(403)

  const { office } = desk
  const [session] = office.chat.live.all()
  expect(session).toMatchObject({ accessway: mp, appid: account.appid, appname: 'Oak', openid: 'omar' })
  const messages = office.store.all(
    office.store.query.selectFrom('messages').select('content').where('msgtype', '=', msgType.visitormsg),
  )
  // Five messages were pushed, two of them stay: the repeated one is there once, the forged and
  // the foreign one not at all.
  expect(messages.map(({ content }) => (JSON.parse(content) as { content: string }).content)).toEqual([
    'Is it <b>oak</b> & pine?',
    'sealed',
  ])
})

it('reads fields within others, as far as nobody nests them to keep it busy', () => {
  // Nested objects are flattened to their innermost field, its name in lower case and its value as
  // text. A hundred levels are still read; one more gives no fields rather than an error.
  const nested = (depth: number) => readFields(`${'{"Says":'.repeat(depth)}1${'}'.repeat(depth)}`)
  expect([nested(100), nested(101)]).toEqual([{ says: '1' }, {}])
})

it('brings goods that a customer shows as a card, which the search finds by its title', async () => {
  const { desk, mia, push, sign } = await open()
  await openWindows(desk)
  const card = {
    Title: 'Oak sofa ¥1980',
    AppId: 'wx1',
    PagePath: 'pages/sofa',
    ThumbUrl: 'https://mp.test/1.png',
  }
  // JSON this time, although the helper still names XML as the content type: the body itself
  // decides how it is read.
  const body = { FromUserName: 'omar', CreateTime: 1, MsgType: 'miniprogrampage', MsgId: 7, ...card }
  await push({ signature: sign() }, JSON.stringify(body))
  const asked = { keyword: 'sofa ¥1980', sender: 0, type: 0, starttime: 0, endtime: 0 } as const
  const { maps } = await mia.call('hostChat', 'chatHistorySearch', asked)
  const [[found]] = Object.values(maps) as [Message[]]
  expect(found).toMatchObject({ contenttype: contentType.appcard })
  // The content of a card is itself JSON, in which the picture goes by another name than in the
  // push.
  expect(JSON.parse(found!.content)).toMatchObject({ title: card.Title, imgurl: card.ThumbUrl })
})

it('takes nothing for an account that is no longer bound', async () => {
  const { desk, mia, push, sign } = await open()
  await mia.call('hostWxMp', 'wechatDelAppid', { appid: account.appid })
  // Signed with the token that was valid until the account was removed.
  expect((await push({ signature: sign() }, message('hello', 1))).status).toBe(403)
  expect(desk.office.chat.live.all()).toEqual([])
})

it('knows the user of a mini program by what its code tells', async () => {
  const { desk, mia, push, sign, signWith } = await open()
  const { appid, token } = await mia.call('hostWeapp', 'weappBind', {
    kind: accessway.wxopen,
    apptype: 1,
    appid: 'wxabcdef0123456789',
    appsecret: 'secret',
    appname: 'Oak shop',
    username: 'gh_abcdef0123',
  })
  const event = { FromUserName: 'omar', CreateTime: 1, MsgType: 'event', Event: 'user_enter_tempsession' }
  // JSON within JSON: the mini program's own text travels as one string field of the event.
  const told = JSON.stringify({ nickname: 'Omar', page: 'pages/sofa/index' })
  const body = JSON.stringify({ ...event, SessionFrom: told })
  // Each account has its own token, so that of the first one doesn't open the address of the mini
  // program.
  expect((await push({ appid, signature: sign() }, body)).status).toBe(403)
  expect((await push({ appid, signature: signWith(token) }, body)).status).toBe(200)
  expect(desk.office.chat.live.all()).toMatchObject([{ nickname: 'Omar', accessway: accessway.wxopen }])
})
