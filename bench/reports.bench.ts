import { fork } from 'node:child_process'
import { once } from 'node:events'
import { join, resolve } from 'node:path'
import { accessway } from '@/contract/enums'
import { granularity, receptionBasis } from '@/contract/reports/query'
import { Store } from '@/cloud/store/store'
import { AgentLine } from '@/test/support/agentLine'
import { messagesBeside } from './besideWork'
import { busySeason, seasonFolder } from './busyYear'
import { median, timed, type Measurement } from './measure'

const RUNS = 7
const PORT = 39_437
const DAY = 86_400_000
const COLLEAGUE = 200_005

type Times = { timebegin: number; timeend: number }
type Ask = (agent: AgentLine, times: Times) => Promise<unknown>

const anyPart = receptionBasis.any
const all = { search: {}, type: granularity.day } as const
const busy = { stagids: ['3'], area: ['深圳'], accessway: [String(accessway.web)] }

/** Every report as its page asks for it; a new one adds its line. */
const reports: Record<string, Ask> = {
  channels: (agent, times) =>
    agent.call('hostStatistic', 'getChatAccesswayStatistic', { ...times, ...all, accessway: '' }),
  'accounts of a channel': (agent, times) =>
    agent.call('hostStatistic', 'getChatAccesswayStatistic', { ...times, ...all, accessway: '100' }),
  'channels by area and tag': (agent, times) =>
    agent.call('hostStatistic', 'getChatAccesswayStatistic', {
      ...times,
      ...all,
      search: busy,
      accessway: '',
    }),
  'channels by hour': (agent, times) =>
    agent.call('hostStatistic', 'getChatAccesswayTime', {
      ...times,
      timebegin: times.timeend - 30 * DAY,
      search: {},
      type: granularity.hour,
      accessway: '',
    }),
  'dialogue tags': (agent, times) =>
    agent.call('hostStatistic', 'getChatTagStatistic', { ...times, search: {} }),
  ratings: (agent, times) =>
    agent.call('hostStatistic', 'getScoreStatistic', { ...times, ...all, wltype: receptionBasis.any }),
  customers: (agent, times) => agent.call('hostStatistic', 'getCustomerData', { ...times, search: {} }),
  'customer tags': (agent, times) => agent.call('hostStatistic', 'getCustomerTags', times),
  'the work of agents': (agent, times) =>
    agent.call('hostStatistic', 'getOperatorWorkStatistic', { ...times, search: {}, wltype: anyPart }),
  'the hours of agents': (agent, times) =>
    agent.call('hostStatistic', 'getOperatoronline', { ...times, wltype: anyPart }),
  'the days of an agent': (agent, times) =>
    agent.call('hostStatistic', 'getOperatorOnlineStatistic', {
      ...times,
      wltype: anyPart,
      operatorid: COLLEAGUE,
    }),
  'work orders': (agent, times) => agent.call('hostStatistic', 'workorderSts', { ...times, search: {} }),
  'work orders of agents': (agent, times) =>
    agent.call('hostStatistic', 'oprWorkorderSts', { ...times, search: {} }),
  'left messages': (agent, times) =>
    agent.call('hostStatistic', 'getLeaveStatisticData', { ...times, search: {} }),
}

/** How long each report over sixty days of two million messages takes, and what that takes from those who are talking. */
export default async function (): Promise<Measurement[]> {
  const signIn = await busySeason()
  const store = new Store(join(seasonFolder, 'service.db'), { readonly: true })
  const last = store.statement('SELECT max(createtime) FROM sessions').pluck().get() as number
  store.close()
  const times = { timebegin: last - 60 * DAY, timeend: last }

  const service = fork(resolve(import.meta.dirname, '../dist/cloud.js'), [
    seasonFolder,
    String(PORT),
    '--empty',
  ])
  await once(service, 'message')
  const agent = await AgentLine.signIn(`http://127.0.0.1:${PORT}/`, signIn)
  const measurements: Measurement[] = []
  for (const [name, ask] of Object.entries(reports)) {
    await ask(agent, times)
    const value = await median(RUNS, () => timed(() => ask(agent, times)))
    measurements.push({ name: `Report on ${name}`, value, unit: 'ms', atMost: 300 })
  }
  let turn = 0
  const next = () => Object.values(reports)[turn++ % Object.keys(reports).length]!(agent, times)
  measurements.push(...(await messagesBeside(agent, COLLEAGUE, 'look at reports', next)))

  agent.close()
  service.kill()
  await once(service, 'exit')
  return measurements
}
