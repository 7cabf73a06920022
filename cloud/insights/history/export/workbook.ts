/*
 * Decides what an export tells of a conversation: a list of columns, each with a title, a width
 * and a function that takes the value from a session. The workbook makes its rows from that list,
 * and the page writer makes its facts from it, so a column added here shows up in both. Texts and
 * names are bound when the list is built, after which a column needs nothing but the session.
 */
import type { HistorySession } from '@/contract/history'
import { readableName } from '@/contract/unnamed'
import { timeCell, type Cell, type Sheet } from '@/programs/writeWorkbook'
import type { LeadItem } from '../leads'
import type { Names } from './names'
import type { TextOf } from '@/cloud/language/languages/exportTexts'

interface Column {
  title: string
  width: number
  value: (session: HistorySession) => Cell
}

/**
 * The remark goes before the nickname. If nothing readable comes of either, the word for unknown
 * stands in, so that headings and links have a text.
 */
export const nameOf = ({ remark, nickname }: HistorySession, text: TextOf): string =>
  readableName(remark || nickname, text) || text('unknown')

/**
 * These lists are divided by '|', unlike those of tags, which have commas. Empty parts are
 * dropped: '|3|8|' gives 3 and 8, and '' gives no ids at all.
 */
const idsOf = (ids: string) => ids.split('|').filter(Boolean)
/**
 * The number in a text's key is not the stored code: 1 leads to sessiontype_5 and 4 to
 * sessiontype_2. The key therefore can't be put together from the code.
 */
const types = {
  0: 'sessiontype_1',
  1: 'sessiontype_5',
  2: 'sessiontype_4',
  3: 'sessiontype_3',
  4: 'sessiontype_2',
} as const
const scores = { 1: 'evaluate_1', 2: 'evaluate_2', 3: 'evaluate_3' } as const

/** What the list shows of a conversation, a column for each value. Lengths are in seconds, to reckon with. */
export function columnsFor(text: TextOf, names: Names): Column[] {
  // The cell holds a bare number, so the unit has to stand in the title.
  const inSeconds = (title: string) => `${title} (${text('time_second')})`
  // An empty clueinfo is read as an empty list, since JSON.parse throws on ''. Each lead takes a
  // line of its own, such as 'Phone: 13800138000', and one without a title gets that of its field.
  const leadText = (clueinfo: string) =>
    (JSON.parse(clueinfo || '[]') as LeadItem[])
      .map(({ name, title, value }) => `${title || names.field(name)}${text('colon')} ${value}`)
      .join('\n')
  const column = (title: string, width: number, value: Column['value']): Column => ({ title, width, value })
  // The order here is the order in the sheet and on the page. Functions of names are passed on
  // bare, which works because they don't use `this`; names.agent and names.robot also ignore the
  // index that map hands them.
  return [
    column(text('lbl_name'), 18, (session) => nameOf(session, text)),
    column(text('lbl_visitorid'), 34, ({ visitorid }) => visitorid),
    column(text('channel'), 14, names.channel),
    column(text('string55'), 20, names.source),
    column(text('lbl_area'), 18, names.place),
    column(text('lbl_ip'), 16, ({ ip }) => ip),
    column(text('session_starttime'), 20, ({ createtime }) => timeCell(createtime)),
    column(text('session_endtime'), 20, ({ leavetime }) => timeCell(leavetime)),
    column(inSeconds(text('lbl_staytime')), 14, ({ stayspan }) => stayspan),
    column(text('chat_starttime'), 20, ({ chatstarttime }) => timeCell(chatstarttime)),
    column(text('chat_endtime'), 20, ({ chatendtime }) => timeCell(chatendtime)),
    column(inSeconds(text('chat_duration')), 14, ({ chaspan }) => chaspan),
    column(inSeconds(text('response_accesstime')), 14, ({ accesstime }) => accesstime),
    column(inSeconds(text('response_firsttime')), 14, ({ responsetime }) => responsetime),
    column(text('chatoperators'), 14, ({ firstchatoid }) => (firstchatoid ? names.agent(firstchatoid) : '')),
    column(text('lbl_searchchatoids'), 20, ({ chatoperatorids }) =>
      idsOf(chatoperatorids).map(names.agent).join(', '),
    ),
    column(text('aigroup'), 14, ({ chatrobotids }) => idsOf(chatrobotids).map(names.robot).join(', ')),
    column(text('lbl_vmsgnum'), 12, ({ vcount }) => vcount),
    column(text('lbl_omsgnum'), 12, ({ ocount }) => ocount),
    column(text('customerlabel'), 20, ({ tagids }) => names.customerTags(tagids)),
    column(text('stagids'), 20, ({ stagids }) => names.sessionTags(stagids)),
    column(text('chatssum'), 40, ({ ssum }) => ssum),
    column(text('evaluate'), 12, ({ score }) => text(scores[score as 1])),
    column(text('scorecontent'), 30, ({ scoretags, scoreremark }) =>
      [scoretags, scoreremark].filter(Boolean).join('; '),
    ),
    column(text('clued_1'), 30, ({ clueinfo }) => leadText(clueinfo)),
    column(text('sessionType'), 14, ({ sessiontype }) => text(types[sessiontype as 0])),
    column(text('visit_1'), 10, ({ currentvisitpages }) => currentvisitpages),
    column(text('string57'), 40, ({ pagerefer }) => pagerefer),
    column(text('string58'), 40, ({ pageurl }) => pageurl),
    column(text('string59'), 40, ({ chatpage }) => chatpage),
  ]
}

/** One row for each conversation. */
export function sheetOf(sessions: Iterable<HistorySession>, text: TextOf, names: Names): Sheet {
  const columns = columnsFor(text, names)
  // Sessions are taken one by one as the rows are asked for, so a generator will do as their
  // source, but the rows can be gone through only once.
  function* rows() {
    yield columns.map(({ title }) => title)
    for (const session of sessions) yield columns.map(({ value }) => value(session))
  }
  const widths = columns.map(({ width }) => width)
  return { name: text('title'), rows: rows(), widths, fixed: 1, filtered: true }
}
