/*
 * Plays a visitor, Ann, against a shop in which several speakers could answer the same message,
 * and checks who does and who serves her afterwards. Most cases begin with `startLoudShop`, whose
 * methods add a rule, a flow or automations before Ann writes. `writes` sends her text, lets what
 * is due run and returns the new automatic messages. It reads them through `heard`, which shares
 * one count of what was already returned, so a call whose result is dropped clears the slate for
 * the next check. Time moves through `desk.pass`, counted in minutes.
 */
import { expect, it } from 'vitest'
import { triggerType } from '@/contract/flows/automations'
import { accessway, contentType, msgType, operatorStatus } from '@/contract/enums'
import { setStatus } from '@/cloud/company/agents/status'
import { bindAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { agent, robot, SERVICE } from '@/cloud/conversations/chat/acts/by'
import { reachOut } from '@/cloud/conversations/chat/acts/reachOut'
import { say } from '@/cloud/conversations/chat/acts/say'
import { handOver } from '@/cloud/conversations/chat/acts/transfer'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { pressButton } from '@/cloud/platforms/massSends/pressing'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { automate, saying } from '@/cloud/testing/automate'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, outgoing, write } from '@/cloud/testing/visitors'
import { askForPerson } from './live/person'

const { autoreply, keywordmsg, robotmsg } = msgType
/**
 * What agents type has another type and stays out, so an empty result means that nothing was said
 * automatically, even if an agent wrote. The order by id matters because `heard` cuts the list by
 * position.
 */
const SAID = `SELECT json_extract(content, '$.content') FROM messages
  WHERE visitorid = 'ann' AND msgtype IN (${autoreply}, ${keywordmsg}, ${robotmsg}) ORDER BY id`

