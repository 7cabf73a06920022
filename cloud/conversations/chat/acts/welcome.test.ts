/*
 * Plays visitors against the automatic texts of an agent and reads back what was stored as
 * `autoreply`. The first test leads one agent through a welcome and several absences; what a step
 * yields depends on the replies and status changes before it, so their order matters. The second
 * unbinds an account between two visitors. Both start a desk of their own.
 */
import { expect, it } from 'vitest'
import { accessway, msgType, operatorStatus } from '@/contract/enums'
import { bindAccount, unbindAccount } from '@/cloud/channels/accounts/accounts'
import { signOut } from '@/cloud/company/agents/signIn'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk, type TestAgent } from '@/cloud/testing/startDesk'
import { addVisitor, forbid, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { assignRobot } from './assign'
import { robot } from './by'
import { handOver } from './transfer'
import { currentSession } from '../visitors/visits'

it('sends an agent’s own welcome, and the reply for the reason why the agent is away', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  await openWindows(desk)
  const save = (paramname: 'oautoreply' | 'oleavereply', value: object) =>
    mia.call('hostMain', 'updatePersonalAutoReply', [
      { paramname, paramvalue: JSON.stringify(value), lng: 'none' },
    ])
  // The web entry is an empty paragraph, which counts as blank, so a web visitor falls back to the
  // general `Hello`.
  await save('oautoreply', {
    enable: 1,
    content: 'Hello',
    customs: [
      { accessway: String(accessway.web), content: '<p><br></p>' },
      { accessway: String(accessway.telegram), content: 'Reply <A> & wait &lt;' },
    ],
  })
  await save('oleavereply', { meeting: 'In a meeting', dining: 'At lunch', rest: '', other: '' })

  const replies = async (visitorid: string) => {
    const { Messages } = await mia.call('hostChat', 'loadConversation', visitorid)
    return Messages.filter(({ msgtype }) => msgtype === msgType.autoreply).map(
      ({ content }) => (JSON.parse(content) as { content: string }).content,
    )
  }
  // The minute keeps times apart: an away reply is looked for from the start of the absence or of
  // the wait, whichever is later, and an equal time would count.
  const writes = (text: string) => {
    desk.clock.pass(1)
    write(desk, 'omar', text)
  }
  const leaves = async (reason: number) => {
    desk.clock.pass(1)
    await mia.call('hostMain', 'changeStatus', operatorStatus.leave, reason)
  }

  addVisitor(desk, 'lin', { accessway: accessway.telegram })
  write(desk, 'lin', 'hello')
  // Text for this channel was typed plain, so it is escaped: `<` becomes `&lt;`, and the typed
  // `&lt;` becomes `&amp;lt;` to stay readable as it was typed.
  expect(await replies('lin')).toEqual(['Reply &lt;A> & wait &amp;lt;'])

  // Who has told an AI employee what it is about isn't asked how one can help.
  addVisitor(desk, 'ann')
  const session = currentSession(desk.office, 'ann')
  assignRobot(desk.office, session, 7)
  write(desk, 'ann', 'My chair leg broke')
  handOver(desk.office, session, robot(7))
  expect([session.currentoperatorid, await replies('ann')]).toEqual([mia.id, []])

  addVisitor(desk, 'omar')
  writes('hello')
  await leaves(2)
  writes('are you there?')
  // No second `At lunch`: the first was sent since the absence began, and an automatic reply
  // doesn't end the wait.
  writes('hello?')
  expect(await replies('omar')).toEqual(['Hello', 'At lunch'])
  // Reason 0 has no entry among the away texts, so `hello??` gets nothing.
  await leaves(0)
  writes('hello??')
  // A new absence moves the start of the search past `At lunch`, so a reply is due although nobody
  // has answered yet.
  await leaves(1)
  writes('hello???')
  expect(await replies('omar')).toEqual(['Hello', 'At lunch', 'In a meeting'])
  const reached: string[] = []
  desk.office.events.on('message', ({ message }) => reached.push(message.clientmsgid || 'reply'))
  forbid(desk, 'meeting')
  desk.clock.pass(1)
  // A real answer ends the wait, so `fine` begins a new one and draws the same text again within
  // the same absence.
  await mia.call('hostChat', 'sendText', outgoing('omar', 'One moment', 'm1'))
  writes('fine')
  expect(await replies('omar')).toEqual(['Hello', 'At lunch', 'In a meeting', 'In a meeting'])
  // Three messages were stored since the listener was added, but two were told: the reply with the
  // forbidden word is kept in the conversation and held back from the visitor.
  expect(reached, 'the last one is for agents alone').toEqual(['m1', expect.any(String)])
  await mia.call('hostChat', 'sendText', outgoing('omar', 'It is here', 'm2'))
  writes('Thanks!')
  expect(await replies('omar')).toHaveLength(4)
})

it('says nothing by itself to customers of an account by which nothing goes out any more', async () => {
  const desk = await startDesk()
  const { office } = desk
  const [mia] = desk.agents as [TestAgent]
  await openWindows(desk)
  saveSetting(office.store, 'oautoreply', { enable: 1, content: 'Hello' }, mia.id)
  bindAccount(office, 0, { kind: accessway.line, appid: 'oak', appname: 'Oak' })
  // Asks across visitors, and finds the service's own automatic messages too, since those without
  // a sender have the same type.
  const told = office.store.statement('SELECT visitorid FROM messages WHERE msgtype = ?').pluck()
  const come = (visitorid: string) => {
    addVisitor(desk, visitorid, { accessway: accessway.line, appid: 'oak' })
    write(desk, visitorid, 'Hi')
  }
  come('ann')
  unbindAccount(office, 0, accessway.line, 'oak')
  come('omar')
  signOut(office, mia.id)
  come('whoever finds nobody there')
  expect(told.all(msgType.autoreply)).toEqual(['ann'])
})
