import { _areaList, countryNamer } from '@/contract/places/countryNames'

/** What the page's readers call a country, which is kept by its Chinese name. */
export const countryName = (kept: string): string => countryNamer(document.documentElement.lang)(kept)

/** Every country to choose from, in the order in which the page's readers look for it. */
export function countryOptions(): { id: string; name: string }[] {
  const { lang } = document.documentElement
  const nameOf = countryNamer(lang)
  const options = _areaList.map((id) => ({ id, name: nameOf(id) }))
  const isInOrder = options.every(({ id, name }) => id === name)
  return isInOrder ? options : options.sort((a, b) => a.name.localeCompare(b.name, lang))
}
