/*
 * Runs conditions through the check for wholeness and the wording, against one table of subjects
 * with a different control each. The configuration is loaded once and shared: former agents that a
 * case merges stay in place for the cases after it.
 */
import { beforeAll, expect, it } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { soughtAgents, targetTree, treeChoice } from '@/www/shared/choosing/targets'
import { mergeConfig } from '@/www/shared/config/config'
import { condition, conditionText, isWhole, newCondition, wholeOnes, type Subject } from './condition'
import * as controls from './controls'

beforeAll(async () => {
  await Main_MultiLang.load('en')
  mergeConfig({
    GroupList: [{ id: 2, name: 'Sales' }],
    OperatorList: [{ id: 7, operatorname: 'Mia', groupid: 2, avatar: '' }],
  } as never)
})

const contains = { id: 3, name: 'contains' }
const channels = [
  { id: '100', name: 'Web' },
  { id: '113', name: 'WhatsApp' },
]
/**
 * `between` brings its own control with two ends, which replaces the subject's single number; `is
 * empty` is bare and needs no value at all.
 */
const subjects = [
  {
    id: 'name',
    name: 'Name',
    operators: [contains, { id: 5, name: 'is empty', bare: true }],
    ...controls.typed(),
  },
  { id: 'channel', name: 'Channel', operators: [contains], ...controls.ticked(channels) },
  { id: 'owner', name: 'Owner', operators: [contains], ...controls.agents() },
  {
    id: 'visits',
    name: 'Visits',
    operators: [
      { id: 7, name: 'above' },
      { id: 11, name: 'between', ...controls.number(2) },
    ],
    ...controls.number(),
  },
  { id: 'account', name: 'Account', operators: [contains], ...controls.accounts([]) },
] as Subject[]

// An expected `undefined` means that the condition isn't whole. Two spaces trim to the blank text,
// and `['1', '']` lacks its second end, while `'0'` counts because it is a non-empty string.
it.each([
  ['name', 3, 'sofa', 'Name contains sofa'],
  ['name', 3, '  ', undefined],
  ['name', 5, '', 'Name is empty'],
  ['channel', 3, '100,113', 'Channel contains Web,WhatsApp'],
  ['owner', 3, [{ gid: '2', oid: '7' }], 'Owner contains Mia'],
  ['visits', 7, ['0'], 'Visits above 0'],
  ['visits', 11, ['1', ''], undefined],
  ['visits', 11, ['1', '9'], 'Visits between 1 ~ 9'],
  ['account', 3, { kind: 113, appids: [] }, undefined],
])('%s by %i with %j: %s', (subject, operator, value, expected) => {
  const one = condition(subject, operator, value)
  expect(isWhole(subjects, one) ? conditionText(subjects, one) : undefined).toBe(expected)
})

it('keeps a condition whose agent has left, by the name of that time', () => {
  // Agent 9 is in no list yet, so the control finds no name and the stored words stand in.
  const kept = condition('owner', 3, soughtAgents('9'), 'Leo')
  expect([isWhole(subjects, kept), conditionText(subjects, kept)]).toEqual([true, 'Owner contains Leo'])
  // Stored words are used only when no name at all is found. Agent 7 is found, so they are passed
  // over whole: Mia goes by the present name and Leo drops out.
  const present = condition('owner', 3, soughtAgents('7,9'), 'Mia Smith,Leo')
  expect(conditionText(subjects, present)).toBe('Owner contains Mia')
})

it('offers filters whoever has left, in their group of then, and nobody else does', () => {
  mergeConfig({ FormerOperatorList: [{ id: 9, operatorname: 'Leo', groupid: 5, avatar: '' }] })
  const left = soughtAgents('9')
  expect(treeChoice(left, targetTree(false))).toEqual([])
  expect(treeChoice(left, targetTree(false, true))).toEqual([
    { id: '5', name: '--', children: [{ id: '9', name: 'Leo' }] },
  ])
  // No words are stored here; the name comes from the former agents merged above.
  expect(conditionText(subjects, condition('owner', 3, left))).toBe('Owner contains Leo')
})

it('tells who has left apart from a colleague of the same name', () => {
  // Merging replaces the whole list, so Leo is gone from it and agent 4 shares a name with agent
  // 7.
  mergeConfig({ FormerOperatorList: [{ id: 4, operatorname: 'Mia', groupid: 2, avatar: '' }] })
  const names = treeChoice(soughtAgents('7,4'), targetTree(false, true))[0]?.children?.map(({ name }) => name)
  expect(names).toEqual(['Mia', 'Mia (deleted account)'])
})

it('begins every condition empty, with a value of its own', () => {
  const fresh = subjects.map(newCondition)
  // Each subject's first operator compares with something, so a blank value leaves the condition
  // unfinished; a bare one would be whole at once.
  expect(wholeOnes(subjects, fresh)).toEqual([])
  ;(fresh[4]!.value as { appids: string[] }).appids.push('a')
  // The push above must not reach the subject's own `blank`, which `blankFor` ensures by copying
  // it through JSON.
  expect(newCondition(subjects[4]!).value).toEqual({ kind: 0, appids: [] })
})
