/*
 * Tests links and cards with two bound enterprises, the second of which shows that one firm can't
 * touch what belongs to the other. Customers come in two ways: by a page that opens the address of
 * a link, and by an event as the platform pushes it. Both must end with the agent to whom the link
 * is bound at that moment. The other tests work through the agents' calls alone and check the
 * limit, the takeover and the search.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { MOST_LINKS } from '@/contract/weChatService'
import { bindAccount } from '@/cloud/channels/accounts/accounts'
import { listen, TestPage, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { outgoing } from '@/cloud/testing/visitors'
import { readFields } from '../weChat/fields'
import { takePushed } from '../weChat/pushed'

const appid = 'ww1'
const avatar = 'https://x.test/a.png'
const link = { appid, linkname: 'Flyer', open_kfname: 'Sofa help', open_kfavatar: avatar }

async function startFirms(agents = ['mia']) {
  const desk = await startDesk({ agents })
  // Bound directly, without the two steps and their secret, since only the bound accounts matter
  // here.
  for (const firm of [appid, 'ww2'])
    bindAccount(desk.office, 0, { kind: accessway.wxkefu, appid: firm, appname: firm })
  const mia = desk.as('mia')
  const linksOf = async (firm = appid) =>
    (await mia.call('hostWxKeFu', 'wxKeFuGetCustomList', { appid: firm })).Item2
  return { desk, mia, linksOf }
}

it('brings who comes by a link to whom it is bound, under the name of the link', async () => {
  const { desk, mia, linksOf } = await startFirms(['mia', 'leo'])
  const leo = desk.as('leo')
  for (const agent of desk.agents) await agent.call('hostMain', 'ready', {})
  await mia.call('hostWxKeFu', 'wxKeFuAddCustom', { ...link, groupid: 0, operatorid: 0 })
  const [made] = await linksOf()
  // Id and open_kfid come from the stored link, because an update compares both before it changes
  // anything.
  const changed = { ...link, id: made!.id, open_kfid: made!.open_kfid, groupid: 0, operatorid: leo.id }
  await mia.call('hostWxKeFu', 'wxKeFuUpdCustom', changed)

  const address = await listen(desk)
  // Plays a customer from opening the page to the first message. Channel, account and link are
  // read out of the link's own address, so that address is tested along with the rest.
  const come = async () => {
    const page = await TestPage.open(address)
    const query = new URL(made!.open_kfurl).searchParams
    page.send({
      kind: 'play',
      lng: 'en',
      channel: Number(query.get('channel')) as typeof accessway.wxkefu,
      nickname: 'Omar',
      appid: query.get('account')!,
      link: query.get('link')!,
    })
    const { company } = await page.next('welcome')
    page.send(written('hello'))
    // Other messages may arrive before it; the filter waits for the event that somebody joined.
    const { message: joined } = await page.next('message', ({ message: { side } }) => side === 'event')
    const session = desk.office.chat.live.all().at(-1)!
    return { page, company, joined, session }
  }
  const first = await come()
  expect(first.company).toBe('Sofa help')
  expect(first.joined).toMatchObject({ event: 'joined', name: 'Sofa help' })
  expect(first.session).toMatchObject({ appid, currentoperatorid: leo.id })
  await leo.call('hostChat', 'sendText', outgoing(first.session.visitorid, 'hi') as never)
  const { message } = await first.page.next('message', ({ message: { side } }) => side === 'company')
  // Leo wrote this, but the customer sees name and avatar of the link in place of his.
  expect(message).toMatchObject({ staff: { name: 'Sofa help', avatar } })

  // The link stays the same and only its agent changes, so the next customer must reach mia.
  await mia.call('hostWxKeFu', 'wxKeFuUpdCustom', { ...changed, operatorid: mia.id })
  expect((await come()).session.currentoperatorid).toBe(mia.id)

  const entered = {
    FromUserName: 'lena',
    MsgType: 'event',
    Event: 'enter_session',
    OpenKfId: made!.open_kfid,
  }
  // The chats from above are still live; their number lets the check below look at new ones alone.
  const known = desk.office.chat.live.all().length
  const firm = { kind: accessway.wxkefu, appid, appname: appid }
  takePushed(desk.office, firm, readFields(JSON.stringify(entered)))
  // The pushed event names the link by its open_kfid, and the wish is for mia, to whom it was
  // bound last.
  expect(desk.office.chat.live.all().slice(known)).toMatchObject([{ wantedoid: mia.id }])
})

it('keeps the links of each firm, a hundred at most, with those that it had on WeChat', async () => {
  const { mia, linksOf } = await startFirms()
  const synchronise = () => mia.call('hostWxKeFu', 'wxKeFuAsycCustom', { appid })
  await synchronise()
  expect(mia.last('JSMain.listChanged')).toEqual(['serviceLinks'])
  const [had, other] = await linksOf()
  // Id and open_kfid are right, only the firm is wrong, and that has to be enough to refuse it.
  await expect(mia.call('hostWxKeFu', 'wxKeFuDelCustom', { ...had!, appid: 'ww2' })).rejects.toThrow(
    'data_error',
  )
  await mia.call('hostWxKeFu', 'wxKeFuDelCustom', { ...had!, appid })
  // Taking over again must not bring back the deleted link: its id comes out the same and meets
  // the row that was kept.
  await synchronise()
  expect(await linksOf()).toEqual([other])
  expect(await linksOf('ww2')).toEqual([])

  const add = () => mia.call('hostWxKeFu', 'wxKeFuAddCustom', { ...link, groupid: 0, operatorid: 0 })
  // One link is left, so counting from 1 adds just as many as fill the list. The deleted one must
  // not count, or the last of these calls would fail.
  for (let count = 1; count < MOST_LINKS; count++) await add()
  await expect(add()).rejects.toThrow('limit_error')
})

it('finds cards by name and id, and changes only those of the firm', async () => {
  const { mia } = await startFirms()
  const cards = [
    { name: '小晴', userid: 'Qing_1' },
    { name: 'Leo', userid: 'leo' },
  ]
  for (const card of cards) await mia.call('hostWxKeFu', 'wxKeFuAddCard', { appid, avatar: '', ...card })
  const find = async (name: string) =>
    (await mia.call('hostWxKeFu', 'wxKeFuGetCard', { appid, page: 1, size: 20, name })).Item2
  // The newest card comes first, hence the reversed order.
  expect(await find('')).toMatchObject([cards[1], cards[0]])
  expect(await find('qing_')).toMatchObject([cards[0]])
  expect(await find('%')).toEqual([])
  const [{ id } = { id: 0 }] = await find('leo')
  // The id exists, but not for this firm; the same id with the right appid is deleted on the next
  // line.
  await expect(mia.call('hostWxKeFu', 'wxKeFuDelCard', { appid: 'ww2', id })).rejects.toThrow('data_error')
  await mia.call('hostWxKeFu', 'wxKeFuDelCard', { appid, id })
  expect(await find('')).toHaveLength(1)
})