/** A shop in which everything that speaks by itself can have something to say to "return". */
async function startLoudShop(channel: number) {
  const shop = await startShop()
  const { desk, store, chat, robotid } = shop
  const mia = desk.as('mia')
  // The appid has to be the same as Ann's below. Some cases unbind this account later to see that
  // answers to her stop.
  bindAccount(desk.office, mia.id, { kind: accessway.mp, appid: 'shop', appname: 'Shop' })
  addVisitor(desk, 'ann', { accessway: channel, appid: 'shop' })
  // How many rows of SAID were returned so far.
  let before = 0
  const session = () => chat.live.get('ann')!
  // Finds agents and not the AI employee, so `agentSays` and `agentTransfers` throw unless an
  // agent has the conversation. Cases where the AI employee still serves call `mia` directly
  // instead.
  const serving = () => desk.agents.find(({ id }) => id === session().currentoperatorid)!
  const heard = async () => {
    // Lets what is due at once happen first, so that replies are stored before the table is read.
    await desk.pass(0)
    const all = store.statement(SAID).pluck().all()
    // Arguments are evaluated from left to right: `slice` gets the old count as its start, then
    // the assignment moves the count on. With 2 rows returned before and 3 now it is `slice(2,
    // 3)`, which gives the third row and leaves 3 behind.
    return all.slice(before, (before = all.length))
  }
  return {
    ...shop,
    session,
    /** What Ann was told by itself since she was last asked. */
    heard,
    // The result holds whatever was said since the last reading, not just the reply to this text.
    // Call `heard` first where something else may have gone out.
    async writes(text: string) {
      write(desk, 'ann', text)
      return heard()
    },
    async agentSays(text: string) {
      await serving().call('hostChat', 'sendText', outgoing('ann', text) as never)
    },
    async agentTransfers() {
      // Takes the first agent who isn't serving, so the shop needs at least two.
      const to = desk.agents.find((one) => one !== serving())!
      const transfer = { visitorid: 'ann', opid: String(to.id), remark: '' }
      await serving().call('hostChat', 'transferChat', transfer as never)
    },
    rule: () =>
      mia.call('hostWxMp', 'wechatAddAutoReplyRule', {
        appid: 'shop',
        kind: 2,
        keyword: 'return',
        mode: 1,
        content: JSON.stringify([{ contenttype: 0, cont: 'The rule.' }]),
      } as never),
    // The condition has no branches, so it goes on to its default target, 'say'. The words thus
    // lie a step behind the trigger, and have to be found there for the automation to count as one
    // that answers.
    automation: () =>
      automate(
        desk,
        [
          {
            type: triggerType.message,
            limit: 1,
            rule: 1,
            values: [{ option: 0, value: 'return' }],
            target: 'if',
          },
        ],
        [
          ['if', 'condition', null, { branches: [], defaulttarget: 'say' }],
          ['say', 'message', null, saying('The automation.')],
        ],
      ),
    // Has no keyword, so 'Hello' already makes it ask. Both buttons have null as their target,
    // which means nothing lies behind them, while any other text goes on to 'on'. The second
    // button's title is also a question that the AI employee can answer.
    question: () =>
      automate(
        desk,
        [{ type: triggerType.message, limit: 0, rule: 0, target: 'ask' }],
        [
          [
            'ask',
            'message',
            'on',
            saying('What is it about?', { Solved: null, 'How do I return an item?': null }),
          ],
          ['on', 'message', null, saying('The automation that asked.')],
        ],
      ),
    // Asks on the first message, stores the answer as the address and then says 'The flow.' If no
    // answer comes within 60 seconds it goes to 'silent' instead.
    async flow() {
      const wait = { silentprobe: 1, silentopensecond: 60, silenttarget: 'silent' }
      const asks = { messagecontent: 'Return or repair?', storagetype: 0, storagefield: 'address', ...wait }
      const says = (content: string) => ({ messages: [{ contenttype: 0, content }] })
      const nodes = [
        { id: 'start', type: 'start', data: {}, target: 'ask' },
        { id: 'ask', type: 'custom-questions', data: asks, target: 'on' },
        { id: 'on', type: 'message', data: says('The flow.'), target: null },
        { id: 'silent', type: 'message', data: says('Are you still there?'), target: null },
      ]
      const flow = { name: 'Returns', flow_info: '{}', flow_data: JSON.stringify(nodes) }
      const { id: fid } = await mia.call('hostRobotFlow', 'post flow/add', flow)
      // Saving `dialog_prepare` sets the knowledge bases together with the flow, so the existing
      // ones are listed again. Otherwise the AI employee would have the flow but no longer the
      // answer 'Within two weeks.'
      const kbs = store.all(store.query.selectFrom('knowledge_bases').select('id'))
      const used = kbs.map(({ id }) => ({ id: String(id), btype: '0' }))
      saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: used, fid }, robotid)
    },
  }
}
type Shop = Awaited<ReturnType<typeof startLoudShop>>

/**
 * Runs from the weakest speaker to the strongest. The first entry prepares nothing, since the AI
 * employee's own answer is there from the start. A new speaker belongs at the place that matches
 * its turn in `whoAnswers`.
 */
const order: [who: string, (shop: Shop) => Promise<unknown>][] = [
  ['Within two weeks.', async () => {}],
  ['The automation.', (shop) => shop.automation()],
  ['The rule.', (shop) => shop.rule()],
  ['The flow.', (shop) => shop.flow()],
  ['The automation that asked.', (shop) => shop.question()],
]

it.each(order.map(([who], place) => [who, place] as const))('answers once: %s', async (who, place) => {
  const shop = await startLoudShop(accessway.mp)
  // Sets up the speaker under test together with those it must outrank. At place 2, for 'The
  // rule.', the automation is there too, and the exact list below fails if both speak.
  for (const [, prepare] of order.slice(0, place + 1)) await prepare(shop)
  // Gives the flow or the automation the chance to ask, so that the next text can be an answer to
  // it. What is said here counts as heard.
  await shop.writes('Hello')
  expect(await shop.writes('I want to return an item')).toEqual([who])
})

