import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { templateKind } from '@/contract/messengerTemplates'
import { keepOut } from '@/cloud/conversations/blacklist/blocking'
import { actAsCustomer } from '../incoming/acts'
import { playCustomer } from '../playPage/player'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

const page = { pagename: 'Oak & Co', pageid: '1001', token: 'EAAB1234567890wxyz' }
const appid = page.pageid
const list = { appid, page: 1, size: 20 }

async function openPage() {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { call } = desk.as('mia')
  await call('hostLine', 'post messenger/auth', page)
  return { ...desk, call }
}

const notification = {
  ...({
    appid,
    id: 0,
    title: ' Sofa ',
    content: 'When it is back',
    inviteswitch: 0,
    remindswitch: 1,
  } as const),
  ...({ remindtype: '0', remindcontent: 'Thank you' } as const),
  ...({ attachmenttype: '0', payload: 'Your order has shipped' } as const),
}

it('binds a page once, changes it, and never tells its token', async () => {
  const { call, ...desk } = await openPage()
  await expect(call('hostLine', 'post messenger/auth', page)).rejects.toMatchObject({ code: 1029 })
  await call('hostLine', 'post messenger/auth', { id: appid, pagename: 'Oak', pageid: 'other' })
  const pages = await call('hostLine', 'post messenger/pagelist', { appname: 'o ak', page: 1, size: 20 })
  expect(pages).toMatchObject({
    count: 1,
    list: [{ appid, appname: 'Oak', access_token: 'EA**************yz' }],
  })

  const { token } = await call('hostLine', 'post messenger/webhook')
  expect(token).toMatch(/^\d{12}$/)
  const base = await listen(desk)
  const { accountid } = desk.office.store.statement('SELECT accountid FROM company').get() as {
    accountid: number
  }
  const ask = async (word: string) => {
    const query = { accountid: String(accountid), 'hub.verify_token': word, 'hub.challenge': '42' }
    const answer = await fetch(`${base}api/messenger/webhook?${new URLSearchParams(query)}`)
    return answer.ok ? answer.text() : answer.status
  }
  expect([await ask(token), await ask('000000000000')]).toEqual(['42', 403])
})

it('writes once to everybody who subscribed, whoever comes later included', async () => {
  const { call, office, as } = await openPage()
  await call('hostLine', 'post messenger/otnsave', notification)
  const read = async () => (await call('hostLine', 'post messenger/otnlist', list)).list[0]!
  const { id, url } = await read()
  const push = () => call('hostLine', 'post messenger/otnpush', { appid, id: Number(id) })
  const linkkey = new URL(url).searchParams.get('notification')!
  const fan = (nickname: string) => {
    const { visitorid } = playCustomer(office, {
      kind: 'play',
      channel: accessway.messenger,
      nickname,
      lng: 'en',
      appid,
    })
    for (const _ of 'ab') actAsCustomer(office, visitorid, { name: 'subscribe', notification: linkkey }, 'c')
    return visitorid
  }
  const told = (visitorid: string) =>
    office.store
      .statement('SELECT content FROM messages WHERE visitorid = ? ORDER BY id')
      .pluck()
      .all(visitorid)
      .map((content) => (JSON.parse(String(content)) as { content: string }).content)

  await expect(push()).rejects.toThrow()
  const omar = fan('Omar')
  await push()
  await push()
  await office.jobs.settle()
  const lena = fan('Lena')
  expect(await read()).toMatchObject({ title: 'Sofa', subscribenum: 2, pushnum: 1, status: 3 })
  await push()
  await call('hostLine', 'post messenger/remove', { appid })
  await office.jobs.settle()
  await call('hostLine', 'post messenger/auth', page)
  expect(await read()).toMatchObject({ pushnum: 1, status: 2 })
  const rude = fan('Rude')
  keepOut(office, rude, 'rude', 0)
  await push()
  await office.jobs.settle()
  expect(told(rude)).toEqual(['Thank you'])
  expect([told(omar), told(lena)]).toEqual([
    ['Thank you', 'Your order has shipped'],
    ['Thank you', 'Your order has shipped'],
  ])
  expect(await read()).toMatchObject({ pushnum: 2, status: 3 })
  expect(as('leo').last('JSMain.listChanged')).toEqual(['messengerNotifications'])
})

it('keeps templates of each kind by page, and takes none that Messenger could not show', async () => {
  const { call } = await openPage()
  const file = { url: 'https://x.test/a.png', thumburl: 'https://x.test/a.png' }
  const buttons = [{ type: 'web_url', title: 'Shop  now', url: 'https://x.test' }] as const
  const save = (contenttype: 3 | 4 | 5, content: object, id = 0) => {
    const template = { appid, id, title: 'Oak 100%', contenttype, content: JSON.stringify(content) }
    return call('hostLine', 'post messenger/tempsave', template as never)
  }
  const find = async (contenttype: 3 | 4 | 5, title = '') =>
    (await call('hostLine', 'post messenger/templist', { ...list, contenttype, title })).list

  await save(templateKind.generic, { ...file, subtitle: '', action: '', buttons })
  await save(templateKind.button, { buttons })
  await save(templateKind.media, { ...file, contenttype: '1', buttons })
  for (const broken of [
    { ...file, subtitle: '', action: 'javascript:alert(1)', buttons },
    { ...file, subtitle: '', action: '', buttons: [] },
    { ...file, subtitle: '', action: '', buttons: [{ type: 'postback', title: 'a', payload: '{}' }] },
    { buttons },
  ])
    await expect(save(templateKind.generic, broken)).rejects.toThrow()

  expect([await find(3, '0%'), await find(4, 'shop'), await find(5, '100')]).toMatchObject([
    [{ title: 'Oak 100%', content: { ...file, title: 'Oak 100%', buttons } }],
    [{ content: { buttons } }],
    [],
  ])
  const id = Number((await find(3))[0]!.id)
  await expect(save(templateKind.button, { buttons }, id)).rejects.toThrow()
  await expect(call('hostLine', 'post messenger/tempdel', { appid: 'elm', ids: [{ id }] })).rejects.toThrow()
  for (const _ of 'ab') await call('hostLine', 'post messenger/tempdel', { appid, ids: [{ id }] })
  expect(await find(3)).toEqual([])
})
