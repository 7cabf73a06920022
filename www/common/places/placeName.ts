import { isChinese, placeNamer } from '@/contract/places/placeNames'

let latinNames: ReadonlyMap<string, string> = new Map()
let namer: { language: string; nameOf: (kept: string) => string } | undefined

const pageLanguage = () => document.documentElement.lang
const isChinesePage = () => isChinese(pageLanguage())

/** Before anything is drawn. Chinese readers have no need of it. */
export async function loadPlaceNames(): Promise<void> {
  if (isChinesePage()) return
  const { default: latin } = await import('@/contract/places/latin.json')
  latinNames = new Map(Object.entries(latin))
  namer = undefined
}

/** What the page's readers call a place that is kept by its Chinese name. */
export function placeName(kept: string): string {
  const language = pageLanguage()
  if (namer?.language !== language) namer = { language, nameOf: placeNamer(language, latinNames) }
  return namer.nameOf(kept)
}

/** Places as the page's readers look for them: Chinese ones stand in the order of their tables. */
export const inReadingOrder = <Place extends { name: string }>(places: readonly Place[]): readonly Place[] =>
  isChinesePage()
    ? places
    : places.toSorted((a, b) => placeName(a.name).localeCompare(placeName(b.name), pageLanguage()))
