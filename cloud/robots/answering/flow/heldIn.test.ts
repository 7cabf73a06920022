/*
 * Feeds answers in Chinese and English to heldIn and compares what it makes of them for given
 * customer fields. The store comes from a test desk, and three fields of its own are saved there
 * first, because heldIn hands back the text unchanged for a key it doesn't find.
 */
import { expect, it } from 'vitest'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { heldIn } from './heldIn'

it('finds in an answer what a field can hold', async () => {
  const { store } = (await startDesk()).office
  // Two choices named at once are refused by kind 3 but joined with a comma by kind 4.
  const own = (field: string, kind: 1 | 3 | 4, choices: string[] = []) =>
    ({ field, name: field, type: 1, display: 1, kind, seq: 9, fdata: JSON.stringify(choices) }) as const
  saveSetting(store, 'customerfields', [
    ...readSetting(store, 'customerfields'),
    own('field1', 1),
    own('field2', 3, ['北欧', '现代', '现代简约', 'M', 'Dark red', 'Red']),
    own('field3', 4, ['客厅', '卧室', '厨房']),
  ])
  // "1,200" loses its comma and counts as one number, while "100到120平" has two and gives
  // undefined. "除了厨房都要" matches the excepting words, so no choice is taken from it.
  for (const [field, said, value] of [
    ['field1', '120平', '120'],
    ['field1', 'about 1,200 please', '1200'],
    ['field1', '100到120平', undefined],
    ['field1', '大概一百二', '120'],
    ['field1', 'Twenty-five, I think', '25'],
    ['field1', '6万公里', '60000'],
    ['field1', 'two adults and one child', undefined],
    ['field1', '七八十平', undefined],
    ['field1', '一般大', undefined],
    ['field1', 'the other one', undefined],
    ['field1', '3天能到吗？', undefined],
    ['field2', '北欧风格', '北欧'],
    ['field2', '现代简约吧', '现代简约'],
    ['field2', '不要北欧，要现代', '现代'],
    ['field2', '北欧或者现代', undefined],
    ['field2', '北欧或者简约', undefined],
    ['field2', 'M or a dark one', undefined],
    ['field2', 'something modern', undefined],
    ['field2', '简约的就行', '现代简约'],
    ['field2', '欧式', undefined],
    ['field2', 'the dark one', 'Dark red'],
    ['field2', 'dark red please', 'Dark red'],
    ['field3', '卧室和客厅', '客厅,卧室'],
    ['field3', '除了厨房都要', undefined],
    ['email', '我的邮箱是ann@shop.test', 'ann@shop.test'],
    ['phone', '（020）8888 6666', '02088886666'],
    ['remark', '靠窗', '靠窗'],
  ] as const)
    expect(heldIn(store, field, said), said).toBe(value)
})
