/*
 * Tests short video accounts from the owner's consent to the chat with a customer. A desk is
 * started and served over HTTP, so that owners and customers come in through real requests while
 * the agent Mia calls the hosts directly. The first two tests go through binding, renewal, paging
 * and the switch for leads; the third has customers write, then lets the owner withdraw and checks
 * what is refused afterwards.
 */
import { expect, it } from 'vitest'
import { accessway, contentType } from '@/contract/enums'
import type { OwnerAct, OwnerSide } from '@/contract/shortVideoPlatform'
import { accountState } from '@/contract/shortVideos'
import { bindAccount, changeAccount } from '@/cloud/channels/accounts/accounts'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { say } from '@/cloud/conversations/chat/acts/say'
import { mayInvite } from '@/cloud/conversations/chat/acts/score'
import { playKey } from '../playPage/playKey'
import { saveSetting } from '@/cloud/ground/settings/records'
import { listen, TestPage, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

const { douyin, kuaishou } = accessway
const page = { name: '', page: 1, size: 20 }

/**
 * Gives each test its own desk and address, with two helpers that share them: one acts as the
 * owner of an account, the other as a customer.
 */
async function start() {
  const desk = await startDesk()
  const mia = desk.as('mia')
  const base = await listen(desk)
  /** The owner opens the address and agrees; gives what the page then answers. */
  const agree = async (address: string, agreed: object) => {
    // The code is taken out of the address that the agent got and sent to the consent door, as the
    // owner's browser would do it.
    const code = new URL(address).searchParams.get('consent')!
    const headers = { 'content-type': 'application/json' }
    const body = JSON.stringify(agreed)
    return (await fetch(`${base}platforms/consents/${code}`, { method: 'POST', headers, body })).status
  }
  /** A customer writes to the company's account there. */
  const write = async (channel: number, appid: string, content: string) => {
    // This page is the customer's socket and hides the list query of the same name above.
    const page = await TestPage.open(base)
    page.send({ kind: 'play', key: playKey(desk.office), lng: 'en', channel, appid, nickname: 'Omar' })
    // The welcome has to arrive before the customer writes. Waiting below for the visitor's own
    // message makes sure that the server has taken it before a test goes on.
    await page.next('welcome')
    page.send(written(content))
    await page.next('message', ({ message }) => message.side === 'visitor')
    return page
  }
  return { desk, mia, base, agree, write }
}

it('binds an account whose owner agrees, and renews what has expired without a second row', async () => {
  const { desk, mia, agree } = await start()
  const ask = () => mia.call('hostChannels', 'post DouYinSettings:openauth', { type: 1 })
  const list = async () => (await mia.call('hostChannels', 'post DouYinSettings:getauthlist', page)).list

  const address = await ask()
  // A name of blanks is refused without using up the address: the next call agrees at the same
  // one. That name is then stored without its outer blanks.
  expect(await agree(address, { appname: '  ' })).toBe(409)
  expect(await agree(address, { appname: ' Oak Films ' })).toBe(204)
  expect(await agree(address, { appname: 'Another' }), 'the address serves once').toBe(409)
  const [account, ...others] = await list()
  expect([account, others]).toMatchObject([{ appname: 'Oak Films', state: 0, apptype: 0 }, []])

  const { appid } = account!
  // Expiry is set by hand. Agreeing with the `appid` instead of a name renews that account, and
  // the list must equal the first one, with the state back at 0 and no second row.
  changeAccount(desk.office, douyin, appid, { state: accountState.expired })
  expect(await agree(await ask(), { appid })).toBe(204)
  expect(await list()).toEqual([account])

  await mia.call('hostChannels', 'post DouYinSettings:unbind', { appid })
  expect(await list()).toEqual([])
  // After the unbinding the owner agrees by name again, and the same `appid` comes back.
  expect(await agree(await ask(), { appname: 'Oak Films' })).toBe(204)
  expect(await list(), 'the same account').toMatchObject([{ appid }])
})

it('gives the last page for one past the end, and keeps whether leads go back', async () => {
  const { mia, agree } = await start()
  // Every account needs an address of its own, as one serves a single time.
  for (const appname of ['Oak 1', 'Oak 2', 'Pine'])
    await agree(await mia.call('hostChannels', 'post KuaiShouSettings:openauth', { type: 1 }), { appname })
  const find = (query: object) =>
    mia.call('hostChannels', 'post KuaiShouSettings:getauthlist', { ...page, ...query })
  // Two names match "oak" whatever the case, which at size 1 makes two pages. Page 3 therefore
  // turns into page 2, with one row.
  expect(await find({ name: 'oak', page: 3, size: 1 })).toMatchObject({ page: 2, count: 2, list: [{}] })

  const { appid } = (await find({ name: 'pine' })).list[0]!
  await mia.call('hostChannels', 'post KuaiShouSettings:updateuploadinfoswitch', { appid, status: 1 })
  // The switch is on when the account is unbound, and must still be on once the owner has agreed
  // again.
  await mia.call('hostChannels', 'post KuaiShouSettings:unbind', { appid })
  await agree(await mia.call('hostChannels', 'post KuaiShouSettings:openauth', { type: 1 }), { appid })
  expect((await find({ name: 'pine' })).list).toMatchObject([{ appid, apptype: 1 }])
  // The `appid` belongs to Kuaishou, so the same call for Xiaohongshu must not find it.
  const ofOthers = { appid, status: 0 } as const
  const refused = mia.call('hostChannels', 'post XiaoHongShuSettings:updateuploadinfo', ofOthers)
  await expect(refused).rejects.toThrow('appid_error')
})

it('gives leads back once that is on, and brings no answers after the owner has withdrawn', async () => {
  const { desk, mia, base, write } = await start()
  await mia.call('hostMain', 'ready', {})
  const { office } = desk
  saveSetting(office.store, 'customerccenable', 1)
  // Both accounts are bound directly, without a consent page. They differ in the switch alone, so
  // that the two customers' messages show what it does.
  for (const appid of ['oak', 'pine']) bindAccount(office, 0, { kind: kuaishou, appid, appname: appid })
  await mia.call('hostChannels', 'post KuaiShouSettings:updateuploadinfoswitch', { appid: 'oak', status: 1 })
  const page = await write(kuaishou, 'oak', 'Call me: 13800138000')
  await write(kuaishou, 'pine', 'Call me: 13800138001')

  const owner = (appid: string) => `${base}platforms/owners/${kuaishou}/${appid}`
  const headers = { 'content-type': 'application/json', authorization: `Bearer ${playKey(office)}` }
  const side = async (appid: string) => (await (await fetch(owner(appid), { headers })).json()) as OwnerSide
  // Each customer left a phone number, but a lead is counted just for the account whose switch is
  // on.
  expect([(await side('oak')).leads, (await side('pine')).leads]).toEqual([1, 0])

  const act = (given: OwnerAct) =>
    fetch(owner('oak'), { method: 'POST', headers, body: JSON.stringify(given) })
  // The session is fetched before the withdrawal and used again after it, so the checks below must
  // follow the account's present state.
  const session = office.chat.live.all().find(({ appid }) => appid === 'oak')!
  const { visitorid } = session
  expect(mayInvite(office, session)).toBe(true)
  expect((await act({ name: 'withdraw' })).status).toBe(204)
  expect((await side('oak')).isWithdrawn).toBe(true)
  expect(mayInvite(office, session)).toBe(false)
  await expect(mia.call('hostChat', 'inviteScore', { visitorid })).rejects.toThrow('token_error')
  const answer = { contenttype: contentType.txt, content: '{"content":"Gladly"}' }
  // An answer is refused with the same error as an invitation, and the customer's page still hears
  // that a text was not delivered.
  expect(() => say(office, session, SERVICE, answer)).toThrow('token_error')
  expect(await page.next('undelivered')).toMatchObject({ form: 'txt' })
})
