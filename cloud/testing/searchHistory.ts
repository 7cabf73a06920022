/*
 * Lets a test search the history by naming only the filters it cares about. `searchFor` lays them
 * over the panel's untouched values, and `find` sends the result as the given agent, asking for
 * page 1 of 20 unless told otherwise.
 */
import type { HistoryQuery } from '@/contract/history'
import type { TestAgent } from './startDesk'

/** What the untouched filter panel sends. */
const nothing: HistoryQuery = {
  visitorid: '',
  visitorname: '',
  clued: -1,
  firstchatoid: -1,
  firstchatgid: -1,
  firstchatrid: -1,
  area: ',,',
  chatoperatorids: '',
  accessway: '-1',
  appid: '',
  chatdevice: 0,
  score: [],
  sessiontype: [],
  stayspan_type: 1,
  startstayspan: 0,
  endstayspan: 0,
  responsetime_type: 1,
  startresponsetime: 0,
  endresponsetime: 0,
  refertype: [],
  pagerefer: '',
  pageurl: '',
  chatpage: '',
  searchkey: '',
  searchkeymodel: 0,
  ip: '',
  chatcontent: '',
  tagids: '',
  stagids: '',
  ssum: '',
  v_type: 0,
  v_start_count: 0,
  v_end_count: 0,
  o_type: 0,
  o_start_count: 0,
  o_end_count: 0,
  operatorid: 1,
}

/**
 * Given fields win, even one set to `undefined`; `nothing` itself stays unchanged between
 * searches.
 */
export const searchFor = (search: Partial<HistoryQuery>) => ({ ...nothing, ...search }) as never

/** The first page of what an agent finds. */
export const find = (agent: TestAgent, search: Partial<HistoryQuery> = {}, page = 1, size = 20) =>
  agent.call('hostHistory', 'getsessionlist', { search: searchFor(search), page, size })
