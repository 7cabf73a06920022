import { z } from 'zod'
import type { ChannelAccount } from './channelAccounts'
import { flag, id, jsonText, namedDays, numeric, text, time } from './schemas'

/** What both lists are narrowed by. */
const found = {
  timebegin: time,
  /** The last second, which counts whole. */
  timeend: time,
  ...namedDays,
  robotid: numeric.optional(),
  /** Ids of accounts, and codes of whole channels, joined by ",": what came by any of them is found. */
  appid: text(50_000).optional(),
  accessway: text(500).optional(),
}

const page = {
  /** 1 with the first request of a page, which then gets the accounts. */
  isinit: numeric.pipe(flag),
  page: numeric.pipe(z.int().min(1)),
  size: numeric.pipe(z.int().min(1).max(1_000)),
}

/** "1" yes, "2" no. */
const yesOrNo = z.enum(['1', '2']).optional()

export const talkSearch = z.object({ ...found, ...page, transferred: yesOrNo, resolved: yesOrNo })
export type TalkSearch = z.output<typeof talkSearch>

const searched = text(100).optional()

export const questionSearch = z.object({
  ...found,
  ...page,
  /** Part of a question, its white space left out. */
  question: searched,
  msgid: searched,
  sessionid: searched,
  visitorid: searched,
  /** "2" with an answer, "1" without. */
  isanswer: yesOrNo,
})
export type QuestionSearch = z.output<typeof questionSearch>

interface Analysed {
  sessionid: string
  visitorid: string
  robotid: number
  accessway: number
  appid: string
  createtime: number
}

/** A conversation that an AI employee held. */
export interface AnalysedTalk extends Analysed {
  msgcount: number
  transferred: 0 | 1
  resolved: 0 | 1
}

/** A visitor's question to an AI employee. */
export interface AnalysedQuestion extends Analysed {
  msgid: string
  question: string
  /** Several messages stand on lines of their own. */
  answer: string
}

export interface AnalysisPage<Row> {
  list: Row[]
  count: number
  page: number
  size: number
  thirds?: ChannelAccount[]
}

export const totalSearch = z.object({
  oprid: numeric.optional(),
  timebegin: time,
  timeend: time,
  ...namedDays,
})
export type TotalSearch = z.output<typeof totalSearch>

/** What AI employees did on a day. */
export interface RobotDay {
  /** "MM-DD". */
  day: string
  sessioncount: number
  resolvedsessioncount: number
  msgcounttotal: number
  visitorcount: number
  transferredsessioncount: number
}

const names = z.array(z.object({ key: id, value: text(200) })).max(10_000)
const words = z.array(text(100)).max(2)

/** The words of the screen: names of AI employees, channels and accounts, and titles by field. */
const sheet = {
  ai: names,
  accessway: z.array(z.object({ accessway: id, name: text(200) })).max(200),
  third: names,
  title: z.record(text(50), text(100)),
}
const sheetAsText = {
  ai: jsonText(sheet.ai, text(2_000_000)),
  accessway: jsonText(sheet.accessway),
  third: jsonText(sheet.third, text(2_000_000)),
  title: jsonText(sheet.title),
}

/** The conversations that a search finds as a workbook; `transferred` and `resolved` name the values 0 and 1. */
export const talkSheet = z.object({ ...sheet, search: talkSearch, transferred: words, resolved: words })
export type TalkSheet = z.output<typeof talkSheet>
export const questionSheet = z.object({ ...sheet, search: questionSearch })
export type QuestionSheet = z.output<typeof questionSheet>

/** The same as pages pass it: everything is text. */
export const talkExport = z.object({
  ...sheetAsText,
  search: jsonText(talkSearch),
  transferred: jsonText(words),
  resolved: jsonText(words),
})
export const questionExport = z.object({ ...sheetAsText, search: jsonText(questionSearch) })
