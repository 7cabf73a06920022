/*
 * Times searches of the conversation history in two ways: over HTTP against a forked service, and
 * by calling the search directly in this process. Each case pairs a search with handwritten SQL,
 * and both must find the same total and the same ids before anything is timed. The direct search
 * is then reported as a multiple of the handwritten queries. At the end the same agent connection
 * goes to a measurement of messages sent beside repeated searches, so it closes only after that.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { join, resolve } from 'node:path'
import { accessway } from '@/contract/enums'
import { historyQuery } from '@/contract/history'
import { findPage, sessionsOf } from '@/cloud/insights/history/search'
import { searchFor } from '@/cloud/testing/searchHistory'
import { Store } from '@/cloud/ground/store/store'
import { AgentLine } from '@/test/support/agentLine'
import { messagesBeside } from './besideWork'
import { busyYear, folder } from './busyYear'
import { median, timed, type Measurement } from './measure'

const RUNS = 15
const PORT = 39_417
const DAY = 86_400_000

interface Case {
  name: string
  search: Parameters<typeof searchFor>[0]
  /** The same rows by hand: the shortest way that the indexes allow, to their ids and their number. */
  ids: string
  total: string
  /**
   * Bound to both statements alike, so `ids` and `total` need the same placeholders in the same
   * order.
   */
  values: unknown[]
}

const AGENT = 200_005
const everything = { id: 0, seesAll: true, seesRobots: true }
const now = Date.now()
/**
 * The ids in the index are compared with microseconds, hence the factor of 1,000. The upper bound
 * is exclusive and one millisecond later, so that all of the last millisecond counts: with `now`
 * at 5, an id of 5,999 is still below 6,000.
 */
const [from, to] = [(now - 90 * DAY) * 1_000, (now + 1) * 1_000]
const byAgent = 'FROM history_marks WHERE mark = ? AND id >= ? AND id < ?'
const byTag = 'FROM history_marks m JOIN history h ON h.id = m.id WHERE m.mark = ? AND h.accessway = ?'
const byWord = 'FROM history_search WHERE history_search MATCH ?'

const cases: Case[] = [
  {
    name: 'unfiltered',
    search: {},
    ids: 'SELECT id FROM history ORDER BY id DESC LIMIT 20',
    total: 'SELECT count(*) AS total FROM history',
    values: [],
  },
  {
    name: 'by date and agent',
    search: { timebegin: now - 90 * DAY, timeend: now, chatoperatorids: String(AGENT) },
    ids: `SELECT id ${byAgent} ORDER BY id DESC LIMIT 20`,
    total: `SELECT count(*) AS total ${byAgent}`,
    values: [`agent ${AGENT}`, from, to],
  },
  {
    name: 'by channel and tag',
    search: { accessway: accessway.whatsapp, stagids: '3' },
    ids: `SELECT m.id ${byTag} ORDER BY m.id DESC LIMIT 20`,
    total: `SELECT count(*) AS total ${byTag}`,
    values: ['label 3', accessway.whatsapp],
  },
  {
    name: 'by a word in the messages',
    search: { chatcontent: '有现货' },
    ids: `SELECT rowid AS id ${byWord} ORDER BY rowid DESC LIMIT 20`,
    total: `SELECT count(*) AS total ${byWord}`,
    values: ['chatcontent : "有现货"'],
  },
]

/** What looking through a busy year takes, and what it takes from those who are talking meanwhile. */
export default async function (): Promise<Measurement[]> {
  const signIn = await busyYear()
  const store = new Store(join(folder, 'service.db'), { readonly: true })
  const service = fork(resolve(import.meta.dirname, '../dist/cloud.js'), [folder, String(PORT), '--empty'])
  // Signing in waits for the child's first message, since a fork returns before the program in it
  // has started.
  await once(service, 'message')
  const agent = await AgentLine.signIn(`http://127.0.0.1:${PORT}/`, signIn)
  const ask = ({ search }: Case) =>
    agent.call('hostHistory', 'getsessionlist', { search: searchFor(search), page: 1, size: 20 })

  const measurements: Measurement[] = []
  for (const one of cases) {
    const { list } = await ask(one)
    const { rows, total } = bare(store, one)
    // An empty result fails as well, so a case that matches nothing can't pass as a fast one. Ids
    // are compared place by place, which also catches a different order.
    if (!total || list.Item1 !== total || list.Item2.some(({ id }, place) => id !== rows[place]!.id))
      throw new Error(`The bare query ${one.name} finds something else`)
    const page = await median(RUNS, () => timed(() => ask(one)))
    measurements.push({ name: `History ${one.name}, ${total} found`, value: page, unit: 'ms', atMost: 300 })
    // Side by side in this process: the way to the service and back is the same for any query.
    const request = {
      search: historyQuery.parse(searchFor(one.search)),
      reader: everything,
      readsAll: true,
      page: 1,
      size: 20,
    }
    // The request was parsed once outside the timing, so this holds the search alone. With 6 ms
    // here and 4 ms for the bare queries the figure is 1.5.
    const search = await median(RUNS, () => timed(async () => findPage(store, request)))
    const query = await median(RUNS, () => timed(async () => bare(store, one)))
    const name = `  its search to the bare query of ${query.toFixed(1)} ms`
    measurements.push({ name, value: search / query, unit: 'times', atMost: 2 })
  }
  // Takes the last case, the word search; a case added after it would take its place here.
  measurements.push(...(await messagesBeside(agent, AGENT, 'search', () => ask(cases.at(-1)!))))

  store.close()
  agent.close()
  service.kill()
  // Returns only once the process is gone and its port is free again.
  await once(service, 'exit')
  return measurements
}

/**
 * Finds the page and the number with the case's own SQL, then turns the ids into sessions, so the
 * bare time includes loading the rows.
 */
function bare(store: Store, { ids, total, values }: Case) {
  const found = store.statement(ids).all(...values) as { id: number }[]
  const counted = store.statement(total).get(...values) as { total: number }
  const rows = sessionsOf(
    store,
    found.map(({ id }) => id),
    { id: 0, seesAll: true },
  )
  return { rows, total: counted.total }
}
