import { sessionType } from './grade'

/** Skips the others, which is faster than adding a 0 for each. */
export const countWhere = (is: string) => `count(*) FILTER (WHERE ${is})`
const countPeople = (is: string) => `count(DISTINCT iif(${is}, c.person, NULL))`

/** What people who had a conversation in a period are to it, on `v`; `people.ts` counts them. */
export const kinds = {
  /** In their first conversation, and no customer by the end of the period, or one by then. */
  newVisitors: 'v.firstchat >= @begin AND coalesce(v.customersince >= @end, 1)',
  newCustomers: 'v.firstchat >= @begin AND v.customersince < @end',
  /** Had one before the period, and are no customer by its end, or were one before it began. */
  oldVisitors: 'v.firstchat < @begin AND coalesce(v.customersince >= @end, 1)',
  oldCustomers: 'v.firstchat < @begin AND v.customersince < @begin',
} as const

/** Columns that a figure takes from the whole conversation, or from the part that somebody had in it. */
export interface Answering {
  /** Messages of agents. */
  said: string
  /** Messages of whoever answers the visitor, and of everybody who has. */
  answers: string
  allAnswers: string
  /** How long the visitor waited for the first answer, and for all of them. */
  firstspan: string
  responses: string
  responsespan: string
  invites: string
}

/** Once an AI employee has handed a visitor over, `rcount` is 0 and what it answered before stays in its own part alone. */
const sinceHandover = (whole: string, part: string) => `${whole} - iif(c.firstrobot AND c.rcount = 0, (
  SELECT coalesce(sum(r.${part}), 0) FROM counted_parts r WHERE r.chat = c.id AND r.agenttype = 1), 0)`

export const byAnybody: Answering = {
  said: 'c.ocount',
  answers: 'c.ocount + c.rcount',
  allAnswers: 'c.ocount + c.rcount',
  firstspan: 'c.firstspan',
  responses: sinceHandover('c.responses', 'responses'),
  responsespan: sinceHandover('c.responsespan', 'waitspan'),
  invites: 'c.invites',
}

/**
 * What each figure counts: one definition for the monitoring board and all reports, as SQL over the rows `c` of
 * `counted.ts`, with `v`, the row of `counted_people`, where somebody's past matters. What agents did themselves comes
 * as columns.
 */
export const definitions = {
  /** In the period in which the visitor came. */
  visits: {
    /** People, and how often they came. */
    visitors: () => 'count(DISTINCT c.person)',
    visits: () => 'sum(c.isvisit)',
    pageViews: () => 'sum(c.views)',
    /** Over, and the visitor has only looked. */
    bounces: () => `sum(c.isvisit AND c.sessiontype IS ${sessionType.visit})`,
    /** People whose first visit of all this was, whether they said something or not. */
    newcomers: () => countPeople('c.since >= @begin'),
  },

  /** In the period in which the conversation began, with all that came of it later. */
  chats: {
    /** Also those without a word. */
    chats: () => 'count(*)',
    /** The history has graded them. */
    ended: () => countWhere('c.sessiontype IS NOT NULL'),
    /** The visitor has written, and somebody has answered: an agent, or an AI employee alone. */
    valid: ({ answers }: Answering) => countWhere(`c.vcount > 0 AND ${answers} > 0`),
    /** Over, and neither an agent nor an AI employee has answered what the visitor wrote. */
    missed: ({ allAnswers }: Answering) =>
      countWhere(`c.sessiontype IS NOT NULL AND c.vcount > 0 AND ${allAnswers} = 0`),
    /** The first answer took longer than a minute, or at most half of one. */
    delayed: ({ firstspan }: Answering) => countWhere(`${firstspan} > 60000`),
    swift: ({ firstspan }: Answering) => countWhere(`${firstspan} <= 30000`),
    visitorMessages: () => 'sum(c.vcount)',
    agentMessages: ({ said }: Answering) => `sum(${said})`,

    /** In seconds, of all conversations that are over together, and how many of them have lasted. */
    chatTime: () => 'sum(c.chaspan)',
    timedChats: () => countWhere('c.chaspan > 0'),
    /** In whole seconds, of those that had an answer, and of all answers. */
    averageFirstResponse: ({ firstspan }: Answering) =>
      `CAST(round(coalesce(avg(${firstspan}), 0) / 1000) AS INTEGER)`,
    averageResponse: ({ responsespan, responses }: Answering) =>
      `CAST(round(coalesce(sum(${responsespan}) * 1.0 / sum(${responses}), 0) / 1000) AS INTEGER)`,
    answeredChats: ({ firstspan }: Answering) => `count(${firstspan})`,
    answers: ({ responses }: Answering) => `sum(${responses})`,

    /** Invitations to a rating that agents sent by hand. */
    invitations: ({ invites }: Answering) => `sum(${invites})`,

    /** Leads that came of the conversations, whenever that was. */
    chatLeads: () => 'sum(c.leads)',
    leadChats: () => countWhere('c.leads > 0'),

    gradedBest: () => countWhere(`c.sessiontype IS ${sessionType.best}`),
    gradedGood: () => countWhere(`c.sessiontype IS ${sessionType.good}`),
    gradedGeneral: () => countWhere(`c.sessiontype IS ${sessionType.general}`),
    gradedInvalid: () => countWhere(`c.sessiontype IS ${sessionType.miss}`),

    newVisitors: () => countPeople(kinds.newVisitors),
  },

  /** With their conversation; they belong to whoever was rated. */
  ratings: {
    ratings: () => countWhere('c.score > 0'),
    satisfied: () => countWhere('c.score = 1'),
    dissatisfied: () => countWhere('c.score = 2'),
  },

  /** In the period in which they arose, whatever came before. */
  leads: {
    leads: () => 'count(*)',
    leadVisitors: () => 'count(DISTINCT l.visitorid)',
  },

  /** Conversations that somebody handed to somebody else, and that somebody got from them. */
  handovers: {
    handedOut: () => countWhere('p.handedout > 0'),
    handedIn: () => countWhere('p.handedin > 0'),
  },
} as const

type Definitions = typeof definitions
export type Occasion = keyof Definitions
/** Of conversations, visits and leads; handovers are those of agents alone. */
export type Figure = { [On in Exclude<Occasion, 'handovers'>]: keyof Definitions[On] }[Exclude<
  Occasion,
  'handovers'
>]
export type AgentFigure = { [On in 'chats' | 'ratings' | 'handovers']: keyof Definitions[On] }[
  'chats' | 'ratings' | 'handovers']

/** Figures that look people up. */
export const ofPeople: readonly string[] = ['newVisitors'] satisfies Figure[]
