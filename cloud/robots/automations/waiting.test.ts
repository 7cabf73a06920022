/*
 * Checks what automations do across their waiting steps: whether a step that comes due later still
 * happens when an agent, a colleague or the visitor has done something meanwhile. The tests share
 * a desk with two agents and one visitor, draw an automation from short node tuples, let minutes
 * pass with desk.pass and then look at the session or at what was sent. The order of writing,
 * passing time and interrupting decides on which side of a delay each falls.
 */
import { expect, it } from 'vitest'
import { accessway, visitorStatus } from '@/contract/enums'
import { triggerType, type Trigger } from '@/contract/flows/automations'
import { agent, SERVICE } from '@/cloud/conversations/chat/acts/by'
import { end, endAndKeep } from '@/cloud/conversations/chat/acts/end'
import { reachOut } from '@/cloud/conversations/chat/acts/reachOut'
import { automate, saying, type TestNode } from '@/cloud/testing/automate'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { running, type Run } from './running'

/** Ann has Mia; Leo is there, too. */
async function startTalk() {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  await openWindows(desk)
  const [mia, leo] = [desk.as('mia'), desk.as('leo')]
  addVisitor(desk, 'ann', { accessway: accessway.line })
  const session = () => desk.office.chat.live.get('ann')!
  const { store } = desk.office
  return {
    desk,
    mia,
    leo,
    session,
    answers: (text: string) => mia.call('hostChat', 'sendText', outgoing('ann', text) as never),
    forwards: () => {
      const content = JSON.stringify({ contenttype: 0, content: 'Sale!' })
      return leo.call('hostChat', 'forwardMsg', { content, vids: ['ann'], note: '' } as never)
    },
    transfers: () =>
      mia.call('hostChat', 'transferChat', { visitorid: 'ann', opid: String(leo.id), remark: '' } as never),
    /** What went out by itself. */
    told: () =>
      store
        .statement("SELECT json_extract(content, '$.content') FROM messages WHERE msgtype = 17")
        .pluck()
        .all(),
  }
}
type Talk = Awaited<ReturnType<typeof startTalk>>

/**
 * 60 seconds, so one desk.pass(1) is just enough for the silence to be over.
 */
const silent = { type: triggerType.agentSilent, timeout: 60 }
/**
 * Limit 1 lets it react to later messages too: Ann has already said "Hello?" when she writes the
 * one that sets it off.
 */
const asked = { type: triggerType.message, limit: 1, rule: 0 } as const
const close: TestNode = ['close', 'enddialogue', null]
/**
 * Named after its target, so a step x is reached through "before x", a minute later.
 */
const wait = (target: string): TestNode => [`before ${target}`, 'delaywaiting', target, { delay: '0:1:0' }]

it.each<[string, Partial<Trigger>, 'give' | 'close', (talk: Talk) => unknown, by: 'mia' | 'leo' | undefined]>(
  [
    ['leaves who has an answer with their agent', silent, 'give', (talk) => talk.answers('Yes?'), 'mia'],
    [
      'moves who still waits, whatever a colleague forwards',
      silent,
      'give',
      (talk) => talk.forwards(),
      'leo',
    ],
    ['moves whomever it was drawn for', asked, 'give', (talk) => talk.answers('Yes?'), 'leo'],
    ['ends nothing that an agent has just got', silent, 'close', (talk) => talk.transfers(), 'leo'],
    ['ends nothing in which an agent has spoken', silent, 'close', (talk) => talk.answers('Yes?'), 'mia'],
    ['ends what nobody sees to', silent, 'close', () => undefined, undefined],
  ],
)('%s', async (_what, trigger, step, happens, by) => {
  const talk = await startTalk()
  const { desk, leo, session } = talk
  write(desk, 'ann', 'Hello?')
  const give: TestNode = ['give', 'assignagent', null, { operators: String(leo.id), apply: '1,2' }]
  await automate(desk, [{ ...trigger, target: `before ${step}` }], [wait(step), give, close])
  // Compared by identity, so a row has to pass this very constant. The silent rows need no second
  // message, as the unanswered "Hello?" begins their silence.
  if (trigger === asked) write(desk, 'ann', 'I want to buy')
  // For the silent rows this minute fills the timeout and begins the wait. What happens next falls
  // into that wait, and the second minute ends it.
  await desk.pass(1)
  await happens(talk)
  await desk.pass(1)
  const { status, currentoperatorid } = session()
  expect(status === visitorStatus.chat ? currentoperatorid : undefined).toBe(by && desk.as(by).id)
})

it('moves who waits on to the next agents, and ends what it has given away itself', async () => {
  const { desk, mia, leo, session } = await startTalk()
  // Hands Ann to one agent and goes on to the wait before the next step, so each pair of to and
  // wait takes a minute.
  const to = ({ id }: typeof mia, next: string): TestNode => [
    `to ${id}`,
    'assignagent',
    `before ${next}`,
    { operators: String(id), apply: '1' },
  ]
  write(desk, 'ann', 'Hello?')
  const nodes = [to(leo, `to ${mia.id}`), wait(`to ${mia.id}`), to(mia, 'close'), wait('close'), close]
  await automate(desk, [{ ...silent, target: `to ${leo.id}` }], nodes)
  const had: number[] = []
  for (let minute = 0; minute < 4; minute++) {
    // Noted before the minute passes: Mia at the start, Leo after the silence, Mia after the first
    // wait, and 0 after the second, when the conversation has ended.
    had.push(session().currentoperatorid)
    await desk.pass(1)
  }
  expect(had).toEqual([mia.id, leo.id, mia.id, 0])
})

