/*
 * Runs campaigns from both ends: an agent sets them up by requests, and test pages connect as
 * visitors and receive the offers and cards. `openDesk` gives each test its own desk, a listening
 * address and helpers for both sides. Since frames arrive on their own time, the tests wait for a
 * certain frame or poll. A campaign is added first, then given its looks and conditions, and
 * switched on last if it is of kind 0.
 */
import { describe, expect, it } from 'vitest'
import type { CampaignAppearance, CampaignConditions, CampaignKind } from '@/contract/campaigns'
import { listen, TestPage, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { openWindows } from '@/cloud/testing/visitors'

const shop = 'https://shop.test/sofa'
const appearance: CampaignAppearance = {
  displayimg: 0,
  imgurl: '',
  title: 'Sofas',
  subtitle: '',
  buttons: [],
  enablemsg: 1,
}
const conditions: CampaignConditions = { visitortype: 0, duration: 3, mode: 0, rules: [] }

async function openDesk() {
  const desk = await startDesk()
  const address = await listen(desk)
  const { call } = desk.as('mia')
  const change = (id: number, state: 0 | 1) =>
    call('hostInteraction', 'post mktcampaign/enable', { id, state })
  // Replaces looks, conditions and end together; without `expirytime` the campaign gets 0, which
  // means no end.
  const setUp = (id: number, more: Partial<CampaignConditions> = {}, expirytime = 0) =>
    call('hostInteraction', 'post mktcampaign/update', {
      id,
      appearance: JSON.stringify(appearance) as never,
      conditions: JSON.stringify({ ...conditions, ...more }) as never,
      expirytime,
    })
  return {
    desk,
    change,
    setUp,
    add: async (kind: CampaignKind, name: string) =>
      (await call('hostInteraction', 'post mktcampaign/add', { kind, name })).model.id,
    // Both ends are the same moment, yet showings of a minute before are counted below: the
    // request asks for days, not for exact times.
    async figures(kind: CampaignKind = 0) {
      const now = desk.clock.now().getTime()
      const { list } = await call('hostInteraction', 'post mktcampaign/list', {
        kind,
        starttime: now,
        endtime: now,
      })
      return list.map(({ name, views, chats, convrate }) => [name, views, chats, convrate])
    },
    /** A page of a site whose visitor hasn't opened the chat, with the campaigns that may show there. */
    async visit(token?: string) {
      // Without a token the page belongs to a new visitor; with the token of an earlier welcome
      // the same visitor comes back.
      const page = await TestPage.open(address)
      const visited = { url: shop, title: 'Sofa', referrer: 'https://news.test/' }
      page.send({ kind: 'visit', token, lng: 'en', page: visited, site: shop, shut: true, again: false })
      const welcome = await page.next('welcome')
      // Whatever follows the welcome has come before the answer to this.
      page.send({ kind: 'earlier', before: 1 })
      await page.next('earlier')
      const offers = page.frames.find((frame) => frame.kind === 'campaigns')
      // A page that got no offers at all and one that got an empty list both give no ids.
      return { page, token: welcome.token, offers, ids: offers?.list.map(({ id }) => id) ?? [] }
    },
  }
}

describe('a campaign', () => {
  it('shows to whom and as long as it says', async () => {
    const { desk, add, change, setUp, visit } = await openDesk()
    const sofas = await add(0, 'Sofas')
    const sale = await add(1, 'Sale')
    const again = await add(0, 'Again')
    // It has no appearance yet, and nothing can be switched on without one.
    await expect(change(sofas, 1)).rejects.toThrow('param_error')
    await setUp(sofas, { rules: [{ type: 4, value: 2 }] })
    // Switched on below like the others, but `visitortype` 2 doesn't mean the visitors of this
    // test, so it never turns up in their offers.
    await setUp(again, { visitortype: 2 })
    expect((await visit()).ids).toEqual([])
    await change(sofas, 1)
    await change(again, 1)
    // Months count from 0, so this is 3 March. Being of kind 1, the sale needs no switch and shows
    // as soon as it is set up.
    await setUp(sale, {}, Date.UTC(2026, 2, 3))
    const first = await visit()
    // What is meant for some goes before what everybody may see.
    expect(first.ids).toEqual([sofas, sale])
    // The rule about pages doesn't hold the offer back: it travels along as a condition, together
    // with what the visitor has seen so far.
    expect(first.offers).toMatchObject({
      list: [{ conditions: { list: [{ of: 'pagesSeen' }] } }, { after: 3 }],
      visit: { seconds: 0, source: 'https://news.test/', pages: [[shop, 'Sofa']] },
    })

    // What is switched off is taken back from open pages, and shows no more.
    await change(sofas, 0)
    expect((await first.page.next('campaigns', ({ list }) => list.length === 1)).list[0]!.id).toBe(sale)
    await change(sofas, 1)

    // The last day counts whole.
    desk.clock.time = new Date('2026-03-03T23:59:00')
    expect((await visit()).ids).toEqual([sofas, sale])
    // One minute after 23:59 the day is over, and the sale is gone.
    desk.clock.pass(1)
    expect((await visit()).ids).toEqual([sofas])
  })

  it('invites nobody who is blocked, nor from a blocked address, nor can an agent', async () => {
    const { desk, add, change, setUp, visit } = await openDesk()
    const id = await add(0, 'Sofas')
    await setUp(id)
    await change(id, 1)
    const { page, ids } = await visit()
    expect(ids).toEqual([id])
    const { call } = desk.as('mia')
    const who = { visitorid: desk.office.chat.live.all()[0]!.visitorid }
    await call('hostChat', 'addBlacklist', { ...who, reason: '', blockip: 0 })
    // One number for each frame of offers, so [1, 0, 1] reads as offered, taken back and offered
    // again.
    const offers = () => page.frames.flatMap((frame) => (frame.kind === 'campaigns' ? frame.list.length : []))
    await expect.poll(offers).toEqual([1, 0])
    await call('hostChat', 'removeBlacklist', who)
    await expect.poll(offers).toEqual([1, 0, 1])
    // The test pages connect from this machine, so this blocks the address of the visitor.
    const block = { ipsstart: '127.0.0.1', ipsend: '127.0.0.1', reason: '', expirekind: 0 }
    await call('hostPreventMalicious', 'addIpBlack', block)
    const seen = page.frames.length
    page.send({ kind: 'card', id, act: 'show' })
    page.send({ kind: 'earlier', before: 1 })
    // The answer to `earlier` comes after whatever the card would have brought, so its being alone
    // proves that no card was sent.
    await expect.poll(() => page.frames.slice(seen).map(({ kind }) => kind)).toEqual(['earlier'])
    expect((await visit()).ids).toEqual([])
    await openWindows(desk)
    const { visitorid } = desk.office.chat.live.all()[0]!
    await expect(call('hostChat', 'inviteChat', visitorid)).rejects.toMatchObject({ code: 1020 })
  })

  it('counts its cards and the conversations that came of them', async () => {
    const { desk, add, change, setUp, figures, visit } = await openDesk()
    const id = await add(0, 'Sofas')
    await setUp(id)
    await change(id, 1)

    const closing = await visit()
    closing.page.send({ kind: 'card', id, act: 'show' })
    expect(await closing.page.next('card')).toMatchObject({ id, card: appearance, words: { tag: 'Ask us' } })
    closing.page.send({ kind: 'card', id, act: 'close' })
    // The visitor closed the card, so it isn't offered to them again.
    expect((await visit(closing.token)).ids).toEqual([])
    desk.clock.pass(1)
    // Setting the campaign up anew stamps a later `savetime`, since the clock has moved on, and
    // the card may show once more.
    await setUp(id)
    expect((await visit(closing.token)).ids).toEqual([id])
    closing.page.send(written('hello'))
    await closing.page.next('message')
    // They wrote after closing the card, not by answering it: one view, but no conversation.
    expect(await figures()).toEqual([['Sofas', 1, 0, '0.00%']])

    const answering = await visit()
    answering.page.send({ kind: 'card', id, act: 'show' })
    await answering.page.next('card')
    answering.page.send({ kind: 'card', id, act: 'answer' })
    answering.page.send(written('hello too'))
    await answering.page.next('message')
    // Two views, one of them answered: 1 / 2 is 50.00%.
    expect(await figures()).toEqual([['Sofas', 2, 1, '50.00%']])
    // Whoever talks needs no invitation.
    answering.page.send({ kind: 'card', id, act: 'show' })
    expect((await visit(answering.token)).ids).toEqual([])
    // The card asked for during a conversation wasn't counted as a view.
    expect((await figures())[0]![1]).toBe(2)

    // Closed in one tab, answered in another.
    const tab = await visit()
    // The same token makes this a second tab of one visitor.
    const other = await visit(tab.token)
    for (const { page } of [tab, other]) {
      page.send({ kind: 'card', id, act: 'show' })
      await page.next('card')
    }
    other.page.send({ kind: 'card', id, act: 'close' })
    other.page.send({ kind: 'earlier', before: 1 })
    // Waiting for this answer makes sure that the closing has been dealt with before the other tab
    // answers.
    await other.page.next('earlier')
    tab.page.send({ kind: 'card', id, act: 'answer' })
    tab.page.send(written('hello three'))
    await tab.page.next('message')
    // Each tab counted a view, so 2 became 4, while the one answer raised the conversations from 1
    // to 2. The closing in the other tab didn't undo it.
    expect(await figures()).toEqual([['Sofas', 4, 2, '50.00%']])
  })

  it('has a name of its own among its kind, and an end where it has no switch', async () => {
    const { add, change, setUp } = await openDesk()
    await add(0, 'Sofas')
    const sale = await add(1, 'Sofas')
    // The name was free for kind 1 although kind 0 has it; a second one within kind 1 is refused.
    await expect(add(1, 'Sofas')).rejects.toMatchObject({ code: 1016 })
    // Kind 1 is refused without an end, and the next line shows that it can't be switched either.
    await expect(setUp(sale)).rejects.toThrow('param_error')
    await expect(change(sale, 1)).rejects.toThrow('param_error')
  })
})
