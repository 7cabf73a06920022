/*
 * Checks the rules of the customer screen against its real modules, with only the transport
 * replaced. Requests are read from the arguments of the `send` mock, whose third one is the query,
 * and answers are given by calling the callbacks directly. List, table, drawer and configuration
 * are shared by all tests and not reset between them, so each test sets what it relies on, and the
 * order can matter.
 */
import { beforeAll, expect, it, vi } from 'vitest'
import type { CustomerCondition } from '@/contract/customer'
import { Main_MultiLang } from '@/www/i18n/main'
import { Customer_MultiLang } from '@/www/i18n/main/customer'
import { useTransport } from '@/www/common/requests/api'
import { conversationsWentOn } from '@/www/shared/customers/changes'
import { conditionText } from '@/www/shared/conditions/condition'
import { mergeConfig } from '@/www/shared/config/config'
import { storage } from '@/www/shared/config/storage'
import { answerQuestion } from '@/www/shared/prompts'
import { changeOwners } from './batches'
import { columns, offeredColumns } from './columns'
import { conditionSubjects, fromStored, toStored } from './conditions'
import {
  applyFilter,
  buildTable,
  chooseScope,
  conditionsToKeep,
  customerFilters,
  customerTable,
  followRights,
  forgetLostColumns,
  list,
} from './customerList'
import { details, getSingleCustomerCallBack, viewCustomerDetails } from './details'

beforeAll(async () => {
  // The expected titles and condition texts are English, so both language files must be there
  // before the first test.
  await Promise.all([Main_MultiLang.load('en'), Customer_MultiLang.load('en')])
  const tags = [{ id: 7, name: 'VIP', op: '#fff', pid: 1, seq: 1 }]
  mergeConfig({
    OperatorList: [{ id: 3, operatorname: 'Mia', avatar: '', groupid: 1 }],
    CustomerTagList: tags,
  })
})

const stored = (name: string, type: string, value: string | number, showvalue: string, selectchoice = 1) =>
  ({ name, type, value, showvalue, selectchoice }) as CustomerCondition

it.each([
  stored('phone', '3', '138', '138'),
  stored('tagids', '4', '7', 'VIP', 2),
  stored('accessway', '3', '100,114', 'Website,LINE', 2),
  stored('owneroid', '3', '3', 'Mia'),
  stored('createtime', '7', Date.UTC(2026, 2, 1), '2026-03-01'),
  stored('createtime', '9', `${Date.UTC(2026, 2, 1)}~${Date.UTC(2026, 2, 31)}`, '2026-03-01 ~ 2026-03-31'),
])('keeps %o as it was saved', (condition) => {
  // `toStored` builds `value`, `showvalue` and `selectchoice` anew, so equality shows that nothing
  // is lost on the way there and back.
  expect(toStored(fromStored(condition))).toEqual(condition)
})

it('offers the columns that the company’s fields have, under its names', () => {
  const field = (key: string, display: number) => ({ field: key, name: 'Style', type: 1, display, seq: 1 })
  mergeConfig({ CustomerFields: JSON.stringify([field('field1', 1), field('field2', 0), field('qq', 0)]) })
  const offered = offeredColumns().map(({ title }) => title)
  expect(offered).toContain('Style')
  // `qq` and `field2` are hidden by `display` 0, and the remaining own fields are unknown to the
  // company, so neither QQ nor a default title may be left.
  expect(offered.filter((title) => title === 'QQ' || title.startsWith('Custom Field'))).toEqual([])
  // Nothing chosen counts as no choice at the next start.
  storage.set('crmFields', '')
  expect(columns.read()[0]).toBe('phone')

  // A hidden field can come back; what gets the key of a deleted one is another.
  customerTable.shown = ['phone', 'field2', 'field3']
  // `field2` stays because the configuration still knows it, though hidden; `field3` is missing
  // there and goes. `phone` is no own field, so it isn't checked against the configuration.
  forgetLostColumns()
  expect([customerTable.shown, columns.read()]).toEqual([
    ['phone', 'field2'],
    ['phone', 'field2'],
  ])
  storage.remove('crmFields')
})

it('asks for the list again when the rights change, and leaves the public pool with the right to it', async () => {
  const send = vi.fn()
  useTransport({ invoke: vi.fn(), send })
  mergeConfig({ RolePermissions: 'k13,k15' })
  chooseScope('0')
  const page = { all: 1, public: 1, owner: 0, customers: [], count: 0, page: 1, size: 20 }
  buildTable({ code: 1, ...page })
  // The list takes the answer in asynchronously; the rights change only once that load has ended.
  await vi.waitFor(() => expect(list.loading).toBe(false))
  for (const RolePermissions of ['k13,k14,k15', 'k13']) {
    mergeConfig({ RolePermissions })
    followRights()
    buildTable({ code: 1, ...page })
    await Promise.resolve()
  }
  // The first '0' is from `chooseScope`, the second from the refresh while `k15` is still held;
  // without it the view falls back to ''.
  expect(send.mock.calls.map(([, , query]) => query.scope)).toEqual(['0', '0', ''])
})

