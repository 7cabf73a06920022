/*
 * Turns the figures counted for agents into the rows of the workload report. The query becomes a
 * `wanted` for `countAgents`, which is asked for the names in `FIGURES`, and `workloadOf` renames
 * what comes back. `workloadReport` adds the bound accounts to these rows.
 */
import type { ServiceReport } from '@/contract/reports/query'
import type { WorkloadReport, WorkloadRow } from '@/contract/reports/workload'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import type { AgentsWanted } from '@/cloud/conversations/figures/byAgent'
import type { Store } from '@/cloud/ground/store/store'
import { countAgents, wantedOfAgents } from './agents'

/**
 * `as const` keeps the names as literals instead of plain strings. A figure that a row below reads
 * has to be asked for here; `operatorid` and `groupid` come with the rows unasked.
 */
const FIGURES = [
  'chats',
  'valid',
  'missed',
  'delayed',
  'swift',
  'visitorMessages',
  'agentMessages',
  'chatTime',
  'timedChats',
  'averageFirstResponse',
  'answeredChats',
  'averageResponse',
  'answers',
  'gradedBest',
  'gradedGood',
  'gradedGeneral',
  'gradedInvalid',
  'chatLeads',
  'leadChats',
  'handedOut',
  'handedIn',
] as const

/**
 * Totals of time are won back from averages: a first response of 12 on average over 5 answered
 * chats gives a `responsetime` of 60. Total, count and average all go out.
 */
export const workloadOf = (store: Store, wanted: AgentsWanted): WorkloadRow[] =>
  countAgents(store, FIGURES, wanted).map((row) => ({
    operatorid: row.operatorid,
    groupid: row.groupid,
    chatnum: row.chats,
    validchatcount: row.valid,
    omissionchatcount: row.missed,
    delaycount: row.delayed,
    msgcount: row.visitorMessages + row.agentMessages,
    vcount: row.visitorMessages,
    ocount: row.agentMessages,
    inset: row.handedOut,
    outset: row.handedIn,
    chaspan: row.chatTime,
    timedchatnum: row.timedChats,
    responsetime: row.averageFirstResponse * row.answeredChats,
    answeredchatnum: row.answeredChats,
    avgresponsetime: row.averageFirstResponse,
    avgtime: row.averageResponse * row.answers,
    answernum: row.answers,
    avgavgtime: row.averageResponse,
    thirtyrspnum: row.swift,
    nicenum: row.gradedBest,
    goodnum: row.gradedGood,
    normalnum: row.gradedGeneral,
    unvalidchatnum: row.gradedInvalid,
    clued: row.chatLeads,
    cluedchatnum: row.leadChats,
  }))

/** What each agent and AI employee had to do with conversations. */
export const workloadReport = (store: Store, query: ServiceReport): WorkloadReport => ({
  list: workloadOf(store, wantedOfAgents(query)),
  thirds: boundAccounts(store),
})
