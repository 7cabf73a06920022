/*
 * Plays the binding of short video accounts from both sides: an agent asks for an address through
 * the desk, and the owner answers it over HTTP. Each test starts its own desk and puts it on the
 * network, since consent is posted to a real address. What came of it is then read back through
 * the agent's list calls.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { accountState } from '@/contract/shortVideos'
import { changeAccount } from '../channels/accounts'
import { listen } from '../testing/openChat'
import { startDesk } from '../testing/startDesk'

const { douyin } = accessway
const page = { name: '', page: 1, size: 20 }

async function start() {
  const desk = await startDesk()
  const mia = desk.as('mia')
  const base = await listen(desk)
  /** The owner opens the address and agrees; gives what the page then answers. */
  const agree = async (address: string, agreed: object) => {
    // The address carries its one-time code in the `consent` parameter; the answer is posted under
    // that code, and only the status comes back.
    const code = new URL(address).searchParams.get('consent')!
    const headers = { 'content-type': 'application/json' }
    const body = JSON.stringify(agreed)
    return (await fetch(`${base}platforms/consents/${code}`, { method: 'POST', headers, body })).status
  }
  return { desk, mia, agree }
}

it('binds an account whose owner agrees, and renews what has expired without a second row', async () => {
  const { desk, mia, agree } = await start()
  const ask = () => mia.call('hostChannels', 'post DouYinSettings:openauth', { type: 1 })
  const list = async () => (await mia.call('hostChannels', 'post DouYinSettings:getauthlist', page)).list

  const address = await ask()
  // A name of blanks is refused without using up the address, as the next line succeeds with the
  // same one.
  expect(await agree(address, { appname: '  ' })).toBe(409)
  expect(await agree(address, { appname: ' Oak Films ' })).toBe(204)
  expect(await agree(address, { appname: 'Another' }), 'the address serves once').toBe(409)
  const [account, ...others] = await list()
  expect([account, others]).toMatchObject([{ appname: 'Oak Films', state: 0, apptype: 0 }, []])

  const { appid } = account!
  // Expiry is set directly in the office. Agreeing with the known `appid` must then restore the
  // very row listed before, state 0 included.
  changeAccount(desk.office, douyin, appid, { state: accountState.expired })
  expect(await agree(await ask(), { appid })).toBe(204)
  expect(await list()).toEqual([account])

  await mia.call('hostChannels', 'post DouYinSettings:unbind', { appid })
  expect(await list()).toEqual([])
  // Unbinding empties the list but doesn't forget the account: the same name gets its old `appid`
  // back.
  expect(await agree(await ask(), { appname: 'Oak Films' })).toBe(204)
  expect(await list(), 'the same account').toMatchObject([{ appid }])
})

it('gives the last page for one past the end, and keeps whether leads go back', async () => {
  const { mia, agree } = await start()
  for (const appname of ['Oak 1', 'Oak 2', 'Pine'])
    await agree(await mia.call('hostChannels', 'post KuaiShouSettings:openauth', { type: 1 }), { appname })
  const find = (query: object) =>
    mia.call('hostChannels', 'post KuaiShouSettings:getauthlist', { ...page, ...query })
  // Two names match "oak" whatever the case, so at size 1 there are two pages, and asking for page
  // 3 gives page 2.
  expect(await find({ name: 'oak', page: 3, size: 1 })).toMatchObject({ page: 2, count: 2, list: [{}] })

  const { appid } = (await find({ name: 'pine' })).list[0]!
  await mia.call('hostChannels', 'post KuaiShouSettings:updateuploadinfoswitch', { appid, status: 1 })
  await mia.call('hostChannels', 'post KuaiShouSettings:unbind', { appid })
  // The switch was set to 1 before unbinding; binding again by `appid` must still show it, as
  // `apptype` 1.
  await agree(await mia.call('hostChannels', 'post KuaiShouSettings:openauth', { type: 1 }), { appid })
  expect((await find({ name: 'pine' })).list).toMatchObject([{ appid, apptype: 1 }])
  const ofOthers = { appid, status: 0 } as const
  // The account was bound through KuaiShou, so the same `appid` is refused under XiaoHongShu.
  const refused = mia.call('hostChannels', 'post XiaoHongShuSettings:updateuploadinfo', ofOthers)
  await expect(refused).rejects.toThrow('appid_error')
})