it.each([
  ['a flow', (shop: Shop) => shop.flow()],
  ['an automation', (shop: Shop) => shop.question()],
])('takes what answers a mass send for no answer to what %s has asked before', async (_who, asks) => {
  const shop = await startLoudShop(accessway.mp)
  await asks(shop)
  await shop.writes('Hello')
  // Comes between the question and Ann's text, which therefore belongs to the mass send. Neither
  // 'The flow.' nor 'The automation that asked.' may follow, and the AI employee answers from what
  // it knows.
  reachOut(shop.desk.office, 'ann', { contenttype: 0, content: '{"content":"Sale!"}' })
  expect(await shop.writes('How do I return an item?')).toEqual(['Sale!', 'Within two weeks.'])
})

it.each([
  ['half an hour', 30, 'The flow.'],
  ['an hour and a half', 90, 'Return or repair?'],
])(
  'knows for an hour what its flow has asked before a rule ended the conversation: after %s',
  async (...given) => {
    const [, minutes, answer] = given
    const shop = await startLoudShop(accessway.mp)
    const { desk, store } = shop
    // Conversations on this channel end by themselves after 10 minutes, which the second span of
    // 11 below exceeds.
    saveSetting(store, 'chatautoend', { web: 0, webtime: 10, third: 1, thirdtime: 10 })
    await shop.flow()
    await shop.writes('Hello')
    // The question is 42 minutes old in the first case (1 + 11 + 30) and 102 in the second (1 + 11
    // + 90), on either side of the hour. In the first 'Repair' still answers it, in the second the
    // flow asks afresh.
    for (const span of [1, 11, minutes]) await desk.pass(span)
    expect(shop.session().endtime).toBeGreaterThan(0)
    // Drops what was said during the wait, such as the flow's question whether she is still there.
    await shop.heard()
    expect(await shop.writes('Repair')).toEqual([answer])
  },
)

it('answers a pressed button of a template by that alone, and lets automations see to the rest', async () => {
  const shop = await startLoudShop(accessway.mp)
  for (const [, prepare] of order) await prepare(shop)
  const { store } = shop
  const pid = store.run(store.query.insertInto('session_tag_groups').values({ name: 'Topics', seq: 0 })).id
  const tag = store.run(store.query.insertInto('session_tags').values({ name: 'r', pid, op: '', seq: 0 })).id
  // This automation sets a tag without saying anything. It shares the keyword 'return' with the
  // button's title, so the tag shows that automations still run when the template has the word.
  await automate(
    shop.desk,
    [
      {
        type: triggerType.message,
        limit: 1,
        rule: 1,
        values: [{ option: 0, value: 'return' }],
        target: 'tag',
      },
    ],
    [['tag', 'adddialoguetags', null, { tags: [{ id: tag, name: '', color: '' }] }]],
  )
  await shop.writes('Hello')
  const button = { id: 0, title: 'return', style_type: 0, style_color: '' }
  const template = { components: [], values: {}, replies: [{ type: 0, content: 'The template.' }] }
  // The template is packed as JSON inside the JSON of the message, so it is turned into a string
  // twice.
  const extra = JSON.stringify({ buttons: [button], template })
  // Sends at once, but presses only when the returned function is called. Reading before the press
  // keeps the question itself out of the result.
  const send = () => {
    const content = JSON.stringify({ content: 'What can we do?', extra })
    const { seqid } = say(shop.desk.office, shop.session(), SERVICE, { contenttype: 0, content })
    return async () => {
      await shop.heard()
      pressButton(shop.desk.office, 'ann', seqid, 0)
      return shop.heard()
    }
  }
  // Both go out while the account is still bound, so what sets the second press apart is that the
  // account is gone by then.
  const [first, second] = [send(), send()]
  expect(await first()).toEqual(['The template.'])
  expect(shop.session().stagids).toBe(String(tag))
  unbindAccount(shop.desk.office, 0, accessway.mp, 'shop')
  expect(await second()).toEqual([])
})

/**
 * Writes as the platform would, with a content type of its own. The id is made from that type and
 * so differs between the kinds below.
 */
