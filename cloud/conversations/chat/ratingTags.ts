import type { SettingValue } from '@/contract/settings'
import type { MultiLanguageText } from '@/contract/visitorLanguages'

export type RatingSetting = SettingValue<'evatset'>

export const isWorded = (tag: MultiLanguageText, text: string): boolean => Object.values(tag).includes(text)

/** A tag as the company words it, in whatever language the visitor chose it. One that the company no longer has keeps its text. */
export function companyTag(rating: RatingSetting, score: number, text: string): string {
  const own = (score === 1 ? rating?.sattags : rating?.unsattags) ?? []
  return own.find((tag) => isWorded(tag, text))?.default ?? text
}
