/*
 * Automations are played through from outside: visitors and an agent write, time is moved on by
 * hand, and then the live session or the stored messages are checked. `startAutomation` lays the
 * ground for each case, which gives its triggers and its nodes as id, type, plain target and
 * settings. What an automation does is done by jobs, so `settle` or `desk.pass` has to come
 * between a message and the check of its effect. `desk.pass` counts minutes, whereas a node's
 * delay reads hours:minutes:seconds and a trigger's timeout is in seconds.
 */
import { expect, it } from 'vitest'
import { sentContent, triggerType, type Trigger } from '@/contract/flows/automations'
import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import { bindAccount } from '@/cloud/channels/accounts/accounts'
import { agent, SERVICE } from '@/cloud/conversations/chat/acts/by'
import { end } from '@/cloud/conversations/chat/acts/end'
import { say } from '@/cloud/conversations/chat/acts/say'
import { automate, type TestNode } from '@/cloud/testing/automate'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'

/** A service with one automation, and a visitor for it. */
async function startAutomation(triggers: Partial<Trigger>[], nodes: TestNode[], start: object = {}) {
  const desk = await startDesk({ agents: ['mia'] })
  await openWindows(desk)
  const { store, chat } = desk.office
  const { query } = store
  const pid = store.run(query.insertInto('session_tag_groups').values({ name: 'Topics', seq: 0 })).id
  // The order matters: the cases count on 'sofa' getting id 1 and 'return' id 2, and name tags by
  // these ids alone.
  for (const name of ['sofa', 'return'])
    store.run(query.insertInto('session_tags').values({ name, pid, op: '', seq: 0 }))
  const model = await automate(desk, triggers, nodes, start)
  const { call } = desk.as('mia')
  addVisitor(desk, 'ann')
  // No time passes, but whatever is due by now gets done.
  const settle = () => desk.pass(0)
  // The session is looked up at each call, so that a check sees what is live then and not what was
  // there at the start.
  return { desk, call, model, settle, session: () => chat.live.get('ann')! }
}

/**
 * Running reads nothing but the ids of a node's tags, so name and colour can stay empty.
 */
const tagging = (id: number): object => ({ tags: [{ id, name: '', color: '' }] })
/**
 * The value may stand anywhere in the text and in any case: 'return' fits 'I want to RETURN it'.
 */
const keyword = (value: string, target: string): Partial<Trigger> => ({
  type: triggerType.message,
  limit: 1,
  rule: 1,
  target,
  values: [{ option: 0, value }],
})

it('goes the way of the first trigger that fits, waits, and stops when it is switched off meanwhile', async () => {
  const { desk, call, model, settle, session } = await startAutomation(
    [keyword('return', 'tag'), keyword('re', 'end')],
    [
      ['tag', 'adddialoguetags', 'wait', tagging(2)],
      ['wait', 'delaywaiting', 'end', { delay: '0:1:0' }],
      ['end', 'enddialogue', null],
    ],
  )
  // Neither 'return' nor 're' is in this text, so nothing is set off.
  write(desk, 'ann', 'Hello')
  await settle()
  expect(session().stagids).toBe('')

  // Both keywords are in this one. Had the second trigger been followed too, the conversation
  // would be over at once instead of still being a chat.
  write(desk, 'ann', 'I want to RETURN it')
  await settle()
  expect(session()).toMatchObject({ stagids: '2', status: visitorStatus.chat })
  // The delay 0:1:0 is 60,000 milliseconds, just what passes here, so the job that waits comes due
  // and goes on at 'end'.
  await desk.pass(1)
  expect(session().status).toBe(visitorStatus.visit)

  write(desk, 'ann', 'Another return')
  await settle()
  // The job already waits at this point. It looks up the automations in use again when it comes
  // due, finds no nodes for this one and stops before 'end'.
  await call('hostAutomation', 'post edit/state', { ...model, state: 1 })
  await desk.pass(1)
  expect(session()).toMatchObject({ stagids: '2', status: visitorStatus.chat })
})

it('goes its way beside one whose settings make no sense', async () => {
  const { desk, call, settle, session } = await startAutomation(
    [keyword('return', 'tag')],
    [['tag', 'adddialoguetags', null, tagging(2)]],
  )
  // This can be parsed, yet holds no list of triggers, so whatever reads the settings has to cope
  // with their shape.
  const odd = [{ id: 'start', type: 'start', data: { kind: 1, rules: { condtions: 5 } }, target: null }]
  await call('hostAutomation', 'post add', { name: 'odd', flow_info: '', flow_data: JSON.stringify(odd) })
  // Id 0 puts it before the working automation wherever they are taken by id, so that the other
  // one is reached only past this one.
  desk.office.store.statement(`UPDATE flows SET id = 0 WHERE name = 'odd'`).run()
  write(desk, 'ann', 'return')
  await settle()
  expect(session().stagids).toBe('2')
})

