/*
 * Runs conversations between a visitor, the agents and the AI employee in a test shop, and checks
 * who speaks next and who stays silent. startLoudShop builds the shop and returns helpers that set
 * up competing repliers; a test picks some of them, writes as visitor "ann", lets time pass and
 * compares what was sent. Reading what was heard also uses it up, so the order of writes, heard
 * and pass decides what an expectation sees. Time passes in minutes, while the silences of flows
 * and automations are set in seconds.
 */
import { expect, it } from 'vitest'
import { triggerType } from '@/contract/flows/automations'
import { accessway, msgType } from '@/contract/enums'
import { bindAccount } from '../channels/accounts'
import { SERVICE } from '../chat/acts/by'
import { say } from '../chat/acts/say'
import { saveSetting } from '../settings/records'
import { automate, saying } from '../testing/automate'
import { startShop } from '../testing/startShop'
import { addVisitor, outgoing, write } from '../testing/visitors'
import { askForPerson } from './person'

/** A shop in which everything that can speak by itself has something to say to "return". */
async function startLoudShop(channel: number = accessway.mp) {
  const shop = await startShop()
  const { desk, store, chat, robotid } = shop
  const mia = desk.as('mia')
  saveSetting(store, 'chattimeoutrmd', { enable: 1, time: 60 })
  bindAccount(desk.office, mia.id, { kind: accessway.mp, appid: 'shop', appname: 'Shop' })
  addVisitor(desk, 'ann', { accessway: channel, appid: 'shop' })
  // Only these three message types count as heard, oldest first, so expectations compare what was
  // said by itself and in which order.
  const sql = `SELECT json_extract(content, '$.content') FROM messages
    WHERE visitorid = 'ann' AND msgtype IN (${msgType.autoreply}, ${msgType.robotmsg}, ${msgType.keywordmsg}) ORDER BY id`
  let before = 0
  const heard = () => {
    const all = store.statement(sql).pluck().all()
    // Arguments are evaluated from left to right, so slice starts at the old mark before the mark
    // moves. With two texts heard before and three stored now this is slice(2, 3), the one new
    // text, and a second call at once gives an empty list.
    return all.slice(before, (before = all.length))
  }
  return {
    ...shop,
    heard,
    mia,
    // A function, not a value, so that each use looks the session up again after transfers,
    // hand-overs or an end.
    live: () => chat.live.get('ann')!,
    // The result holds all that was not heard yet, also texts from before this message. Call
    // heard() first where only the new reply should count.
    async writes(text: string) {
      write(desk, 'ann', text)
      await desk.pass(0)
      return heard()
    },
    rule: (keyword: string) =>
      mia.call('hostWxMp', 'wechatAddAutoReplyRule', {
        appid: 'shop',
        kind: 2,
        keyword,
        mode: 1,
        content: JSON.stringify([{ contenttype: 0, cont: 'rule' }]),
      } as never),
    // The condition has no branches, so its default target "say" is the only way on once the
    // trigger fires.
    automation: (value: string) =>
      automate(
        desk,
        [{ type: triggerType.message, limit: 1, rule: 1, values: [{ option: 0, value }], target: 'if' }],
        [
          ['if', 'condition', null, { branches: [], defaulttarget: 'say' }],
          ['say', 'message', null, saying('automation')],
        ],
      ),
    // "Solved" leads nowhere, while an answer that is no button goes on to "on": the test below
    // writes a whole question and expects "noted".
    question: () =>
      automate(
        desk,
        [{ type: triggerType.message, limit: 0, rule: 0, target: 'ask' }],
        [
          ['ask', 'message', 'on', saying('Before or after?', { Before: 'on', Solved: null })],
          ['on', 'message', null, saying('noted')],
        ],
      ),
    // Node "b" asks and waits: an answer leads to "d" ("flow"), 60 seconds without one to "c"
    // ("flow: silence"). The flow must be added first, because the robot's setting refers to it by
    // the id that comes back.
    async flow() {
      const nodes = [
        { id: 'a', type: 'start', data: {}, target: 'b' },
        {
          id: 'b',
          type: 'custom-questions',
          target: 'd',
          data: {
            messagecontent: 'Return or repair?',
            storagetype: 0,
            storagefield: 'address',
            silentprobe: 1,
            silentopensecond: 60,
            silenttarget: 'c',
          },
        },
        {
          id: 'c',
          type: 'message',
          data: { messages: [{ contenttype: 0, content: 'flow: silence' }] },
          target: null,
        },
        { id: 'd', type: 'message', data: { messages: [{ contenttype: 0, content: 'flow' }] }, target: null },
      ]
      const { id: fid } = await mia.call('hostRobotFlow', 'post flow/add', {
        name: 'F',
        flow_info: '{}',
        flow_data: JSON.stringify(nodes),
      })
      saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
    },
  }
}
type Shop = Awaited<ReturnType<typeof startLoudShop>>

