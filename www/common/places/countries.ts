import { _areaList, countryNamer } from '@/contract/places/countryNames'

let namer: { language: string; nameOf: (kept: string) => string } | undefined

/** What the page's readers call a country, which is kept by its Chinese name. */
export function countryName(kept: string): string {
  const language = document.documentElement.lang
  if (namer?.language !== language) namer = { language, nameOf: countryNamer(language) }
  return namer.nameOf(kept)
}

/** Every country to choose from, in the order in which the page's readers look for it. */
export function countryOptions(): { id: string; name: string }[] {
  const options = _areaList.map((id) => ({ id, name: countryName(id) }))
  const isInOrder = options.every(({ id, name }) => id === name)
  return isInOrder
    ? options
    : options.sort((a, b) => a.name.localeCompare(b.name, document.documentElement.lang))
}
