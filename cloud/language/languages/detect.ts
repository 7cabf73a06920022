import { createRequire } from 'node:module'
import type { VisitorLanguage } from '@/contract/visitorLanguages'
import { traditionalAlone } from './simplified'

/** Signs that only one of the known languages is written with, asked in this order. */
const signs: [RegExp, VisitorLanguage][] = [
  [/[\p{Script=Hiragana}\p{Script=Katakana}]/u, 'ja'],
  [/\p{Script=Hangul}/u, 'ko'],
  [/\p{Script=Thai}/u, 'th'],
  [/\p{Script=Khmer}/u, 'km'],
  [/\p{Script=Bengali}/u, 'bn'],
  [/\p{Script=Devanagari}/u, 'hi'],
  [/\p{Script=Cyrillic}/u, 'ru'],
  [traditionalAlone, 'zh-TW'],
  [/\p{Script=Han}/u, 'zh-CN'],
  [/[ăđơưạảấầẩẫậắằẳẵặẹẻẽếềểễệỉịọỏốồổỗộớờởỡợụủứừửữựỳỵỷỹ]/iu, 'vi'],
  [/[ğış]/iu, 'tr'],
]

/** Words that customers can hardly do without, and that tell near languages apart in the shortest texts. */
const words = {
  en: 'the is are was you your have has how can could what my i does this that hello hi please when where it for with not order price refund want need',
  fr: "le les est vous je j'ai bonjour et des pour quand mon ma une combien merci avec pas ce cette où du",
  de: 'der die das ist ich sie haben habe wie und ein eine nicht wann mein meine hallo bitte danke für kann mit wo',
  spa: 'el los las es hola cuándo cuánto mi por para una un gracias tiene tienen puedo dónde está pedido quiero',
  pt: 'os é olá quando meu minha não uma um obrigado obrigada tem têm posso onde está quanto você com pedido quero',
  tr: 'bir ve ne zaman mi nasıl merhaba için var benim bu ile teşekkürler ürün',
  ms: 'adakah boleh bila awak encik nak macam mana ke saya ini berapa terima kasih',
  id: 'apakah bisa kapan anda halo dong gimana mau saya ini berapa terima kasih',
  tl: 'ang ng mga po ko ba kailan magkano salamat kumusta sa ako hindi ito',
} satisfies Partial<Record<VisitorLanguage, string>>

const known = Object.entries(words).map(
  ([language, list]) => [language as VisitorLanguage, new Set(list.split(' '))] as const,
)

/** The others of the same letters, by the codes of the library that knows them. */
const codes: readonly VisitorLanguage[] = ['en', 'fr', 'de', 'pt', 'tr', 'id', 'tl', 'vi']
const languages = new Map<string, VisitorLanguage>([
  ['es', 'spa'],
  ...codes.map((code) => [code, code] as const),
])
const only = [...languages.keys()]

/** More of a text tells no more, and takes its time. */
const ENOUGH = 200
/** Names and codes of products are written alike everywhere. */
const SAYS_SOMETHING = /(?<![\p{L}\d])\p{Ll}{2}/u

let library: typeof import('tinyld') | undefined

/** Its tables take a moment to read, so they wait for the first text that needs them. */
function openLibrary(): typeof import('tinyld') {
  library ??= createRequire(import.meta.url)('tinyld') as typeof import('tinyld')
  return library
}

function byWords(text: string): { language: VisitorLanguage; count: number } | undefined {
  const written = text.toLowerCase().match(/[\p{L}']+/gu) ?? []
  const [first, second] = known
    .map(([language, list]) => ({ language, count: written.filter((word) => list.has(word)).length }))
    .sort((a, b) => b.count - a.count)
  return first!.count > second!.count ? first : undefined
}

/** Addresses of pages and mailboxes tell nothing. Chinese leaves no space beside them. */
const withoutAddresses = (text: string) => text.replace(/[!-~]+/g, (word) => (/[@/]/.test(word) ? ' ' : word))

const byLetters = (text: string) => signs.find(([pattern]) => pattern.test(text))?.[1]

/** The same as `languageIn`, as far as letters and the commonest words tell it: that costs next to nothing. */
export const plainLanguageIn = (text: string): VisitorLanguage | undefined =>
  byLetters(text) ?? byWords(text)?.language

/** The language in which something is written; nothing where the text doesn't tell. */
export function languageIn(given: string): VisitorLanguage | undefined {
  const text = withoutAddresses(given.slice(0, ENOUGH))
  const found = plainLanguageIn(text)
  if (found || !SAYS_SOMETHING.test(text)) return found
  return languages.get(openLibrary().detect(text, { only }))
}

/** The codes of those who write other letters than Latin ones. */
const inOtherLetters = ['cn', 'big5', 'ja', 'ko', 'th', 'hi', 'ru', 'km', 'bn']

export const writesOtherLetters = (lng: string): boolean => inOtherLetters.includes(lng)

/**
 * What somebody writes who usually writes other letters, by signs and common words alone: "iPhone 15 pro max" looks like German,
 * and a single word of any language but English can be part of a name.
 */
export function foreignLanguageIn(given: string): VisitorLanguage | undefined {
  const text = withoutAddresses(given.slice(0, ENOUGH))
  const { language, count = 0 } = byWords(text) ?? {}
  return byLetters(text) ?? (language === 'en' || count > 1 ? language : undefined)
}

/** Whether a text is Chinese, of either script: a sentence in other words may hold a name in it, and the other way round. */
export function isChinese(given: string): boolean {
  const text = withoutAddresses(given)
  const signs = text.match(/\p{Script=Han}/gu)?.length ?? 0
  const others = text.match(/[^\P{L}\p{Script=Han}]+/gu)?.length ?? 0
  return signs > others && languageIn(text)?.startsWith('zh') === true
}
