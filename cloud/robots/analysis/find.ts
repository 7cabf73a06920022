/*
 * Turns a search into SQL and reads the conversations and questions of AI employees from it. The
 * search becomes one FROM and WHERE text with named values, which serves both the count and the
 * rows, so the two agree on what matches. Rows come lazily and can be gone through once; the page
 * functions read them out into arrays, while a call without a part yields everything. Questions
 * take a further step that turns stored message contents into plain words.
 */
import type {
  AnalysedQuestion,
  AnalysedTalk,
  AnalysisPage,
  QuestionSearch,
  TalkSearch,
} from '@/contract/robotAnalysis'
import { contentType, msgType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { linesOf } from '@/contract/text/markupWords'
import { digestOf } from '@/cloud/conversations/chat/messages/digest'
import { TEXT } from '@/cloud/conversations/chat/messages/messageSearch'
import { periodOf } from '@/cloud/conversations/figures/wanted'
import type { Store } from '@/cloud/ground/store/store'

/** Parts of a query with the values that they name. */
interface Query {
  /**
   * Holds the WHERE conditions too, and names its tables t, q and m as the selected columns
   * expect.
   */
  from: string
  values: Record<string, unknown>
}

/** `answered` is the table that tells when, and which AI employee. */
function within(answered: 't' | 'q', search: TalkSearch | QuestionSearch) {
  // The conditions on accounts and channels name t even for questions, so every query built on
  // this must have robot_talks under that name.
  const { robotid, appid, accessway } = search
  // The begin belongs to the period, the end does not.
  const asked = [`${answered}.time >= @begin AND ${answered}.time < @end`]
  if (robotid !== undefined) asked.push(`${answered}.robotid = @robotid`)
  // One match is enough: with channel 3 and no account, the accounts are [] and match nothing, so
  // the channel alone decides.
  if (appid || accessway)
    asked.push(`(t.appid IN (SELECT value FROM json_each(@accounts))
      OR t.accessway IN (SELECT value FROM json_each(@channels)))`)
  // Drops empty entries: "3,,5" gives 3 and 5, and a missing list gives none.
  const listed = (ids = '') => ids.split(',').filter(Boolean)
  const values = {
    ...periodOf(search),
    robotid,
    accounts: JSON.stringify(listed(appid)),
    channels: JSON.stringify(listed(accessway).map(Number)),
  }
  // The values are passed on whether or not a condition names them, so the statement has to accept
  // names that its SQL does not use.
  return { asked, values }
}

function talksFor(search: TalkSearch): Query {
  const { asked, values } = within('t', search)
  const { transferred, resolved } = search
  if (transferred) asked.push(`t.transferred = ${transferred === '1' ? 1 : 0}`)
  // The same column read the other way round: asking for transferred and resolved both as 1 finds
  // nothing.
  if (resolved) asked.push(`t.transferred = ${resolved === '1' ? 0 : 1}`)
  return { from: `FROM robot_talks t WHERE ${asked.join(' AND ')}`, values }
}

/** What people type between words; searched texts come without it. */
const BLANKS = [9, 10, 13, 32, 160, 12288]
/**
 * Nests one replace in the next around the text, so the database strips all six characters before
 * it compares.
 */
const WITHOUT_BLANKS = BLANKS.reduce((text, code) => `replace(${text}, char(${code}), '')`, `(${TEXT})`)

function questionsFor(search: QuestionSearch): Query {
  // Time and robot are taken from the question, since the conversation keeps only its first robot
  // and first time.
  const { asked, values } = within('q', search)
  const { question, msgid, sessionid, visitorid, isanswer } = search
  // Percent signs, underscores and backslashes in the search are escaped below and match as
  // themselves: 50% becomes %50\%%.
  if (question) asked.push(`${WITHOUT_BLANKS} LIKE @question ESCAPE '\\'`)
  if (msgid) asked.push('q.id = @msgid')
  if (sessionid) asked.push('q.sessionid = @sessionid')
  if (visitorid) asked.push('t.visitorid = @visitorid')
  // 2 asks for answered questions, any other value for those without an answer.
  if (isanswer)
    asked.push(
      `${isanswer === '2' ? '' : 'NOT '}EXISTS (SELECT 1 FROM robot_answers WHERE questionid = q.id)`,
    )
  // Both joins are inner ones: a question whose message or conversation is gone is neither counted
  // nor listed.
  return {
    from: `FROM robot_questions q JOIN robot_talks t ON t.sessionid = q.sessionid
      JOIN messages m ON m.id = q.id WHERE ${asked.join(' AND ')}`,
    values: {
      ...values,
      question: `%${question?.replace(/[\\%_]/g, '\\$&')}%`,
      msgid: Number(msgid),
      sessionid,
      visitorid,
    },
  }
}

interface Part {
  page: number
  size: number
}

/**
 * The count covers all that matches, not just the rows of the part.
 */
interface Found<Row> {
  count: number
  rows: Iterable<Row>
}

/** The rows of a page, or without one all of them, the newest first. */
function read<Row>(
  store: Store,
  { from, values }: Query,
  row: string,
  order: string,
  part?: Part,
): Found<Row> {
  const { count } = store.statement(`SELECT COUNT(*) AS count ${from}`).get(values) as { count: number }
  // In SQLite a negative limit means no limit, and page 1 skips nothing.
  const { page, size } = part ?? { page: 1, size: -1 }
  // Columns and order go into the SQL as text, so they must be constants and never come from a
  // search.
  const statement = store.statement(`SELECT ${row} ${from} ORDER BY ${order} LIMIT @size OFFSET @skipped`)
  /** Begins with the first row that is wanted: until the last one nothing else can be read. */
  function* rows() {
    // Page 3 with size 20 skips 40 rows.
    yield* statement.iterate({ ...values, size, skipped: (page - 1) * size }) as Iterable<Row>
  }
  return { count, rows: rows() }
}

/** What people and AI employees write; events of a conversation are none. */
const { visitormsg, collectmsg, operatormsg, autoreply, robotmsg, keywordmsg } = msgType
const written = [visitormsg, collectmsg, operatormsg, autoreply, robotmsg, keywordmsg].join(', ')

/**
 * The messages are counted over the whole conversation, even those outside the period.
 */
const TALK = `t.sessionid, t.visitorid, t.robotid, t.accessway, t.appid, t.time AS createtime, t.transferred,
  1 - t.transferred AS resolved,
  (SELECT COUNT(*) FROM messages m WHERE m.sessionid = t.sessionid AND m.msgtype IN (${written})) AS msgcount`

/**
 * The session id settles ties in time, so that pages neither repeat nor miss a row.
 */
export const findTalks = (store: Store, search: TalkSearch, part?: Part): Found<AnalysedTalk> =>
  read(store, talksFor(search), TALK, 't.time DESC, t.sessionid', part)

interface Said {
  contenttype: number
  content: string
  text: string | null
}

/**
 * The inner m hides the outer one, so the same expression reads the answer's text there. Without
 * answers the array is empty, not null.
 */
const QUESTION = `q.id, q.sessionid, t.visitorid, q.robotid, t.accessway, t.appid, q.time AS createtime,
  m.contenttype, m.content, ${TEXT} AS text,
  (SELECT json_group_array(json_object('contenttype', contenttype, 'content', content, 'text', text)) FROM (
    SELECT m.contenttype, m.content, ${TEXT} AS text
    FROM robot_answers a JOIN messages m ON m.id = a.id WHERE a.questionid = q.id ORDER BY a.id
  )) AS answers`

function wordsOf({ contenttype, content, text }: Said): string {
  if (contenttype !== contentType.txtlist) return linesOf(text ?? digestOf(contenttype, content), '[IMG]')
  const { content: head = '', list } = JSON.parse(content) as MessageContents['txtlist']
  // A heading "Sizes" with the entries S and M gives three lines: Sizes, - S, - M. An empty
  // heading leaves no blank line.
  return [linesOf(head, '[IMG]'), ...list.map((entry) => `- ${entry.text}`)].filter(Boolean).join('\n')
}

type QuestionRow = Omit<AnalysedQuestion, 'msgid' | 'question' | 'answer'> &
  Said & { id: number; answers: string }

export function findQuestions(store: Store, search: QuestionSearch, part?: Part): Found<AnalysedQuestion> {
  const { count, rows } = read<QuestionRow>(
    store,
    questionsFor(search),
    QUESTION,
    'q.time DESC, q.id DESC',
    part,
  )
  function* questions() {
    // Takes the raw contents out of the row, so that only the fields of the result are passed on.
    for (const { id, contenttype, content, text, answers, ...row } of rows) {
      // What looks like markup in a visitor's text was typed.
      const question = text ?? wordsOf({ contenttype, content, text })
      const answer = (JSON.parse(answers) as Said[]).map(wordsOf).join('\n')
      yield { ...row, msgid: String(id), question, answer }
    }
  }
  return { count, rows: questions() }
}

const pageOf = <Row>({ page, size }: Part, { count, rows }: Found<Row>): AnalysisPage<Row> => ({
  list: [...rows],
  count,
  page,
  size,
})

/**
 * The search serves twice: for its conditions, and for its page and size.
 */
export const talkPage = (store: Store, search: TalkSearch): AnalysisPage<AnalysedTalk> =>
  pageOf(search, findTalks(store, search, search))

export const questionPage = (store: Store, search: QuestionSearch): AnalysisPage<AnalysedQuestion> =>
  pageOf(search, findQuestions(store, search, search))
