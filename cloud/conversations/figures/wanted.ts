import { bareName, regionTest } from '@/contract/places/regions'
import { china__area } from '@/contract/places/areas'
import { daysNamed } from '@/cloud/ground/clock'
import type { Store } from '@/cloud/ground/store/store'
import { idAt } from '@/cloud/ground/store/timeIds'

/** What is counted. Lists that are missing or empty ask for nothing. */
export interface Wanted {
  /** In milliseconds; `end` is the first moment that no longer belongs to it. */
  begin: number
  end: number
  /** Conversations that came first to one of these agents, or whose first AI employee was one of these. */
  firstAgents?: readonly number[]
  firstRobots?: readonly number[]
  /** Channels whole, and single accounts by `appid`: one that fits is enough. */
  channels?: readonly number[]
  accounts?: readonly string[]
  labels?: readonly number[]
  /** Names of countries, provinces and cities, as area choices give them. */
  areas?: readonly string[]
  /** As stored: 0 a visit to 4 the best. */
  grades?: readonly number[]
  /** Agents and AI employees whom the visitor rated. */
  rated?: readonly number[]
  /** Texts of tags, of which the visitor chose one as they rated. */
  ratingTags?: readonly string[]
  /** Conversations in which one agent or AI employee took part, and nobody else. */
  alone?: true
  /** With or without a lead. */
  hasLead?: boolean
  isMobile?: boolean
  /** How the visitors came, by `cameBy` of `sources.ts`; all engines are one way. */
  way?: number
  /** Only what this agent took part in: for those who may not see the conversations of others. */
  reader?: number
}

const SECOND = 1_000

type Times = { timebegin: number; timeend: number } & Parameters<typeof daysNamed>[0]

/** The period of a query: the days that it names, or its moments, whose last second counts whole. */
export const periodOf = ({ timebegin, timeend, ...days }: Times) =>
  daysNamed(days) ?? { begin: timebegin, end: Math.floor(timeend / SECOND) * SECOND + SECOND }

export const listed = (name: string) => `(SELECT value FROM json_each(@${name}))`

/** Conversations `c` by what they were about, from the id `earliest` on. */
const labelled = (earliest: string) => `c.id IN (
    SELECT chat FROM counted_labels WHERE tagid IN ${listed('labels')} AND chat >= ${earliest} AND chat < @last
  )`

/** On a row `c` of `counted_chats`, for each other condition that is wanted. */
const conditions: { [Name in keyof Wanted]?: string } = {
  areas: `c.place IN ${listed('areas')}`,
  grades: `c.sessiontype IN ${listed('grades')}`,
  rated: `c.rated IN ${listed('rated')}`,
  alone: 'c.parts = 1',
  hasLead: '(c.leads > 0) = @hasLead',
  isMobile: 'c.mobile = @isMobile',
  way: 'min(c.source, 2) = @way',
  reader:
    'EXISTS (SELECT 1 FROM counted_parts o WHERE o.chat = c.id AND o.agenttype = 0 AND o.agentid = @reader)',
}

/** Tells ratings apart, not the conversations to which these are compared. */
const TAGGED = `c.score > 0 AND EXISTS (SELECT 1 FROM scores r JOIN json_each(r.tags) t
  WHERE r.sessionid = c.sessionid AND t.value IN ${listed('ratingTags')})`

const RECEIVED = `(c.firstagent IN ${listed('firstAgents')} OR c.firstrobot IN ${listed('firstRobots')})`

const accountIn = (account: string) => `${account} IN (SELECT id FROM counted_accounts
  WHERE accessway IN ${listed('channels')} OR appid IN ${listed('accounts')})`

const isAsked = (value: unknown) => (Array.isArray(value) ? value.length > 0 : value !== undefined)

export interface Asked {
  /** The conditions as SQL on a row `c` of `counted_chats`. */
  where: (rows: ChatRows) => string[]
  /** What they name. */
  values: Record<string, unknown>
}

/** Conversations that are asked for: the column of their account, and the id from which on there can be any. */
export interface ChatRows {
  account: string
  earliest: string
  /** Whether they count for their ratings. */
  rated?: boolean
}

export function asked(store: Store, wanted: Wanted): Asked {
  const { begin, end, firstAgents = [], firstRobots = [], channels = [], accounts = [], areas } = wanted
  const parts = Object.entries(conditions)
    .filter(([name]) => isAsked(wanted[name as keyof Wanted]))
    .map(([, sql]) => sql)
  if (firstAgents.length || firstRobots.length) parts.push(RECEIVED)
  const { labels, grades, rated, ratingTags } = wanted
  const lists = { firstAgents, firstRobots, channels, accounts, labels, grades, rated, ratingTags }
  return {
    where: ({ account, earliest, rated: ofRatings }) => [
      ...parts,
      ...(ofRatings && ratingTags?.length ? [TAGGED] : []),
      ...(channels.length || accounts.length ? [accountIn(account)] : []),
      ...(labels?.length ? [labelled(earliest)] : []),
    ],
    values: {
      ...Object.fromEntries(Object.entries(lists).map(([name, list]) => [name, JSON.stringify(list ?? [])])),
      areas: JSON.stringify(areas?.length ? placesIn(store, areas) : []),
      hasLead: Number(wanted.hasLead),
      isMobile: Number(wanted.isMobile),
      way: wanted.way,
      reader: wanted.reader,
      ...boundsOf(begin, end),
    },
  }
}

/** What belongs to a period, for queries that ask for several. */
export const boundsOf = (begin: number, end: number) => ({ begin, end, first: idAt(begin), last: idAt(end) })

/**
 * The places that lie in what was chosen. Who chooses a province chooses all its cities, and who chooses China all of both;
 * visitors may be known by their province or country alone.
 */
function placesIn(store: Store, areas: readonly string[]): number[] {
  const named = new Set(areas.map(bareName))
  const whole = china__area.filter(({ cities }) => cities.every((city) => named.has(bareName(city))))
  const isWhole = whole.length === china__area.length
  const isChosen = regionTest([...areas, ...(isWhole ? ['中国'] : whole.map(({ name }) => name))])
  const places = store.all(store.query.selectFrom('counted_places').selectAll())
  return places
    .filter(({ country, province, city }) => isChosen([country, province, city]))
    .map(({ id }) => id)
}
