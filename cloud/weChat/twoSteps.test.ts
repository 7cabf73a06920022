/*
 * Checks that binding a platform account takes two steps, and what is refused or still unseen
 * between them. Each test starts its own desk and takes an account's id and secret from
 * `platformAccounts`, so the right secret is at hand beside a wrong one.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { countAccounts } from '../channels/accounts'
import { platformAccounts } from '../platforms/accounts'
import { startDesk } from '../testing/startDesk'

const { wxkefu, wxshop } = accessway
const query = { appname: '', page: 1, size: 20 }

it('shows an enterprise once its secret is in, and lets nobody take the keys of one that is bound', async () => {
  const { office, as } = await startDesk()
  const mia = as('mia')
  const [{ appid, appsecret } = { appid: '', appsecret: '' }] = platformAccounts(office.store, wxkefu)
  const firm = { appid, appname: 'Oak' }
  const finish = (secret: string) => mia.call('hostWxKeFu', 'wxKeFuBindSecret', { appid, secret })

  // The secret is refused with 1027 as long as the first step hasn't been made.
  await expect(finish(appsecret)).rejects.toMatchObject({ code: 1027 })
  await mia.call('hostWxKeFu', 'wxKeFuBind', firm)
  // The first step may be repeated while the binding is unfinished. The key from this second call
  // is the one the list must show later.
  const { aeskey } = await mia.call('hostWxKeFu', 'wxKeFuBind', firm)
  await expect(finish('wrong')).rejects.toMatchObject({ code: 1026 })
  expect(await mia.call('hostWxKeFu', 'wxKeFuGet', query)).toMatchObject({ Item1: 0, Item2: [] })

  await finish(appsecret)
  const { Item2: list } = await mia.call('hostWxKeFu', 'wxKeFuGet', query)
  expect(list).toMatchObject([{ ...firm, aeskey }])
  // The same call passed twice above; now that the secret is in, it is refused.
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
  // The right secret alone doesn't make the shop count as bound; the second step does, and needs
  // just the `appid`.
  expect(countAccounts(office.store)).not.toContainEqual({ kind: wxshop, count: 1 })
  await mia.call('hostWxShop', 'wxShopBindSecret', { appid })
  expect(countAccounts(office.store)).toContainEqual({ kind: wxshop, count: 1 })
})
