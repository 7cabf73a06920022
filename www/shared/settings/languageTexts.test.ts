/*
 * Checks that texts of nothing but white space are refused by field and dropped on storing, while
 * others keep their spaces.
 */
import { expect, it } from 'vitest'
import { refuseBlank, withoutBlanks } from './languageTexts'

// Each row ends with the field refused for the default text alone, then with `every`.
it.each([
  [{ default: ' ', en: 'x' }, 'tip.default', 'tip.default'],
  [{ en: 'x' }, 'tip.default', 'tip.default'],
  [{ default: ' x', ja: '', en: ' ' }, undefined, 'tip.ja'],
  [{ default: 'x', ja: 'y' }, undefined, undefined],
])('refuses %j without its default text, or without any of them', (texts, first, any) => {
  expect(refuseBlank(texts, 'tip', 'missing')?.field).toBe(first)
  expect(refuseBlank(texts, 'tip', 'missing', true)?.field).toBe(any)
})

it('stores the texts as typed in their order, the default one first', () => {
  const texts = withoutBlanks({ ja: ' y ', default: 'x ', 'zh-TW': ' \n', en: 'z' })
  // Compared as JSON, because `toEqual` ignores the order of keys.
  expect(JSON.stringify(texts)).toBe('{"default":"x ","ja":" y ","en":"z"}')
})
