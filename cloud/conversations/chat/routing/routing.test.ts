/*
 * Puts decisions into the routing of a started test desk, lets visitors write, and checks who
 * serves them by what their live session then holds. `startOffice` prepares the desk for the first
 * group of tests, whose steps are filled in or added after the start. The last test uses no steps
 * of its own: it fills the places of two agents from different addresses, and each of its numbers
 * builds on the visitors who came before.
 */
import { describe, expect, it } from 'vitest'
import { visitorStatus } from '@/contract/enums'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'
import { robot, SERVICE } from '../acts/by'
import { handOver } from '../acts/transfer'
import type { Decision, RoutingSteps } from './step'

const { chat, visit, wait } = visitorStatus

/** Mia and Lena of one group, Boss of another; ids rise in this order. */
async function startOffice(routing: (ids: Record<string, number>) => RoutingSteps) {
  const ids: Record<string, number> = {}
  const log: string[] = []
  // Handed to the desk while still empty, because the steps need ids that exist only once it has
  // started. `Object.assign` below fills this same object, so replacing it by a new one would
  // leave the desk without the steps.
  const steps: RoutingSteps = {}
  const desk = await startDesk({
    agents: { mia: { groups: [0] }, lena: { groups: [0] }, boss: { groups: [1] } },
    groups: ['service', 'sales'],
    area: { routing: steps },
    log: { error: (message) => void log.push(message) },
  })
  for (const name of ['mia', 'lena', 'boss']) ids[name] = desk.as(name).id
  const { store } = desk.office
  ids.sales = store.first(store.query.selectFrom('agent_groups').select('id').where('name', '=', 'sales'))!.id
  Object.assign(steps, routing(ids))
  await openWindows(desk)
  addVisitor(desk, 'omar')
  // `live` looks the session up at each call, so a test also sees a conversation that began after
  // the start.
  return { desk, ids, log, live: () => desk.office.chat.live.get('omar')! }
}

describe('a new conversation', () => {
  // Each row holds a decision made at `rules`, the agent expected and the status expected. Agent
  // 999 doesn't exist: without `otherwise` that gives no outcome, later places are asked and mia
  // is found; with it the search ends there.
  it.each<[string, (ids: Record<string, number>) => Decision, string | undefined, number]>([
    ['an agent', ({ lena }) => ({ to: 'agents', agents: [lena!] }), 'lena', chat],
    ['a group', ({ sales }) => ({ to: 'agents', groups: [sales!] }), 'boss', chat],
    [
      'agents in their order',
      ({ mia, boss }) => ({ to: 'agents', agents: [boss!, mia!], scheme: 1 }),
      'boss',
      chat,
    ],
    ['nobody who is there', () => ({ to: 'agents', agents: [999] }), 'mia', chat],
    [
      'only somebody who is away',
      () => ({ to: 'agents', agents: [999], otherwise: 'leaveMessage' }),
      undefined,
      visit,
    ],
    ['the queue', () => ({ to: 'wait' }), undefined, wait],
  ])('goes where a step sends it: %s', async (_, decide, name, status) => {
    const { desk, live } = await startOffice((ids) => ({ rules: () => decide(ids) }))
    write(desk, 'omar', 'hello')
    expect(live()).toMatchObject({ status, currentoperatorid: name ? desk.as(name).id : 0, vcount: 1 })
    expect(live().unserved).toBe(status === visit ? 1 : 0)
  })

  it('follows the earlier place, passes over a step that fails, and can be refused', async () => {
    // Written against the order on purpose: `routingOrder` decides, not the order of the keys.
    // `wanted` is asked first and throws, `rules` then names lena, and `everybody` is not reached.
    const { desk, ids, log, live } = await startOffice(({ lena, boss }) => ({
      everybody: () => ({ to: 'agents', agents: [boss!] }),
      rules: () => ({ to: 'agents', agents: [lena!] }),
      wanted() {
        throw new Error('odd setting')
      },
      // Omar has no address and passes; ana, added below with one, is refused.
      blocked: (_, { ip }) => (ip ? { to: 'refuse', error: 'block_error' } : undefined),
    }))
    write(desk, 'omar', 'hello')
    expect(live().currentoperatorid).toBe(ids.lena)
    expect(log).toEqual(['routing step "wanted"'])
    addVisitor(desk, 'ana', { ip: '10.0.0.1' })
    expect(() => write(desk, 'ana', 'hello')).toThrow('block_error')
  })

  it('goes to agents once an AI employee hands it over, and to the one who is known', async () => {
    const { desk, ids, live } = await startOffice(() => ({}))
    // Keeps mia from getting the first conversation, so that lena is the one who served omar last.
    await desk.as('mia').call('hostMain', 'changeStatus', 3, 0)
    write(desk, 'omar', 'hello')
    await desk.as('lena').call('hostChat', 'closeChat', 'omar')
    await desk.as('mia').call('hostMain', 'changeStatus', 1, 0)
    // Added only now, so that the first conversation still went to an agent.
    desk.office.chat.routing.at(-1)!.robotFirst = () => ({ to: 'robot', robotid: 7 })
    write(desk, 'omar', 'hello again')
    expect(live()).toMatchObject({ currentoperatorid: 7, currentoperatortype: 1 })

    // `robotFirst` is an `entry` place and isn't asked at a handover; otherwise robot 7 would get
    // omar straight back.
    expect(handOver(desk.office, live(), robot(7), { reason: 1 })).toEqual({ to: 'agent', agentid: ids.lena })
    expect(live()).toMatchObject({ currentoperatorid: ids.lena, currentoperatortype: 0 })
    const { store } = desk.office
    expect(store.all(store.query.selectFrom('chat_transfers').selectAll())).toMatchObject([
      { agentid: 0, fromid: 7, fromtype: 1, toid: ids.lena, totype: 0 },
    ])
  })
})

