/*
 * Times the statistics reports and the monitoring board over HTTP, as an agent signed in to a
 * forked service. Each entry of `reports` is a function that gets a typed `ask` and a time range,
 * so the same list serves the single timings and the mixed load at the end. The range is read from
 * the database before the service starts on it. The agent's connection is shared by all the steps
 * and closes after the last one.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { join, resolve } from 'node:path'
import { accessway } from '@/contract/enums'
import type { Hosts } from '@/contract/hosts'
import type { HandlerArguments } from '@/contract/operation'
import { granularity, receptionBasis } from '@/contract/reports/query'
import { Store } from '@/cloud/ground/store/store'
import { AgentLine } from '@/test/support/agentLine'
import { messagesBeside } from './besideWork'
import { busySeason, seasonFolder } from './busyYear'
import { median, timed, type Measurement } from './measure'

const RUNS = 7
const PORT = 39_437
const DAY = 86_400_000
/**
 * The agent whose days one of the reports shows, and who also takes part in the measurement of
 * messages at the end.
 */
const COLLEAGUE = 200_005

type Times = { timebegin: number; timeend: number }
type Operation = keyof Hosts['hostStatistic']
/**
 * The name of the operation fixes the types of its arguments, so a report that no longer fits the
 * contract fails to compile.
 */
type Ask = (
  ask: <Name extends Operation>(
    operation: Name,
    ...query: HandlerArguments<Hosts['hostStatistic'][Name]>
  ) => Promise<unknown>,
  times: Times,
) => Promise<unknown>

/**
 * Spread before a report's own fields, which therefore win: the report by hour replaces the type
 * and the one by area and tag replaces the search.
 */
const all = { search: {}, type: granularity.day } as const
const agents = { search: {}, wltype: receptionBasis.first } as const
const busy = { stagids: ['3'], area: ['深圳'], accessway: [String(accessway.web)] }

/** Every report as its page asks for it, and the monitoring board; a new one adds its line. */
const reports: Record<string, Ask> = {
  channels: (ask, times) => ask('getChatAccesswayStatistic', { ...times, ...all, accessway: '' }),
  'accounts of a channel': (ask, times) =>
    ask('getChatAccesswayStatistic', { ...times, ...all, accessway: String(accessway.web) }),
  'channels by area and tag': (ask, times) =>
    ask('getChatAccesswayStatistic', { ...times, ...all, search: busy, accessway: '' }),
  'channels by hour': (ask, { timeend }) =>
    ask('getChatAccesswayTime', {
      ...all,
      timebegin: timeend - 30 * DAY,
      timeend,
      type: granularity.hour,
      accessway: '',
    }),
  'ways to the site': (ask, times) => ask('getWebChatStatistic', { ...times, ...all, refertype: '' }),
  'landing pages': (ask, times) => ask('getWebChatStatistic', { ...times, ...all, refertype: '3' }),
  'dialogue tags': (ask, times) => ask('getChatTagStatistic', { ...times, search: {} }),
  "agents' work": (ask, times) => ask('getOperatorWorkStatistic', { ...times, ...agents }),
  "agents' work where they took part": (ask, times) =>
    ask('getOperatorWorkStatistic', { ...times, search: {}, wltype: receptionBasis.any }),
  "agents' hours": (ask, times) => ask('getOperatoronline', { ...times, wltype: receptionBasis.first }),
  'the days of an agent': (ask, times) =>
    ask('getOperatorOnlineStatistic', { ...times, wltype: receptionBasis.first, operatorid: COLLEAGUE }),
  ratings: (ask, times) =>
    ask('getScoreStatistic', { ...times, search: {}, wltype: receptionBasis.any, type: granularity.day }),
  customers: (ask, times) => ask('getCustomerData', { ...times, search: {} }),
  'customer tags': (ask, times) => ask('getCustomerTags', times),
  'work orders': (ask, times) => ask('workorderSts', { ...times, search: {} }),
  'work orders of agents': (ask, times) => ask('oprWorkorderSts', { ...times, search: {} }),
  'left messages': (ask, times) => ask('getLeaveStatisticData', { ...times, search: {} }),
  'leads by channel': (ask, times) =>
    ask('getCluedStatistic', { ...times, ...all, refertype: '5', accessway: '' }),
  // The entries for today leave out the time range, as their operations take none.
  today: (ask) => ask('monitorOverView', {}),
  'today by the hour': (ask) => ask('monitorTrend', {}),
}

/** How long each report over sixty days of two million messages takes, and what that takes from those who are talking. */
export default async function (): Promise<Measurement[]> {
  const signIn = await busySeason()
  const store = new Store(join(seasonFolder, 'service.db'), { readonly: true })
  // The range ends with the newest session and not with the present, so data generated some time
  // ago still fills all sixty days.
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
  // Binds a report to the agent's connection and to the range; the operation and its query come
  // from the report itself.
  const read = (report: Ask) =>
    report((operation, ...query) => agent.call('hostStatistic', operation, ...query), times)
  const measurements: Measurement[] = []
  for (const [name, report] of Object.entries(reports)) {
    // The first reading isn't timed, so what is done only once, such as filling caches, stays out
    // of the figure.
    await read(report)
    // Of seven sorted times the fourth counts, so up to three slow runs don't move it beyond the
    // others.
    const value = await median(RUNS, () => timed(() => read(report)))
    measurements.push({ name: `Report on ${name}`, value, unit: 'ms', atMost: 300 })
  }
  const each = Object.values(reports)
  let turn = 0
  // Goes through the reports in turn and begins again after the last one. The counter rises before
  // the answer is there, so overlapping calls get different reports.
  const next = () => read(each[turn++ % each.length]!)
  measurements.push(...(await messagesBeside(agent, COLLEAGUE, 'look at reports', next)))

  agent.close()
  service.kill()
  // Waits for the end of the process, which frees the port and the data folder.
  await once(service, 'exit')
  return measurements
}
