import { byAnybody, definitions, ofPeople, type Answering, type Occasion } from './definitions'
import type { Asked, ChatRows } from './wanted'

/** What the figures of an occasion count in a period. `c` is the conversation or visit. */
interface Rows extends Partial<ChatRows> {
  from: string
  where: string
}

/** Most conversations begin within these ten minutes of their visit; the others are found by `counted_late_chats`. */
const SOON = 600_000
const isLate = `began >= id / 1000 + ${SOON}`

/** The first visit of a conversation that began in the period: the page can have been open since the day before. */
const BEFORE = `@first - ${SOON * 1_000}`
const EARLIEST = `coalesce(min(${BEFORE}, (
    SELECT min(id) FROM counted_chats WHERE ${isLate} AND began >= @begin AND began < @end
  )), ${BEFORE})`
const BEGUN = `c.id >= ${EARLIEST} AND c.id < @last AND c.began >= @begin AND c.began < @end`

/** The conversations `c` that began in the period and are asked for. */
export const chatsIn = (asked: Asked['where'], rated = false): string =>
  [...asked({ account: 'c.account', earliest: EARLIEST, rated }), BEGUN].join(' AND ')

/** Of a customer who never had a conversation only the account is known. */
const ACCOUNT_OF_LEAD = `coalesce(c.account, (SELECT a.id FROM visitors v
  JOIN counted_accounts a ON a.accessway = v.accessway AND a.appid = v.appid WHERE v.visitorid = l.visitorid))`

const occasions: Record<Occasion, Rows> = {
  visits: { from: 'counted_chats c', where: 'c.id >= @first AND c.id < @last' },
  chats: { from: 'counted_chats c', where: BEGUN },
  ratings: { from: 'counted_chats c', where: BEGUN, rated: true },
  leads: {
    from: 'new_leads l LEFT JOIN counted_chats c ON c.sessionid = l.sessionid',
    where: 'l.time >= @begin AND l.time < @end',
    account: ACCOUNT_OF_LEAD,
    earliest: '0',
  },
  handovers: {
    from: 'counted_parts p JOIN counted_chats c ON c.id = p.chat',
    where: `${BEGUN} AND p.handedout + p.handedin > 0`,
  },
}

/** By what the rows of an occasion are told apart. */
export interface Group {
  key: string
  join?: string
  where?: string
  answering?: Answering
}

const sqlOf = (on: Occasion, name: string, answering: Answering) =>
  (definitions[on] as Record<string, (answering: Answering) => string>)[name]!(answering)

/**
 * Counts figures of any occasions together: a row for each `key`, or with no `groupOf` a single one. Each occasion is read
 * by itself, since the same conversation can belong to one period by its visit and to another by its begin.
 */
export function counted(
  figures: readonly string[],
  asked: Asked['where'],
  groupOf?: (on: Occasion, account: string) => Group,
): string {
  // What is read from the same rows is counted together.
  const selects = new Map<string, Record<string, string>>()
  for (const on of Object.keys(occasions) as Occasion[]) {
    const own = figures.filter((name) => name in definitions[on])
    if (!own.length) continue
    const { from, where, account = 'c.account', earliest = EARLIEST, rated } = occasions[on]
    const { key, join = '', where: more, answering = byAnybody } = groupOf?.(on, account) ?? { key: 'NULL' }
    const people = own.some((name) => ofPeople.includes(name))
      ? 'JOIN counted_people v ON v.id = c.person'
      : ''
    // The times last: they stand at the end of each row, which takes longest to read.
    const conditions = [...asked({ account, earliest, rated }), where, more].filter(Boolean).join(' AND ')
    const rows = `FROM ${from} ${join} ${people} WHERE ${conditions} ${groupOf ? `GROUP BY ${key}` : ''}`
    const columns = Object.fromEntries(own.map((name) => [name, sqlOf(on, name, answering)]))
    selects.set(rows, { key, ...selects.get(rows), ...columns })
  }
  const parts = [...selects].map(([rows, columns]) => {
    const listed = ['key', ...figures].map((name) => `${columns[name] ?? 'NULL'} AS ${name}`)
    return `SELECT ${listed.join(', ')} ${rows}`
  })
  const sums = figures.map((name) => `coalesce(sum(${name}), 0) AS ${name}`)
  return `SELECT key, ${sums.join(', ')} FROM (${parts.join(' UNION ALL ')}) ${groupOf ? 'GROUP BY key' : ''}`
}
