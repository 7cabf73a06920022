/*
 * Checks on a test desk what entityIn and intentsIn find in a visitor's words. An agent's calls
 * add the entity or intent first, and both functions then read it from the same store.
 */
import { expect, it } from 'vitest'
import { resourcesOf } from '../../resources/resources'
import { startDesk } from '@/cloud/testing/startDesk'
import { entityIn, intentsIn } from './intents'

it('takes the value that somebody wants, not the one that they refuse', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  const { store } = desk.office
  const items = JSON.stringify([
    { value: '退货', values: ['退款'] },
    { value: '换货', values: ['换一个'] },
    { value: '维修', values: ['修一下'] },
    { value: 'City bike', values: ['城市车'] },
    { value: 'E-bike', values: ['电动车'] },
    { value: 'Beginner', values: ['新手'] },
    { value: 'Đà Nẵng', values: ['Hội An'] },
    { value: 'Chó', values: [] },
  ])
  await desk
    .as('mia')
    .call('hostRobot', 'post entity/add', { name: '处理', kind: 0, items, remark: '' } as never)
  // entityIn looks its entity up by this id and gives undefined where none has it.
  const { id } = resourcesOf('entity').all({ store })[0]!
  // Two named values come back joined, as in "退货, 换货". "nha em nuoi cho" has no accents, so names
  // are compared in bare letters too and "Chó" fits; "cho em hỏi giá" has some, so "cho" stays
  // another word.
  for (const [said, value] of Object.entries({
    我要退货: '退货',
    '不是退货，是换货': '换货',
    '不退款，帮我修一下': '维修',
    是不是退货就行: '退货',
    '能不能退款？': '退货',
    别换一个了: undefined,
    一件退货一件换货: '退货, 换货',
    '2 city and 1 e-bike': 'City bike, E-bike',
    两辆城市和一辆电动: 'City bike, E-bike',
    'I’m a beginer': 'Beginner',
    begginner: 'Beginner',
    'em o da nang a': 'Đà Nẵng',
    'mình ở Hội An': 'Đà Nẵng',
    'nha em nuoi cho': 'Chó',
    'cho em hỏi giá': undefined,
    'let it be the city one': undefined,
    'i’ll take the city one then': 'City bike',
    'a winner': undefined,
    'a fast bike': undefined,
  }))
    expect(entityIn(store, id, said), said).toBe(value)
})

it('hears the keyword of an intent without its accents, but not within another word', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  // Without questions there is no wording to resemble, so a hit rests on the keyword.
  const intent = { name: 'Đổi', words: JSON.stringify(['đổi hàng']), questions: '[]' }
  await desk.as('mia').call('hostRobot', 'post intent/add', intent as never)
  const { store } = desk.office
  const heard = (said: string) => intentsIn(store, said).length
  expect(['em muốn đổi hàng', 'shop oi doi hang nhe', 'doi hangar'].map(heard)).toEqual([1, 1, 0])
})