const ofPlatform = (contenttype: number, content: object) => (shop: Shop) => {
  const clientmsgid = `p${contenttype}`
  visitorWrites(shop.desk.office, 'ann', { contenttype, content: JSON.stringify(content), clientmsgid })
}
const lead = { ctype: 0, clist: [{ label: '姓名', value: 'Ann' }] }

// The last column is the expected `currentoperatortype`: 1 while the AI employee serves, 0 once an
// agent does. The comment carries a question it can answer. The others get no automatic word and
// go to an agent.
it.each<[what: string, comes: (shop: Shop) => void, heard: string[], serves: 0 | 1]>([
  [
    'a comment',
    ofPlatform(contentType.xhscommentmsg, { content: 'How do I return an item?' }),
    ['Within two weeks.'],
    1,
  ],
  ['a lead card', ofPlatform(contentType.dymsgcard, { content: JSON.stringify(lead) }), [], 0],
  ['a video', ofPlatform(contentType.video, { url: 'https://x.test/a.mp4', thumburl: '' }), [], 0],
  ['a link', ofPlatform(contentType.imgtxtlink, { title: 'Sofa', linkurl: 'https://x.test' }), [], 0],
  ['a file', ofPlatform(contentType.file, { url: 'https://x.test/a.pdf', name: 'a.pdf', length: 1 }), [], 0],
  [
    'a text to an account that is no longer bound',
    (shop) => {
      // Has to come before the text, which holds a question the AI employee could answer: what
      // keeps it quiet is the account alone.
      unbindAccount(shop.desk.office, 0, accessway.mp, 'shop')
      write(shop.desk, 'ann', 'How do I return an item?')
    },
    [],
    0,
  ],
])('answers or leaves to an agent %s', async (_what, comes, heard, serves) => {
  const shop = await startLoudShop(accessway.mp)
  await shop.writes('Hello')
  comes(shop)
  expect(await shop.heard()).toEqual(heard)
  expect(shop.session().currentoperatortype).toBe(serves)
  // Ann waits exactly where the message was left to an agent; an answer from the AI employee
  // leaves nobody waiting.
  expect(shop.session().waitsince > 0).toBe(serves === 0)
})

it('says nothing to a button behind which nothing is drawn, unless the AI employee knows an answer', async () => {
  const shop = await startLoudShop(accessway.mp)
  await shop.question()
  await shop.writes('Hello')
  // 'Solved' is a pressed button without a target and no known question, so `whoAnswers` ends at
  // 'nobody'. The next text is known, so that no longer applies and the AI employee answers.
  expect(await shop.writes('Solved')).toEqual([])
  expect(await shop.writes('How do I return an item?')).toEqual(['Within two weeks.'])
})

it('lets the AI employee answer what only leads an automation on to a tag', async () => {
  const shop = await startLoudShop(accessway.mp)
  await automate(
    shop.desk,
    [{ type: triggerType.message, limit: 0, rule: 0, target: 'ask' }],
    [
      ['ask', 'message', 'tag', saying('What is it about?', { Delivery: 'tag' })],
      ['tag', 'addcustomertags', null, { tags: [] }],
    ],
  )
  await shop.writes('Hello')
  expect(await shop.writes('Delivery')).toEqual([])
  expect(await shop.writes('How do I return an item?')).toEqual(['Within two weeks.'])
})

it('leaves to an agent the answer to their own question', async () => {
  const shop = await startLoudShop(accessway.web)
  await shop.question()
  await shop.writes('Hello')
  askForPerson(shop.desk.office, 'ann')
  // Puts the agent's question later in time than the automation's, which would otherwise take any
  // text as its answer.
  await shop.desk.pass(0.1)
  await shop.agentSays('Which order is it?')
  expect(await shop.writes('12345')).toEqual([])
})

