/*
 * Checks the totals, columns and tags of the ratings report and the channel rows of the customer
 * report, on rows that hold just the figures a case needs. Both sets of texts are loaded before,
 * as names are compared in Chinese.
 */
import { beforeAll, expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import type { AgentRatings } from '@/contract/reports/ratings'
import { Main_MultiLang } from '@/www/i18n/main'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { ratingColumns, ratingTagTree, ratingTotals } from './JSEvaluation'
import { channelRows, namedAccounts } from './JSCustomerAnalyze'

beforeAll(() => Promise.all([Main_MultiLang.load('cn'), Analysis_MultiLang.load('cn')]))

it('takes the rates of ratings from conversations, of an agent and of all together', () => {
  const agent = (figures: Partial<AgentRatings>) => figures as AgentRatings
  const points = [
    { time: '1', goodnum: 2, badnum: 1 },
    { time: '2', goodnum: 1, badnum: 0 },
  ]
  const texts = (list2: AgentRatings[]) => ratingTotals({ list: points, list2 }).map(({ text }) => text)
  // Ratings come from the points (3 good, 1 bad), conversations from the agents (40 + 10). So the
  // rates are 3 / 50 and 4 / 50, and a figure that an agent lacks counts as zero.
  expect(texts([agent({ chatnum: 40, invitescore: 2 }), agent({ chatnum: 10, validchatcount: 9 })])).toEqual([
    9,
    2,
    4,
    3,
    1,
    '6.00%',
    '8.00%',
  ])
  // The points still hold 4 ratings here, but without conversations to divide by the rates must
  // stay at zero.
  expect(texts([]).slice(5)).toEqual(['0.00%', '0.00%'])
  const satisfied = ratingColumns().find(({ field }) => field === 'goodnum')!
  expect(satisfied.text!(agent({ chatnum: 200, goodnum: 3 }))).toBe('3 / 1.50%')
})

it('offers the tags of ratings in each language, commas and all', () => {
  // A comma inside a tag must not split it: each text becomes one child, with itself as its id.
  const evatset = { sattags: '', unsattags: [{ default: '慢，很慢', en: 'Slow, very' }] }
  expect(ratingTagTree(JSON.stringify(evatset))).toEqual([
    {
      id: '2',
      name: '不满意',
      children: ['慢，很慢', 'Slow, very'].map((text) => ({ id: text, name: text })),
    },
  ])
  expect(ratingTagTree('')).toEqual([])
})

it('adds accounts up to their channels, and leaves out those without a name', () => {
  const kinds = { newvisitor: 0, newcustomer: 0, oldvisitor: 0, oldcustomer: 0 }
  const account = (channel: number, appname: string, chatnum: number) => ({
    ...kinds,
    accessway: channel,
    appid: appname,
    appname,
    chatnum,
  })
  const { web, line } = accessway
  // The 9 conversations of the last account must not reach its channel, which stays at 3 + 4.
  const accounts = [account(web, 'a', 3), account(line, 'b', 5), account(web, 'c', 4), account(web, '', 9)]
  expect(channelRows(namedAccounts(accounts)).map((row) => [row.chatnum, row.children?.length])).toEqual([
    [7, 2],
    [5, 1],
  ])
})
