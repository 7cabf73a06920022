import { china__area, foreign_area } from '@/contract/places/areas'
import type { SourceItem } from './choice'

/** China with its provinces and their cities, then the other countries: what area pickers offer. */
export function areaTree(china = '中国'): SourceItem[] {
  const provinces = china__area.map(({ name, cities }) => ({
    name,
    children: cities.map((city) => ({ name: city })),
  }))
  return [{ name: china, children: provinces }, ...foreign_area.map((name) => ({ name }))]
}