it('answers on beside an agent who helps out, and brings them what says nothing to it', async () => {
  const shop = await startLoudShop(accessway.web)
  await shop.writes('Hello')
  const mia = shop.desk.as('mia')
  // Mia writes while the AI employee still serves, and this alone doesn't take the conversation
  // from it. It still answers what it knows; 'Riga' means nothing to it and brings Ann to Mia,
  // waiting.
  await mia.call('hostChat', 'sendText', outgoing('ann', 'To which town shall it go?') as never)
  expect(await shop.writes('How do I return an item?')).toEqual(['Within two weeks.'])
  expect(await shop.writes('Riga')).toEqual([])
  expect(shop.session()).toMatchObject({ currentoperatorid: mia.id, currentoperatortype: 0 })
  expect(shop.session().waitsince).toBeGreaterThan(0)
})

it('leaves the answer to an agent who asks something while its flow waits for one', async () => {
  const shop = await startLoudShop(accessway.web)
  await shop.flow()
  await shop.writes('Hello')
  const mia = shop.desk.as('mia')
  await mia.call('hostChat', 'sendText', outgoing('ann', 'Which chair is it?') as never)
  // Longer than the 60 seconds after which the flow asks whether Ann is still there. Nothing is
  // read in between, so the empty result below also shows that it kept quiet once Mia had asked.
  await shop.desk.pass(2)
  expect(await shop.writes('The oak one')).toEqual([])
  expect(shop.session()).toMatchObject({ currentoperatorid: mia.id, currentoperatortype: 0 })
})

it('takes nothing that goes out by itself for a word of the visitor’s', async () => {
  const shop = await startLoudShop(accessway.web)
  await shop.flow()
  await shop.writes('Hello')
  await shop.desk.pass(0.5)
  say(shop.desk.office, shop.session(), SERVICE, { contenttype: 0, content: '{"content":"Sale!"}' })
  // Now 66 seconds have passed since the flow asked, but just 36 since 'Sale!'. That the flow
  // speaks up shows that the message in between didn't start its wait again.
  await shop.desk.pass(0.6)
  expect(await shop.heard()).toEqual(['Sale!', 'Are you still there?'])
})

it('asks nobody whether they are still there who is kept from answering', async () => {
  const shop = await startLoudShop(accessway.web)
  await shop.flow()
  await shop.writes('Hello')
  await shop.desk.as('mia').call('hostChat', 'addBlacklist', { visitorid: 'ann', reason: '', blockip: 0 })
  // Beyond the flow's 60 seconds, so its question would be due if Ann weren't blocked.
  await shop.desk.pass(1.1)
  expect(await shop.heard()).toEqual([])
})

it('tells who waits on a platform what the company has typed for them', async () => {
  const shop = await startLoudShop(accessway.mp)
  const { desk, session, store } = shop
  // The placeholder is replaced by her place in the queue. The angle brackets show how typed text
  // arrives: `<` is escaped, `>` stays.
  const tip = { default: 'No. [number] <of a few>' }
  saveSetting(store, 'queueset', { tip, limit: 20, enable: 1 })
  for (const agent of desk.agents) await agent.call('hostMain', 'changeStatus', 3, 0)
  await shop.writes('Hello')
  // The AI employee hands her over in its own name while no agent is free to take her, so she
  // stays in the queue and is told so.
  handOver(desk.office, session(), robot(session().currentoperatorid))
  expect(await shop.heard()).toEqual(['No. 1 &lt;of a few>'])
})

/**
 * The first message opens the conversation and gets its answer from the AI employee; only then
 * does Ann ask for a person.
 */
async function toPerson(shop: Shop) {
  await shop.writes('How do I return an item?')
  askForPerson(shop.desk.office, 'ann')
}

