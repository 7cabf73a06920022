/*
 * Checks who gets a conversation, by letting visitors write to a desk of four agents and reading
 * from the live sessions who serves them. Each test starts its own office, changes settings,
 * limits or statuses, and then writes or lets time pass. Turns and open conversations carry over
 * from one message to the next within a test, so the order of the calls is part of what is
 * expected. Time moves only by `desk.pass`, which counts in minutes: two passes of 0.5 make a rule
 * of 60 seconds due.
 */
import { describe, expect, it } from 'vitest'
import { accessway, operatorStatus, visitorStatus } from '@/contract/enums'
import { settingRecord, type SettingValue } from '@/contract/settings'
import { currentSession } from '../chat/visitors/visits'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { chatState } from '@/cloud/visitor/state'

type Rule = SettingValue<'allotcustom'>['rules'][number]

/** Ana and Ben of the service, Cleo of both groups, Dan of sales, in this order. */
async function startOffice(visitors = 6) {
  const desk = await startDesk({
    agents: { ana: { groups: [0] }, ben: { groups: [0] }, cleo: { groups: [1, 0] }, dan: { groups: [1] } },
    groups: ['service', 'sales'],
  })
  await openWindows(desk)
  const { office } = desk
  const { store, chat } = office
  const sales = store.first(store.query.selectFrom('agent_groups').select('id').where('name', '=', 'sales'))!
  // Turns ids back into names, so that expectations can be read. An id that belongs to none of the
  // four gives undefined, which is how the tests see that nobody serves a visitor.
  const names = Object.fromEntries(
    ['ana', 'ben', 'cleo', 'dan'].map((name) => [desk.as(name).id, name]),
  ) as Record<number, string>
  for (let number = 0; number < visitors; number++) addVisitor(desk, `v${number}`)
  // Needs a visitor who has a live session; the `!` would otherwise hide an undefined that throws
  // here.
  const servedBy = (visitorid: string) => names[chat.live.get(visitorid)!.currentoperatorid]
  let next = 0
  return {
    desk,
    store,
    live: chat.live,
    sales,
    servedBy,
    /** Who gets the next visitor. */
    ask() {
      // Goes on from v0 by one with each call, so a test can ask no more often than it has
      // visitors. Writing to a visitor directly does not move the counter.
      const visitorid = `v${next++}`
      write(desk, visitorid, 'hello')
      return servedBy(visitorid)
    },
    setStatus: (name: string, status: keyof typeof operatorStatus) =>
      desk.as(name).call('hostMain', 'changeStatus', operatorStatus[status], 0),
    // Has no condition, so the limit changes for all agents at once. It ends no conversation: an
    // agent may already be above the new limit.
    allow: (maxreception: number) => store.run(store.query.updateTable('agents').set({ maxreception })),
  }
}

describe('the basic scheme', () => {
  it('goes by turns in the order of the agents, past those who are away or full', async () => {
    const { ask, setStatus, allow } = await startOffice()
    expect([ask(), ask()]).toEqual(['ana', 'ben'])
    await setStatus('cleo', 'busy')
    expect([ask(), ask()]).toEqual(['dan', 'ana'])
    await setStatus('cleo', 'online')
    // By now ana has two conversations, ben and dan one each, and cleo none. With a limit of 1
    // only cleo can take one more, and after her nobody is left.
    allow(1)
    expect([ask(), ask()]).toEqual(['cleo', undefined])
  })

  it('fills the agents one after the other, evens them out, or draws one', async () => {
    const { store, ask, allow, desk } = await startOffice(12)
    allow(3)
    saveSetting(store, 'allotbasescheme', 1)
    expect([ask(), ask(), ask(), ask()]).toEqual(['ana', 'ana', 'ana', 'ben'])
    saveSetting(store, 'allotbasescheme', 2)
    // Leaves ben with one conversation and the others with none. Four more make it two for ben and
    // one for each of the others, in an order that does not matter here, hence the sorting.
    await desk.as('ana').call('hostChat', 'batchCloseChat', ['v0', 'v1', 'v2'])
    expect([ask(), ask(), ask(), ask()].sort()).toEqual(['ana', 'ben', 'cleo', 'dan'].sort())
    saveSetting(store, 'allotbasescheme', 3)
    // Five of the twelve places are taken, so four draws find a free agent whatever chance
    // decides, even if one agent were drawn until full.
    expect([ask(), ask(), ask(), ask()]).not.toContain(undefined)
  })

  it('follows the order that is arranged: who moved last comes before their equals', async () => {
    const { desk, ask } = await startOffice()
    const ana = desk.as('ana')
    const wanted = [{ paramname: 'allotbasescheme' as const }]
    const shown = async () => (await ana.call('hostDistribution', 'distributionInit', wanted)).operators
    const [, second] = await shown()
    // Dan gets the very same seq as ben, who is second. Only the rule for equals puts dan in
    // front: ana, dan, ben, cleo.
    const place = { id: desk.as('dan').id, seq: second!.seq }
    await ana.call('hostDistribution', 'distributionUpdateOperatorSeq', place)
    expect((await shown()).map(({ operatorname }) => operatorname)).toEqual(['ana', 'dan', 'ben', 'cleo'])
    expect([ask(), ask(), ask()]).toEqual(['ana', 'dan', 'ben'])
    const gone = ana.call('hostDistribution', 'distributionUpdateOperatorSeq', { id: 7, seq: 1 })
    await expect(gone).rejects.toMatchObject({ code: 1030 })
  })
})

