/*
 * Loads the report on visitors' ratings and shapes it for totals, lines, rings, a tag filter and
 * the table of agents. Whole reports and trends are requested with api.send and come back through
 * two published callbacks, each with its own queue. Ratings are summed from list, the points of
 * the chart, whereas conversations are summed from list2, the rows of agents; the rates in the
 * totals combine both. The detail of single agents has its own members, published under the same
 * name.
 */
import type { z } from 'zod'
import type { CodeAndFields } from '@/contract/answers'
import type { AgentRatings, RatingPoint, ratingQuery, RatingReport } from '@/contract/reports/ratings'
import { settingIn } from '@/contract/settings'
import type { MultiLanguageText } from '@/contract/visitorLanguages'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import type { SourceItem } from '@/www/shared/cascader/choice'
import type { ChartLine } from '@/www/shared/charts/lineOptions'
import type { RingPart } from '@/www/shared/charts/ringParts'
import type { TotalFigure } from '@/www/shared/charts/TotalFigures.vue'
import { sumOf, type FigureColumn } from '@/www/shared/lists/figures'
import { keepAccounts } from './accounts'
import { agentDetail } from './agentDetail'
import { countAndRate, rate, valuesOf } from './figures'
import { endExport, reportFigures } from './report'

type Query = z.input<typeof ratingQuery>

const { getLngStr } = Analysis_MultiLang
const whole = answersInTurn<CodeAndFields<RatingReport>>()
/**
 * Separate from whole, because a trend has its own callback and brings just the list.
 */
const trend = answersInTurn<CodeAndFields<Pick<RatingReport, 'list'>>>()

/**
 * Gets the same name as the published object below, into which its members are spread. They come
 * last there, so one of them would replace a member of the same name.
 */
export const agentDays = agentDetail('JSEvaluation')

/** The report on ratings, as the host calls it by name. */
publish('JSEvaluation', {
  getScoreStatisticCallback: whole.arrive,
  getScoreTimeCallback: trend.arrive,
  endExport,
  ...agentDays.members,
})

/** What the screen shows, anew with each opening. */
export function ratingReport() {
  const { shown, by, partBy } = reportFigures<Query, RatingReport>()
  // begin and load differ in the operation alone; both wait on whole and pass through
  // keepAccounts. A trend does not, as it has no such step.
  const ask = (operation: 'getScoreStatisticInit' | 'getScoreStatistic') =>
    by((query) => whole.after(() => api.send('hostStatistic', operation, query)).then(keepAccounts))
  return {
    shown,
    begin: ask('getScoreStatisticInit'),
    load: ask('getScoreStatistic'),
    turn: partBy((query) => trend.after(() => api.send('hostStatistic', 'getScoreTime', query))),
  }
}

/** The tags that visitors can choose, in all their languages, below the two ratings. */
export function ratingTagTree(evatset = ''): SourceItem[] {
  // settingIn reads a list of parameters, so the single value is wrapped as one. Where it finds
  // nothing, both tag lists are empty.
  const { sattags = [], unsattags = [] } =
    settingIn([{ paramname: 'evatset', paramvalue: evatset }], 'evatset') ?? {}
  const level = (id: string, name: string, tags: readonly MultiLanguageText[]) => {
    // A text serves as its own id, so each may appear once. Tags { en: 'Fast', de: 'Schnell' } and
    // { en: 'Fast', de: 'Flott' } give three children: Fast, Schnell and Flott.
    const texts = new Set(tags.flatMap((tag) => Object.values(tag)))
    return texts.size ? [{ id, name, children: [...texts].map((text) => ({ id: text, name: text })) }] : []
  }
  // A rating without texts is left out rather than shown empty, so the result has two, one or no
  // entries. The ids '1' and '2' stay with their rating either way.
  return [...level('1', getLngStr('string110'), sattags), ...level('2', getLngStr('string111'), unsattags)]
}

const ratingSum = (points: readonly RatingPoint[]) => sumOf(points, ['goodnum', 'badnum'])

/**
 * Conversations that were never rated are in chatnum too, which makes it the base of the rates.
 */
export const agentSum = (rows: readonly AgentRatings[]) =>
  sumOf(rows, ['chatnum', 'validchatcount', 'invitescore', 'scorenum', 'goodnum', 'badnum'])

/** Ratings are those of all conversations, be it that no agent has a row for them. */
export function ratingTotals({ list, list2 }: Pick<RatingReport, 'list' | 'list2'>): TotalFigure[] {
  const { goodnum, badnum } = ratingSum(list)
  const { chatnum, validchatcount, invitescore } = agentSum(list2)
  // With 6 good, 2 bad and 40 conversations the last two figures are 6 of 40 and 8 of 40. The
  // satisfied rate is thus a share of all conversations and not of the 8 ratings, as its tip
  // explains.
  return [
    { name: getLngStr('string116'), text: validchatcount },
    { name: getLngStr('website_6'), text: invitescore },
    { name: getLngStr('string117'), text: goodnum + badnum },
    { name: getLngStr('string118'), text: goodnum },
    { name: getLngStr('string119'), text: badnum },
    { name: getLngStr('string120'), text: rate(goodnum, chatnum), tip: getLngStr('satisfied_of_all') },
    { name: getLngStr('string121'), text: rate(goodnum + badnum, chatnum) },
  ]
}

export function ratingLines(points: readonly RatingPoint[]): ChartLine[] {
  // Takes the field names of the two ratings; both lines read the same points and so stay aligned.
  const values = valuesOf<'goodnum' | 'badnum'>(points)
  return [
    { name: getLngStr('string110'), measure: 'satisfied', values: values('goodnum') },
    { name: getLngStr('string111'), measure: 'dissatisfied', values: values('badnum'), right: true },
  ]
}

/** How many were satisfied, and what visitors chose to say. */
export function ratingRings({ list, tags }: Pick<RatingReport, 'list' | 'tags'>) {
  const { goodnum, badnum } = ratingSum(list)
  const parts: RingPart[] = [
    { name: getLngStr('string110'), value: goodnum, measure: 'satisfied' },
    { name: getLngStr('string111'), value: badnum, measure: 'dissatisfied' },
  ]
  // The first ring has two fixed parts, even when one is 0. The second has a part for each tag,
  // with the tagid itself as the name, so no tags make a ring without parts.
  return [
    { title: getLngStr('string112'), parts },
    { title: getLngStr('string113'), parts: tags.map(({ tagid, count }) => ({ name: tagid, value: count })) },
  ]
}

type Text = Parameters<typeof getLngStr>[0]

/** With its share of the conversations; sorted by the count. */
const counted = (
  field: 'validchatcount' | 'scorenum' | 'goodnum' | 'badnum',
  title: Text,
): FigureColumn<AgentRatings> => ({
  field,
  title: getLngStr(title),
  width: 130,
  // The count comes with its share of the agent's own chatnum, for example 5 of 20. No value is
  // given, so the field itself remains the number behind the text.
  text: (row) => countAndRate(row[field], row.chatnum),
})

/**
 * In the last column the width stands after the spread, so 140 replaces the 130 from counted.
 */
export const ratingColumns = (): FigureColumn<AgentRatings>[] => [
  { field: 'chatnum', title: getLngStr('chatnum'), width: 100 },
  counted('validchatcount', 'string70'),
  { field: 'invitescore', title: getLngStr('website_6'), width: 215 },
  counted('scorenum', 'string107'),
  counted('goodnum', 'string108'),
  { ...counted('badnum', 'string109'), width: 140 },
]