it.each<[string, Partial<Run>, isEnded: boolean]>([
  ['the visitor’s messages', { silentAfter: 1 }, true],
  ['everybody’s', { silentAfter: 2, isAgentSilent: false }, true],
  ['everybody’s, and an agent has spoken since', { silentAfter: 1, isAgentSilent: false }, false],
])('still ends what an earlier version was about to, which had counted %s', async (_what, kept, isEnded) => {
  const { desk, session, answers } = await startTalk()
  write(desk, 'ann', 'Hello?')
  await answers('Yes?')
  // No trigger, so that only the job added below can reach the closing node.
  const { id: flowid } = await automate(desk, [], [close])
  const { visitorid, sessionid } = session()
  // Ann has written once, and both sides together twice. So 1 of the visitor's and 2 of
  // everybody's still hold, while 1 of everybody's is behind Mia's "Yes?", and the conversation
  // goes on.
  desk.office.jobs.add(running, {
    flowid,
    node: 'close',
    visitorid,
    sessionid,
    steps: 1,
    isAfter: false,
    ...kept,
  })
  await desk.pass(1)
  expect(session().endtime > 0).toBe(isEnded)
})

it('asks nobody whether they are still there who has said goodbye, but ends the conversation', async () => {
  const { desk, session, answers, told } = await startTalk()
  const quiet = { type: triggerType.visitorSilent, timeout: 60, limit: 0, target: 'still' } as const
  await automate(
    desk,
    [quiet],
    [['still', 'message', 'before close', saying('Still there?')], wait('close'), close],
  )
  write(desk, 'ann', 'Do you sell oak?')
  await answers('We do')
  // "Thanks, goodbye" is the visitor's last word. The message node says nothing after it, yet the
  // way goes on: one minute for the silence, one for the wait before the close.
  write(desk, 'ann', '谢谢，再见')
  await desk.pass(1)
  await desk.pass(1)
  expect([told(), session().status]).toEqual([[], visitorStatus.leave])
})

it.each<[string, Partial<Trigger>, string[], (talk: Talk) => unknown]>([
  [
    'still there',
    { ...silent, type: triggerType.visitorSilent },
    ['Hello?', 'Yes?'],
    ({ desk }) => write(desk, 'ann', 'In oak?'),
  ],
  ['for patience', silent, ['Hello?'], (talk) => talk.answers('Yes, in oak.')],
])('asks nobody %s once that silence is over', async (_what, trigger, [word, answer], breaks) => {
  const talk = await startTalk()
  const { desk, answers, told } = talk
  const nodes = [wait('ask'), ['ask', 'message', null, saying('Hm?')] as TestNode]
  await automate(desk, [{ ...trigger, target: 'before ask' }], nodes)
  // The first round lets the wait run out and gets "Hm?". In the second the silence is broken
  // within the wait, so told() must still hold that one message.
  for (const isOver of [false, true]) {
    write(desk, 'ann', word!)
    if (answer) await answers(answer)
    await desk.pass(1)
    if (isOver) await breaks(talk)
    await desk.pass(1)
    expect(told()).toEqual(['Hm?'])
    // Ends the agents' silence, so that the next round begins a new one with its own number.
    await answers('Well.')
  }
})

it('keeps nobody waiting twice in one silence, whatever a colleague forwards meanwhile', async () => {
  const { desk, answers, forwards, told } = await startTalk()
  await automate(desk, [{ ...silent, target: 'late' }], [['late', 'message', null, saying('One moment')]])
  write(desk, 'ann', 'Hello?')
  await desk.pass(1)
  await forwards()
  await desk.pass(1)
  expect(told()).toEqual(['One moment'])
  // Only this answer closes the silence, which the forwarded text did not. The next question
  // begins another one, and a second message may go out.
  await answers('Yes?')
  write(desk, 'ann', 'Do you sell oak?')
  await desk.pass(1)
  expect(told()).toHaveLength(2)
})

it('asks after the end whether all is well, also below what many are sent, but nobody whose question was left', async () => {
  const { desk, mia, session, answers, told } = await startTalk()
  const endings = [triggerType.endedByAgent, triggerType.endedByService]
  await automate(
    desk,
    endings.map((type) => ({ type, target: 'before ask' })),
    [wait('ask'), ['ask', 'message', 'rate', saying('All well?')], ['rate', 'invitescore', null]],
  )
  write(desk, 'ann', 'Do you sell oak?')
  await answers('We do')
  end(desk.office, session(), agent(mia.id))
  // Lets the job of the ending reach its wait before the message to many goes out.
  await desk.pass(0)
  reachOut(desk.office, 'ann', { contenttype: 0, content: '{"content":"Sale!"}' })
  await desk.pass(1)
  expect(told()).toEqual(['Sale!', 'All well?'])
  // A single row with 1 means one invitation, and that it belongs to a conversation which had been
  // accepted.
  const rated = 'SELECT s.accepttime > 0 FROM score_invitations JOIN sessions s USING (sessionid)'
  expect(desk.office.store.statement(rated).pluck().all()).toEqual([1])

  write(desk, 'ann', 'And beech?')
  endAndKeep(desk.office, session(), () => end(desk.office, session(), SERVICE))
  await desk.pass(0)
  await desk.pass(1)
  // Skips the two messages from before. Just the notice may follow, so "All well?" wasn't asked
  // again.
  expect(told().slice(2)).toEqual([expect.stringContaining('We have your message')])
})
