import type { VisitorLanguage } from '@/contract/visitorLanguages'

/** Signs that only one of the known languages is written with, asked in this order. */
const signs: [RegExp, VisitorLanguage][] = [
  [/[\p{Script=Hiragana}\p{Script=Katakana}]/u, 'ja'],
  [/\p{Script=Hangul}/u, 'ko'],
  [/\p{Script=Thai}/u, 'th'],
  [/\p{Script=Khmer}/u, 'km'],
  [/\p{Script=Bengali}/u, 'bn'],
  [/\p{Script=Devanagari}/u, 'hi'],
  [/\p{Script=Cyrillic}/u, 'ru'],
  [/[這個們請問來為還沒嗎時間會說樣開點東買賣價錢貨訂單換運費現無與對應發麼幾兩體壞給]/u, 'zh-TW'],
  [/\p{Script=Han}/u, 'zh-CN'],
  [/[ăđơưạảấầẩẫậắằẳẵặẹẻẽếềểễệỉịọỏốồổỗộớờởỡợụủứừửữựỳỵỷỹ]/iu, 'vi'],
  [/[ğış]/iu, 'tr'],
]

/** Words that customers can hardly do without, and that tell languages of the same letters apart. */
const words = {
  en: 'the is are was you your have has how can could what my i do does this that hello hi please when where it for with not order want need',
  fr: "le les est vous je j'ai bonjour et des pour quand mon ma une combien merci avec pas ce cette où du",
  de: 'der die das ist ich sie haben habe wie und ein eine nicht wann mein meine hallo bitte danke für kann mit wo',
  spa: 'el los las es hola cuándo cuánto mi por para una un gracias tiene tienen puedo dónde está con pedido quiero',
  pt: 'os é olá quando meu minha não uma um obrigado obrigada tem têm posso onde está quanto você com pedido quero',
  tr: 'bir ve ne zaman mi nasıl merhaba için var benim bu ile teşekkürler ürün',
  ms: 'adakah boleh bila awak encik nak macam mana ke saya ini berapa terima kasih',
  id: 'apakah bisa kapan anda halo dong gimana mau saya ini berapa terima kasih',
  tl: 'ang ng mga po ko ba kailan magkano salamat kumusta sa ako hindi ito',
} satisfies Partial<Record<VisitorLanguage, string>>

const known = Object.entries(words).map(
  ([language, list]) => [language as VisitorLanguage, new Set(list.split(' '))] as const,
)

/** The language in which something is written; nothing where the text doesn't tell. */
export function languageIn(text: string): VisitorLanguage | undefined {
  const sign = signs.find(([pattern]) => pattern.test(text))
  if (sign) return sign[1]
  const written = text.toLowerCase().match(/[\p{L}']+/gu) ?? []
  const [first, second] = known
    .map(([language, list]) => ({ language, count: written.filter((word) => list.has(word)).length }))
    .sort((a, b) => b.count - a.count)
  return first!.count > second!.count ? first!.language : undefined
}