it.each([
  ['', [], ''],
  ['0', ['0'], 'Assigned Agent Contains System'],
  ['1', ['3'], 'Assigned Agent Contains Mia'],
] as const)(
  'finds with a filter saved in the view "%s" whose customers that holds',
  (scope, owners, text) => {
    useTransport({ invoke: vi.fn(), send: vi.fn() })
    mergeConfig({ OperatorInfo: { id: 3, operatorname: 'Mia' } as never })
    chooseScope(scope)
    customerTable.conditions = [fromStored(stored('phone', '3', '138', '138'))]
    const kept = conditionsToKeep()
    // The phone condition comes first and the owner is added last, so what follows the first entry
    // is the owner alone: none for '', 0 for the pool, 3 for the agent's own.
    expect(kept.slice(1).map(({ value }) => value)).toEqual(owners)
    applyFilter({ id: 1, name: 'To call back', value: kept })
    const [, owner] = customerTable.conditions
    expect(owner ? conditionText(conditionSubjects(), owner) : '').toBe(text)
  },
)

it('goes on to everybody when the filter that the list shows is deleted', () => {
  const send = vi.fn()
  useTransport({ invoke: vi.fn(), send })
  const value = [stored('createtime', '7', Date.UTC(2026, 2, 1), '2026-03-01')]
  // The id 0 is deliberate input for the check: an applied filter with this id must still be told
  // from no filter at all.
  customerFilters.entries = [{ id: 0, name: 'New', value }]
  applyFilter(customerFilters.entries[0]!)
  expect(send.mock.lastCall![2]).toMatchObject({ search: value })
  customerFilters.remove(0)
  // Removing the applied filter calls `leave`, which chooses the view '' and so clears the
  // conditions and returns to page 1.
  expect(send.mock.lastCall![2]).toMatchObject({ scope: '', search: '', page: 1 })
  expect(customerTable.scope).toBe('')
})

it('moves to the public pool whomever is ticked, and claims whom nobody has', () => {
  const send = vi.fn()
  useTransport({ invoke: vi.fn(), send })
  // `changeOwners` looks ticked ids up in these rows, so they are set directly instead of being
  // loaded.
  list.rows = [
    { id: 1, owneroid: 0 },
    { id: 2, owneroid: 3 },
  ] as unknown as typeof list.rows
  for (const type of [1, 2] as const) {
    changeOwners([1, 2], type)
    answerQuestion(true)
  }
  // Type 1 takes both rows; type 2 drops customer 2, whom agent 3 has. Each request goes out only
  // after its question is answered with yes.
  expect(send.mock.calls.map(([, , { ids }]) => ids)).toEqual(['[1,2]', '[1]'])
})

it('shows nobody but the customer whom the agent opened, as long as there is one, since edits go to who is shown', () => {
  useTransport({ invoke: vi.fn(), send: vi.fn() })
  const answer = (visitorid: string) =>
    getSingleCustomerCallBack({ code: 1, customer: { visitorid } } as Parameters<
      typeof getSingleCustomerCallBack
    >[0])
  viewCustomerDetails({ visitorid: 'omar' })
  viewCustomerDetails({ visitorid: 'lea' })
  answer('lea')
  // This answer comes last but belongs to the customer opened before, so it must not replace Lea's
  // record.
  answer('omar')
  expect(details.customer?.visitorid).toBe('lea')
  // Deleted by a colleague meanwhile.
  getSingleCustomerCallBack({ code: 1011 } as Parameters<typeof getSingleCustomerCallBack>[0])
  expect(details.customer).toBeNull()
})

it('reads the latest conversation again when a record is opened after something was said in it', () => {
  const send = vi.fn()
  useTransport({ invoke: vi.fn(), send })
  const asked = () => send.mock.calls.filter(([, name]) => name === 'loadHistorySessionMessage').length
  const open = () => viewCustomerDetails({ visitorid: 'omar' })
  open()
  conversationsWentOn(['lea'])
  open()
  // News about Lea doesn't make Omar's history outdated, so opening him again loads nothing.
  expect(asked()).toBe(1)
  details.open = false
  conversationsWentOn(['lea', 'omar'])
  // With the drawer closed the news only marks the history as outdated; loading waits for the next
  // opening.
  expect(asked()).toBe(1)
  open()
  open()
  // The first of the two openings loads and clears the mark, so the second finds the history
  // current: 1 + 1 + 0 = 2.
  expect(asked()).toBe(2)
})