it('leaves one address no more places at agents and in the queue than all others together still have', async () => {
  const desk = await startDesk({ agents: ['mia', 'lena'] })
  await openWindows(desk)
  // Two agents with 10 places each make 20, on which all the numbers below rest.
  desk.office.store.statement('UPDATE agents SET maxreception = 10').run()
  let count = 0
  const come = (ip: string) => {
    const visitorid = `v${++count}`
    addVisitor(desk, visitorid, { ip })
    write(desk, visitorid, 'hello')
    return visitorid
  }
  const state = (visitorid: string) => desk.office.chat.live.get(visitorid)!.status
  const flood = Array.from({ length: 40 }, (_, place) => come(`2001:db8:1:2::${place}`))
  const inState = (status: number) => flood.filter((one) => state(one) === status).length
  // With n of the flood served, 20 - n places are left, and the next one is crowded out once n >=
  // max(5, 20 - n), so at 10. Though all 40 addresses differ, they count as one network. The 19
  // who are neither served nor waiting got no place at all.
  expect([inState(chat), inState(wait)]).toEqual([10, 11])
  expect(['203.0.113.1', '', '127.0.0.1'].map((ip) => state(come(ip)))).toEqual([chat, chat, chat])

  // Those who wait are asked about again as time passes. Thirteen are served by now and 7 places
  // left, so the flood's 10 still exceed its share.
  await desk.pass(0.1)
  expect(inState(chat)).toBe(10)
  // Whoever has a place keeps it wherever the conversation goes.
  const [first] = flood
  const agentOf = () => desk.office.chat.live.get(first!)!.currentoperatorid
  const before = agentOf()
  // Who is served already is exempt from the share; without that, the 10 neighbours would keep
  // this handover from finding an agent.
  expect(handOver(desk.office, desk.office.chat.live.get(first!)!, SERVICE)).toMatchObject({ to: 'agent' })
  expect(agentOf()).not.toBe(before)

  // Takes the last 7 places. These addresses must count separately: as one network, the sixth
  // would meet 5 neighbours with 2 places left and be turned away.
  for (let place = 0; place < 7; place++) expect(state(come(`198.51.100.${place}`))).toBe(chat)
  // Waits because all 20 places are taken, not because of its address.
  expect(state(come('203.0.113.2'))).toBe(wait)
})
