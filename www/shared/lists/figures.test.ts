/*
 * Checks the table of figures through what it shows and reports, and the lines of heads by calling
 * their function directly. The table's rows are two groups with agents below them, and its `texts`
 * give the rows as they stand after each click.
 */
import { expect, it } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { headLines, sumOf, type FigureColumn } from './figures'
import FigureTable from './FigureTable.vue'

interface Agent {
  name: string
  chats: number
  valid: number
  members?: Agent[]
}
const columns: FigureColumn<Agent, 'name' | 'chats' | 'rate'>[] = [
  { field: 'name', title: 'Agent', width: 100, isText: true },
  { field: 'chats', title: 'Chats', width: 100 },
  {
    field: 'rate',
    title: 'Rate',
    width: 100,
    text: ({ chats, valid }) => (chats ? `${((valid / chats) * 100).toFixed(2)}%` : '--'),
    // Leo's 0 / 0 is NaN, which `sorted` puts last in both directions; his text is "--" for the
    // same reason.
    value: ({ chats, valid }) => valid / chats,
  },
]
const sales: Agent[] = [
  { name: 'Mia', chats: 9, valid: 9 },
  { name: 'Leo', chats: 0, valid: 0 },
  { name: 'Omar', chats: 10, valid: 1 },
]
const support: Agent[] = [{ name: 'Lin', chats: 4, valid: 1 }]
/**
 * A group holds sums, not averages, so its rate comes from them: Sales has 10 valid of 19 chats,
 * which is 52.63%.
 */
const group = (name: string, members: Agent[]) => ({ name, members, ...sumOf(members, ['chats', 'valid']) })

it('sorts by numbers, opens rows and writes what it shows', async () => {
  await Main_MultiLang.load('en')
  const page = document.createElement('div')
  const table = ref<{ texts(): string[][] }>()
  const opened: string[] = []
  const rows = ref([group('Sales', sales), group('Support', support)])
  // 11 valid of 23 chats make the 47.83% of this row.
  const total = { name: 'Total', ...sumOf(rows.value, ['chats', 'valid']) }
  createApp(() =>
    h(FigureTable<Agent, 'name' | 'chats' | 'rate'>, {
      ref: table,
      columns,
      rows: rows.value,
      total,
      rowKey: ({ name }) => name,
      childrenOf: ({ members }) => members,
      onOpen: ({ name }, field) => opened.push(`${name} ${field}`),
    }),
  ).mount(page)
  const click = async (text: string) => {
    const found = [...page.querySelectorAll<HTMLElement>('th button, td, td *')]
    // Elements come after those that hold them, so the last match is the innermost one, and its
    // click bubbles up to the cell.
    found.findLast((one) => one.textContent.trim() === text)!.click()
    await nextTick()
  }
  const shown = () => table.value!.texts().map(([name, , rate]) => `${name} ${rate}`)

  expect(shown()).toEqual(['Total 47.83%', 'Sales 52.63%', 'Support 25.00%'])
  // Texts would put 100.00% before 10.00%.
  await click('Rate')
  await click('Sales')
  const others = ['Total 47.83%', 'Support 25.00%']
  // Once sorted, the total takes its place among the groups, here between 52.63% and 25.00%. The
  // agents are ordered within their own group and stay below it.
  expect(shown()).toEqual(['Sales 52.63%', 'Mia 100.00%', 'Omar 10.00%', 'Leo --', ...others])
  await click('Rate')
  const lowestFirst = ['Sales 52.63%', 'Omar 10.00%', 'Mia 100.00%', 'Leo --']
  // The second click turns the order round on both levels, yet Leo stays last.
  expect(shown()).toEqual([...others.toReversed(), ...lowestFirst])

  for (const text of ['Mia', '10.00%', 'Total', '52.63%']) await click(text)
  // Neither the total nor a group with members reports a click; only the agents' rows do, with the
  // field of the clicked cell.
  expect(opened).toEqual(['Mia name', 'Omar rate'])

  await click('Expand All')
  // The total, two groups and four agents.
  expect(shown()).toHaveLength(7)
  await click('Collapse All')
  expect(shown()).toHaveLength(3)
  await click('Expand All')
  // A new array with the very same row objects still closes what was open.
  rows.value = [...rows.value]
  await nextTick()
  expect(shown()).toHaveLength(3)
})

it('puts a shared head above neighbours alone', () => {
  const heads = ['', 'Chats', 'Chats', '', 'Chats'].map((group) => ({ group }))
  const [above, below] = headLines(heads)
  // The last "Chats" gets a head of its own, because a column without a group stands between.
  // Columns without a group span both lines.
  expect(above).toEqual([
    { column: heads[0], rows: 2 },
    { title: 'Chats', columns: 2 },
    { column: heads[3], rows: 2 },
    { title: 'Chats', columns: 1 },
  ])
  expect(below).toHaveLength(3)
  // With no group at all there is a single line, and nothing spans two.
  expect(headLines(heads.slice(0, 1))).toEqual([[{ column: heads[0], rows: 1 }]])
})