// The way is gone, choose, tag, say, again and then choose once more, where it ends because that
// node was passed already. A delay of 0:0:0 doesn't wait, so all of this happens within one job
// and the set of passed nodes holds for the whole ring.
it('chooses branches by rules, leaves out what fails, and ends a ring after one turn', async () => {
  // The visitor doesn't fit this rule, so the way leads by `defaulttarget` to 'tag' and not to
  // 'end'.
  const rule = { match_type: 1, option: 0, value: '/sofa' }
  const { desk, settle, session } = await startAutomation(
    [{ type: triggerType.message, limit: 0, rule: 0, target: 'gone' }],
    [
      ['gone', 'adddialoguetags', 'choose', tagging(99)],
      [
        'choose',
        'condition',
        null,
        { branches: [{ type: 0, rules: [rule], target: 'end' }], defaulttarget: 'tag' },
      ],
      ['tag', 'adddialoguetags', 'say', tagging(1)],
      ['say', 'message', 'again', { messages: [{ contenttype: 0, content: 'Hi' }] }],
      ['again', 'delaywaiting', 'choose', { delay: '0:0:0' }],
      ['end', 'enddialogue', null],
    ],
  )
  write(desk, 'ann', 'Hello')
  await settle()
  // Tag 99 doesn't exist and leaves no trace, but the nodes behind it are still reached.
  expect(session()).toMatchObject({ stagids: '1', status: visitorStatus.chat })
  // A second turn of the ring would have said 'Hi' again and made this 2.
  const { said } = desk.office.store
    .statement('SELECT COUNT(*) AS said FROM messages WHERE msgtype = ?')
    .get(msgType.autoreply) as { said: number }
  expect(said).toBe(1)
})

it('counts the silence of either side once, until that side has written again', async () => {
  const { desk, call, session } = await startAutomation(
    [
      { type: triggerType.agentSilent, timeout: 60, target: 'late' },
      { type: triggerType.visitorSilent, timeout: 60, limit: 0, target: 'quiet' },
    ],
    [
      ['late', 'adddialoguetags', null, tagging(1)],
      ['quiet', 'adddialoguetags', null, tagging(2)],
    ],
  )
  // Reads the tags and clears them, so that each check sees only what was added since the one
  // before.
  const take = () => {
    const { stagids } = session()
    desk.office.chat.live.changeSession(session(), { stagids: '' })
    return stagids
  }
  write(desk, 'ann', 'Hello?')
  await desk.pass(1)
  expect(take()).toBe('1')
  // The same silence simply lasts longer. It was counted after the first minute and sets nothing
  // off again.
  await desk.pass(1)
  expect(take()).toBe('')

  await call('hostChat', 'sendText', outgoing('ann', 'Yes?') as never)
  await desk.pass(0.5)
  // This comes from the service 30 seconds after the agent's text. If the visitor's silence were
  // counted from here, only 30 of its 60 seconds would be over at the next check and no tag would
  // be there.
  say(desk.office, session(), SERVICE, { contenttype: contentType.txt, content: '{"content":"Sale!"}' })
  await desk.pass(0.5)
  expect(take()).toBe('2')
  await desk.pass(1)
  expect(take()).toBe('')
  // The visitor's new text begins a new silence on the agent's side, so 'late' tags once more.
  write(desk, 'ann', 'Still there?')
  await desk.pass(1)
  expect(take()).toBe('1')
})

it('ends a silent conversation unless the visitor is there again, and keeps what nobody has answered', async () => {
  const { desk, call, session } = await startAutomation(
    [{ type: triggerType.visitorSilent, timeout: 60, limit: 0, target: 'notice' }],
    [
      ['notice', 'message', 'wait', { messages: [{ contenttype: 0, content: 'We end this soon.' }] }],
      ['wait', 'delaywaiting', 'end', { delay: '0:0:30' }],
      ['end', 'enddialogue', null],
    ],
  )
  write(desk, 'ann', 'Hello?')
  await call('hostChat', 'sendText', outgoing('ann', 'Yes?') as never)
  // After 60 seconds of silence the notice is sent, and the wait of 30 seconds begins.
  await desk.pass(1)
  // Written during the wait. `enddialogue` compares the conversation with how far it was before
  // and leaves it open, as it isn't untouched any more.
  write(desk, 'ann', 'I am still here! How much is the sofa?')
  await desk.pass(0.5)
  expect(session().status).toBe(visitorStatus.chat)
  await call('hostChat', 'sendText', outgoing('ann', '900') as never)
  // The new silence takes its full course: 60 seconds until the notice, then 30 more until the
  // end.
  await desk.pass(1)
  await desk.pass(0.5)
  expect(session().status).toBe(visitorStatus.visit)
  // The agent has answered the question about the sofa, so the end leaves nothing behind as a
  // message.
  const left = await call('hostLeave', 'leaveGetLeaveMsg', { page: 1, size: 20, search: { order: '1' } })
  expect(left.sessions).toEqual([])
})

