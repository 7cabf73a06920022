/*
 * Runs the operations on resources and word rules through a test desk, from the call of an agent
 * to the stored result. It covers names and the limit per kind, input that is refused, and which
 * robot catches which words.
 */
import { expect, it } from 'vitest'
import { startDesk } from '@/cloud/testing/startDesk'
import { sensitiveWordsOf } from '@/cloud/conversations/sensitiveWords/forRobots'

/**
 * Words and questions are JSON text here, not lists. Whatever is passed as more comes last and so
 * replaces these values.
 */
const intent = (name: string, more: object = {}) => ({
  name,
  words: JSON.stringify(['退款', '退钱']),
  questions: '[]',
  ...more,
})

it('keeps what flows refer to, each kind with names of its own', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const mia = desk.as('mia')
  // The blanks around the name are meant: the record read back below must have them trimmed, and
  // adding the bare name again must then clash.
  await mia.call('hostRobot', 'post intent/add', intent(' 退款 ') as never)
  await mia.call('hostRobot', 'post var/add', { name: '_order1', remark: '' })
  // The same name as the intent is accepted, because names are unique only within a kind.
  await mia.call('hostRobot', 'post entity/add', { name: '退款', kind: 6, items: '[]', remark: '' } as never)
  // Mia made the changes, so this shows that another agent hears of them too.
  expect(desk.as('leo').last('JSMain.listChanged')).toEqual(['robotResources'])

  const [stored] = await mia.call('hostRobotFlow', 'get intent/lite')
  expect(stored).toEqual({ id: expect.any(Number), ...intent('退款') })
  await expect(mia.call('hostRobot', 'post intent/add', intent('退款') as never)).rejects.toThrow(
    'data_error',
  )
  await mia.call('hostRobot', 'post intent/update', { ...stored!, questions: '["我要退款"]' })
  expect(await mia.call('hostRobot', 'post intent/page')).toEqual([{ ...stored, questions: '["我要退款"]' }])

  // One intent is there already and the loop adds 49, which makes 50. The next one must hit the
  // limit, and after one removal 49 are left.
  for (let count = 1; count < 50; count++)
    await mia.call('hostRobot', 'post intent/add', intent(`${count}`) as never)
  await expect(mia.call('hostRobot', 'post intent/add', intent('x') as never)).rejects.toThrow('limit_error')
  await mia.call('hostRobot', 'post intent/del', { id: stored!.id })
  expect(await mia.call('hostRobot', 'post intent/page')).toHaveLength(49)
})

// These records are malformed in themselves and must give param_error, unlike a taken name, which
// gives data_error.
it.each([
  ['an intent without keywords', 'post intent/add', intent('a', { words: '[]' })],
  ['a blank keyword', 'post intent/add', intent('a', { words: '[" "]' })],
  ['a variable that begins with a digit', 'post var/add', { name: '1a', remark: '' }],
  ['an entity without values', 'post entity/add', { name: 'a', kind: '0', items: '[]', remark: '' }],
  [
    'a built-in entity with values',
    'post entity/add',
    { name: 'a', kind: '6', items: '[{"value":"a","values":[]}]', remark: '' },
  ],
  [
    'a rule for chosen robots without any',
    'post sensitive/add',
    { scope: '1', words: ['a'], robotids: [], state: 1 },
  ],
] as const)('refuses %s', async (_, operation, record) => {
  const desk = await startDesk()
  await expect(desk.as('mia').call('hostRobot', operation, record as never)).rejects.toThrow('param_error')
})

it('gives each AI employee the words that it catches', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  const { store } = desk.office
  const robot = { name: 'Ava', signature: '', avatar: '' }
  await mia.call('hostRobotFlow', 'post base/add', robot)
  // The robot just made is taken to be the last in the list.
  const ava = (await mia.call('hostRobotFlow', 'get base/list')).list.at(-1)!.id
  const add = (words: string[], robotids: string[] = []) =>
    mia.call('hostRobot', 'post sensitive/add', {
      scope: robotids.length ? '1' : '0',
      words,
      robotids,
      state: 1,
    } as never)
  // Both words are equal once trimmed, so the rule catches a single word.
  await add(['赌博', '赌博 '])
  // The comma is part of the word and must not split it. No robot has the id 999, so that choice
  // is dropped silently.
  await add(['返利，现金'], [String(ava), '999'])
  expect(sensitiveWordsOf(store, ava)).toEqual(['返利，现金', '赌博'])
  // No rule names this id, so just the rule for all applies.
  expect(sensitiveWordsOf(store, ava + 1)).toEqual(['赌博'])

  const { list } = await mia.call('hostRobot', 'post sensitive/list')
  // The newest rule comes first: list[0] is the one for Ava and list[1] the one for all, which is
  // switched off next.
  expect(list.map(({ robotids }) => robotids)).toEqual([[ava], []])
  await mia.call('hostRobot', 'post sensitive/update', { id: String(list[1]!.id), state: 0 } as never)
  expect(sensitiveWordsOf(store, ava)).toEqual(['返利，现金'])
  // Removing the robot takes away its choice but leaves the rule, now with no robots.
  await mia.call('hostRobotFlow', 'post base/del', { id: ava })
  expect((await mia.call('hostRobot', 'post sensitive/list')).list[0]!.robotids).toEqual([])
})
