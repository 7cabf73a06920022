/*
 * Runs the quick reply operations against a desk from `startDesk`, calling them by host and method
 * name as an agent's page would. The first group of tests covers who sees and may change replies,
 * their order, the limit, the accepted contents and the search. The second covers imports, row by
 * row. Small helpers at the top build inputs and reduce the answers to titles, so that most
 * expectations compare short lists. Where rights matter, `leo` is signed in with none, beside
 * `mia`, who can write company replies.
 */
import { describe, expect, it } from 'vitest'
import type { FastReplyInput, FastReplyPage, ImportedReply } from '@/contract/quickReplies'
import { startDesk, type TestAgent } from '@/cloud/testing/startDesk'

const object = 'hostQuickReply'

/**
 * A valid plain reply whose content equals its title; `more` replaces single fields, which lets a
 * test state only what matters to it.
 */
const text = (groupid: number, ownerid: number, title: string, more: Partial<FastReplyInput> = {}) =>
  ({
    id: 0,
    groupid,
    ownerid,
    title,
    contenttype: 0,
    content: title,
    hotkeys: '',
    buttons: '',
    ...more,
  }) as const

const addGroup = async (agent: TestAgent, owner: number, name: string) =>
  (await agent.call(object, 'quickreplyAddGroups', { id: 0, owner, name })).id

const add = (agent: TestAgent, ...args: Parameters<typeof text>) =>
  agent.call(object, 'addQuickReply', text(...args) as never)

/**
 * A negative owner asks for the company's replies and the agent's own together, company first.
 */
const load = (agent: TestAgent) => agent.call(object, 'quickReplyLoad', { size: 1000, owner: -1 })
const titles = async (agent: TestAgent) => (await load(agent)).replys.map(({ title }) => title)

/** What the agent's workbench was given last. */
const offered = (agent: TestAgent) =>
  (agent.last('JSChat.loadSelfFastreplyCompleted')![0] as FastReplyPage).replys.map(({ title }) => title)

