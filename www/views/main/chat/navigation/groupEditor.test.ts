/*
 * Tests the editor of custom groups together with their storage and the list of conversations.
 * Groups are typed in and saved as an agent would do it, then read back from the store or from the
 * shared list. The limits, the error prompts and the deletion of the active group are covered as
 * well.
 */
import { expect, it } from 'vitest'
import { mergeConfig } from '@/www/shared/config/config'
import { storage } from '@/www/shared/config/storage'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { chooseList } from '../list/reload'
import { openWorkbench } from '../testing'
import { customGroups, loadCustomGroups } from './customGroups'
import { deleteGroup, groupEditor } from './groupEditor'
import { navBar } from './navBar'

async function start() {
  const host = await openWorkbench()
  host.answers.reloadSessions = () => []
  loadCustomGroups()
  return host
}

/**
 * Needs a first rule to write to, so a group must have been opened with one or been given one.
 */
function save(name: string, value: string) {
  groupEditor.name = name
  groupEditor.rules[0]!.value = value
  groupEditor.save()
}

it('keeps groups for the next start, with what makes a rule and no blanks in the name', async () => {
  await start()
  groupEditor.add()
  groupEditor.addRule(0)
  groupEditor.addRule(4)
  save(' ', '100')
  // The name is checked before the rules: a single blank is stripped to nothing and reported
  // first.
  expect(prompts.toast?.text).toBe('请输入名称')
  save('a', '')
  expect(prompts.toast?.text).toBe('请添加规则')
  save(' big  ones ', '100,101')
  expect(groupEditor.open).toBe(false)
  // Emptied on purpose, so that what follows can only come from storage.
  customGroups.value = []
  loadCustomGroups()
  // The rule of type 4 was never filled in and is dropped, and the row's key is not stored.
  expect(customGroups.value).toEqual([
    {
      id: expect.stringMatching(/^6\d{11}$/),
      name: 'bigones',
      iconcolor: '#f8b823',
      rules: [{ ruleType: '0', option: '0', value: '100,101', other: '' }],
    },
  ])
})

it('holds at most ten groups of five rules, and changes one in its place', async () => {
  await start()
  const rules = [{ ruleType: '1', option: '1', value: '4' }]
  storage.set(
    'diygroup',
    Array.from({ length: 10 }, (_, index) => ({
      id: `g${index}`,
      name: `${index}`,
      iconcolor: '#0fcda3',
      rules,
    })),
  )
  loadCustomGroups()
  groupEditor.add()
  expect(groupEditor.open).toBe(false)
  groupEditor.edit(customGroups.value[1]!)
  // One rule is there already: four calls bring it to five, the other five change nothing.
  for (let count = 0; count < 9; count++) groupEditor.addRule(2)
  expect(groupEditor.rules).toHaveLength(5)
  save('changed', '5')
  expect(customGroups.value.map(({ id }) => id).indexOf('g1')).toBe(1)
  // The four empty rules are gone again, and the first has kept its option.
  expect(customGroups.value[1]).toMatchObject({ name: 'changed', rules: [{ option: '1', value: '5' }] })
})

it('asks for another rule where the tags of the only one are gone', async () => {
  await start()
  mergeConfig({ CustomerTagList: [{ id: 5, name: 'VIP' }] as never })
  // Only tag 5 exists, so "4" shrinks to an empty value and no rule is left. With "4,5" the 5
  // remains and saving succeeds.
  groupEditor.edit({ id: 'g', name: 'g', iconcolor: '', rules: [{ ruleType: 1, option: 0, value: '4' }] })
  groupEditor.save()
  expect([groupEditor.open, prompts.toast?.text]).toEqual([true, '请添加规则'])
  save('g', '4,5')
  expect(groupEditor.open).toBe(false)
})

it('shows the own conversations once the active group is deleted, and reads unreadable groups as none', async () => {
  const { told } = await start()
  customGroups.value = [{ id: 'g', name: 'g', iconcolor: '', rules: [{ ruleType: 0, value: '100' }] }]
  await chooseList('diy', 'g')
  // The rules travel with the request, since the group is defined only on the agent's side.
  expect(told('reloadSessions').at(-1)![1]).toMatchObject({ type: 'diy', rules: [{ value: '100' }] })
  deleteGroup(customGroups.value[0]!)
  // Nothing is deleted until the question is answered.
  answerQuestion(true)
  expect([navBar.type, customGroups.value.length]).toEqual(['myChat', 0])
  storage.set('diygroup', 'broken')
  loadCustomGroups()
  expect(customGroups.value).toEqual([])
})
