import type { Store } from '@/cloud/ground/store/store'
import { counted } from './counted'
import type { Figure } from './definitions'
import { periodsOf, type Unit } from './periods'
import { asked, boundsOf, type Wanted } from './wanted'

type Figures<Name extends Figure> = Record<Name, number>

/** What is told of an account, once its conversations are counted. */
export const byAccount = {
  columns:
    "a.accessway, a.appid, coalesce(nullif(b.appname, ''), nullif(a.appname, ''), nullif(a.appid, ''), '--') AS appname",
  names: `LEFT JOIN counted_accounts a ON a.id = c.key
    LEFT JOIN channel_accounts b ON b.kind = a.accessway AND b.appid = a.appid`,
} as const

/** Of a page `g` all that advertisements led to is one. */
const PAGE = 'iif(g.page, g.page, g.id)'
const ADDRESS = {
  columns: "coalesce(n.address, '') AS address",
  names: 'LEFT JOIN counted_pages n ON n.id = c.key',
}

interface Way {
  /** On the conversations `c`, with what `join` adds to each; the account can stand in another column. */
  key: string | ((account: string) => string)
  join?: string | ((account: string) => string)
  /** On a row `c` for each `key`, with what `names` adds to it. */
  columns: string
  names?: string
}

/** By what conversations can be told apart; rows come with the columns named here. */
const groupings: Record<Grouping, Way> = {
  channel: {
    key: 'a.accessway',
    join: (account) => `LEFT JOIN counted_accounts a ON a.id = ${account}`,
    columns: "coalesce(c.key, '') AS accessway",
  },
  account: { key: (account) => account, ...byAccount },
  /** 0 directly, 1 by links, 2 by search engines. */
  way: { key: 'min(c.source, 2)', columns: "coalesce(c.key, '') AS way" },
  /** By their numbers from 2 on; the other ways are rows too. */
  engine: { key: 'c.source', columns: "coalesce(c.key, '') AS engine" },
  landing: { key: PAGE, join: 'LEFT JOIN counted_pages g ON g.id = c.landing', ...ADDRESS },
  link: { key: 'nullif(c.referrer, 0)', ...ADDRESS },
  /** Where conversations were opened; visits without one have none. */
  chatpage: { key: PAGE, join: 'LEFT JOIN counted_pages g ON g.id = c.chatpage AND c.opened', ...ADDRESS },
  label: { key: 't.tagid', join: 'JOIN counted_labels t ON t.chat = c.id', columns: 'c.key AS tagid' },
}

/** Leads whose channel or source nobody knows have '' there. */
export interface GroupKeys {
  channel: { accessway: number | '' }
  account: { accessway: number; appid: string; appname: string }
  way: { way: number | '' }
  engine: { engine: number | '' }
  landing: { address: string }
  link: { address: string }
  chatpage: { address: string }
  label: { tagid: number }
}
export type Grouping = keyof GroupKeys

/** Counts everything that is wanted together. */
export function countChats<Name extends Figure>(
  store: Store,
  figures: readonly Name[],
  wanted: Wanted,
): Figures<Name> {
  const { where, values } = asked(store, wanted)
  return store
    .statement(`SELECT ${figures.join(', ')} FROM (${counted(figures, where)})`)
    .get(values) as Figures<Name>
}

const filled = (sql: Way['key'] | undefined, account: string) =>
  typeof sql === 'function' ? sql(account) : sql

/** A row for each channel, account, page …, the one with the largest first figure first. */
export function countChatsBy<Name extends Figure, By extends Grouping>(
  store: Store,
  by: By,
  figures: readonly Name[],
  wanted: Wanted,
): (Figures<Name> & GroupKeys[By])[] {
  const { columns, names = '', ...way } = groupings[by]
  const { where, values } = asked(store, wanted)
  const rows = counted(figures, where, (on, account) => {
    const key = filled(way.key, account)!
    // Only leads count without a place in the table: otherwise it would have less of them than the trend.
    return { key, join: filled(way.join, account), ...(on !== 'leads' && { where: `${key} IS NOT NULL` }) }
  })
  return store
    .statement(
      `SELECT ${columns}, ${figures.join(', ')} FROM (${rows}) c ${names} ORDER BY ${figures[0]} DESC, 1`,
    )
    .all(values) as (Figures<Name> & GroupKeys[By])[]
}

/** One point for each hour, day or week of the period, also where nothing happened. */
export function chatTrend<Name extends Figure>(
  store: Store,
  figures: readonly Name[],
  wanted: Wanted,
  unit: Unit,
): (Figures<Name> & { time: string })[] {
  const { where, values } = asked(store, wanted)
  const point = store.statement(`SELECT ${figures.join(', ')} FROM (${counted(figures, where)})`)
  return periodsOf(wanted, unit).map(({ time, begin, end }) => ({
    time,
    ...(point.get({ ...values, ...boundsOf(begin, end) }) as Figures<Name>),
  }))
}