it.each<[string, (shop: Shop) => Promise<unknown>, 'agent' | 'visitor']>([
  ['the button for a person', toPerson, 'agent'],
  [
    'an AI employee who gave up',
    async (shop) => {
      // Before the first message there is no session, hence the `?.`: undefined isn't 0, so the
      // loop starts. It goes on until enough misses in a row make the AI employee hand over, and
      // would never end if it didn't.
      while (shop.session()?.currentoperatortype !== 0) await shop.writes('qwrt zxcv plmk')
    },
    'agent',
  ],
  [
    '"one moment" with a transfer',
    async (shop) => {
      await toPerson(shop)
      await shop.agentSays('One moment, my colleague goes on.')
      await shop.agentTransfers()
    },
    'agent',
  ],
  [
    'the answer to a keyword',
    async (shop) => {
      await toPerson(shop)
      await shop.agentSays('Yes?')
      // Set up after Ann has got to the agent, so that it answers the next message and not an
      // earlier one. Its words don't count as the agent's answer: the turn stays with the agent.
      await shop.automation()
      expect(await shop.writes('I want to return it')).toContain('The automation.')
    },
    'agent',
  ],
  [
    'an agent’s answer',
    async (shop) => {
      await toPerson(shop)
      await shop.agentSays('Within two weeks.')
    },
    'visitor',
  ],
])('knows whose turn it is after %s', async (_what, prepare, turn) => {
  const shop = await startLoudShop(accessway.web)
  const { desk, store } = shop
  saveSetting(store, 'chattimeoutrmd', { enable: 1, time: 60 })
  saveSetting(store, 'chatautoend', { web: 1, webtime: 10, third: 0, thirdtime: 30 })
  // Both fall due after the same 60 seconds and say whose silence they noticed. Exactly one may
  // speak, so the word heard is the turn itself.
  const silences = [
    { type: triggerType.agentSilent, timeout: 60, target: 'agent' },
    { type: triggerType.visitorSilent, timeout: 60, limit: 0, target: 'visitor' },
  ] as const
  await automate(desk, silences, [
    ['agent', 'message', null, saying('agent')],
    ['visitor', 'message', null, saying('visitor')],
  ])
  await prepare(shop)
  await shop.heard()
  await desk.pass(1.1)
  expect([await shop.heard(), shop.session().waitreply]).toEqual([[turn], turn === 'agent' ? 1 : 0])
  // Makes 9.6 minutes of silence, just short of the 10 after which the conversation ends. The 2
  // that follow pass that limit, at 11.6.
  await desk.pass(8.5)
  expect(shop.session().endtime).toBe(0)
  await desk.pass(2)
  const left = store.statement('SELECT count(*) FROM leave_messages').pluck().get()
  // Ending while it is the agent's turn leaves one message behind for later; after an agent's
  // answer there is none.
  expect([shop.session().endtime > 0, left]).toEqual([true, turn === 'agent' ? 1 : 0])
})

it('takes none of several messages in a row for the answer to a question that came in between', async () => {
  const { desk, store, robotid, said } = await startShop()
  const ask = { messagecontent: 'At which address?', storagetype: 0, storagefield: 'address' }
  const nodes = [
    { id: 'a', type: 'start', data: {}, target: 'b' },
    { id: 'b', type: 'custom-questions', data: ask, target: 'c' },
    { id: 'c', type: 'message', data: { messages: [{ contenttype: 0, content: 'We will come.' }] } },
  ]
  const flow = { name: 'Repairs', flow_info: '{}', flow_data: JSON.stringify(nodes) }
  const { id: fid } = await desk.as('mia').call('hostRobotFlow', 'post flow/add', flow)
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid }, robotid)
  addVisitor(desk, 'ann')
  // Both are written before any time passes, so the second is there before the flow has asked.
  // Taken for the answer, 'the leg is broken' would end up as the address.
  for (const text of ['I need a repair', 'the leg is broken']) write(desk, 'ann', text)
  await desk.pass(0)
  expect(said('ann')).toEqual(['At which address?'])
  write(desk, 'ann', '5 Elm Street')
  await desk.pass(0)
  expect(said('ann')).toEqual(['At which address?', 'We will come.'])
  expect(store.statement('SELECT address FROM customers').pluck().all()).toEqual(['5 Elm Street'])
})

