/*
 * Exercises the lists, checks and saves of agents and groups with a mocked transport. No host
 * answers, so tests call the published callbacks themselves, after a save has started and before
 * they await it. `beforeEach` loads the same three agents, two groups and two roles, and makes
 * Mia, id 9, the agent who is signed in.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { AgentRecord, StaffLists } from '@/contract/agents'
import { settingRecord } from '@/contract/settings'
import { Main_MultiLang } from '@/www/i18n/main'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { Settings_CusGroup_MultiLang } from '@/www/i18n/main/settings/account/cusGrouping'
import { Settings_distribution_MultiLang } from '@/www/i18n/main/settings/dialogue/distribution'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'
import { prompts } from '@/www/shared/prompts'
import { draftOf, newAgent, saveAgent } from './agents'
import { deleteGroup, saveGroup } from './groups'
import { JSCusGrouping } from './JSCusGrouping'
import { loadStaff, losesCustomers, mayGive, membersOf, shownAgents, staff } from './staff'

const send = vi.fn()
const done = { error_code: 0, data: undefined }
/**
 * `groupids` is JSON text whose ids occur as numbers and as text, `[3]` and `["7","3"]`; an empty
 * text stands for no group.
 */
const agent = (id: number, operatorname: string, more: Partial<AgentRecord> = {}): AgentRecord => ({
  id,
  operatorname,
  roleid: 1,
  groupids: '[3]',
  isadmin: 0,
  maxreception: 5,
  createtime: '2026-03-02 10:00:00',
  ...more,
})
const lists: StaffLists = {
  groups: [
    { id: 7, name: 'service' },
    { id: 3, name: 'sales' },
  ],
  roles: [
    { id: 1, rolename: 'all', isadmin: 1, permission: '' },
    { id: 2, rolename: 'some', isadmin: 0, permission: 'k1,k2' },
  ],
  operators: [
    agent(9, 'Mia', { groupids: '["7","3"]', roleid: 2 }),
    agent(8, 'omar'),
    agent(6, 'lost', { groupids: '' }),
  ],
}
const sent = () => send.mock.calls.at(-1) as [string, string, Record<string, unknown>]

beforeEach(async () => {
  useTransport({ invoke: vi.fn(), send })
  mergeConfig({ OperatorInfo: { id: 9 } as never })
  // `loadStaff` has to be under way before `ready` brings the lists it waits for.
  const loading = loadStaff()
  JSCusGrouping.ready({ error_code: 0, data: lists })
  await loading
  // Drops the requests of loading, so that a test can tell that nothing was sent.
  send.mockClear()
})

it('counts an agent in each group, and filters by group, role and name at once', () => {
  // Mia is in both groups, `omar` in 3 alone and `lost` in none.
  expect(['7', '3'].map((group) => membersOf(group).length)).toEqual([1, 2])
  const shown = (filter: object) => {
    Object.assign(staff, { group: '', role: '', word: '', ...filter })
    return shownAgents().map(({ operatorname }) => operatorname)
  }
  expect(shown({})).toEqual(['lost', 'omar', 'Mia'])
  // The word is matched with its case: `Mia` is in group 3 too but has no small `m`.
  expect(shown({ group: '3', word: 'm' })).toEqual(['omar'])
  expect(shown({ group: '3', role: '2' })).toEqual(['Mia'])
})

it.each([
  [{ operatorname: 'a b' }, 'operatorname'],
  [{ operatorname: 'omar' }, 'operatorname'],
  [{ loginpwd: 'abcd1234' }, 'loginpwd'],
  [{ groupids: [] }, 'groupids'],
  [{ roleid: '' }, 'roleid'],
])('asks for another value before it adds an agent with %o', async (wrong, field) => {
  // This draft would pass, even with a name that differs from `omar` only in case; each row spoils
  // one field. The password `abcd1234` is long enough but lacks the sign that `abcd-123` has.
  const draft = { ...newAgent(), operatorname: 'OMAR', loginpwd: 'abcd-123', groupids: ['3'], roleid: '2' }
  expect(await saveAgent({ ...draft, ...wrong })).toMatchObject({ field })
  expect(send).not.toHaveBeenCalled()
})

it.each([
  ['', ''],
  ['0', '0'],
  ['1000', '1000'],
  ['-3', 99],
  ['2.5', 99],
  ['07', 99],
])('sends a limit typed as "%s" as %o, and no password with a change', async (typed, limit) => {
  // Mia comes last in `staff.agents`. The password typed here must not reach the form, as changes
  // send an empty one.
  const saving = saveAgent({ ...draftOf(staff.agents.at(-1)!), maxreception: typed, loginpwd: 'abcd-1234' })
  JSCusGrouping.addOrUpdateCallback(done)
  expect(await saving).toBe(true)
  expect(send.mock.calls[0]).toEqual([
    'hostOperators',
    'oprsUpdateOperator',
    {
      id: '9',
      operatorname: 'Mia',
      loginpwd: '',
      maxreception: limit,
      groupids: '["7","3"]',
      groupid: '7',
      roleid: '2',
    },
    'JSCusGrouping.addOrUpdateCallback',
  ])
  expect(sent()[1]).toBe('oprsGetOperators')
})

