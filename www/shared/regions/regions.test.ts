/*
 * Checks the region choice against the real area lists: how regions are marked, how clicks merge
 * parts into a whole or split it, and how stored names are reduced.
 */
import { expect, it } from 'vitest'
import { countries, markOf, toggle, wholeRegions, type Region } from './regions'

const china = countries[0]!
/**
 * Searches level by level; the name must exist, since nothing else ends the recursion.
 */
const find = (name: string, among = countries): Region =>
  among.find((region) => region.name === name) ??
  find(
    name,
    among.flatMap(({ children }) => children),
  )
const names = (regions: Region[]) => regions.map(({ name }) => name)
const marks = (chosen: string[], ...regions: string[]) => regions.map((name) => markOf(chosen, find(name)))

it('marks what is chosen by itself, with the whole around it, or in part', () => {
  expect(marks(['河北省'], '中国', '河北省', '石家庄市', '山西省')).toEqual(['some', 'all', 'all', 'none'])
  expect(marks(['石家庄市'], '中国', '河北省', '唐山市')).toEqual(['some', 'some', 'none'])
  expect(marks(['中国'], '北京市', '石家庄市', '日本')).toEqual(['all', 'all', 'none'])
})

it('puts the whole in the place of all its parts', () => {
  const cities = find('山西省').children
  expect(cities.reduce(toggle, ['日本', '中国台北'])).toEqual(['日本', '中国台北', '山西省'])
  // Clicking 河北省 first absorbs its chosen city; the last province then completes China.
  expect(china.children.reduce(toggle, ['石家庄市'])).toEqual(['中国'])
  expect(toggle(['石家庄市', '日本', '山西省'], china)).toEqual(['日本', '中国'])
})

it('leaves the other parts when one is taken out of a whole', () => {
  const others = (name: string) => names(find(name).parent!.children).filter((other) => other !== name)
  expect(toggle(['中国', '日本'], find('北京市'))).toEqual(['日本', ...others('北京市')])
  // The split climbs two levels: the other cities are added first, then the other provinces, and
  // 中国 goes.
  expect(toggle(['中国'], find('石家庄市'))).toEqual([...others('石家庄市'), ...others('河北省')])
})

it('brings stored names into their largest units and keeps those that it does not know', () => {
  // 河北省 replaces its city and goes to the end, so it follows 火星, whose repeat is dropped.
  expect(wholeRegions(['石家庄市', '火星', '河北省', '火星', '日本'])).toEqual(['火星', '河北省', '日本'])
  expect(wholeRegions(['中国', '河北省', '石家庄市'])).toEqual(['中国'])
  expect(wholeRegions(names(china.children))).toEqual(['中国'])
})