describe('those who are known', () => {
  it('go to their owner beyond the limit, else to who served them last, if the company wants that', async () => {
    const { desk, store, ask, servedBy, allow } = await startOffice()
    const own = (visitorid: string, name: string) =>
      store
        .statement('INSERT INTO customers (visitorid, owneroid, createtime) VALUES (?, ?, 0)')
        .run(visitorid, desk.as(name).id)
    own('v0', 'dan')
    own('v2', 'dan')
    own('v3', 'dan')
    allow(1)
    // Dan owns v0 and v2 and gets both in spite of the limit of 1. Nobody owns v1, who goes by
    // turns to ana.
    expect([ask(), ask(), ask()]).toEqual(['dan', 'ana', 'dan'])
    saveSetting(store, 'allotprotect', 0)
    // Dan owns v3 as well, but with the protection off the usual turn after ana decides.
    expect(ask()).toBe('ben')

    allow(9)
    // Closes the conversation as ana and lets the same visitor open a new one. The second call
    // relies on the first having brought v1 back to her.
    const again = async () => {
      await desk.as('ana').call('hostChat', 'closeChat', 'v1')
      write(desk, 'v1', 'again')
      return servedBy('v1')
    }
    expect(await again()).toBe('ana')
    saveSetting(store, 'allotrepeat', 0)
    expect(await again()).not.toBe('ana')
  })

  it('answer whoever has asked them below what they left', async () => {
    const { desk, store, live, servedBy, setStatus } = await startOffice()
    const staff = ['ana', 'ben', 'cleo', 'dan']
    saveSetting(store, 'queueset', { tip: { default: 'Wait' }, limit: 20, enable: 0 })
    // With everybody busy and the queue switched off, lin's question becomes a left message
    // instead of a conversation.
    for (const name of staff) await setStatus(name, 'busy')
    addVisitor(desk, 'lin', { accessway: accessway.line })
    write(desk, 'lin', 'Do you have oak chairs?')
    const { sessionid } = live.get('lin')!
    const to = { sessionid, visitorid: 'lin', accessway: accessway.line, islocal: 0, contenttype: 0 } as const
    await desk
      .as('dan')
      .call('hostLeave', 'leaveFastreplySend', { ...to, content: '{"content":"How many?"}' })
    for (const name of staff) await setStatus(name, 'online')
    // Nobody has served a conversation yet, so turns alone would begin with ana. Only dan's answer
    // to the left message explains why lin comes to him.
    write(desk, 'lin', 'Six, please')
    expect(servedBy('lin')).toBe('dan')
  })

  it('come back to who served them of the group that they chose, or that a rule means', async () => {
    const { desk, store, live, sales, servedBy } = await startOffice()
    // Whoever serves the conversation closes it, so that the next message has to be given out
    // anew.
    const talk = async (visitorid: string) => {
      write(desk, visitorid, 'hello')
      const name = servedBy(visitorid)!
      await desk.as(name).call('hostChat', 'closeChat', visitorid)
      return name
    }
    live.changeSession(currentSession(desk.office, 'v0'), { wantedgid: sales.id })
    // By turns the second conversation would go to dan, the other agent of sales; cleo gets it
    // because she served v0 before.
    expect([await talk('v0'), await talk('v0')]).toEqual(['cleo', 'cleo'])

    // An `option` of 1 turns the comparison round: the rule applies because v1's page does not
    // contain the value.
    const conditions = [{ match_type: 1 as const, option: 1 as const, sub_type: 0, value: 'nowhere' }]
    // An `oid` of -1 means everybody in the group. A target for one agent carries that agent's id
    // instead.
    const targets = [{ gid: sales.id, oid: -1 }]
    const rule: Rule = { id: 1, name: 'sales', type: 0, conditions, targets, unmatch: 0 }
    saveSetting(store, 'allotcustom', { enable: 1, rules: [rule] })
    expect([await talk('v1'), await talk('v1')]).toEqual(['dan', 'dan'])
  })
})

