/** The languages of visitors: the key of a translation, and the code that conversations and screens use. */
const codes = {
  'zh-CN': 'cn',
  'zh-TW': 'big5',
  en: 'en',
  ja: 'ja',
  ko: 'ko',
  fr: 'fr',
  de: 'de',
  th: 'th',
  vi: 'vi',
  ms: 'ms',
  id: 'id',
  hi: 'hi',
  pt: 'pt',
  ru: 'ru',
  tr: 'tr',
  spa: 'spa',
  km: 'km',
  tl: 'tl',
  bn: 'bn',
} as const

export type VisitorLanguage = keyof typeof codes

export const visitorLanguages = Object.keys(codes) as VisitorLanguage[]

/** The code of a visitor language as `Session.lng` and the texts `syslng_…` name it. */
export const languageCode = (language: VisitorLanguage): string => codes[language]

/** The same way back. */
export const languageCoded = (code: string): VisitorLanguage | undefined =>
  visitorLanguages.find((language) => codes[language] === code)

/** A visitor's language under each of its names, for conditions that compare it: "big5" is "zh-TW" too. */
export function languageNames(code: string): string[] {
  const key = languageCoded(code)
  return key ? [code, key] : [code]
}

/** The visitor language of a device, from the tag that its browser gives, such as "zh-Hant-HK". */
export function languageOf(tag: string): VisitorLanguage | undefined {
  const [main, ...parts] = tag.toLowerCase().split('-')
  if (main === 'zh') return parts.some((part) => /^(hant|tw|hk|mo)$/.test(part)) ? 'zh-TW' : 'zh-CN'
  if (main === 'es') return 'spa'
  if (main === 'fil') return 'tl'
  return visitorLanguages.find((language) => language === main)
}

/** The code of a device's language; none where it isn't among those of visitors. */
export function deviceLanguage(tag: string): string {
  const language = languageOf(tag)
  return language ? languageCode(language) : ''
}

/** A text with translations; `default` stands where the visitor's language has none. */
export type MultiLanguageText = { default: string } & Partial<Record<VisitorLanguage, string>>

export const textFor = (texts: MultiLanguageText, language?: VisitorLanguage): string =>
  (language && texts[language]) || texts.default
