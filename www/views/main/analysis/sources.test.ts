/*
 * Checks the tables of web sources and of leads by the texts of their columns, not by their
 * markup. Rows are made from the total of no rows, which supplies the figures that a case doesn't
 * name.
 */
import { beforeAll, expect, it } from 'vitest'
import type { WebSourceRow } from '@/contract/reports/web'
import { Main_MultiLang } from '@/www/i18n/main'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { leadColumns, leadTotal } from './JSClueStatistics'
import { webColumns, webTotal } from './JSWebsite'

beforeAll(() => Promise.all([Main_MultiLang.load('cn'), Analysis_MultiLang.load('cn')]))

/**
 * A column without `text` shows the field of the row as it is.
 */
const textsOf = <Row>(columns: { text?: (row: Row) => unknown; field: string }[], row: Row) =>
  Object.fromEntries(columns.map(({ field, text }) => [field, text ? text(row) : row[field as keyof Row]]))

it('takes the rates of sources from their own conversations, of all together from the sums', () => {
  const row = (figures: Partial<WebSourceRow>) => ({ ...webTotal([]), ...figures })
  const rows = [
    row({ title: 2, visitornum: 10, viewnum: 25, chatnum: 10, validchatcount: 4, scorenum: 3 }),
    row({ title: 0, visitornum: 30, chatnum: 30, validchatcount: 20 }),
  ]
  const columns = webColumns({ view: '', totalvisitor: 80, list: [], list2: rows })
  // 25 views by 10 visitors are cut from 2.5 to 2, and 10 of 80 visitors are 12.50%.
  expect(textsOf(columns, rows[0]!)).toMatchObject({
    accessway: '搜索引擎',
    avgviewnum: 2,
    validchatrate: '40.00%',
    scorepercent: '3 / 30.00%',
    junmrate: '0.00%',
    rourcepercent: '12.50%',
  })
  // Sums come first: 24 of 40 conversations are 60.00%, where the mean of the two rows' rates
  // would be 53.33%. Likewise 25 views by 40 visitors are cut to 0.
  expect(textsOf(columns, webTotal(rows))).toMatchObject({
    accessway: '总计',
    avgviewnum: 0,
    validchatrate: '60.00%',
    rourcepercent: '50.00%',
  })
})

it('names the rows of leads by what the table lists, and leads further only where there is more', () => {
  const figures = leadTotal([])
  const first = (view: '5' | '0' | '2' | '3', channel = '') => leadColumns({ view, channel })[0]!
  // Without a chosen channel a row is named by its channel and leads further; with one, by its
  // account, and leads nowhere.
  const rows = [
    [first('5'), { accessway: 116 }, 'Telegram', true],
    [first('5', '116'), { accessway: 'bot-1', appname: 'Shop' }, 'Shop', false],
    [first('0'), { appname: 0 }, '直接访问', false],
    [first('0'), { appname: 1 }, '友情链接', true],
    [first('2'), { appname: 9 }, '头条搜索', false],
    [first('3'), { appname: '<b>' }, '<b>', false],
    [first('3'), { appname: '' }, '--', false],
  ] as const
  for (const [{ text, isLink }, key, name, leads] of rows) {
    const row = { ...figures, ...key }
    // Where `isLink` is no function, the row counts as leading nowhere.
    expect([text!(row), typeof isLink === 'function' && isLink(row)]).toEqual([name, leads])
  }
})
