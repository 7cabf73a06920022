/*
 * Holds countryNamer and countryReader to each other over the whole country list: a name shown in
 * any program language must read back to the kept Chinese one.
 */
import { expect, it } from 'vitest'
import { programLanguages } from '../programLanguages'
import { _areaList, countryNamer, countryReader } from './countryNames'

it('names every country in each language, and knows it again by that name', () => {
  const read = countryReader()
  for (const language of Object.values(programLanguages)) {
    const names = _areaList.map(countryNamer(language))
    // The reader's map holds one country per lower-cased name, so of two sharing a name one could
    // never be read back.
    expect(new Set(names).size, language).toBe(_areaList.length)
    expect(names.map(read), language).toEqual(_areaList)
    if (!language.startsWith('zh')) expect(names.join(), language).not.toMatch(/\p{Script=Han}/u)
  }
})

it('reads countries as people write them, and nothing into other words', () => {
  const read = countryReader()
  for (const written of ['美国', ' united states ', 'Hoa Kỳ', 'USA', 'us']) expect(read(written)).toBe('美国')
  expect(['UK', 'Hong Kong', '香港', 'Atlantis', ''].map(read)).toEqual(['英国', '中国', '中国', '', ''])
  // For an unknown name the reader gives an empty text, but the namer returns it unchanged.
  expect(countryNamer('en')('Atlantis')).toBe('Atlantis')
})