it('gives customers who wait to their own agent beyond the limit, unless that one shall get none', async () => {
  const { desk, store, live, servedBy, allow, ask } = await startOffice(7)
  allow(1)
  // Four conversations fill the four agents, so v4, v5 and v6 have to wait.
  expect([ask(), ask(), ask(), ask()]).not.toContain(undefined)
  expect([ask(), ask(), ask()]).toEqual([undefined, undefined, undefined])
  expect(live.get('v5')!.status).toBe(visitorStatus.wait)
  // A limit of 0 is more than being full: it also keeps an agent's own customers away, whereas dan
  // may go beyond his limit of 1.
  store.statement('UPDATE agents SET maxreception = 0 WHERE id = ?').run(desk.as('ana').id)
  const owners = { v5: 'dan', v6: 'ana' }
  for (const [visitorid, name] of Object.entries(owners))
    store
      .statement('INSERT INTO customers (visitorid, owneroid, createtime) VALUES (?, ?, 0)')
      .run(visitorid, desk.as(name).id)
  await desk.pass(1)
  // Only v5 moves: dan takes his customer as a second conversation, ana takes none, and v4 has no
  // owner to go to.
  expect(['v4', 'v5', 'v6'].map(servedBy)).toEqual([undefined, 'dan', undefined])
})

describe('who came for one agent', () => {
  // Each row gives ben's status, the exclusive mode, who serves the visitor, and the state after
  // the message. Ana is first by turns, so her name in the last row shows that the choice of ben
  // was given up.
  it.each([
    ['online', 1, 'ben', visitorStatus.chat],
    ['busy', 1, undefined, visitorStatus.visit],
    ['busy', 0, 'ana', visitorStatus.chat],
  ] as const)('who is %s, with exclusive mode %i, gets %s', async (status, isOnly, name, state) => {
    const { desk, store, live, servedBy, setStatus } = await startOffice()
    saveSetting(store, 'allotselchat', isOnly)
    await setStatus('ben', status)
    live.changeSession(currentSession(desk.office, 'v0'), { wantedoid: desk.as('ben').id })
    // Read before the visitor writes: the page has to announce beforehand whether the message will
    // start a conversation or be left.
    const { online, leave } = chatState(desk.office, 'v0')
    expect([online, !leave]).toEqual([!!name, !!name])
    write(desk, 'v0', 'hello')
    expect(servedBy('v0')).toBe(name)
    expect(live.get('v0')!.status).toBe(state)
  })

  it('waits for that agent alone, also in the next conversation', async () => {
    const { desk, store, live, servedBy, allow } = await startOffice()
    const ben = desk.as('ben')
    allow(1)
    // Ben takes v0 and is full with it. V1 waits although the three others are free, and the pass
    // gives the rounds time to hand v1 to one of them by mistake.
    for (const visitorid of ['v0', 'v1']) {
      live.changeSession(currentSession(desk.office, visitorid), { wantedoid: ben.id })
      write(desk, visitorid, 'hello')
      await desk.pass(1)
    }
    expect(live.get('v1')!.status).toBe(visitorStatus.wait)
    await ben.call('hostChat', 'closeChat', 'v0')
    await desk.pass(1)
    expect(servedBy('v1')).toBe('ben')
    // Nothing names ben again for v0; the wish outlasts the conversation that was closed. Ben is
    // full once more, now with v1, so v0 waits.
    write(desk, 'v0', 'again')
    expect(live.get('v0')!.status).toBe(visitorStatus.wait)

    // Who waits already stays; others leave a message once the company wants no queue.
    saveSetting(store, 'queueset', { tip: { default: 'Wait' }, limit: 20, enable: 0 })
    live.changeSession(currentSession(desk.office, 'v2'), { wantedoid: ben.id })
    write(desk, 'v2', 'hello')
    await desk.pass(1)
    expect(['v0', 'v2'].map((visitorid) => live.get(visitorid)!.status)).toEqual([
      visitorStatus.wait,
      visitorStatus.visit,
    ])
  })
})

