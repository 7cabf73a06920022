import type { Store } from '../store/store'
import { countWhere, definitions, type Figure } from './definitions'
import { periodsOf, type Unit } from './periods'
import { asked, boundsOf, type Basis, type Wanted } from './wanted'

type Figures<Name extends Figure> = Record<Name, number>

/** What is told of an account, once its conversations are counted. */
export const byAccount = {
  key: 'c.account',
  columns:
    "a.accessway, a.appid, coalesce(nullif(b.appname, ''), nullif(a.appname, ''), nullif(a.appid, ''), '--') AS appname",
  names: `JOIN counted_accounts a ON a.id = c.key
    LEFT JOIN channel_accounts b ON b.kind = a.accessway AND b.appid = a.appid`,
} as const

/** Of a page `g` all that advertisements led to is one. */
const PAGE = 'iif(g.page, g.page, g.id)'
const ADDRESS = { columns: 'n.address', names: 'JOIN counted_pages n ON n.id = c.key' }

interface Way {
  /** On the conversations `c`, with what `join` adds to each. */
  key: string
  join?: string
  /** On a row `c` for each `key`, with what `names` adds to it. */
  columns: string
  names?: string
}

/** By what conversations can be told apart; rows come with the columns named here. */
const groupings: Record<Grouping, Way> = {
  channel: {
    key: 'a.accessway',
    join: 'JOIN counted_accounts a ON a.id = c.account',
    columns: 'c.key AS accessway',
  },
  account: byAccount,
  /** 0 directly, 1 by links, 2 by search engines. */
  way: { key: 'min(c.source, 2)', columns: 'c.key AS way' },
  /** By their numbers from 2 on; the other ways are rows too. */
  engine: { key: 'c.source', columns: 'c.key AS engine' },
  landing: { key: PAGE, join: 'JOIN counted_pages g ON g.id = c.landing', ...ADDRESS },
  link: { key: 'c.referrer', ...ADDRESS },
  /** Where conversations were opened; visits without one have none. */
  chatpage: { key: PAGE, join: 'JOIN counted_pages g ON g.id = c.chatpage AND c.opened', ...ADDRESS },
  label: { key: 'l.tagid', join: 'JOIN counted_labels l ON l.chat = c.id', columns: 'c.key AS tagid' },
}

export interface GroupKeys {
  channel: { accessway: number }
  account: { accessway: number; appid: string; appname: string }
  way: { way: number }
  engine: { engine: number }
  landing: { address: string }
  link: { address: string }
  chatpage: { address: string }
  label: { tagid: number }
}
export type Grouping = keyof GroupKeys

const PEOPLE = 'JOIN counted_people v ON v.id = c.person'

const columnsFor = (figures: readonly Figure[], own = (name: Figure): string => definitions[name]) =>
  figures.map((name) => `coalesce(${own(name)}, 0) AS ${name}`).join(', ')
const peopleFor = (figures: readonly Figure[]) =>
  figures.some((name) => definitions[name].includes('v.')) ? PEOPLE : ''

/** Counts everything that is wanted together. */
export function countChats<Name extends Figure>(
  store: Store,
  figures: readonly Name[],
  wanted: Wanted,
): Figures<Name> {
  const { where, values } = asked(store, wanted)
  return store
    .statement(`SELECT ${columnsFor(figures)} FROM counted_chats c ${peopleFor(figures)} WHERE ${where}`)
    .get(values) as Figures<Name>
}

/** A row for each channel, account, page …, the one with the largest first figure first. */
export function countChatsBy<Name extends Figure, By extends Grouping>(
  store: Store,
  by: By,
  figures: readonly Name[],
  wanted: Wanted,
  most = -1,
): (Figures<Name> & GroupKeys[By])[] {
  const { key, join = '', columns, names = '' } = groupings[by]
  const { where, values } = asked(store, wanted)
  return store
    .statement(
      `SELECT ${columns}, ${figures.join(', ')} FROM (
         SELECT ${key} AS key, ${columnsFor(figures)} FROM counted_chats c ${join} ${peopleFor(figures)}
         WHERE ${where} GROUP BY ${key}
       ) c ${names} ORDER BY ${figures[0]} DESC, 1 LIMIT @most`,
    )
    .all({ ...values, most }) as (Figures<Name> & GroupKeys[By])[]
}

/** One point for each hour, day or week of the period, also where nothing happened. */
export function chatTrend<Name extends Figure>(
  store: Store,
  figures: readonly Name[],
  wanted: Wanted,
  unit: Unit,
): (Figures<Name> & { time: string })[] {
  const { where, values } = asked(store, wanted)
  const point = store.statement(
    `SELECT ${columnsFor(figures)} FROM counted_chats c ${peopleFor(figures)} WHERE ${where}`,
  )
  return periodsOf(wanted, unit).map(({ time, begin, end }) => ({
    time,
    ...(point.get({ ...values, ...boundsOf(begin, end) }) as Figures<Name>),
  }))
}

const counts: Record<Basis, string> = {
  first: 'p.agentid = iif(p.agenttype, c.firstrobot, c.firstagent)',
  part: '1',
  alone: 'c.parts = 1',
}

/**
 * In an agent's row the answers, invitations and their times are the agent's own, and so is what was said where several
 * have taken part; for an AI employee "agent" means the AI employee.
 */
function ownFigure(name: Figure, basis: Basis): string {
  // Whoever answered, the visitor has an answer.
  if (name === 'missed') return definitions.missed
  return definitions[name]
    .replaceAll('c.ocount', basis === 'part' ? 'p.said' : 'iif(p.agenttype, p.said, c.ocount)')
    .replaceAll(/c\.(firstspan|responses\b|responsespan|invites)/g, 'p.$1')
}

export interface AgentFigures {
  /** 1 for an AI employee. */
  agenttype: 0 | 1
  agentid: number
  /** Conversations that they handed to somebody else, and that somebody handed to them. */
  handedOut: number
  handedIn: number
}

/** A row for each agent and AI employee for whom a conversation counts. */
export function countByAgent<Name extends Figure>(
  store: Store,
  figures: readonly Name[],
  wanted: Wanted,
): (Figures<Name> & AgentFigures)[] {
  const { basis = 'first', agents = [], robots = [] } = wanted
  const { where, values } = asked(store, { ...wanted, agents: [], robots: [] })
  const theirs =
    agents.length || robots.length
      ? 'AND p.agentid IN (SELECT value FROM json_each(iif(p.agenttype, @robots, @agents)))'
      : ''
  return store
    .statement(
      `SELECT p.agenttype, p.agentid,
         ${countWhere('p.handedout > 0')} AS handedOut, ${countWhere('p.handedin > 0')} AS handedIn,
         ${columnsFor(figures, (name) => ownFigure(name, basis))}
       FROM counted_chats c JOIN counted_parts p ON p.chat = c.id ${peopleFor(figures)}
       WHERE ${where} AND ${counts[basis]} ${theirs} GROUP BY p.agentid ORDER BY p.agenttype, p.agentid`,
    )
    .all({ ...values, agents: JSON.stringify(agents), robots: JSON.stringify(robots) }) as (Figures<Name> &
    AgentFigures)[]
}
