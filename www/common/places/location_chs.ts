/*
 * Builds the tree of countries, states and cities once, when the module is loaded. `china` fills
 * the provinces under key `1`, `abroad` the states of the other countries, and `namedPlaces` reads
 * the rows of both.
 */
import china from '@/contract/places/china.json'
import countries from '@/contract/places/countries.json'
import abroad from './abroad.json'
import { namedPlaces } from './namedPlaces'

/** A place by its name and what lies in it by key; cities hold nothing. */
export interface Place {
  n: string
  [key: string]: string | Place
}

/**
 * Reads as one city with key `0` and an empty name, so a level without places still has an entry.
 */
const nothingBelow = '0:'

/**
 * Keeps only what stands before a `|`: `A|B` becomes `A` here, but `AB` in `area.ts`.
 */
const cities = (row: string) =>
  Object.fromEntries(namedPlaces(row).map(([key, name]) => [key, { n: name.split('|')[0]! }]))

function provinceCities({ cities: row, districts, counties }: (typeof china)[number]): string {
  if (districts) return districts
  // A last entry with key 90 gives way to the counties, which count on from the city before it.
  const own = row.replace(/ 90:\S+$/, '')
  return counties ? `${own} ${counties}` : own
}

function states(code: string): Record<string, Place> {
  const below = (abroad as Record<string, string | Record<string, string[]>>)[code] ?? nothingBelow
  if (typeof below === 'string') return { 0: { n: '', ...cities(below) } }
  return Object.fromEntries(
    Object.entries(below).map(([key, [n = '', row = nothingBelow]]) => [key, { n, ...cities(row) }]),
  )
}

const provinces = china.map((province) => [
  province.procode,
  { n: province.name, ...cities(provinceCities(province)) },
])

/** Countries, their states and provinces, and the cities of these. */
export const locations: Record<string, Place> = {
  0: { n: '', ...states('') },
  1: { n: '中国', ...Object.fromEntries(provinces) },
  ...Object.fromEntries(Object.entries(countries).map(([code, n]) => [code, { n, ...states(code) }])),
}
