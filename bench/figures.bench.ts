import { join } from 'node:path'
import { accessway } from '@/contract/enums'
import { chatTrend, countByAgent, countChats, countChatsBy } from '@/cloud/figures/chats'
import type { Figure } from '@/cloud/figures/definitions'
import { peopleByAccount, peopleTrend } from '@/cloud/figures/people'
import type { Wanted } from '@/cloud/figures/wanted'
import { Store } from '@/cloud/store/store'
import { busySeason, seasonFolder } from './busyYear'
import { median, timed, type Measurement } from './measure'

const RUNS = 7
const DAY = 86_400_000

const talk: Figure[] = ['chats', 'valid', 'missed', 'visitorMessages', 'agentMessages', 'chatTime']
const rating: Figure[] = ['chats', 'valid', 'invitations', 'ratings', 'satisfied', 'dissatisfied']
const web: Figure[] = [
  'visitors',
  'newVisitors',
  'visits',
  'pageViews',
  ...talk,
  ...rating.slice(2),
  'silent',
]
const work: Figure[] = [
  ...talk,
  'delayed',
  'firstResponseTime',
  'responseTime',
  'swift',
  'gradedBest',
  'leads',
  'leadChats',
]
const lead: Figure[] = ['visitors', 'chats', 'leadVisitors', 'valid', 'leads']

/** What each report and the monitoring board ask for, over sixty days of a company with two million messages. */
const asked: Record<string, (store: Store, wanted: Wanted) => unknown> = {
  'by channel': (store, wanted) => countChatsBy(store, 'channel', talk, wanted),
  'by account': (store, wanted) => countChatsBy(store, 'account', talk, wanted),
  'messages by day': (store, wanted) => chatTrend(store, ['chats', 'visitorMessages'], wanted, 'day'),
  'by way of coming': (store, wanted) =>
    countChatsBy(store, 'way', web, { ...wanted, channels: [accessway.web] }),
  'by landing page': (store, wanted) =>
    countChatsBy(store, 'landing', web, { ...wanted, channels: [accessway.web] }),
  'visitors by day': (store, wanted) =>
    chatTrend(store, ['visitors', 'chats', 'pageViews', 'visits'], wanted, 'day'),
  'by tag': (store, wanted) => countChatsBy(store, 'label', talk, wanted),
  'by agent': (store, wanted) => countByAgent(store, work, wanted),
  'by agent who took part': (store, wanted) => countByAgent(store, work, { ...wanted, basis: 'part' }),
  'ratings by agent': (store, wanted) => countByAgent(store, rating, wanted),
  'people by account': (store, wanted) => peopleByAccount(store, wanted),
  'people by day': (store, wanted) => peopleTrend(store, wanted, 'day'),
  'leads by channel': (store, wanted) => countChatsBy(store, 'channel', lead, wanted),
  'of one agent': (store, wanted) => countChats(store, work, { ...wanted, agents: [200_005], basis: 'part' }),
  'with a tag from a city': (store, wanted) =>
    countChatsBy(store, 'channel', talk, { ...wanted, labels: [3], areas: ['深圳市'] }),
  'of today': (store, { end }) =>
    countChats(store, [...web, 'averageFirstResponse', 'averageResponse'], { begin: end - DAY, end }),
}

export default async function (): Promise<Measurement[]> {
  await busySeason()
  const store = new Store(join(seasonFolder, 'service.db'), { readonly: true })
  const { last } = store.statement('SELECT max(createtime) AS last FROM sessions').get() as { last: number }
  const wanted = { begin: last - 60 * DAY, end: last + 1 }
  const measurements: Measurement[] = []
  for (const [name, count] of Object.entries(asked)) {
    const value = await median(RUNS, () => timed(() => count(store, wanted)))
    measurements.push({ name: `Figures ${name}`, value, unit: 'ms', atMost: 300 })
  }
  store.close()
  return measurements
}
