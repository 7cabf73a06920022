/*
 * Checks where the automation step `assignagent` sends a conversation: to one of its agents,
 * nowhere, or away with a message left behind. `startAssigning` builds a desk with such an
 * automation and returns a function that lets one new visitor write and tells where they ended up.
 * Calls on the same desk add up, as earlier visitors keep their agents busy, so their order
 * matters. The last two tests set up their own automations.
 */
import { expect, it } from 'vitest'
import { triggerType, type AssignSettings } from '@/contract/flows/automations'
import { visitorStatus } from '@/contract/enums'
import type { Decision } from '@/cloud/conversations/chat/routing/step'
import { automate } from '@/cloud/testing/automate'
import { startDesk } from '@/cloud/testing/startDesk'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'

const { chat, visit } = visitorStatus

/** Boss gets every conversation first; one with Lena and Mia, who take one each, comes from the automation. */
async function startAssigning(settings: AssignSettings, names = ['lena', 'mia']) {
  // Uses `boss` before its declaration below, which works because the rule is called only when a
  // visitor is routed. It must not run before `boss` is set.
  const toBoss = (): Decision => ({ to: 'agents', agents: [boss] })
  const desk = await startDesk({ agents: ['mia', 'lena', 'boss'], area: { routing: { rules: toBoss } } })
  const boss = desk.as('boss').id
  await openWindows(desk)
  const { store } = desk.office
  const { query } = store
  store.run(query.updateTable('agents').set({ maxreception: 1 }).where('id', '<>', boss))
  // The order of the names is the order in which the agents are tried. `settings` is spread last
  // and so may replace `operators` and `apply`.
  const data = { operators: names.map((name) => desk.as(name).id).join(), apply: '1', ...settings }
  const flow_data = JSON.stringify([
    { id: 't', type: 'trigger', data: { triggers: [{ type: triggerType.message, key: 'k', target: 'a' }] } },
    { id: 'a', type: 'assignagent', data: { ...data, othertarget: 'end' }, target: null },
    { id: 'end', type: 'enddialogue', data: {}, target: null },
  ])
  await desk.as('boss').call('hostAutomation', 'post add', { name: 'share', flow_info: '', flow_data })
  return async (visitorid: string) => {
    addVisitor(desk, visitorid)
    write(desk, visitorid, 'Hello')
    await desk.pass(0)
    const { status, currentoperatorid, unserved } = desk.office.chat.live.get(visitorid)!
    // Whoever isn't in a conversation has no agent to name, so the status and the reason come back
    // instead.
    if (status !== chat) return { status, unserved }
    return ['mia', 'lena', 'boss'].find((name) => desk.as(name).id === currentoperatorid)
  }
}

it('leaves conversations where they are when all of its agents have left the company', async () => {
  const served = await startAssigning({ operators: '999', other: 0 })
  expect(await served('ann')).toBe('boss')
})

it('hands conversations to its agents in their order as long as they have room', async () => {
  const served = await startAssigning({ other: 1 })
  // Lena and Mia have room for one each and fill up in the listed order, not in that of the desk.
  // With both full and `other` at 1, the third goes to Lena again, beyond her limit.
  expect([await served('ann'), await served('bea'), await served('cho')]).toEqual(['lena', 'mia', 'lena'])
})

it.each<[string, AssignSettings, unknown, string[]?]>([
  ['asks for a message', { other: 0 }, { status: visit, unserved: 2 }],
  ['goes another way', { other: 2 }, { status: visit, unserved: 0 }],
  ['leaves those alone that it isn’t for', { apply: '2' }, 'boss'],
  ['leaves it with whoever is among them', {}, 'boss', ['mia', 'boss']],
])('%s when none of them is free', async (_, settings, outcome, names) => {
  const served = await startAssigning({ rule: 1, ...settings }, names)
  // The first two visitors take up the room of Lena and Mia, so the third meets the case under
  // test. Where Boss is among the names, conversations stay with him.
  await served('ann')
  await served('bea')
  expect(await served('cho')).toEqual(outcome)
})

it('leaves one message of who is sent away, not the next, too', async () => {
  const { desk, store, said } = await startShop()
  addVisitor(desk, 'ann')
  // No agent can take anybody, so the first message sends Ann away.
  store.run(store.query.updateTable('agents').set({ maxreception: 0 }))
  const operators = desk.agents.map(({ id }) => id).join()
  const away = { operators, apply: '1,2', other: 0 }
  await automate(
    desk,
    [{ type: triggerType.message, limit: 0, rule: 0, target: 'away' }],
    [['away', 'assignagent', null, away]],
  )
  // Time passes after each text, so that the first is dealt with before the second comes. The
  // second gets the AI employee's answer and must not be left as a message as well.
  for (const text of ['Where is my sofa?', 'How do I return an item?']) {
    write(desk, 'ann', text)
    await desk.pass(0)
  }
  expect(said('ann').at(-1)).toBe('Within two weeks.')
  const left = 'SELECT lastmsg FROM leave_messages'
  expect(store.statement(left).pluck().all()).toEqual(['Where is my sofa?'])
})

it('gives a conversation to another of its agents when the one who has it is silent, once', async () => {
  const desk = await startDesk({ agents: ['mia', 'lena'] })
  await openWindows(desk)
  addVisitor(desk, 'ann')
  const operators = desk.agents.map(({ id }) => id).join()
  await automate(
    desk,
    [{ type: triggerType.agentSilent, timeout: 60, target: 'other' }],
    [['other', 'assignagent', null, { operators, apply: '1', other: 0 }]],
  )
  write(desk, 'ann', 'Hello?')
  const had: number[] = []
  for (let minute = 0; minute < 3; minute++) {
    // Noted before each minute passes, so the first entry is who got the conversation at the
    // start.
    had.push(desk.office.chat.live.get('ann')!.currentoperatorid)
    await desk.pass(1)
  }
  const [first, ...later] = had
  // Whoever came first, the other must have it in both later minutes. With ids 1 and 2 and a start
  // at 1, that is [2, 2]: the second agent is silent too, but it doesn't go back.
  expect(later).toEqual(desk.agents.flatMap(({ id }) => (id === first ? [] : [id, id])))
})
