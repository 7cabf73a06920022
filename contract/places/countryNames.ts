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

export const countryCode = (kept: string): string | undefined => codes.get(kept)

/** What readers of a language call a country that is kept by its Chinese name. */
export function countryNamer(language: string): (kept: string) => string {
  if (!language || language === programLanguages.cn) return (kept) => kept
  const names = new Intl.DisplayNames([language], { type: 'region' })
  return (kept) => {
    const code = codes.get(kept)
    return (code && names.of(code)) ?? kept
  }
}

/** The list has them within China. */
const WITHIN_CHINA = ['HK', 'MO', 'TW']

/**
 * Reads countries that somebody wrote in a language of the program, whole or short, or as a code: gives their kept names, nothing
 * for other words.
 */
export function countryReader(): (written: string) => string {
  const regions = [...WITHIN_CHINA.map((code) => ['中国', code] as const), ...codes]
  const kept = new Map<string, string>()
  const keep = (written: string, name: string) => kept.set(written.toLowerCase(), name)
  for (const [code, name] of Object.entries(countries)) keep(code, name)
  for (const [name, code] of regions) keep(code, name)
  for (const style of ['short', 'long'] as const)
    for (const language of Object.values(programLanguages)) {
      const names = new Intl.DisplayNames([language], { type: 'region', style })
      for (const [name, code] of regions) keep(names.of(code) ?? code, name)
    }
  for (const name of _areaList) keep(name, name)
  return (written) => kept.get(written.trim().toLowerCase()) ?? ''
}