describe('quick replies', () => {
  it("are offered at once: the company's in every window, an own one in its agent's alone", async () => {
    const desk = await startDesk({ agents: { mia: {}, leo: { rights: [] } } })
    const [mia, leo] = [desk.as('mia'), desk.as('leo')]
    await add(mia, await addGroup(mia, 0, 'delivery'), 0, 'tomorrow')
    // The owner comes from the sign-in, whatever the page says.
    const own = await addGroup(leo, mia.id, 'mine')
    const reply = await add(leo, own, mia.id, 'hello', { hotkeys: 'Ctrl+Alt+K' })
    expect(reply.ownerid).toBe(leo.id)
    // `leo` hears of the list through the company reply that `mia` added. She made that change
    // herself and gets no such notice, and his own reply later announces none either.
    expect(leo.last('JSMain.listChanged')).toEqual(['quickReplies'])
    expect(mia.last('JSMain.listChanged')).toBeUndefined()
    // Both pages come from the push to the windows, not from a load. `mia` gets the company's
    // reply alone, `leo` the same one followed by his own.
    expect([offered(mia), offered(leo)]).toEqual([['tomorrow'], ['tomorrow', 'hello']])

    // Hotkeys are looked up among the agent's own replies, so the same keys find nothing for
    // `mia`. Asking for the reply by its id doesn't reach it either.
    expect(await leo.call('hostChat', 'findFastreplyByHotkeys', 'Ctrl+Alt+K')).toMatchObject({
      title: 'hello',
    })
    expect(await mia.call('hostChat', 'findFastreplyByHotkeys', 'Ctrl+Alt+K')).toBeNull()
    expect(await mia.call('hostChat', 'getFastreply', reply.id)).toBeNull()
  })

  it('of the company change with the right for it only, those of an agent by the agent only', async () => {
    const desk = await startDesk({ agents: { mia: {}, leo: { rights: [] } } })
    const [mia, leo] = [desk.as('mia'), desk.as('leo')]
    const groups = { mia: await addGroup(mia, mia.id, 'a'), company: await addGroup(mia, 0, 'a') }
    for (const id of Object.values(groups)) {
      // The owner passed is 0 even for the group that belongs to `mia`: a reply takes its owner
      // from its group, so the number sent has no effect.
      const { id: reply } = await add(mia, id, 0, 'kept')
      const attempts = [
        leo.call(object, 'quickreplyUpdGroups', { id, owner: leo.id, name: 'b' }),
        leo.call(object, 'quickreplyDelGroups', { id }),
        leo.call(object, 'swapSeq', { id, seq: 1 }),
        add(leo, id, leo.id, 'b'),
        leo.call(object, 'editQuickReply', { ...text(id, leo.id, 'b'), id: reply } as never),
        leo.call(object, 'deleteQuickReply', { groupid: id, ids: [reply] }),
        leo.call(object, 'swapSeqReply', { id: reply, seq: 1 }),
      ]
      for (const attempt of attempts) await expect(attempt).rejects.toThrow()
    }
    // This call succeeds but deletes nothing. Scope 1 covers the groups `leo` owns, and neither of
    // the named ones is his, so both replies are still there.
    await leo.call(object, 'delAllQuickReply', { op: 1, ids: Object.values(groups) })
    expect(await titles(mia)).toEqual(['kept', 'kept'])
  })

  it('keep an order that was dragged where the numbers left no room', async () => {
    const mia = (await startDesk()).as('mia')
    const group = await addGroup(mia, mia.id, 'g')
    const move = (id: number, seq: number) => mia.call(object, 'swapSeqReply', { id, seq })
    const first = await add(mia, group, mia.id, 'first')
    // An only reply dropped on itself gets half of nothing; so does the next one that is dragged to the top.
    await move(first.id, 0)
    const second = await add(mia, group, mia.id, 'second')
    // Both replies have now been sent to place 0, and the one moved last has to come out on top.
    await move(second.id, 0)
    expect(await titles(mia)).toEqual(['second', 'first'])

    const third = await add(mia, group, mia.id, 'third')
    const { replys } = await load(mia)
    // The list stands as second, first, third. They are sent to 101, 102 and 102, so `third` lands
    // on the number that `first` already has and must come before it, having been moved later. The
    // expected numbers are no longer 101 and 102 but even steps of 100,000, which leave room for
    // the next drag.
    await move(replys[0]!.id, 101)
    await move(replys[1]!.id, 102)
    await move(third.id, 102)
    const after = (await load(mia)).replys
    expect(after.map(({ title, seq }) => [title, seq])).toEqual([
      ['second', 100_000],
      ['third', 200_000],
      ['first', 300_000],
    ])
  })

  it('end at 500 for each owner', async () => {
    const mia = (await startDesk()).as('mia')
    const group = await addGroup(mia, 0, 'g')
    // Replies r0 to r499 fill the company's share; the next one is refused. The last line shows
    // that the agent's own replies are counted apart.
    for (let number = 0; number < 500; number++) await add(mia, group, 0, `r${number}`)
    await expect(add(mia, group, 0, 'more')).rejects.toMatchObject({ code: 1016 })
    await add(mia, await addGroup(mia, mia.id, 'g'), mia.id, 'own')
  })

  it('refuse a content that no conversation could send', async () => {
    const mia = (await startDesk()).as('mia')
    const group = await addGroup(mia, 0, 'g')
    // One broken field at a time: a record of kind 2 without its fields, a kind 4 content that
    // isn't JSON, buttons that aren't JSON, and an overlong text of line breaks. All are refused
    // with the same code.
    for (const more of [
      { contenttype: 2, content: '{}' },
      { contenttype: 4, content: 'x' },
      { buttons: '{' },
      { content: '\n'.repeat(5_001) },
    ])
      await expect(add(mia, group, 0, 'r', more as never)).rejects.toMatchObject({ code: 1001 })
  })

  it('find words that people read, not addresses or markup', async () => {
    const mia = (await startDesk()).as('mia')
    const group = await addGroup(mia, 0, 'g')
    const imgurl = 'https://shop.test/1.png'
    const link = { linkurl: 'https://shop.test/span', imgurl, title: 'Sofa', description: 'In grey' }
    await add(mia, group, 0, 'card', { contenttype: 4, content: JSON.stringify(link) })
    await add(mia, group, 0, 'rich', { contenttype: 1, content: '<span>Sofa</span>' })
    const found = async (key: string) =>
      (await mia.call(object, 'quickreplySearch', { key, owner: 0 })).replys.map(({ title }) => title)
    // "span" occurs in the card's link and in the tags of the rich text, yet finds neither. "sofa"
    // is in the card's inner title and in the text between the tags, and "GREY" shows that case
    // doesn't matter.
    expect([await found('sofa'), await found('GREY'), await found('span')]).toEqual([
      ['card', 'rich'],
      ['card'],
      [],
    ])
    await add(mia, group, 0, 'Đường Huế', { content: 'Giao hàng miễn phí' })
    // Words typed without accents find accented ones, and "duong" finds the title. An accent that
    // is typed has to fit, though: "giáo" doesn't match "Giao".
    for (const key of ['giao hang', 'giao hàng', 'duong'])
      expect(await found(key), key).toEqual(['Đường Huế'])
    expect(await found('giáo hang')).toEqual([])
  })
})

