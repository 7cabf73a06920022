/*
 * Drives marketing cards through the agents' requests on a started desk, while direct calls to the
 * office play the platform that reviews, writes and deletes them. Copies are jobs, so a test sees
 * their outcome only after it lets the jobs settle. Refusals are checked by their error codes.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { bindAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { startDesk } from '@/cloud/testing/startDesk'
import { reviewMessageCard } from './messageCards'
import { deletePlatformCard, writePlatformCard } from './platformCards'

const { douyin, kuaishou, xiaohongshu } = accessway
const host = 'hostChannels'

/**
 * Mia makes the requests, and Leo's last notice shows whether colleagues hear of a change. Two
 * accounts are bound so that a card of oak can be tried through elm. What told gives is read at
 * the time of the call.
 */
async function open(kind: number) {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  for (const appid of ['oak', 'elm']) bindAccount(desk.office, 0, { kind, appid, appname: appid })
  return { ...desk, mia: desk.as('mia'), told: () => desk.as('leo').last('JSChannels.materialsChanged') }
}

const form = { src: 'https://a.example/p.png', title: 'Call me', components: [1, 4], media_id: '' }

it('has Douyin review each message card, and lets conversations have those that it approved', async () => {
  const { office, mia, told } = await open(douyin)
  // What a test passes is spread last, so it can replace the type or the content, or name a card
  // to change.
  const save = (card: object, appid = 'oak') =>
    mia.call(host, 'post DouYinSettings:addorupdatemsgcard', {
      card: JSON.stringify({ appid, card_type: 0, content: JSON.stringify(form), ...card }) as never,
    })
  const list = async () => (await mia.call(host, 'post DouYinSettings:getmsgcard', { appid: 'oak' })).cards
  const offered = async () =>
    (await mia.call('hostChat', 'post_withauth DouYinSettings:getablemsgcard', { appid: 'oak' })).length

  // Three cards fill the account, so the fourth is refused by the limit.
  for (let made = 0; made < 3; made++) await save({})
  await expect(save({})).rejects.toMatchObject({ code: 1016 })
  const [first, second] = await list()
  expect(first).toMatchObject({ card_type: 0, content: JSON.stringify(form), status: 0 })
  expect(await offered()).toBe(0)

  reviewMessageCard(office, 'oak', first!.card_id)
  // Now one card is approved, one rejected and one still waits, so conversations are offered just
  // one of the three.
  reviewMessageCard(office, 'oak', second!.card_id, 'blurred')
  expect(told()).toEqual(['oak'])
  expect((await list()).map(({ status, reject_reason }) => [status, reject_reason])).toContainEqual([
    2,
    'blurred',
  ])
  expect(await offered()).toBe(1)

  // Changed into a card of the other type, it waits again.
  const applet = { ...form, content: 'Shop', app_id: 'tt1', app_icon_url: '', name: '' }
  // Saving puts the status back to pending, so the one approved card is no longer offered.
  await save({ card_id: first!.card_id, card_type: 1, content: JSON.stringify(applet) })
  expect(await offered()).toBe(0)
  const { card_id: cardid } = first!
  // The id exists, but under oak. The update also looks for the account, changes no row and is
  // refused.
  await expect(save({ card_id: cardid }, 'elm')).rejects.toMatchObject({ code: 1017 })
  await expect(
    mia.call(host, 'post DouYinSettings:delmsgcard', { appid: 'elm', ctype: 1, cardid }),
  ).rejects.toMatchObject({ code: 1017 })
  // The type has to be 1 by now, since the card was changed from 0 above. Two of the three cards
  // remain.
  await mia.call(host, 'post DouYinSettings:delmsgcard', { appid: 'oak', ctype: 1, cardid })
  expect(await list()).toHaveLength(2)
})