it('leaves the question of whom an automation sends away as a message', async () => {
  const { desk, call, settle } = await startAutomation(
    [keyword('closed', 'end')],
    [['end', 'enddialogue', null]],
  )
  // The text holds the keyword 'closed', and no agent writes before the automation ends the
  // conversation. That makes it a question nobody has answered.
  write(desk, 'ann', 'Are you closed on Sunday?')
  await settle()
  const left = await call('hostLeave', 'leaveGetLeaveMsg', { page: 1, size: 20, search: { order: '1' } })
  expect(left.sessions).toMatchObject([{ visitorid: 'ann' }])
})

it('asks with buttons, and goes on by the one that is pressed or by any other answer', async () => {
  // Hides the imported `say` within this case: it builds the settings of a message and sends
  // nothing.
  const say = (content: string) => ({ contenttype: 0, content, buttons: [] })
  // The last of the three messages has a type without meaning and no content. It is left out,
  // while the two before it are sent.
  const ask = {
    messages: [
      say('<b>Hi</b>'),
      { contenttype: 1, content: '{"url":"https://x.test/a.png"}' },
      { contenttype: 99 },
    ],
    feedbacks: [
      { key: 'fb-1', name: '👍', target: 'good' },
      { key: 'fb-2', name: '👎', target: null },
    ],
  }
  const { desk, settle, session } = await startAutomation(
    [{ type: triggerType.message, limit: 1, rule: 0, target: 'ask' }],
    [
      ['ask', 'message', 'other', ask],
      ['good', 'message', null, { messages: [say('<p>Thanks!</p><p><br></p>')] }],
      ['other', 'message', null, { messages: [say('Go on.')] }],
    ],
  )
  // Content is stored as JSON: texts have `content`, pictures have `url`, and buttons are in
  // `extra`.
  const sent = () => {
    const rows = desk.office.store
      .statement('SELECT content FROM messages WHERE msgtype = ? AND sender = 0 ORDER BY id')
      .all(msgType.autoreply) as { content: string }[]
    return rows.map(
      ({ content }) => JSON.parse(content) as { content?: string; url?: string; extra?: string },
    )
  }
  // Gives only what was sent in reply to this text, by leaving out as many rows as there were
  // before. This relies on the rows coming in order of their ids.
  const answer = async (text: string) => {
    const before = sent().length
    write(desk, 'ann', text)
    await settle()
    return sent()
      .slice(before)
      .map(({ content, url }) => content ?? url)
  }
  const asked = ['<b>Hi</b>', 'https://x.test/a.png']
  expect(await answer('Hello')).toEqual(asked)
  // The buttons hang on the last message that is really sent, the picture at index 1. `extra` is
  // JSON within JSON and has to be parsed by itself.
  const { buttons } = JSON.parse(sent()[1]!.extra!) as { buttons: { title: string }[] }
  expect(buttons.map(({ title }) => title)).toEqual(['👍', '👎'])
  // A question from an automation doesn't end the visitor's waiting.
  expect(session().waitsince).toBeGreaterThan(0)

  // The empty paragraph at the end of the node's text is cut off before sending.
  expect(await answer('👍')).toEqual(['<p>Thanks!</p>'])
  expect(await answer('Hello')).toEqual(asked)
  // This button leads nowhere. The text still counts as the answer, so it doesn't set off the
  // trigger, which would ask again.
  expect(await answer('👎')).toEqual([])
  expect(await answer('Hello')).toEqual(asked)
  // Fits no button while the question is open, so the way goes on by the plain output to 'other'.
  expect(await answer('Something else')).toEqual(['Go on.'])
})

