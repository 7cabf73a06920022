/*
 * Pins the tables that `loadAreas` and `loadLocations` hand out: their sizes, codes, spellings and
 * keys. Entries without a number of their own count on from the one before, so a name added or
 * dropped in a row shifts those behind it. The sizes and the sampled codes make such a shift
 * visible.
 */
import { expect, it } from 'vitest'
import { loadAreas, loadLocations } from './loadAreas'
import type { Place } from './location_chs'

const sizes = (provinces: { cities: string[] }[]) => provinces.map(({ cities }) => cities.length).join(' ')
/**
 * What lies in a place: all its values but `n`, which is its own name.
 */
const below = (place: object) =>
  Object.entries(place).flatMap(([key, value]) => (key === 'n' ? [] : [value as Place]))

it('lists every province, city and country once', async () => {
  const { areadata, china__area, foreign_area, _areaList } = await loadAreas()

  // One size for each province in table order, so a difference shows where a city was lost.
  expect(sizes(areadata)).toBe(
    '1 1 12 11 12 14 9 13 1 13 11 16 9 11 17 18 14 14 21 14 5 2 21 9 16 7 10 14 8 5 15 1 1 1',
  )
  expect(sizes(china__area)).toBe(
    '1 1 11 8 5 14 10 7 1 16 11 10 9 10 15 14 14 14 23 8 9 15 13 5 9 4 10 7 8 5 9 6 1 1',
  )
  for (const { cities } of [...areadata, ...china__area]) expect(new Set(cities).size).toBe(cities.length)
  // The sizes of `areadata` above add up to 347 as well, so no two cities share a code.
  expect(new Set(areadata.flatMap(({ codes }) => codes)).size).toBe(347)
  expect(new Set(foreign_area).size).toBe(239)
  expect(_areaList).toEqual(['中国', ...foreign_area])
  expect(foreign_area).not.toContain('台湾')
  expect(foreign_area).toEqual(expect.arrayContaining(['塞尔维亚,黑山', '维尔京群岛，美属', '南极洲']))
})

it('keeps the city codes and name forms that stored choices hold', async () => {
  const { areadata, china__area } = await loadAreas()
  const codes = Object.fromEntries(areadata.flatMap((p) => p.cities.map((city, i) => [city, p.codes[i]])))

  // A code is the province's two digits, the city's number padded to two, and `00`: province 13
  // with city 1 gives `130100`.
  expect(codes).toMatchObject({
    北京: '110100',
    石家庄: '130100',
    锡林郭勒盟: '152500',
    襄阳: '420600',
    恩施土家族苗族自治州: '422800',
    县: '500200',
    澳门: '820000',
  })
  expect(china__area[4]).toMatchObject({ name: '内蒙古省' })
  expect(china__area[21]).toMatchObject({ name: '重庆' })
  expect(china__area.find(({ name }) => name === '西藏省')?.cities).toContain('昌都')
})

it('gives each screen tables of its own', async () => {
  const { foreign_area } = await loadAreas()
  // Changes the first copy only; the next load must still begin with its own first country.
  foreign_area.unshift('中国')
  expect((await loadAreas()).foreign_area[0]).toBe('阿尔巴尼亚')
})

it('has three levels of places, empty where nothing lies below', async () => {
  let tree: Record<string, Place> = {}
  await loadLocations((locations) => (tree = locations))
  const states = below(tree).flatMap(below)
  const cities = states.flatMap(below)

  expect([below(tree).length, states.length, cities.length]).toEqual([241, 363, 3898])
  expect(cities.every((city) => Object.keys(city).join() === 'n')).toBe(true)
  // JavaScript lists whole-number keys first, in rising order, so `0` and `1` come before the
  // letter codes.
  expect(Object.keys(tree).slice(0, 3)).toEqual(['0', '1', 'ALB'])
  expect(tree).toMatchObject({
    0: { n: '', 0: { n: '', 0: { n: '' } } },
    1: { 12: { 25: { n: '蓟县' }, 26: { n: '滨海新区' } }, 42: { A21: { n: '神农架' } } },
    ABW: { n: '阿鲁巴', 0: { 0: { n: '' } } },
    KOR: { 11: { n: '首尔', 0: { n: '' } } },
    USA: { n: '美国', DC: { n: '哥伦比亚特区' } },
  })
})