describe('an import', () => {
  const row = (number: number, more: Partial<ImportedReply>): ImportedReply => ({
    row: number,
    group: 'delivery',
    title: `r${number}`,
    contenttype: 0,
    content: 'text',
    hotkeys: '',
    buttons: [],
    ...more,
  })
  const imported = (desk: Awaited<ReturnType<typeof startDesk>>, agent: string, ...args: unknown[]) =>
    (desk.as(agent).call as unknown as (...all: unknown[]) => Promise<unknown>)(
      'hostSelf',
      'importReplies',
      ...args,
    )

  it('takes what it can and tells of each other row what is wrong', async () => {
    const desk = await startDesk()
    // One row for each problem but a full list, with rows 2 and 9 as the good ones. Row 8 repeats
    // the group, title and content of row 2, so it is refused only because row 2 was added before
    // it in the same import.
    const rows = [
      row(2, {}),
      row(3, { group: ' ' }),
      row(4, { title: '' }),
      row(5, { contenttype: null }),
      row(6, { contenttype: 2, content: '{"url":"a.png","thumburl":"","filename":"a.png","length":0}' }),
      row(7, { buttons: ['no such button'] }),
      row(8, { title: 'r2' }),
      row(9, { group: 'returns' }),
    ]
    expect(await imported(desk, 'mia', 1, rows)).toEqual({
      taken: 2,
      alike: 0,
      refused: [
        { row: 3, problem: 'group' },
        { row: 4, problem: 'title' },
        { row: 5, problem: 'kind' },
        { row: 6, problem: 'content' },
        { row: 7, problem: 'buttons' },
        { row: 8, problem: 'exists' },
      ],
    })
    expect(await titles(desk.as('mia'))).toEqual(['r2', 'r9'])
    // Once more, there is nothing left to take.
    await expect(imported(desk, 'mia', 1, rows)).rejects.toMatchObject({ code: 1017, details: { taken: 0 } })
    expect(offered(desk.as('mia'))).toEqual(['r2', 'r9'])
    // A corrected text stands beside the former one.
    const corrected = [row(2, { content: 'better' }), row(9, { content: 'better' })]
    // Row 2 meets an older "r2" in the group "delivery" and counts as alike. Row 9 goes to
    // "delivery" as well, but the older "r9" is in "returns", so `alike` is 1 and not 2.
    expect(await imported(desk, 'mia', 1, corrected)).toEqual({ taken: 2, alike: 1, refused: [] })
  })

  it('needs the right for company replies', async () => {
    const desk = await startDesk({ agents: { leo: { rights: [] } } })
    await expect(imported(desk, 'leo', 0, [row(2, {})])).rejects.toMatchObject({ code: 1013 })
    // Scope 1 brings in the agent's own replies, for which no right is needed; the test passes if
    // this doesn't throw.
    await imported(desk, 'leo', 1, [row(2, {})])
  })
})