it('copies one kind of cards at a time from the platform', async () => {
  const { office, mia, told } = await open(kuaishou)
  const copy = (kind: string) => mia.call(host, 'post KuaiShouSettings:addsynchtask', { appid: 'oak', kind })
  const titles = async () =>
    (await mia.call(host, 'post KuaiShouSettings:kscardinit', { appid: 'oak' })).card.map(
      ({ content }) => (JSON.parse(content) as { title: string }).title,
    )
  const write = (card_type: number, title: string) =>
    writePlatformCard(office, kuaishou, 'oak', { card_type, title, fields: { other: 1 } })
  write(0, 'form')
  const store = write(2, 'store')

  // The job stays open until it settles, so a second copy is refused meanwhile, though it is for
  // another kind.
  await copy('11')
  await expect(copy('1')).rejects.toMatchObject({ details: { description: 'job exist' } })
  await office.jobs.settle()
  // The number '11' stands for card_type 2, so the form, of card_type 0, has not come over yet.
  expect(await titles()).toEqual(['store'])
  expect(told()).toEqual(['oak'])
  await copy('1')
  await office.jobs.settle()
  // Copying the forms left the store from the earlier copy in place. Sorted, because the order of
  // the two is not what is tested.
  expect((await titles()).sort()).toEqual(['form', 'store'])

  // The company's copy of the store outlives this until that kind is copied again; the copy then
  // finds none and leaves only the form.
  deletePlatformCard(office.store, kuaishou, 'oak', store)
  await copy('11')
  await office.jobs.settle()
  expect(await titles()).toEqual(['form'])

  // Unbinding takes the copied cards from the page and makes a new copy impossible.
  unbindAccount(office, mia.id, kuaishou, 'oak')
  expect(await titles()).toEqual([])
  await expect(copy('1')).rejects.toMatchObject({ code: 1027 })
})

it('finds notes by their title, and knows every kind by the number of each request', async () => {
  const { office, mia } = await open(xiaohongshu)
  const write = (card_type: number, title: string, fields = {}) =>
    writePlatformCard(office, xiaohongshu, 'oak', { card_type, title, fields })
  for (let note = 1; note <= 5; note++) write(0, `Oak table ${note}`)
  // A note that the search for the table must not count.
  write(0, 'Sofa')
  write(1, 'page')
  // The field card_type 3 is the card's own and differs from the kind's 2, so the test can tell
  // which one automations get.
  const name = write(2, 'name', { card_type: 3 })
  write(3, 'lead')
  write(4, 'trade', { link_platform: 'ctrip' })
  // Each copy has to settle before the next is ordered, as an account has one at a time.
  for (const kind of ['1', '2', '3', '4', '5']) {
    await mia.call(host, 'post XiaoHongShuSettings:addsynchtask', { appid: 'oak', kind })
    await office.jobs.settle()
  }

  // The search text has neither the capital nor the space of 'Oak table', and still finds all
  // five. At two to a page they fill pages 1 and 2 and leave one note for page 3, which is also
  // what a request for page 9 gets.
  const notes = (page: number) =>
    mia.call(host, 'post XiaoHongShuSettings:getnotes', { appid: 'oak', title: 'oaktable', page, size: 2 })
  expect(await notes(2)).toMatchObject({ count: 5, page: 2, list: [{}, {}] })
  // The notes that filled the last page are gone.
  expect(await notes(9)).toMatchObject({ count: 5, page: 3, list: [{}] })

  // Each kind comes under a list name of its own, so the values are taken whatever the name is.
  const tool = async (sub_type: '1' | '2' | '3' | '4') =>
    Object.values(
      await mia.call('hostAutomation', 'post gettools', {
        type: 2,
        sub_type,
        appid: '',
        title: '',
        page: 1,
        size: 20,
      }),
    ).flat()
  expect(await Promise.all((['1', '2', '3', '4'] as const).map(tool))).toMatchObject([
    [{ title: 'page' }],
    [{ title: 'lead' }],
    [{ id: name, title: 'name', card_type: '3' }],
    [{ title: 'trade', link_platform: 'ctrip' }],
  ])

  const remove = (kind: string) =>
    mia.call(host, 'post XiaoHongShuSettings:delxhstools', { appid: 'oak', kind, cardid: name })
  // The number '1003' belongs to another kind, so the name card isn't found under it; '1004' is
  // the one that fits.
  await expect(remove('1003')).rejects.toMatchObject({ code: 1017 })
  await remove('1004')
  const { namecard, pages } = await mia.call(host, 'post XiaoHongShuSettings:xhscardinit', { appid: 'oak' })
  expect([namecard, pages]).toMatchObject([[], [{ title: 'page' }]])
})
