/*
 * Tests both ways of binding an official account through the same calls that an agent makes: by
 * hand with a secret, and by consent on the platform's page, which is fetched over HTTP from a
 * listening server. Each test starts a desk of its own, so no bindings carry over.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { PlatformConsent } from '@/contract/platforms'
import { platformAccounts } from '@/cloud/channels/platformStandIn/accounts'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

const { mp } = accessway

it('binds an account by hand with the secret that the platform knows, and never tells it', async () => {
  const { office, as } = await startDesk()
  const mia = as('mia')
  const [known] = platformAccounts(office.store, mp)
  const form = {
    apptype: '2',
    appid: known!.appid,
    appsecret: known!.appsecret,
    appname: ' Oak ',
    username: 'gh_0123456789',
    alias: '',
  } as const
  // The refused attempt must leave nothing behind, as the same appid is bound right after with the
  // correct secret.
  const wrong = mia.call('hostWxMp', 'wechatBind', { ...form, appsecret: 'wrong' })
  await expect(wrong).rejects.toMatchObject({ code: 1026 })
  const keys = await mia.call('hostWxMp', 'wechatBind', form)
  expect(keys.aeskey).toMatch(/^[A-Za-z0-9]{43}$/)
  // Binding the same account a second time fails with a code other than that for a wrong secret.
  await expect(mia.call('hostWxMp', 'wechatBind', form)).rejects.toMatchObject({ code: 1027 })

  // Bound as ' Oak ', listed as 'Oak' and found by 'oak': blanks around the name are dropped and
  // the search ignores case.
  const list = await mia.call('hostWxMp', 'wechatGetList', { appname: 'oak', page: 1, size: 20 })
  expect(list).toMatchObject({ Item1: 1, Item2: [{ appname: 'Oak', apptype: 2, openappid: '', ...keys }] })
  expect(JSON.stringify(list)).not.toContain(known!.appsecret)
})

it('binds an account whose owner agreed on the page of the platform, once for each page', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  const base = await listen(desk)
  const open = async () => {
    // Only the code is taken from the consent address; the page is then opened on the server of
    // this test.
    const code = new URL(await mia.call('hostWxMp', 'wxWeChatAuthUrl')).searchParams.get('consent')!
    return `${base}platforms/consents/${code}`
  }
  const agree = (page: string, appid: string) =>
    fetch(page, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ appid }),
    })

  const page = await open()
  const { accounts } = (await (await fetch(page)).json()) as PlatformConsent
  const [first, second] = accounts.map(({ appid }) => appid) as [string, string]
  // An unknown appid is refused without using up the consent, so the next request on the same page
  // still succeeds.
  expect((await agree(page, 'wx-unknown')).status).toBe(409)
  expect((await agree(page, first)).status).toBe(204)
  // One consent binds one account. After that the page takes no other, although the second is
  // still free, and can't be opened any more.
  expect((await agree(page, second)).status).toBe(409)
  expect((await fetch(page)).status).toBe(404)
  expect(await mia.call('hostWxMp', 'wechatThirdAuth')).toMatchObject([{ appid: first }])

  // The platform still has what was bound by hand and unbound.
  const own = { appname: 'Oak', username: 'gh_6e1f0b93c2', appid: 'wx5d18c07fa2b349e1' }
  // This appid is bound by hand and unbound first, so that the platform can offer it on a fresh
  // consent page.
  await mia.call('hostWxMp', 'wechatBind', { ...own, apptype: '2', appsecret: 'own', alias: '' })
  await mia.call('hostWxMp', 'wechatDelAppid', { appid: own.appid })
  expect((await agree(await open(), own.appid)).status).toBe(204)
  const again = await mia.call('hostWxMp', 'wechatGetList', { appname: 'Oak', page: 1, size: 20 })
  // The openappid equals the appid after consent, while it was empty for the account bound by hand
  // in the first test.
  expect(again).toMatchObject({ Item2: [{ appid: own.appid, openappid: own.appid, apptype: 2 }] })

  const late = await open()
  // The consent was never used, so its refusal comes from the time that has passed.
  desk.clock.pass(31)
  expect((await agree(late, second)).status).toBe(409)
})