it('still hears the answer to what it asked after a conversation, but not to what it asked within it', async () => {
  const ask = {
    messages: [{ contenttype: 0, content: 'All good?' }],
    feedbacks: [{ key: 'fb-1', name: 'Yes', target: 'tag' }],
  }
  const { desk, settle, session } = await startAutomation(
    [
      { type: triggerType.message, limit: 0, rule: 0, target: 'within' },
      { type: triggerType.endedByAgent, target: 'ask' },
    ],
    [
      ['within', 'message', 'end', { ...ask, feedbacks: [{ key: 'fb-0', name: 'No', target: 'end' }] }],
      ['ask', 'message', null, ask],
      ['tag', 'adddialoguetags', null, tagging(1)],
      ['end', 'enddialogue', null],
    ],
  )
  write(desk, 'ann', 'Hello')
  await settle()
  // Ended in the name of an agent, which is what sets off the second trigger. Its question thus
  // goes out when the conversation is already over.
  end(desk.office, session(), agent(desk.agents[0]!.id))
  await settle()
  // 'No' is a button of the question from the ended conversation. If that were still heard, the
  // way would lead to 'end' and the status wouldn't be chat.
  write(desk, 'ann', 'No')
  // Fits the button 'Yes' in spite of its small letter and the exclamation mark. No other way
  // leads to tag 1.
  write(desk, 'ann', 'yes!')
  await settle()
  expect(session()).toMatchObject({ stagids: '1', status: visitorStatus.chat })
})

it('sends marketing cards as they are by now, in conversations of their own account alone', async () => {
  // The record of a card is JSON within the JSON of the content, so it is turned into text twice.
  const tool = (contenttype: number, kind: string, record: object) => ({
    contenttype,
    content: JSON.stringify({ kind, cont: JSON.stringify(record) }),
  })
  // Four of the five must fall away: a card of another platform, one that can't be read, one
  // without a stored record and one of the account 'elm'. Only 'x1' remains.
  const messages = [
    tool(sentContent.douyinCard, '0', { id: 'd1', card_type: 0, content: '{"title":"Form"}' }),
    { contenttype: sentContent.xiaohongshuCard, content: 'unreadable' },
    tool(sentContent.xiaohongshuCard, '3', { id: 'deleted', title: 'Old', image: 'i', card_type: '1' }),
    tool(sentContent.xiaohongshuCard, '3', { id: 'elm1', title: 'Elm', image: 'i', card_type: '1' }),
    tool(sentContent.xiaohongshuCard, '3', { id: 'x1', title: 'Old title', image: 'i', card_type: '1' }),
  ]
  const { desk, settle } = await startAutomation(
    [{ type: triggerType.message, limit: 1, rule: 0, target: 'send' }],
    [['send', 'message', null, { messages }]],
  )
  const kind = accessway.xiaohongshu
  const oak = { accessway: kind, appid: 'oak' }
  for (const appid of ['oak', 'elm']) bindAccount(desk.office, 0, { kind, appid, appname: appid })
  const card = { title: 'Call us', content: '{"image":"i","card_type":"1"}', card_type: 2, card_id: 'x1' }
  const { store } = desk.office
  // What `own` holds replaces the fields of `card`: 'x1' belongs to 'oak', 'elm1' to 'elm'.
  for (const own of [oak, { ...oak, appid: 'elm', card_id: 'elm1' }])
    store.run(store.query.insertInto('marketing_cards').values({ ...card, ...own, createtime: 0 } as never))
  addVisitor(desk, 'bea', oak)
  write(desk, 'bea', 'Hello')
  // Ann hasn't come by the account 'oak', so the same automation sends her none of the cards.
  write(desk, 'ann', 'Hello')
  await settle()
  const sent = desk.office.store
    .statement('SELECT visitorid, contenttype, content FROM messages WHERE msgtype = ? AND sender = 0')
    .all(msgType.autoreply) as { content: string }[]
  // Lays the parsed content beside the other columns. The title is 'Call us' from the stored card,
  // not the 'Old title' that the automation was saved with.
  expect(sent.map(({ content, ...message }) => ({ ...message, ...(JSON.parse(content) as object) }))).toEqual(
    [
      {
        visitorid: 'bea',
        contenttype: contentType.xhsmsgtool,
        card_type: 2,
        card_id: 'x1',
        content: '{"image":"i","title":"Call us","card_type":"1"}',
      },
    ],
  )
})

it.each([
  ['nobody', true],
  ['the customer', false],
  ['an agent', false],
])('ends a conversation after a wait in which %s has written: %s', async (who, isEnded) => {
  const { desk, call, settle, session } = await startAutomation(
    [{ type: triggerType.message, limit: 0, rule: 0, target: 'wait' }],
    [
      ['wait', 'delaywaiting', 'end', { delay: '0:5:0' }],
      ['end', 'enddialogue', null],
    ],
  )
  write(desk, 'ann', 'Hello?')
  await settle()
  // Either text comes after `settle`, when the wait has begun and the state of the conversation is
  // noted. Only what is written from then on keeps `enddialogue` from ending it.
  if (who === 'the customer') write(desk, 'ann', 'Is anybody there?')
  if (who === 'an agent') await call('hostChat', 'sendText', outgoing('ann', 'Yes?') as never)
  await desk.pass(5)
  expect(session().endtime > 0).toBe(isEnded)
})
