import { createHash, randomUUID } from 'node:crypto'

type Account = Record<string, string>

interface Request {
  address: string
  headers?: Record<string, string>
  body: string
  /** The texts in the tool's answer, in their order. */
  read(answer: string): string[]
}

/** Asks one tool to translate several texts, each without a line break. */
type Translation = (account: Account, texts: readonly string[], from: string, to: string) => Request

/** What a tool calls a language; those that all call alike are missing. */
const names: Record<string, [baidu: string, google: string, deepL: string]> = {
  cn: ['zh', 'zh-CN', 'ZH-HANS'],
  big5: ['cht', 'zh-TW', 'ZH-HANT'],
  en: ['en', 'en', 'EN-US'],
  ja: ['jp', 'ja', 'JA'],
  ko: ['kor', 'ko', 'KO'],
  kr: ['kor', 'ko', 'KO'],
  fr: ['fra', 'fr', 'FR'],
  vi: ['vie', 'vi', 'VI'],
  ms: ['may', 'ms', 'MS'],
  pt: ['pt', 'pt', 'PT-BR'],
  spa: ['spa', 'es', 'ES'],
  bn: ['ben', 'bn', 'BN'],
  km: ['hkm', 'km', 'KM'],
  tl: ['fil', 'tl', 'TL'],
}
const nameOf = (tool: 0 | 1 | 2, language: string): string =>
  names[language]?.[tool] ?? (tool === 2 ? language.toUpperCase() : language)

const md5 = (text: string) => createHash('md5').update(text).digest('hex')

const baidu: Translation = ({ appid = '', secret = '' }, texts, from, to) => {
  const [q, salt] = [texts.join('\n'), randomUUID()]
  const sign = md5(appid + q + salt + secret)
  const query = { q, from: from === 'auto' ? from : nameOf(0, from), to: nameOf(0, to), appid, salt, sign }
  return {
    address: 'https://fanyi-api.baidu.com/api/trans/vip/translate',
    headers: { 'content-type': 'application/x-www-form-urlencoded' },
    body: String(new URLSearchParams(query)),
    read: (answer) =>
      (JSON.parse(answer) as { trans_result: { dst: string }[] }).trans_result.map(({ dst }) => dst),
  }
}

const google: Translation = ({ apikey = '' }, texts, from, to) => ({
  address: 'https://translation.googleapis.com/language/translate/v2',
  headers: { 'x-goog-api-key': apikey },
  body: JSON.stringify({
    q: texts,
    source: from === 'auto' ? undefined : nameOf(1, from),
    target: nameOf(1, to),
    format: 'text',
  }),
  read: (answer) =>
    (JSON.parse(answer) as { data: { translations: { translatedText: string }[] } }).data.translations.map(
      ({ translatedText }) => translatedText,
    ),
})

/** Keys of free accounts end like this, and are known at another address alone. */
const FREE = ':fx'

const deepL: Translation = ({ apikey = '' }, texts, from, to) => ({
  address: `https://api${apikey.endsWith(FREE) ? '-free' : ''}.deepl.com/v2/translate`,
  headers: { authorization: `DeepL-Auth-Key ${apikey}` },
  body: JSON.stringify({
    text: texts,
    // What is translated from has no country.
    source_lang: from === 'auto' ? undefined : nameOf(2, from).split('-')[0],
    target_lang: nameOf(2, to),
  }),
  read: (answer) =>
    (JSON.parse(answer) as { translations: { text: string }[] }).translations.map(({ text }) => text),
})

/** By the `mode` of the setting. */
export const translationTools: readonly Translation[] = [baidu, google, deepL]
