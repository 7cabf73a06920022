import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { ServiceClient } from '@/app/service/serviceClient'
import { hashPassword } from '@/cloud/accounts/passwords'
import { startProgram } from '@/test/support/program'
import { beginChat, letWrite, openAt } from './liveCompany'
import { percentile, type Measurement } from './measure'

const CHATS_OF_AGENT = 50
/** Seconds between two messages of a visitor. */
const BETWEEN = 20
const WATCHED = 20_000
const PASSWORD = 'Bench-2027'

const STAFF = `
  INSERT INTO agents (operatorname, password, roleid, groupid, groupids, createtime, status, maxreception)
  SELECT 'agent' || value, ?, roleid, groupid, groupids, createtime, 1, ${CHATS_OF_AGENT}
  FROM (SELECT * FROM agents LIMIT 1), json_each(?)`

/** Agents at desks of their own, each with 50 conversations: how long a visitor's words take to the agent's desk. */
async function teamOf(agents: number): Promise<Measurement> {
  const program = await startProgram('--empty')
  await program.end()
  const names = Array.from({ length: agents }, (_, place) => place + 1)
  const hash = await hashPassword(PASSWORD)
  const service = openAt(join(program.folder, 'service'))
  const { store } = service.office
  const tokens = store.write(() => {
    store.statement('UPDATE agents SET maxreception = 0').run()
    store.statement(STAFF).run(hash, JSON.stringify(names))
    return Array.from(
      { length: agents * CHATS_OF_AGENT },
      (_, place) => beginChat(service, `Visitor ${place + 1}`).token,
    )
  })
  service.close()
  await program.start('--proxy')

  const sent = new Map<number, number>()
  const times: number[] = []
  const { accountid } = program.agents[0]!
  const desks = await Promise.all(
    names.map(async (name) => {
      const desk = new ServiceClient({
        address: new URL('/', program.visitor).href,
        onPush: (_, args) => {
          for (const [, text] of JSON.stringify(args).matchAll(/"lastmsg":"(\d+) /g)) {
            const number = Number(text)
            if (sent.has(number)) times.push(performance.now() - sent.get(number)!)
            sent.delete(number)
          }
        },
        onConnection: () => undefined,
        onEnded: () => undefined,
      })
      await desk.signIn({ accountid: Number(accountid), name: `agent${name}`, password: PASSWORD })
      await desk.call('hostMain', 'ready', [{}])
      return desk
    }),
  )
  const stopWriting = await letWrite(program.visitor, tokens, tokens.length / BETWEEN, (number) =>
    sent.set(number, performance.now()),
  )
  await pause(WATCHED)
  // What isn't there yet has taken so long at least.
  for (const since of sent.values()) times.push(performance.now() - since)
  stopWriting()
  for (const desk of desks) desk.close()
  await program.stop()
  return {
    name: `A visitor's words to the desk, beside ${tokens.length} conversations of ${agents} agents, 95 of 100`,
    value: percentile(times, 0.95),
    unit: 'ms',
    atMost: 100,
  }
}

export default async function (): Promise<Measurement[]> {
  const found: Measurement[] = []
  for (const agents of [20, 100]) found.push(await teamOf(agents))
  return found
}
