/*
 * Tests what an `assignagent` node does with a conversation that routing has already given to an
 * agent. Each test starts a desk with its own settings and gets back a function that lets one
 * visitor write and tells where the conversation ended up. Earlier conversations stay on that
 * desk, so the order of the calls decides who still has room.
 */
import { expect, it } from 'vitest'
import { triggerType, type AssignSettings } from '@/contract/flows/automations'
import { visitorStatus } from '@/contract/enums'
import type { Decision } from '../chat/routing/step'
import { startDesk } from '../testing/startDesk'
import { addVisitor, openWindows, write } from '../testing/visitors'

const { chat, visit } = visitorStatus

/** Boss gets every conversation first; one with Lena and Mia, who take one each, comes from the automation. */
async function startAssigning(settings: AssignSettings, names = ['lena', 'mia']) {
  // `boss` is read only when routing calls this; a call before `startDesk` has returned would
  // throw.
  const toBoss = (): Decision => ({ to: 'agents', agents: [boss] })
  const desk = await startDesk({ agents: ['mia', 'lena', 'boss'], area: { routing: { rules: toBoss } } })
  const boss = desk.as('boss').id
  await openWindows(desk)
  const { store } = desk.office
  const { query } = store
  store.run(query.updateTable('agents').set({ maxreception: 1 }).where('id', '<>', boss))
  // `settings` comes last, so a test can replace the agents or `apply`.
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
    // Without an agent `unserved` tells the outcomes apart: 2 where a message is asked for, 0
    // where the way went on to `end`.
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
  // Lena and Mia are full after one each; `other: 1` still gives the third to Lena.
  expect([await served('ann'), await served('bea'), await served('cho')]).toEqual(['lena', 'mia', 'lena'])
})

it.each<[string, AssignSettings, unknown, string[]?]>([
  ['asks for a message', { other: 0 }, { status: visit, unserved: 2 }],
  ['goes another way', { other: 2 }, { status: visit, unserved: 0 }],
  ['leaves those alone that it isn’t for', { apply: '2' }, 'boss'],
  ['leaves it with whoever is among them', {}, 'boss', ['mia', 'boss']],
])('%s when none of them is free', async (_, settings, outcome, names) => {
  const served = await startAssigning({ rule: 1, ...settings }, names)
  // In the first two rows Ann and Bea take up the only places of Lena and Mia, so Cho finds none.
  await served('ann')
  await served('bea')
  expect(await served('cho')).toEqual(outcome)
})
