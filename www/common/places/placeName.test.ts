/*
 * Checks `placeName` with and without a page language, then looks for offered places that still
 * lack a Latin name. The names are loaded once under `en` and stay in the module, while each test
 * sets the language it needs.
 */
import { afterEach, beforeAll, expect, it } from 'vitest'
import { areaTree } from '@/www/shared/cascader/areaTree'
import { loadPlaceNames, placeName } from './placeName'

const page = document.documentElement
beforeAll(async () => {
  page.lang = 'en'
  await loadPlaceNames()
  page.lang = ''
})
afterEach(() => (page.lang = ''))

it('names places in the language of the page and leaves what it does not know', () => {
  expect(['越南', '河北省', '西安市', '内蒙古省', '火星'].map(placeName)).toEqual([
    '越南',
    '河北省',
    '西安市',
    '内蒙古省',
    '火星',
  ])
  page.lang = 'en'
  expect(['越南', '河北省', '西安市', '内蒙古省', '火星'].map(placeName)).toEqual([
    'Vietnam',
    'Hebei',
    "Xi'an",
    'Inner Mongolia',
    '火星',
  ])
})

it('writes every Chinese place that is offered in letters', () => {
  page.lang = 'en'
  // Takes the labels of provinces and cities; those of the top level are left out.
  const labels = areaTree().flatMap(({ children = [] }) =>
    children.flatMap((province) => [province.label, ...(province.children ?? []).map(({ label }) => label)]),
  )
  // Comparing with an empty list makes a failure print the names that are missing.
  expect(labels.filter((label) => /\p{Script=Han}/u.test(label!))).toEqual([])
})
