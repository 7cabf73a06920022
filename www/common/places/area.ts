import provinces from '@/contract/places/china.json'
import { namedPlaces } from './namedPlaces'

export interface Province {
  name: string
  /** Two digits. */
  procode: string
  cities: string[]
  /** Six digits for the city at the same position. */
  codes: string[]
}

export const areadata: Province[] = provinces.map(({ name, procode, cities }) => {
  const places = namedPlaces(cities)
  return {
    name,
    procode,
    cities: places.map(([, city]) => city.replace('|', '')),
    codes: places.map(([number]) => `${procode}${number.padStart(2, '0')}00`),
  }
})
