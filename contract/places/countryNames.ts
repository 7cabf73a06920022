import { programLanguages } from '../programLanguages'
import countries from './countries.json'
import regionCodes from './regionCodes.json'

/** Every country and region, China first. They are kept by these names, whatever language somebody reads. */
export const _areaList: string[] = ['中国', ...Object.values(countries)]

/** The two letters of each country, by which languages name it. */
const codes = new Map([
  ['中国', 'CN'],
  ...Object.entries(countries).map(([code, name]): [string, string] => [
    name,
    (regionCodes as Record<string, string>)[code] ?? code.slice(0, 2),
  ]),
])

/** What readers of a language call a country that is kept by its Chinese name. */
export function countryNamer(language: string): (kept: string) => string {
  if (!language || language === programLanguages.cn) return (kept) => kept
  const names = new Intl.DisplayNames([language], { type: 'region' })
  return (kept) => {
    const code = codes.get(kept)
    return (code && names.of(code)) ?? kept
  }
}

/** Reads countries that somebody wrote in a language of the program: gives their kept names, nothing for other words. */
export function countryReader(): (written: string) => string {
  const kept = new Map<string, string>()
  for (const language of Object.values(programLanguages)) {
    const nameOf = countryNamer(language)
    for (const name of _areaList) kept.set(nameOf(name).toLowerCase(), name)
  }
  return (written) => kept.get(written.trim().toLowerCase()) ?? ''
}