it('answers what an agent leaves who is gone, though an automation would have if it had been on', async () => {
  const shop = await startLoudShop(accessway.web)
  const { desk, store, robotid, session } = shop
  // A `state` of 0 means on, 1 means off.
  const useRobot = (isOn: boolean) =>
    store.statement('UPDATE robots SET state = ? WHERE id = ?').run(isOn ? 0 : 1, robotid)
  useRobot(false)
  expect(await shop.writes('How do I return an item?')).toEqual([])
  // Comes after Ann's message although its keyword fits. The message is taken up again at the
  // handover, and the late automation mustn't answer it then.
  await shop.automation()
  useRobot(true)
  handOver(desk.office, session(), agent(session().currentoperatorid), { to: { to: 'robot', robotid } })
  expect(await shop.heard()).toEqual(['Within two weeks.'])
})

it.each([
  ['How long does delivery take?', 'Three days.'],
  ['My number is 13800139667', 'Thank you, we have your contact details.'],
])('answers who waited also what no rule has answered: %s', async (text, answer) => {
  const shop = await startLoudShop(accessway.mp)
  const { desk, store, robotid } = shop
  store.statement('UPDATE robots SET state = 1').run()
  // With the AI employees off and no agent free, Ann has to wait, and her first text stays open.
  for (const { id } of desk.agents) setStatus(desk.office, id, operatorStatus.busy, 0)
  await shop.rule()
  expect(await shop.writes(text)).toEqual([expect.stringContaining('1')])
  expect(await shop.writes('I want to return an item')).toEqual(['The rule.'])
  store.statement('UPDATE robots SET state = 0').run()
  handOver(desk.office, shop.session(), SERVICE, { to: { to: 'robot', robotid } })
  // Just the first text gets an answer now. The one about returning had its answer from the rule
  // and isn't answered twice. A phone number without a question gets thanks.
  expect(await shop.heard()).toEqual([answer])
})

it.each([
  ['How long does delivery take?', ['Hi!', 'Three days.']],
  ['My number is 13800139667', ['Hi!', 'Thank you, we have your contact details.']],
  ['Hello', ['Hi!']],
])('answers behind its greeting what somebody has waited with: %s', async (text, answers) => {
  const shop = await startLoudShop(accessway.web)
  const { desk, store, robotid } = shop
  const hello = { prologue: 'Hi!', showhot: 0, hottype: 0, hottip: '' } as const
  saveSetting(store, 'dialog_start', { ...hello, hotlist: [] }, robotid)
  store.statement('UPDATE robots SET state = 1').run()
  for (const { id } of desk.agents) setStatus(desk.office, id, operatorStatus.busy, 0)
  await shop.writes(text)
  store.statement('UPDATE robots SET state = 0').run()
  handOver(desk.office, shop.session(), SERVICE, { to: { to: 'robot', robotid } })
  expect(await shop.heard()).toEqual(answers)
  expect(shop.session().waitsince).toBe(0)
})

it('begins anew with whom no agent has answered after they called one', async () => {
  const shop = await startLoudShop(accessway.web)
  const { desk, session, robotid } = shop
  await shop.flow()
  await shop.writes('Hello')
  await shop.writes('My number is 13800139667')
  askForPerson(desk.office, 'ann')
  await shop.heard()
  // Her last message was already answered by the flow and no agent has written since, so the flow
  // starts over with its question instead of taking up the phone number.
  handOver(desk.office, session(), agent(session().currentoperatorid), { to: { to: 'robot', robotid } })
  expect(await shop.heard()).toEqual(['Return or repair?'])
})

it('says nothing to what an agent has answered while it thought', async () => {
  const shop = await startLoudShop(accessway.web)
  const { desk, store, robotid } = shop
  await shop.writes('Hello')
  // Read first so that the other fields keep their values when `humanlike` is saved.
  const reception = readSetting(store, 'reception_basic', robotid)
  saveSetting(
    store,
    'reception_basic',
    { ...reception, humanlike: { enabled: 1, rhythm: 2, typing: 1 } },
    robotid,
  )
  // Uses `write` and not `shop.writes`, which would let what is due run. The agent has to answer
  // before the AI employee's delayed reply goes out.
  write(desk, 'ann', 'How do I return an item?')
  await desk.agents[0]!.call('hostChat', 'sendText', outgoing('ann', 'Bring it to the shop.') as never)
  await desk.pass(1)
  expect(await shop.heard()).toEqual([])
})
