/*
 * Plays whole conversations against drawn automations and checks what visitors get to hear. A test
 * hands triggers and nodes to automate: the target of a trigger names the node it starts at, and a
 * node is its id, its type, the id of the next one or null, and its settings. Then visitors write,
 * agents speak or conversations end, and desk.pass moves the time on in minutes, where 0 just lets
 * waiting work run. The results are read from the stored messages, so work has to run before they
 * are looked at.
 */
import { expect, it } from 'vitest'
import { sentContent, triggerType } from '@/contract/flows/automations'
import { msgType } from '@/contract/enums'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { askForPerson } from '../answering/live/person'
import { agent, SERVICE } from '@/cloud/conversations/chat/acts/by'
import { end } from '@/cloud/conversations/chat/acts/end'
import { saveSetting } from '@/cloud/ground/settings/records'
import { automate, saying } from '@/cloud/testing/automate'
import { listen, TestPage } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'

const onMessage = { type: triggerType.message, limit: 1, rule: 0 } as const

/** Writes as Ann and gives what she hears without an agent. */
function talkTo(desk: Awaited<ReturnType<typeof startDesk>>) {
  const { store } = desk.office
  // What agents write has another msgtype and is left out, so an empty result means that neither
  // an automation nor the AI has spoken.
  const heard = `SELECT json_extract(content, '$.content') FROM messages
    WHERE visitorid = 'ann' AND msgtype IN (${msgType.autoreply}, ${msgType.robotmsg}) ORDER BY id`
  let before = 0
  addVisitor(desk, 'ann')
  return async (text: string) => {
    write(desk, 'ann', text)
    await desk.pass(0)
    const all = store.statement(heard).pluck().all()
    // The first argument is evaluated before the second one moves the mark. With before at 1 and
    // three messages stored, this is slice(1, 3), and the next call starts at 3. Whatever came
    // while time passed between two calls is therefore in the result of the later one.
    return all.slice(before, (before = all.length))
  }
}

it('answers a pressed button alone, also another one of the same message until an agent has spoken', async () => {
  const { desk } = await startShop({ answers: { Delivery: { contenttype: '0', content: 'By the AI.' } } })
  const talk = talkTo(desk)
  await automate(
    desk,
    [
      { ...onMessage, limit: 0, target: 'ask' },
      { type: triggerType.visitorSilent, timeout: 60, limit: 1, target: 'still' },
    ],
    [
      ['still', 'message', null, saying('Still there?')],
      ['ask', 'message', null, saying('About what?', { Delivery: 'days', Returns: 'weeks', Other: null })],
      ['days', 'message', null, saying('Three days.')],
      ['weeks', 'message', null, saying('Two weeks.')],
    ],
  )
  expect(await talk('Hello')).toContain('About what?')
  // "Delivery" is a button and also something the AI has an answer to. Hearing one message shows
  // that the press kept the AI out.
  expect(await talk('Delivery')).toEqual(['Three days.'])
  await desk.pass(1)
  // The question was taken as answered at the present ocount, and no agent has spoken since, so
  // its other buttons still count, even below the newer "Still there?".
  expect(await talk('Returns')).toEqual(['Still there?', 'Two weeks.'])
  // A sentence that merely contains the name of a button is no press. The question has been
  // answered already, so it doesn't take other texts either, and the AI gets this one.
  expect(await talk('How is the delivery?')).toEqual(['By the AI.'])
  expect(await talk('Delivery')).toEqual(['Three days.'])

  askForPerson(desk.office, 'ann')
  const question = outgoing('ann', 'Do you mean delivery, or returns?')
  await desk.as('mia').call('hostChat', 'sendText', question as never)
  // Mia's message raised ocount, so the question answered before it is no longer found. "Returns"
  // is now meant for her, and nobody else replies.
  expect(await talk('Returns')).toEqual([])
})

it('asks nobody whether they are still there who waits for an agent’s first word', async () => {
  const { desk } = await startShop({ answers: { Delivery: { contenttype: '0', content: 'By the AI.' } } })
  const talk = talkTo(desk)
  const silent = { type: triggerType.visitorSilent, timeout: 60, limit: 0, target: 'still' } as const
  await automate(desk, [silent], [['still', 'message', null, saying('Still there?')]])
  await talk('Delivery')
  askForPerson(desk.office, 'ann')
  // Two minutes are well beyond the timeout of 60, but it is the agent who owes a word here, not
  // the visitor.
  await desk.pass(2)
  expect(await talk('Hello?')).toEqual([])
  await desk.as('mia').call('hostChat', 'sendText', outgoing('ann', 'Yes?') as never)
  // After Mia's word the same two minutes are the visitor's own silence, and the message shows up
  // in what the next talk returns.
  await desk.pass(2)
  expect(await talk('I am')).toEqual(['Still there?'])
})

