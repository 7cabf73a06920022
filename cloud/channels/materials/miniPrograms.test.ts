/*
 * Stores a picture, an article and a card through the `hostWeapp` requests and compares what the
 * list gives back with what was sent. The card is sent with empty texts, to show that they come
 * back as empty strings, and is then renamed.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { bindAccount } from '../accounts/accounts'
import { startDesk } from '@/cloud/testing/startDesk'

it('gives back what each type of material was stored with, also when nothing was filled in', async () => {
  const { office, as } = await startDesk()
  const { call } = as('mia')
  const appid = 'wx1'
  bindAccount(office, 0, { kind: accessway.wxopen, appid, appname: 'Shop' })
  const common = { appid, groupid: 0, filename: 'a.png', title: 'Sofa', url: 'https://shop.test/a' }
  const picture = { ...common, media_type: 1, thumb_url: 'https://shop.test/small' } as const
  const article = { ...common, media_type: 5, cover_url: 'https://shop.test/cover', digest: 'Grey' } as const
  const blank = { appid, groupid: 0, filename: '', title: '', url: '', media_type: 7, thumb_url: '' } as const
  // Lists begin with the newest, so the first row is the one added last of its type; group -1 asks
  // for all groups.
  const newest = async (mediatype: 1 | 5 | 7) => {
    const query = { appid, title: '', groupid: -1, mediatype, page: 1, size: 20 }
    return (await call('hostWeapp', 'weappGetMedia', query)).Item2[0]!
  }
  for (const material of [picture, article, blank]) await call('hostWeapp', 'weappAddMedia', material)
  // Records carry no `media_type`, and a picture's `thumb_url` comes back as `thumburl`, so these
  // are taken out before comparing.
  const { media_type: _1, thumb_url, ...asPicture } = picture
  const { media_type: _5, ...asArticle } = article
  const { media_type: _7, ...asCard } = blank
  expect(await newest(1)).toMatchObject({ ...asPicture, thumburl: thumb_url })
  expect(await newest(5)).toMatchObject(asArticle)
  const card = await newest(7)
  expect(card).toMatchObject(asCard)

  await call('hostWeapp', 'weappUpdMedia', { ...blank, id: card.id, title: 'Card' })
  // Compares the whole record: the rename must leave `media_id` and `create_time` as they were.
  expect(await newest(7)).toEqual({ ...card, title: 'Card' })
})