it('offers roles only with rights that the agent has', () => {
  // Mia's role 2 isn't an administrator's, so she can't give role 1; agent 8 has role 1 and may
  // give both.
  expect(staff.roles.map(mayGive)).toEqual([false, true])
  mergeConfig({ OperatorInfo: { id: 8 } as never })
  expect(staff.roles.map(mayGive)).toEqual([true, true])
})

it('tells before a role takes away the customers of who has some', () => {
  const [free, bound] = staff.agents
  staff.roles = [
    { id: 1, rolename: 'sales', isadmin: 0, permission: 'k1,k13' },
    { id: 2, rolename: 'spa', isadmin: 0, permission: 'k1' },
  ]
  expect([free!.roleid, bound!.roleid]).toEqual([1, 1])
  // Role 1 has `k13` and role 2 doesn't, so only the move from 1 to 2 loses customers; keeping the
  // role or choosing none doesn't.
  expect(['1', '2', ''].map((role) => losesCustomers(free!, role))).toEqual([false, true, false])
  expect(losesCustomers({ ...free!, roleid: 2 }, '2')).toBe(false)
})

it('keeps groups apart by name, at most a hundred, and those with agents', async () => {
  const [sales] = staff.groups
  expect(await saveGroup('service', sales!.id)).toMatchObject({ field: 'name' })
  // Trimmed, this is the name the group already has: it counts as saved without a request.
  expect(await saveGroup(' sales ', sales!.id)).toBe(true)
  await deleteGroup(sales!)
  expect([prompts.question, prompts.toast?.style]).toEqual([undefined, 'error'])

  staff.groups = Array.from({ length: 100 }, (_, id) => ({ id, name: `g${id}` }))
  expect(await saveGroup('more')).toBe(false)
  expect(send).not.toHaveBeenCalled()
  // The limit of 100 holds for new groups alone; renaming one of them still works.
  const renaming = saveGroup('other', 1)
  JSCusGrouping.operateGrpCallBack(done)
  expect(await renaming).toBe(true)
})

it('tells which settings lead conversations to a group before it is deleted', async () => {
  await Promise.all(
    [
      Main_MultiLang,
      Channels_MultiLang,
      Settings_MultiLang,
      Settings_CusGroup_MultiLang,
      Settings_distribution_MultiLang,
    ].map((table) => table.load('en')),
  )
  const rule = (name: string, gid: number) => ({
    id: gid,
    name,
    type: 0 as const,
    conditions: [],
    targets: [{ gid, oid: -1 }],
    unmatch: 0 as const,
  })
  const option = (label: string, gid: number, oid = 0) => ({ label: { default: label }, gid, oid })
  // `Mia` names group 5 but goes to agent 9, and `Repairs` goes to group 7, so only `Prices` is
  // told for group 5.
  const items = [option('Prices', 5), option('Mia', 5, 9), option('Repairs', 7)]
  // `allotdlytrans` also points at group 5 but is switched off, so the question leaves it out.
  const records = [
    settingRecord('allotcustom', { enable: 1, rules: [rule('From abroad', 5), rule('Others', 7)] }),
    settingRecord('allotdlytrans', { enable: 0, rules: [{ id: 1, seconds: 60, gid: 5 }] }),
    settingRecord('callotform', { enable: 1, tip: { default: 'How can we help?' }, items }),
  ]
  const invoke = vi.fn(async () => ({ code: 0, data: { data: records } }))
  useTransport({ invoke, send })
  await deleteGroup({ id: 5, name: 'nobody' })
  expect(prompts.question?.body).toBe(
    'These settings lead conversations to the group: Conversation Routing (From abroad), Pre-chat Form (Prices). ' +
      'Without it, other rules decide who gets them. Delete this group?',
  )
  // Settings that can't be read don't stop the deletion; the question just names none.
  invoke.mockRejectedValueOnce(new Error('no right'))
  await deleteGroup({ id: 5, name: 'nobody' })
  expect(prompts.question?.body).toBe('Delete this group?')

  mergeConfig({ RolePermissions: 'k47' })
  const asking = deleteGroup({ id: 5, name: 'nobody' })
  // The plans are asked for only with `k47`, and their answer may be handed in only once the
  // request is out.
  await vi.waitFor(() => expect(send).toHaveBeenCalledWith('hostBaiduBcp', 'baidubcpInit'))
  const { JSBaidu } = globalThis as unknown as { JSBaidu: { initCallback(code: number, data: object): void } }
  const groups = [{ siteid: 1, gid: 5, gname: 'nobody' }]
  JSBaidu.initCallback(0, { sites: [{ siteid: 1, url: 'Spring' }], groups })
  await asking
  expect(prompts.question?.body).toContain('Baidu Marketing (Spring)')
})
