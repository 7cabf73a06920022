import { bareName } from '@/contract/places/regions'
import { countryName } from './countries'

let latinNames: ReadonlyMap<string, string> = new Map()

/** Also a page without a language. */
export const isChinese = () => /^(zh|$)/.test(document.documentElement.lang)

/** Before anything is drawn. Chinese readers have no need of it. */
export async function loadPlaceNames(): Promise<void> {
  if (isChinese()) return
  const { default: latin } = await import('./latin.json')
  latinNames = new Map(Object.entries(latin))
}

/**
 * What the page's readers call a country, or a province or city of China. Places are kept by their Chinese names, so this
 * is only for what is shown.
 */
export function placeName(kept: string): string {
  const country = countryName(kept)
  if (country !== kept || isChinese()) return country
  return latinNames.get(kept) ?? latinNames.get(bareName(kept)) ?? kept
}

/** Places as the page's readers look for them: Chinese ones stand in the order of their tables. */
export const inReadingOrder = <Place extends { name: string }>(places: readonly Place[]): readonly Place[] =>
  isChinese()
    ? places
    : places.toSorted((a, b) =>
        placeName(a.name).localeCompare(placeName(b.name), document.documentElement.lang),
      )
