/*
 * Covers LINE accounts from both sides: agents who bind them, and LINE itself, which pushes signed
 * events over HTTP. The second test follows one customer through a single story of writing,
 * following, being closed, writing again, unbinding and a flood. Its steps share one desk and must
 * stay in order.
 */
import { createHmac } from 'node:crypto'
import { expect, it } from 'vitest'
import { accessway, enumErrorCode, msgType } from '@/contract/enums'
import { unbindAccount } from '@/cloud/channels/accounts/accounts'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { openWindows, outgoing } from '@/cloud/testing/visitors'

const shop = { appname: ' Oak Shop ', appid: '@oak', appsecret: 'line-secret-1' }

it('binds an account once, tells nobody its secret, and finds it by a name without blanks', async () => {
  const { as } = await startDesk()
  const mia = as('mia')
  const bind = (typed: object) => mia.call('hostLine', 'post auth', { ...shop, ...typed })
  const find = (appname: string) => mia.call('hostLine', 'post getpagelist', { appname, page: 1, size: 20 })
  // A secret of blanks is refused and leaves nothing behind, or the next line could not bind the
  // same appid.
  await expect(bind({ appsecret: '  ' })).rejects.toMatchObject({ code: 1001 })
  await bind({})
  await expect(bind({ appname: 'Another' })).rejects.toMatchObject({ code: 1029 })

  // Blanks and case don't count: 'Oak Shop' reads as 'oakshop', which contains 'oaks'.
  const { list, count } = await find('oaks')
  expect([count, list]).toEqual([1, [expect.objectContaining({ appid: '@oak', appname: 'Oak Shop' })]])
  expect(JSON.stringify(list)).not.toContain('secret')
  // The percent sign is taken literally. As a wildcard it would match the 'kS' in 'OakShop'.
  expect((await find('k%S')).count).toBe(0)

  await mia.call('hostLine', 'post remove', { appid: '@oak' })
  expect((await find('')).count).toBe(0)
  // Removing an account frees its appid, so this must not throw.
  await bind({})
})

it('brings agents what customers write on LINE, once, as long as LINE signed it', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  await desk.as('mia').call('hostLine', 'post auth', shop)
  const base = await listen(desk)
  // Signs the very text that is sent, as LINE does. `flat` lets a caller pass one event or a list.
  const push = async (event: object, secret = shop.appsecret, appid = '@oak') => {
    const body = JSON.stringify({ destination: 'U0', events: [event].flat() })
    const signature = createHmac('sha256', secret).update(body).digest('base64')
    const headers = { 'content-type': 'application/json', 'x-line-signature': signature }
    const address = `${base}api/line/${encodeURIComponent(appid)}`
    return (await fetch(address, { method: 'POST', headers, body })).status
  }
  const omar = { type: 'user', userId: 'U1' }
  const said = { type: 'message', source: omar, webhookEventId: 'e1', message: { type: 'text', text: 'Hi' } }
  // A copy is answered like the first, so that the platform stops sending it. A wrong signature
  // and an account that isn't bound get the same 403.
  expect([
    await push(said),
    await push(said),
    await push(said, 'wrong'),
    await push(said, '', '@pine'),
  ]).toEqual([200, 200, 403, 403])
  const follow = { type: 'follow', source: omar, webhookEventId: 'e2' }
  expect([await push(follow), await push(follow)]).toEqual([200, 200])
  // What is written in a group is accepted but reaches nobody, so U2 must not show up among the
  // live conversations below.
  const inGroup = { ...said, source: { type: 'group', userId: 'U2' }, webhookEventId: 'e3' }
  expect(await push(inGroup)).toBe(200)

  const [session, ...others] = desk.office.chat.live.all()
  expect(session).toMatchObject({ accessway: accessway.line, appid: '@oak' })
  expect(others).toEqual([])
  const kept = (msgtype: number) =>
    desk.office.store
      .statement('SELECT count(*) FROM messages WHERE sessionid = ? AND msgtype = ?')
      .pluck()
      .get(session!.sessionid, msgtype)
  // Both the message and the follow were pushed twice under the same event id, and each is kept
  // once.
  expect([kept(msgType.visitormsg), kept(msgType.mpsubscribe)]).toEqual([1, 1])

  const { id } = desk.as('mia')
  // A place without title or address, so its coordinates become the text. It arrives after the
  // conversation was closed and leads back to Mia.
  const place = { type: 'location', latitude: 35.65, longitude: 139.7 }
  await desk.as('mia').call('hostChat', 'closeChat', session!.visitorid)
  expect(await push({ ...said, webhookEventId: 'e4', message: place })).toBe(200)
  const again = desk.office.chat.live.get(session!.visitorid)!
  expect(again).toMatchObject({ lastmsg: '35.65, 139.7', visittimes: 1, currentoperatorid: id })
  // Nobody could bring an answer from here on.
  unbindAccount(desk.office, id, accessway.line, '@oak')
  // The conversation is still there, but without the account an answer has no way out and is
  // refused.
  const answer = desk.as('mia').call('hostChat', 'sendText', outgoing(again.visitorid, 'Too late'))
  await expect(answer).rejects.toMatchObject({ code: enumErrorCode.token_error })
  await desk.as('mia').call('hostLine', 'post auth', shop)

  // Every event has an id of its own, so none of the 300 is dropped as a copy. They come in one
  // body, which is still answered with 200.
  const flood = Array.from({ length: 300 }, (_, place) => ({ ...said, webhookEventId: `flood-${place}` }))
  expect(await push(flood)).toBe(200)
  expect(kept(msgType.visitormsg)).toBeLessThan(150)
})
