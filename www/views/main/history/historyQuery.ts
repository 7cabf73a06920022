/*
 * Translates the filter form into the search that the server gets. Each call reads the form
 * afresh, and a caller may pass another form than the panel's. Small helpers turn empty controls
 * into the values that stand for no condition: -1, 0, an empty list or a missing key.
 */
import type { HistoryQuery } from '@/contract/history'
import { ROBOTS } from '@/www/shared/choosing/targets'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'
import { filterForm, type AgentPick, type AreaPick, type FilterForm } from './filterForm'

const none = -1
/**
 * Splitting an empty text gives one empty entry, which the filter removes.
 */
const listOf = (ids: string) => ids.split(',').filter(Boolean)
/**
 * The text "0" is not empty and passes through as it is.
 */
const orZero = (text: string) => text || 0

function firstAgent({ gid, oid }: AgentPick) {
  // An AI pick without an `oid` means all of them and is sent as 0, since -1 would mean no
  // condition.
  if (gid === ROBOTS) return { firstchatoid: none, firstchatgid: none, firstchatrid: oid || 0 }
  return { firstchatoid: oid || none, firstchatgid: gid || none, firstchatrid: none }
}

/**
 * Just one of the two keys is present, depending on the group.
 */
const anyAgent = ({ gid, oid }: AgentPick) =>
  gid === ROBOTS ? { chatrobotids: oid } : { chatoperatorids: oid }

/**
 * Full-width commas part the names and plain ones the three levels: 广东省 with 杭州市 gives ",广东,杭州",
 * an empty area ",,".
 */
const areaText = ({ country, province, city }: AreaPick) =>
  [country.join('，'), province.join('，').replaceAll('省', ''), city.join('，').replaceAll('市', '')].join(
    ',',
  )

/** Local days, from the first second to the last. */
function period(days: string) {
  // Without days both limits are left out, so the search is not bound to a time.
  if (!days) return {}
  const [first, last] = days.split(' ~ ')
  return {
    timebegin: new Date(`${first}T00:00:00`).getTime(),
    timeend: new Date(`${last}T23:59:59`).getTime(),
  }
}

/** What the filter panel asks for at this moment. */
export function historyQuery(form: FilterForm = filterForm): HistoryQuery {
  const { stayspantype: stay, responsetime: response, vtype, otype } = form
  return {
    visitorid: form.visitorid,
    visitorname: form.nickname,
    ...period(form.createtime),
    clued: form.clued || none,
    ...firstAgent(form.firstchatoid),
    area: areaText(form.area),
    ...anyAgent(form.chatoperatorids),
    accessway: form.accessway.accessway,
    appid: form.accessway.appid,
    chatdevice: Number(form.chatdevice) || 0,
    score: listOf(form.score),
    sessiontype: listOf(form.sessiontype),
    stayspan_type: stay.type || 1,
    startstayspan: orZero(stay.start),
    endstayspan: orZero(stay.end),
    responsetime_type: response.type || 1,
    startresponsetime: orZero(response.start),
    endresponsetime: orZero(response.end),
    refertype: listOf(form.refertype),
    pagerefer: form.pagerefer.trim(),
    pageurl: form.pageurl.trim(),
    chatpage: form.chatpage.trim(),
    searchkey: form.searchkey.value,
    searchkeymodel: form.searchkey.type || 1,
    ip: form.ip.trim(),
    chatcontent: form.chatcontent.trim(),
    tagids: form.tagids,
    stagids: form.stagids,
    ssum: form.ssum,
    v_type: orZero(vtype.type),
    v_start_count: orZero(vtype.start),
    v_end_count: orZero(vtype.end),
    o_type: orZero(otype.type),
    o_start_count: orZero(otype.start),
    o_end_count: orZero(otype.end),
    operatorid: Number(getCurrentOperatorId() ?? 0),
  }
}