it('answers a keyword alone, unless it has nothing to say to it', async () => {
  const { desk } = await startShop({ answers: { Delivery: { contenttype: '0', content: 'By the AI.' } } })
  const talk = talkTo(desk)
  const about = (value: string, option = 0) => ({
    ...onMessage,
    rule: 1 as const,
    values: [{ option, value }],
  })
  // The first branch tags and then speaks, the second tags and stops, and the third has nothing
  // but a card that this chat doesn't show. Only a branch that really says something may keep the
  // AI quiet.
  await automate(
    desk,
    [
      { ...about('discount'), target: 'tag' },
      { ...about('delivery'), target: 'only tag' },
      { ...about('order'), target: 'card' },
      { ...about('help', 1), target: 'hint' },
    ],
    [
      ['tag', 'addcustomertags', 'offer', { tags: [] }],
      ['offer', 'message', null, saying('A fifth off.')],
      ['only tag', 'addcustomertags', null, { tags: [] }],
      ['card', 'message', null, { messages: [{ contenttype: sentContent.douyinCard, content: '{}' }] }],
      ['hint', 'message', null, saying('Type "help" for more.')],
    ],
  )
  // Both "discount" and "delivery" are in this sentence, yet the offer is all that is heard.
  expect(await talk('Is there a discount on delivery?')).toEqual(['A fifth off.'])
  expect(await talk('How is the delivery?')).toEqual(['By the AI.'])
  expect(await talk('How is an order delivered?')).toEqual(['By the AI.'])
  expect(await talk('Delivery')).toEqual(['By the AI.'])
  expect(await talk('xyz')).toHaveLength(2)
})

it('waits for no answer where the channel took nothing of the question', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const talk = talkTo(desk)
  const card = { contenttype: sentContent.douyinCard, content: '{"kind":"0","cont":"{}"}' }
  // The card replaces the messages that saying made, while its button stays. As the node also has
  // a next one, any answer would lead to "Thanks!" if the question were waiting.
  await automate(
    desk,
    [{ ...onMessage, limit: 0, target: 'ask' }],
    [
      ['ask', 'message', 'on', { ...saying('', { Yes: 'on' }), messages: [card] }],
      ['on', 'message', null, saying('Thanks!')],
    ],
  )
  // The elements are awaited one after the other, so the three texts arrive in this order.
  expect([await talk('Hello'), await talk('Yes'), await talk('Anybody?')]).toEqual([[], [], []])
})

it('ends what waits with the conversation, unless it was set off by the end', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const talk = talkTo(desk)
  await automate(
    desk,
    [
      { ...onMessage, target: 'within' },
      { type: triggerType.endedByAgent, target: 'after' },
    ],
    [
      ['within', 'delaywaiting', 'still', { delay: '0:1:0' }],
      ['still', 'message', null, saying('Still there?')],
      ['after', 'delaywaiting', 'bye', { delay: '0:1:0' }],
      ['bye', 'message', null, saying('How was it?')],
    ],
  )
  await talk('Hello')
  end(desk.office, desk.office.chat.live.get('ann')!, agent(desk.agents[0]!.id))
  // The wait that the end sets off has to begin before the clock moves, or the minute that follows
  // wouldn't be enough for it.
  await desk.pass(0)
  await desk.pass(1)
  // Both delays were a minute long, but the one begun within the conversation was dropped when it
  // ended.
  expect(await talk('Fine')).toEqual(['How was it?'])
})

