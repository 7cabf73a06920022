import type { AgentLine } from '@/test/support/agentLine'
import { median, timed, type Measurement } from './measure'

const RUNS = 60
/** What goes on at the same time. */
const WORKERS = 4

/** How long an agent's message to a colleague takes to be stored, first alone and then while others work the service. */
export async function messagesBeside(
  agent: AgentLine,
  colleague: number,
  name: string,
  work: () => Promise<unknown>,
): Promise<Measurement[]> {
  const { visitorid } = await agent.call('hostChat', 'openColleagueChat', { oid: colleague })
  const write = () => median(RUNS, () => timed(() => agent.write(visitorid, '您好')))
  const alone = await write()
  const ending = new AbortController()
  const workers = Array.from({ length: WORKERS }, async () => {
    while (!ending.signal.aborted) await work()
  })
  const beside = await write()
  ending.abort()
  await Promise.all(workers)
  return [
    { name: 'Message stored while nobody else works', value: alone, unit: 'ms', atMost: 20 },
    { name: `Message stored while agents ${name}`, value: beside, unit: 'ms', atMost: 20 },
  ]
}
