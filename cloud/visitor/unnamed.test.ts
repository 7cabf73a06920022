/*
 * Checks that a made-up visitor name is recognised in whatever language it was stored, shown in
 * the agent's language, and found by its digits.
 */
import { expect, it } from 'vitest'
import { readableName, soughtName } from '@/contract/unnamed'
import { languageCode, visitorLanguages } from '@/contract/visitorLanguages'
import { visitorText } from '@/cloud/language/languages/visitorTexts'

const text = (_key: 'unnamed', digits: string) => `访客 ${digits}`

it('reads names that were never told in the language of the agent, and finds them by what is read', () => {
  for (const language of visitorLanguages) {
    // Builds the name from the same text that visitors' pages have, with the digits in place of
    // {0}.
    const kept = visitorText('nickname', languageCode(language)).replace('{0}', '6D77')
    expect([readableName(kept, text), soughtName(kept)], kept).toEqual(['访客 6D77', '6D77'])
  }
  // Names that people gave themselves stay as they are, even when they end in something like the
  // digits; so does an empty one.
  expect(['Visitor Omar', 'Ann 6D77', ''].map((name) => readableName(name, text))).toEqual([
    'Visitor Omar',
    'Ann 6D77',
    '',
  ])
  // A search for the bare word has no digits to reduce it to, so it is used as typed.
  expect(soughtName('visitor')).toBe('visitor')
})
