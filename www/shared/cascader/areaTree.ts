import { china__area, foreign_area } from '@/contract/places/areas'
import { inReadingOrder, placeName } from '@/www/common/places/placeName'
import type { SourceItem } from './choice'

const item = (name: string, children?: readonly SourceItem[]) => ({
  name,
  label: placeName(name),
  ...(children && { children }),
})

/** China with its provinces and their cities, and the other countries: what area pickers offer. */
export function areaTree(): SourceItem[] {
  const provinces = china__area.map(({ name, cities }) =>
    item(name, inReadingOrder(cities.map((city) => item(city)))),
  )
  return [
    ...inReadingOrder([item('中国', inReadingOrder(provinces)), ...foreign_area.map((name) => item(name))]),
  ]
}
