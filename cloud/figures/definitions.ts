import { sessionType } from '../history/grade'

/** What people who had a conversation in a period are to it, on `v`; `people.ts` counts them. */
export const kinds = {
  /** In their first conversation, and no customer by the end of the period, or one by then. */
  newVisitors: 'v.firstchat >= @first AND coalesce(v.customersince >= @end, 1)',
  newCustomers: 'v.firstchat >= @first AND v.customersince < @end',
  /** Had one before the period, and are no customer by its end, or were one before it began. */
  oldVisitors: 'v.firstchat < @first AND coalesce(v.customersince >= @end, 1)',
  oldCustomers: 'v.firstchat < @first AND v.customersince < @begin',
} as const

/** Skips the others, which is faster than adding a 0 for each. */
export const countWhere = (is: string) => `count(*) FILTER (WHERE ${is})`

/**
 * What each figure counts: one definition for the monitoring board and all reports, as SQL over rows `c` of
 * `counted_chats`, with `v`, the row of `counted_people`, where somebody's past matters. A conversation belongs to the
 * period in which its visit began, with all that came of it later.
 */
export const definitions = {
  /** People, and how often they came. */
  visitors: 'count(DISTINCT c.person)',
  visits: 'sum(c.isvisit)',
  pageViews: 'sum(c.views)',
  /** People whose first visit of all this was, whether they said something or not. */
  newcomers: 'count(DISTINCT iif(v.firstvisit >= @first, c.person, NULL))',

  /** Conversations that were opened, be it without a word. */
  chats: 'sum(c.opened)',
  /** The history has graded them. */
  ended: countWhere('c.opened AND c.sessiontype IS NOT NULL'),
  /** The visitor and an agent have both written. */
  valid: countWhere('c.opened AND c.vcount > 0 AND c.ocount > 0'),
  /** The visitor has written, and neither an agent nor an AI employee answered. */
  missed: countWhere('c.opened AND c.vcount > 0 AND c.ocount = 0 AND c.rcount = 0'),
  /** The first answer took longer than a minute, or at most half of one. */
  delayed: countWhere('c.opened AND c.firstspan > 60000'),
  swift: countWhere('c.opened AND c.firstspan <= 30000'),
  /** Opened and left without a word. */
  silent: countWhere('c.opened AND c.vcount = 0'),
  visitorMessages: 'sum(c.opened * c.vcount)',
  agentMessages: 'sum(c.opened * c.ocount)',

  /** In seconds: all conversations together, all first answers, and the mean answer of each conversation added up. */
  chatTime: 'sum(c.chaspan)',
  firstResponseTime: 'CAST(round(total(c.firstspan) / 1000) AS INTEGER)',
  responseTime: 'CAST(round(total(c.responsespan * 1.0 / c.responses) / 1000) AS INTEGER)',
  /** In whole seconds, of those that had an answer, and of all answers. */
  averageFirstResponse: 'CAST(round(coalesce(avg(c.firstspan), 0) / 1000) AS INTEGER)',
  averageResponse: 'CAST(round(coalesce(sum(c.responsespan) * 1.0 / sum(c.responses), 0) / 1000) AS INTEGER)',

  /** Invitations that agents sent by hand; ratings that visitors gave. */
  invitations: 'sum(c.invites)',
  ratings: countWhere('c.score > 0'),
  satisfied: countWhere('c.score = 1'),
  dissatisfied: countWhere('c.score = 2'),

  leads: 'sum(c.leads)',
  leadChats: countWhere('c.opened AND c.leads > 0'),
  leadVisitors: 'count(DISTINCT iif(c.leads > 0, c.person, NULL))',

  gradedBest: countWhere(`c.sessiontype IS ${sessionType.best}`),
  gradedGood: countWhere(`c.sessiontype IS ${sessionType.good}`),
  gradedGeneral: countWhere(`c.sessiontype IS ${sessionType.general}`),
  gradedInvalid: countWhere(`c.sessiontype IS ${sessionType.miss}`),

  newVisitors: `count(DISTINCT iif(c.opened AND ${kinds.newVisitors}, c.person, NULL))`,
} as const

export type Figure = keyof typeof definitions
