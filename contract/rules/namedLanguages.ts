import { languageOf, visitorLanguages, type VisitorLanguage } from '../visitorLanguages'

/** The languages of the workbench: in them administrators name those of visitors. */
const spoken = ['zh-Hans', 'zh-Hant', 'en', 'vi', 'th', 'ko']

/** By these, names are told apart that would else be those of countries. */
const tags: Partial<Record<VisitorLanguage, string>> = { 'zh-CN': 'zh-Hans', 'zh-TW': 'zh-Hant', spa: 'es' }

let all: (readonly [VisitorLanguage, string])[] | undefined

const names = () =>
  (all ??= spoken.flatMap((own) => {
    const named = new Intl.DisplayNames([own], { type: 'language' })
    const nameOf = (language: VisitorLanguage) => named.of(tags[language] ?? language) ?? ''
    return visitorLanguages.map((language) => [language, ` ${nameOf(language).toLowerCase()}`] as const)
  }))

/** Each sign of a Chinese name, and the words of others: "中文简体" is "简体中文", and "英文" is "英语". */
const partsOf = (typed: string) =>
  typed.toLowerCase().match(/(?![语語文])\p{Script=Han}|(?:(?!\p{Script=Han})[\p{L}\p{M}])+/gu) ?? []

/** The languages that somebody means by a tag, "vi-VN", or by a name: "越南语", "Vietnamese"; "中文" are two. */
export function namedLanguages(typed: string): VisitorLanguage[] {
  const tagged = languageOf(typed)
  if (tagged) return [tagged]
  const parts = partsOf(typed).map((part) => (/\p{Script=Han}/u.test(part) ? part : ` ${part}`))
  if (!parts.length) return []
  const meant = names().filter(([, name]) => parts.every((part) => name.includes(part)))
  return [...new Set(meant.map(([language]) => language))]
}
