import { createHash } from 'node:crypto'
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { countAccounts } from '@/cloud/channels/accounts/accounts'
import { platformAccounts } from '@/cloud/channels/platformStandIn/accounts'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

const { wxkefu, wxshop } = accessway
const query = { appname: '', page: 1, size: 20 }

it('shows an enterprise once its secret is in, and lets nobody take the keys of one that is bound', async () => {
  const { office, as } = await startDesk()
  const mia = as('mia')
  const [{ appid, appsecret } = { appid: '', appsecret: '' }] = platformAccounts(office.store, wxkefu)
  const firm = { appid, appname: 'Oak' }
  const finish = (secret: string) => mia.call('hostWxKeFu', 'wxKeFuBindSecret', { appid, secret })

  // The secret is right here, yet nothing has been begun, so the second step alone binds nothing.
  await expect(finish(appsecret)).rejects.toMatchObject({ code: 1027 })
  const { aeskey } = await mia.call('hostWxKeFu', 'wxKeFuBind', firm)
  // Back a step and on again: what was entered on the platform still holds.
  expect(await mia.call('hostWxKeFu', 'wxKeFuBind', firm)).toMatchObject({ aeskey })
  // A wrong secret leaves the account pending: the list stays empty, and the right secret still
  // finishes it below.
  await expect(finish('wrong')).rejects.toMatchObject({ code: 1026 })
  expect(await mia.call('hostWxKeFu', 'wxKeFuGet', query)).toMatchObject({ Item1: 0, Item2: [] })

  await finish(appsecret)
  const { Item2: list } = await mia.call('hostWxKeFu', 'wxKeFuGet', query)
  // The second step hands over only the secret, so the aeskey from the first step has to survive
  // it.
  expect(list).toMatchObject([{ ...firm, aeskey }])
  // An answer to this call would carry token and aeskey, so it has to fail as a whole once the
  // account is bound.
  await expect(mia.call('hostWxKeFu', 'wxKeFuBind', firm)).rejects.toMatchObject({ code: 1027 })
})

it('takes the secret of a shop with the first step', async () => {
  const { office, as } = await startDesk()
  const mia = as('mia')
  const [{ appid, appsecret } = { appid: '', appsecret: '' }] = platformAccounts(office.store, wxshop)
  const shop = { appid, appname: 'Oak' }
  const wrong = mia.call('hostWxShop', 'wxShopBind', { ...shop, secret: 'wrong' })
  await expect(wrong).rejects.toMatchObject({ code: 1026 })
  await mia.call('hostWxShop', 'wxShopBind', { ...shop, secret: appsecret })
  // The secret was accepted, but the shop counts only after the second step, which needs nothing
  // but the appid.
  expect(countAccounts(office.store)).not.toContainEqual({ kind: wxshop, count: 1 })
  await mia.call('hostWxShop', 'wxShopBindSecret', { appid })
  expect(countAccounts(office.store)).toContainEqual({ kind: wxshop, count: 1 })
})

it('lets the platform check the address of a shop that is being bound, and takes its messages from then on', async () => {
  const desk = await startDesk()
  const { office } = desk
  const mia = desk.as('mia')
  const [{ appid, appsecret } = { appid: '', appsecret: '' }] = platformAccounts(office.store, wxshop)
  const { token } = await mia.call('hostWxShop', 'wxShopBind', { appid, appname: 'Oak', secret: appsecret })
  const base = await listen(desk)
  // The same timestamp and nonce stand in the query below; with others the signature would not
  // match.
  const signature = createHash('sha1').update([token, '1', '2'].sort().join('')).digest('hex')
  const query = { accountid: '100001', appid, timestamp: '1', nonce: '2', signature, echostr: '42' }
  const address = `${base}api/WxShop/wxshop?${new URLSearchParams(query).toString()}`
  const body = JSON.stringify({
    from_user_name: 'omar',
    create_time: 1,
    msg_type: 'text',
    text: { content: 'Is it oak?' },
  })
  const push = async () => (await fetch(address, { method: 'POST', body })).status

  expect(await (await fetch(address)).text()).toBe('42')
  // The signature is as good as in the check above; what is refused is a message for a shop still
  // pending.
  expect(await push()).toBe(403)
  await mia.call('hostWxShop', 'wxShopBindSecret', { appid })
  expect(await push()).toBe(200)
  expect(office.chat.live.all()).toMatchObject([{ accessway: wxshop, appid }])
})