it('greets whoever opens the chat, once within an hour, and nobody who only passes by', async () => {
  const desk = await startDesk()
  const address = await listen(desk)
  await automate(
    desk,
    [{ type: triggerType.opened, target: 'hi' }],
    [['hi', 'message', null, saying('Welcome!')]],
  )
  // Kept from one visit to the next, so that the later pages belong to the same visitor.
  let token: string | undefined
  const visit = async (more: Partial<Extract<FromVisitorPage, { kind: 'visit' }>>) => {
    const page = await TestPage.open(address)
    const url = 'https://shop.test/sofa'
    const visited = { url, title: 'Sofa', referrer: '' }
    page.send({ kind: 'visit', token, lng: 'en', page: visited, site: url, again: false, ...more })
    token = (await page.next('welcome')).token
    return page
  }
  // Counts the greetings in the whole store, so the numbers below add up over the visits.
  const welcomes = async (page: TestPage) => {
    // Whatever came of the greeting is stored before the answer to this.
    page.send({ kind: 'earlier', before: 1 })
    await page.next('earlier')
    await desk.pass(0)
    return desk.office.store
      .statement('SELECT COUNT(*) FROM messages WHERE msgtype = ?')
      .pluck()
      .get(msgType.autoreply)
  }
  const passing = await visit({ shut: true })
  expect(await welcomes(passing)).toBe(0)
  passing.send({ kind: 'open' })
  expect(await welcomes(passing)).toBe(1)
  expect(await welcomes(await visit({}))).toBe(1)

  desk.clock.pass(61)
  // The line was cut, but the chat stood open all the time.
  expect(await welcomes(await visit({ again: true, kept: true }))).toBe(1)
  // Loaded when it was opened, after the page had been told.
  expect(await welcomes(await visit({ again: true }))).toBe(2)

  // The hour is over again, so the count staying at 2 is due to the blocked address and not to the
  // earlier greeting.
  desk.clock.pass(61)
  const block = { ipsstart: '127.0.0.1', ipsend: '127.0.0.1', reason: '', expirekind: 0 }
  await desk.as('mia').call('hostPreventMalicious', 'addIpBlack', block)
  expect(await welcomes(await visit({}))).toBe(2)
})

it('asks for a rating after the end, but nobody who only waited', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const { store, chat } = desk.office
  await automate(desk, [{ type: triggerType.endedByAgent, target: 'rate' }], [['rate', 'invitescore', null]])
  for (const [visitorid, maxreception] of Object.entries({ served: 9, waiting: 0 })) {
    // With room for nine the first visitor gets an agent, and with room for none the second stays
    // waiting. Both are then ended by the same agent, so this is the one difference between them.
    store.run(store.query.updateTable('agents').set({ maxreception }))
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'Hello')
    end(desk.office, chat.live.get(visitorid)!, agent(desk.agents[0]!.id))
  }
  await desk.pass(0)
  const asked = `SELECT visitorid FROM messages WHERE msgtype = ${msgType.operatorinvitescore}`
  expect(store.statement(asked).pluck().all()).toEqual(['served'])
})

it('greets nobody who is talking already', async () => {
  const desk = await startDesk()
  const talk = talkTo(desk)
  await automate(desk, [{ type: triggerType.opened, target: 'hi' }], [['hi', 'message', null, saying('Hi!')]])
  await talk('Hello')
  const { sessionid } = desk.office.chat.live.get('ann')!
  // Told by hand, as addVisitor opens no page. The visitor has written by then, so the greeting
  // comes too late.
  desk.office.events.tell('opened', { visitorid: 'ann', sessionid })
  expect(await talk('Anybody?')).toEqual([])
})

it('asks after the end whether that was all, but not again who only answered that', async () => {
  const { desk } = await startShop()
  const { office } = desk
  const talk = talkTo(desk)
  const asking = saying('Was that all?', { Yes: null, No: null })
  await automate(
    desk,
    [{ type: triggerType.endedByService, target: 'ask' }],
    [['ask', 'message', null, asking]],
  )
  const heard: unknown[] = []
  // The first end sets off the question, which the second talk returns. That conversation holds
  // nothing but the pressed "Yes", so its end asks nothing and the third talk hears the answer
  // alone. The third conversation had a real question again, and its end asks once more.
  for (const text of ['How long does delivery take?', 'Yes', 'How long does delivery take?']) {
    heard.push(await talk(text))
    end(office, office.chat.live.get('ann')!, SERVICE)
    await desk.pass(0)
  }
  heard.push(await talk('Yes'))
  expect(heard).toEqual([['Three days.'], ['Was that all?'], ['Three days.'], ['Was that all?']])
})

it('asks nobody for a rating whose question was left as a message', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const { store } = desk.office
  saveSetting(store, 'chatautoend', { web: 1, webtime: 10, third: 0, thirdtime: 30 })
  await automate(
    desk,
    [{ type: triggerType.endedByService, target: 'rate' }],
    [['rate', 'invitescore', null]],
  )
  for (const visitorid of ['left', 'answered']) {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'Where is my money?')
  }
  await desk.as('mia').call('hostChat', 'sendText', outgoing('answered', 'Here') as never)
  // Conversations end by themselves after the ten minutes set above, so eleven end both. The one
  // difference is that "answered" has had a word from Mia.
  await desk.pass(11)
  const asked = `SELECT visitorid FROM messages WHERE msgtype = ${msgType.operatorinvitescore}`
  expect(store.statement(asked).pluck().all()).toEqual(['answered'])
})