describe('the company’s own rules', () => {
  const onPage = (value: string): Rule['conditions'] => [{ match_type: 1, option: 0, sub_type: 0, value }]
  // All rules get the same id, so only their place in the list can decide which comes first. An
  // `unmatch` of 0 passes on to the next rule when the agents meant cannot take the visitor, 1
  // asks for a message.
  const rule = (conditions: Rule['conditions'], targets: Rule['targets'], unmatch: 0 | 1 = 0): Rule => ({
    id: 1,
    name: 'rule',
    type: 0,
    conditions,
    targets,
    unmatch,
  })

  it('decide in their order, and a rule whose agents are full leaves it to the next or asks for a message', async () => {
    const { desk, store, live, sales, servedBy, allow } = await startOffice()
    const [ana, ben] = [desk.as('ana').id, desk.as('ben').id]
    const rules = [
      rule(
        [{ match_type: 0, option: 2, sub_type: accessway.line, value: '["shop"]' }],
        [{ gid: sales.id, oid: -1 }],
        1,
      ),
      rule(onPage('/sofa'), [{ gid: -1, oid: ben }]),
      rule(onPage('/sofa'), [{ gid: 0, oid: ana }], 1),
    ]
    saveSetting(store, 'allotcustom', { enable: 1, rules })
    allow(1)
    const arrive = (visitorid: string, pageurl = '') => {
      live.changeSession(currentSession(desk.office, visitorid), { pageurl })
      write(desk, visitorid, 'hello')
      // Gives the agent's name, or the visitor's status where nobody serves them.
      return servedBy(visitorid) ?? live.get(visitorid)!.status
    }
    const sofa = 'https://shop.test/sofa'
    // V0 fills ben, so v1 falls through to the third rule and gets ana. For v2 both are full, and
    // that rule's `unmatch` of 1 ends the search although cleo and dan are free.
    expect(['v0', 'v1', 'v2'].map((id) => arrive(id, sofa))).toEqual(['ben', 'ana', visitorStatus.visit])

    for (const id of ['l0', 'l1', 'l2']) addVisitor(desk, id, { accessway: accessway.line, appid: 'shop' })
    // The first rule gives the two places in sales to l0 and l1. L2 leaves a message, which shows
    // as another status on this channel than for v2 on the web page.
    expect(['l0', 'l1', 'l2'].map((id) => arrive(id))).toEqual(['cleo', 'dan', visitorStatus.leave])
    saveSetting(store, 'allotcustom', { enable: 0, rules })
    // All four agents are full by now. Without the rules the visitor joins the usual queue instead
    // of being asked for a message.
    expect(arrive('v3', sofa)).toBe(visitorStatus.wait)
  })

  it('are passed over once everybody they mean was deleted', async () => {
    const { desk, store, ask } = await startOffice()
    const ben = desk.as('ben').id
    const gone = [
      { gid: -1, oid: 999 },
      { gid: 77, oid: -1 },
    ]
    const anywhere = [{ match_type: 1 as const, option: 1 as const, sub_type: 0, value: 'nowhere' }]
    saveSetting(store, 'allotcustom', {
      enable: 1,
      rules: [rule(anywhere, gone, 1), rule(anywhere, [...gone, { gid: -1, oid: ben }])],
    })
    expect(ask()).toBe('ben')
  })
})

