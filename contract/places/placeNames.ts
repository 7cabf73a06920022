import { programLanguages } from '../programLanguages'
import { countryNamer } from './countryNames'
import { bareName } from './regions'
import signs from './traditional.json'

/** Also of a page without a language. */
export const isChinese = (language: string) => /^(zh|$)/.test(language)

const traditional = new Map(signs.pairs.match(/../gu)!.map((pair) => [...pair] as [string, string]))

/** A Chinese name in the signs of the language. */
const written = (name: string, language: string) =>
  language === programLanguages.big5 ? name.replace(/./gu, (sign) => traditional.get(sign) ?? sign) : name

/**
 * What readers of a language call a country, or a province or city of China: `latin` has those in letters. Places are kept by
 * their Chinese names, so this is only for what is shown.
 */
export function placeNamer(language: string, latin: ReadonlyMap<string, string>): (kept: string) => string {
  const countryName = countryNamer(language)
  return (kept) => {
    const country = countryName(kept)
    if (country !== kept || isChinese(language)) return written(country, language)
    return latin.get(kept) ?? latin.get(bareName(kept)) ?? kept
  }
}

const isReadable = (name: string) => !/\p{Script=Han}/u.test(name)

/** The province and the city of "广东深圳". */
function partsOf(name: string, placeName: (kept: string) => string): string[] {
  for (let end = 2; end < name.length - 1; end++) {
    const parts = [name.slice(0, end), name.slice(end)]
    if (parts.map(placeName).every(isReadable)) return parts
  }
  return [name]
}

/**
 * Where an address lies, as readers of a language say it: "越南 河内" is Vietnam. The address database speaks Chinese, and what it tells of
 * a country but China has no other name here.
 */
export function readablePlace(found: string, language: string, placeName: (kept: string) => string): string {
  if (isChinese(language)) return found.split(' ').map(placeName).join(' ')
  if (isReadable(found)) return found
  const names = found
    .split(' ')
    .flatMap((name) => partsOf(name, placeName))
    .map(placeName)
  return names.filter(isReadable).join(' ') || found
}
