/*
 * Checks the reports on agents with small rows whose results can be worked out by hand. The first
 * two tests turn rows into the texts a table would show and compare the row of a group with its
 * members. The last one checks where the times of a day are drawn.
 */
import { beforeAll, expect, it } from 'vitest'
import type { WorkloadRow } from '@/contract/reports/workload'
import { Main_MultiLang } from '@/www/i18n/main'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import type { FigureColumn } from '@/www/shared/lists/figures'
import { groupRows } from './agentRows'
import { workloadColumns, workloadOf } from './JSWorkloadList'
import { onlineTimeColumns, onlineTimeOf, onlineTimeRows } from './JSOnlinetime'
import { barsOf } from './stateBars'

// The expected texts are Chinese, and the columns look up their titles when they are built, so the
// languages have to be loaded before any test.
beforeAll(() => Promise.all([Main_MultiLang.load('cn'), Analysis_MultiLang.load('cn')]))

/**
 * Gives what a cell shows: the column's own text, or else the plain field.
 */
const textsOf = <Row extends object>(columns: readonly FigureColumn<Row>[], row: Row) =>
  Object.fromEntries(columns.map(({ field, text }) => [field, text ? text(row) : row[field as keyof Row]]))

it('takes the rates and averages of a group from its sums', () => {
  const agent = (operatorid: number, figures: Partial<WorkloadRow>) =>
    ({ operatorid, groupid: 3, ...figures }) as WorkloadRow
  // The AI employee stands between two agents of group 3, so grouping has to gather rows that
  // aren't neighbours.
  const rows = [
    agent(200_001, {
      chatnum: 10,
      validchatcount: 8,
      chaspan: 1200,
      responsetime: 300,
      avgtime: 600,
      thirtyrspnum: 7,
    }),
    { ...agent(7, { chatnum: 0 }), groupid: 0 },
    agent(200_002, {
      chatnum: 30,
      validchatcount: 15,
      chaspan: 5400,
      responsetime: 450,
      avgtime: 900,
      thirtyrspnum: 20,
    }),
  ]
  const columns = workloadColumns()
  const [service, robots] = groupRows(rows, workloadOf)
  expect(service!.members).toEqual([rows[0], rows[2]])
  // 8 + 15 of 40 conversations are 57.50%, where the mean of the two agents' rates would be 65%.
  // The times are 6600, 750 and 1500 seconds over 40, rounded down to 165, 18 and 37.
  expect(textsOf(columns, service!.row)).toMatchObject({
    chatnum: 40,
    validchatrate: '23 / 57.50%',
    avgchaspan: '2分 45秒',
    avgresponsetime: '18秒',
    avgtime: '37秒',
    thirtyrsprate: '67.50%',
  })
  // Without conversations there is nothing to divide by, and the result is zero rather than NaN.
  expect(textsOf(columns, robots!.row)).toMatchObject({ validchatrate: '0 / 0.00%', avgtime: '0秒' })
  // What goes on, or had no answer, has no time yet.
  const times = { responsetime: 80, answeredchatnum: 2, avgtime: 90, answernum: 3 }
  // The second agent brings conversations but no times. 600 seconds over the 3 timed ones are 200;
  // over all 13 they would be 46.
  const busy = workloadOf([
    agent(1, { chatnum: 4, chaspan: 600, timedchatnum: 3, ...times }),
    agent(2, { chatnum: 9 }),
  ])
  expect(textsOf(columns, { ...agent(1, {}), ...busy })).toMatchObject({
    avgchaspan: '3分 20秒',
    avgresponsetime: '40秒',
    avgtime: '30秒',
  })
  // What was handed out stands in `inset`.
  expect(textsOf(columns, agent(200_001, { inset: 5, outset: 2 }))).toMatchObject({ outset: 5, inset: 2 })
})

it('counts valid conversations for each hour of being signed in, also of a group', () => {
  const hours = { groupid: 1, busyspan: 0, leavespan: 0, hidespan: 0 }
  const rows = onlineTimeRows({
    list: [
      { ...hours, operatorid: 200_001, loginspan: 3_600, onlinespan: 3_600 },
      { ...hours, operatorid: 200_002, loginspan: 10_800, onlinespan: 0 },
    ],
    list2: [{ operatorid: 200_001, validchatcount: 3 }],
  })
  const columns = onlineTimeColumns()
  const shares = [...rows, groupRows(rows, onlineTimeOf)[0]!.row].map((row) => textsOf(columns, row))
  // The group has 3 valid conversations in 4 hours, so 0.75, and 1 hour online of 4, so 25%. Means
  // of the two rows would give 1.50 and 50%.
  expect(shares.map(({ spanrate, validrate }) => [spanrate, validrate])).toEqual([
    ['100.00%', '3.00'],
    ['0.00%', '0.00'],
    ['25.00%', '0.75'],
  ])
})

it('places the times of a day on a strip of 25 hours', () => {
  // Without a zone, the string is read as local time.
  const at = (time: string) => new Date(`2026-03-02T${time}`).getTime()
  const places = (entry: Parameters<typeof barsOf>[0]) =>
    barsOf(entry).map(({ state, left, width }) => [state, left, width])
  // A full day fills 24 of the 25 hours, thus 96%.
  expect(places({ onlinetime: at('00:00:00'), onlinespan: 86_400 })).toEqual([['online', '0.00%', '96.00%']])
  // 23.5 of 25 hours are 94%, and 2 hours are 8%, so the bar runs past the end of the strip. A
  // span of 0 gets no bar.
  expect(
    places({ busytime: at('23:30:00'), busyspan: 7_200, hidetime: at('00:00:00'), hidespan: 0 }),
  ).toEqual([['busy', '94.00%', '8.00%']])
})