// Each case sets up its expected speaker and, but for the last two, also rivals that come later in
// the order of whoAnswers. Exactly one text may come back, so a rival that speaks as well fails
// the case too.
it.each<[string, (shop: Shop) => Promise<unknown>, string[]]>([
  [
    'the flow that asked',
    async (s) => {
      await s.flow()
      await s.rule('return')
      await s.automation('return')
    },
    ['flow'],
  ],
  [
    'the automation that asked',
    async (s) => {
      await s.question()
      await s.rule('return')
    },
    ['noted'],
  ],
  [
    'the rule',
    async (s) => {
      await s.rule('return')
      await s.automation('return')
    },
    ['rule'],
  ],
  ['the automation', (s) => s.automation('return'), ['automation']],
  ['the AI employee', async () => {}, ['Within two weeks.']],
])('answers once: %s', async (_who, prepare, said) => {
  const shop = await startLoudShop()
  await prepare(shop)
  // Gives a flow or an automation the chance to ask, so that the next text is an answer to it.
  // "Hello" doesn't contain "return", the keyword of the rivals, and writes() uses up whatever is
  // said here.
  await shop.writes('Hello')
  expect(await shop.writes('How do I return an item?')).toEqual(said)
})

it('agent asked since the automation', async () => {
  const s = await startLoudShop(accessway.web)
  await s.question()
  await s.writes('Hello')
  askForPerson(s.desk.office, 'ann')
  await s.desk.pass(0.01)
  const { live, mia, desk } = s
  const a = desk.agents.find(({ id }) => id === live().currentoperatorid) ?? mia
  await a.call('hostChat', 'sendText', outgoing('ann', 'Which order?') as never)
  expect(await s.writes('12345')).toEqual([])
})

it('flow silence is not broken by what goes out by itself', async () => {
  const s = await startLoudShop()
  await s.flow()
  await s.writes('Hello')
  await s.desk.pass(0.5)
  // Comes after 30 of the 60 seconds. Only 36 more follow, so "flow: silence" would be missing if
  // this text started the count again.
  say(s.desk.office, s.live(), SERVICE, { contenttype: 0, content: '{"content":"Sale!"}' })
  await s.desk.pass(0.6)
  expect(s.heard()).toEqual(['Sale!', 'flow: silence'])
})

/**
 * Leaves the visitor waiting for a person, after the AI employee has had a question to answer.
 */
const served = async (s: Shop) => {
  await s.writes('How do I return an item?')
  askForPerson(s.desk.office, 'ann')
}
/**
 * Needs a session that an agent already serves, as after served(); otherwise no agent is found and
 * the call throws.
 */
const byAgent = async (s: Shop, text: string) => {
  const a = s.desk.agents.find(({ id }) => id === s.live().currentoperatorid)!
  await a.call('hostChat', 'sendText', outgoing('ann', text) as never)
  return a
}
// The flag says whether the agents owe the reply. Then "late" is due, waitreply is 1 and the
// automatic end leaves one message behind; otherwise it is the visitor's silence, "quiet", and
// none.
it.each<[string, (shop: Shop) => Promise<unknown>, boolean]>([
  ['the button for a person', served, true],
  [
    'a transfer after "one moment"',
    async (s) => {
      await served(s)
      const a = await byAgent(s, 'One moment, I give you to my colleague')
      const other = s.desk.agents.find((one) => one !== a)!
      await a.call('hostChat', 'transferChat', {
        visitorid: 'ann',
        opid: String(other.id),
        remark: '',
      } as never)
    },
    true,
  ],
  [
    'giving up',
    async (s) => {
      // Stops as soon as a person serves (operator type 0), and after four texts at the latest.
      for (let i = 0; i < 4 && s.live()?.currentoperatortype !== 0; i++) await s.writes('qwrt zxcv plmk')
    },
    true,
  ],
  [
    'a keyword text',
    async (s) => {
      await served(s)
      await byAgent(s, 'Yes?')
      await s.automation('money')
      await s.writes('Where is my money?')
    },
    true,
  ],
  [
    'the agent’s answer',
    async (s) => {
      await served(s)
      await byAgent(s, 'Yes?')
    },
    false,
  ],
])('knows whose turn it is after %s', async (_what, prepare, isAgents) => {
  const s = await startLoudShop(accessway.web)
  const flow = await automate(
    s.desk,
    [
      { type: triggerType.agentSilent, timeout: 60, target: 'late' },
      { type: triggerType.visitorSilent, timeout: 60, limit: 0, target: 'quiet' },
    ],
    [
      ['late', 'message', null, saying('late')],
      ['quiet', 'message', null, saying('quiet')],
    ],
  )
  // A change of name must leave both silence triggers working, as the texts expected below depend
  // on them.
  await s.mia.call('hostAutomation', 'post edit/name', { id: flow.id, name: 'silences' })
  await prepare(s)
  s.heard()
  await s.desk.pass(1.1)
  expect([s.heard(), s.live().waitreply]).toEqual([[isAgents ? 'late' : 'quiet'], isAgents ? 1 : 0])
  // Set only now, after the silences were checked; the 12 minutes that follow exceed the 10
  // allowed on the web.
  saveSetting(s.store, 'chatautoend', { web: 1, webtime: 10, third: 0, thirdtime: 30 })
  await s.desk.pass(12)
  const left = s.store.statement('SELECT count(*) FROM leave_messages').pluck().get()
  expect([s.live().endtime > 0, left]).toEqual([true, isAgents ? 1 : 0])
})