describe('a first message without answer', () => {
  it('takes the conversation to the next agent, each rule counting from the transfer before', async () => {
    const { desk, store, ask, servedBy, sales } = await startOffice()
    saveSetting(store, 'allotdlytrans', {
      enable: 1,
      rules: [
        { id: 1, seconds: 60, gid: sales.id },
        { id: 2, seconds: 120, gid: 0 },
      ],
    })
    expect([ask(), ask()]).toEqual(['ana', 'ben'])
    // An answer takes v1 out of the rules for good, which the last expectation checks.
    await desk.as('ben').call('hostChat', 'sendText', outgoing('v1', 'hi'))
    await desk.pass(0.5)
    expect(servedBy('v0')).toBe('ana')
    await desk.pass(0.5)
    expect(servedBy('v0')).toBe('cleo')
    // Now 120 seconds have passed since the message but only 60 since the transfer to cleo, so the
    // second rule is not due yet.
    await desk.pass(1)
    expect(servedBy('v0')).toBe('cleo')
    await desk.pass(1)
    expect(servedBy('v0')).not.toBe('cleo')
    const last = servedBy('v0')
    // Both rules are used up: `delays` is 2, the number of rules, and no further time moves the
    // conversation.
    await desk.pass(60)
    expect([servedBy('v0'), servedBy('v1')]).toEqual([last, 'ben'])
  })

  it('goes by the next rule where the first finds nobody', async () => {
    const { desk, store, ask, servedBy, setStatus, sales } = await startOffice()
    const rules = [
      { id: 1, seconds: 20, gid: sales.id },
      { id: 2, seconds: 60, gid: 0 },
    ]
    saveSetting(store, 'allotdlytrans', { enable: 1, rules })
    for (const name of ['cleo', 'dan']) await setStatus(name, 'leave')
    ask()
    // After 30 seconds the first rule is due and finds nobody in sales, while the second still has
    // 30 seconds to go. At 60 seconds the first is tried again in vain, then the second finds ben.
    await desk.pass(0.5)
    expect(servedBy('v0')).toBe('ana')
    await desk.pass(0.5)
    expect(servedBy('v0')).toBe('ben')
  })

  it('goes to anybody once the group was deleted', async () => {
    const { desk, store, ask, servedBy } = await startOffice()
    saveSetting(store, 'allotdlytrans', { enable: 1, rules: [{ id: 1, seconds: 20, gid: 999 }] })
    expect(ask()).toBe('ana')
    await desk.pass(0.5)
    // Group 999 does not exist, so `findOther` routes as for a new conversation, leaving out ana:
    // the next by turns is ben.
    expect(servedBy('v0')).toBe('ben')
  })

  it('keeps its agent as long as nobody else is free', async () => {
    const { desk, store, ask, servedBy, setStatus, sales } = await startOffice()
    saveSetting(store, 'allotdlytrans', { enable: 1, rules: [{ id: 1, seconds: 20, gid: sales.id }] })
    for (const name of ['cleo', 'dan']) await setStatus(name, 'leave')
    ask()
    // A search without result leaves `delays` at 0, so the rule is tried again in later rounds and
    // finds dan once he is back.
    await desk.pass(5)
    expect(servedBy('v0')).toBe('ana')
    await setStatus('dan', 'online')
    await desk.pass(1)
    expect(servedBy('v0')).toBe('dan')
  })

  it('leaves those who came for one agent alone to that agent', async () => {
    const { desk, store, live, servedBy, sales } = await startOffice()
    saveSetting(store, 'allotdlytrans', { enable: 1, rules: [{ id: 1, seconds: 20, gid: sales.id }] })
    saveSetting(store, 'allotselchat', 1)
    live.changeSession(currentSession(desk.office, 'v0'), { wantedoid: desk.as('ben').id })
    write(desk, 'v0', 'hello')
    await desk.pass(1)
    expect(servedBy('v0')).toBe('ben')
    // In exclusive mode nobody but ben may have v0, and he is left out as the present agent. Once
    // it is off, the rule that has been due all along finds somebody in sales.
    saveSetting(store, 'allotselchat', 0)
    await desk.pass(1)
    expect(servedBy('v0')).not.toBe('ben')
  })

  it('leaves alone who is blocked, and what was unanswered before it was switched on', async () => {
    const { desk, ask, servedBy, sales } = await startOffice()
    const { call } = desk.as('ana')
    const save = (enable: 0 | 1) =>
      call('hostDistribution', 'distributionSaveSettings', [
        settingRecord('allotdlytrans', { enable, rules: [{ id: 1, seconds: 20, gid: sales.id }] }),
      ])
    // The rules are first stored switched off, so that the next save is a change from off to on.
    // That change makes `keepWaiting` set v0's `delays` to 100, beyond the single rule.
    await save(0)
    ask()
    await save(1)
    expect([ask(), ask()]).toEqual(['ben', 'cleo'])
    await call('hostChat', 'addBlacklist', { visitorid: 'v2', reason: 'spam', blockip: 0 })
    await desk.pass(1)
    // V1 shows that the rule does work: it arrived after the switch and moves on, while v0 and the
    // blocked v2 stay where they are.
    expect(servedBy('v1')).not.toBe('ben')
    expect([servedBy('v0'), servedBy('v2')]).toEqual(['ana', 'cleo'])
  })
})