it('an AI employee repeats no answer of an agent who left', async () => {
  const s = await startLoudShop(accessway.web)
  await served(s)
  await byAgent(s, 'Yes?')
  await s.writes('How do I return an item?')
  const a = await byAgent(s, 'Within two weeks, said the agent.')
  // Drops what was said so far, so that the empty list below speaks only of the time after the
  // hand-over. The robot knows an answer to this question, but the agent has already given one.
  s.heard()
  const { handOver } = await import('../chat/acts/transfer')
  const { agent } = await import('../chat/acts/by')
  handOver(s.desk.office, s.live(), agent(a.id), { to: { to: 'robot', robotid: s.robotid } })
  await s.desk.pass(0.1)
  expect([s.live().currentoperatortype, s.heard()]).toEqual([1, []])
})

it('feedback buttons', async () => {
  const s = await startLoudShop()
  await automate(
    s.desk,
    [{ type: triggerType.message, limit: 0, rule: 0, target: 'ask' }],
    [['ask', 'message', null, saying('Well?', { Solved: null, 'How do I return an item?': null })]],
  )
  await s.writes('Hello')
  // Neither button leads anywhere. "Solved" gets silence, the other is a question that the AI
  // employee knows and so answers, and for "xyz" only the number of replies matters.
  expect([
    await s.writes('Solved'),
    await s.writes('How do I return an item?'),
    (await s.writes('xyz')).length,
  ]).toEqual([[], ['Within two weeks.'], 1])
})
it('welcome not in a running talk', async () => {
  const s = await startLoudShop(accessway.web)
  await automate(
    s.desk,
    [{ type: triggerType.opened, target: 'hi' }],
    [['hi', 'message', null, saying('Welcome')]],
  )
  await served(s)
  await byAgent(s, 'Ten percent off')
  s.heard()
  await s.desk.pass(70)
  // Told directly, as if the visitor opened the page again during the same session, which would
  // otherwise trigger "Welcome".
  s.desk.office.events.tell('opened', { visitorid: 'ann', sessionid: s.live().sessionid })
  await s.desk.pass(0.1)
  expect(s.heard()).toEqual([])
})

it('queue text on a platform', async () => {
  const s = await startLoudShop(accessway.line)
  saveSetting(
    s.store,
    'skills_config',
    { transfer: { enabled: 1 }, cluepush: {}, autoask: {} } as never,
    s.robotid,
  )
  const { setStatus } = await import('../accounts/status')
  for (const { id } of s.desk.agents) setStatus(s.desk.office, id, 2, 1)
  console.log(await s.writes('转人工'), await s.writes('有人吗'), s.live().status)
})

it('no rating for who left a question', async () => {
  const s = await startLoudShop(accessway.web)
  await automate(
    s.desk,
    [{ type: triggerType.endedByService, target: 'rate' }],
    [['rate', 'invitescore', null]],
  )
  saveSetting(s.store, 'chatautoend', { web: 1, webtime: 10, third: 0, thirdtime: 30 })
  await served(s)
  await s.writes('Where is my money?')
  await s.desk.pass(11)
  // Gives the automation time to act on the end. The check of endtime matters as well: without it,
  // zero ratings would also pass for a session that never ended.
  await s.desk.pass(0.1)
  const sql = `SELECT count(*) FROM messages WHERE visitorid = 'ann' AND msgtype = ${msgType.operatorinvitescore}`
  expect([s.live().endtime > 0, s.store.statement(sql).pluck().get()]).toEqual([true, 0])
})

it('queue, then automatic end', async () => {
  const s = await startLoudShop(accessway.web)
  saveSetting(s.store, 'chatautoend', { web: 1, webtime: 10, third: 0, thirdtime: 30 })
  // Without a condition this applies to all agents: nobody has room, so asking for a person leaves
  // the session queued with status 2.
  s.store.run(s.store.query.updateTable('agents').set({ maxreception: 0 }))
  await served(s)
  expect(s.live().status).toBe(2)
  // Longer than the 10 minutes of the automatic end, yet the session must still be open once it is
  // accepted. The count starts over there: 0.2 and 10 minutes later it has ended.
  await s.desk.pass(12)
  await s.mia.call('hostChat', 'acceptChat', 'ann')
  await s.desk.pass(0.2)
  expect([s.live().status, s.live().endtime]).toEqual([3, 0])
  await s.desk.pass(10)
  expect(s.live().endtime).toBeGreaterThan(0)
})
