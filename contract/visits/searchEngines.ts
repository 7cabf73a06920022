import { urlDecode } from '../text/urlEncoding'

type Address = string | null | undefined

/** The host of an address, with its port; an address without a scheme begins with its host. */
export function getDomain(address: Address): string {
  const text = address ?? ''
  const start = text.indexOf('//')
  return text.slice(start < 0 ? 0 : start + 2).split(/[/?#]/, 1)[0]!
}

const onHost = (label: RegExp) => (address: Address) => label.test(getDomain(address))

export const isBaidu = onHost(/\.baidu\./i)
export const isGoogle = onHost(/\.google\./i)
export const isBing = onHost(/\.bing\./i)
export const isSogou = onHost(/\.(?:sogou|soso)\./i)
export const isSo = onHost(/\.so\./i)
export const isSM = onHost(/\.sm\./i)
export const isToutiao = onHost(/\.toutiao\./i)

/** The engines by the names of their texts, and what tells their addresses. */
export const searchEngines = {
  baidu: isBaidu,
  google: isGoogle,
  bing: isBing,
  sogou: isSogou,
  so: isSo,
  sm: isSM,
  toutiao: isToutiao,
}
export type SearchEngine = keyof typeof searchEngines

/** The search engine that an address belongs to. */
export const engineOf = (address: Address): SearchEngine | undefined =>
  (Object.keys(searchEngines) as SearchEngine[]).find((name) => searchEngines[name](address))

const parameter = (name: string) => new RegExp(`[?&]${name}=([^&]*)`, 'i')
const anyEndingIn = (name: string) => new RegExp(`${name}=([^&]*)`, 'i')

/** Where each engine puts the search words: its host, then the parameters in the order they count. */
const engines = new Map<string, [host: RegExp, ...keys: RegExp[]]>([
  ['baidu', [/\.baidu\./i, parameter('word'), parameter('wd'), parameter('w')]],
  ['google', [/\.google\./i, parameter('q')]],
  ['so', [/\.(?:360|so\.)/i, anyEndingIn('q')]],
  ['sogou', [/\.sogou\.com/i, anyEndingIn('query'), anyEndingIn('keyword')]],
  ['yahoo', [/[^]yahoo\./i, parameter('p')]],
  ['youdao', [/\.youdao\.com/i, anyEndingIn('q')]],
  ['bing', [/\.bing\.com/i, anyEndingIn('q')]],
  ['haosou', [/\.haosou\.com/i, anyEndingIn('q')]],
  ['easou', [/\.easou\.com/i, anyEndingIn('q')]],
  ['sm', [/\.sm\.cn/i, anyEndingIn('q')]],
  ['toutiao', [/\.toutiao\.com/i, anyEndingIn('keyword')]],
])

/** The words that a visitor searched for; null when the address carries none for that engine. */
export function getSearchWord(address: Address, engine: string): string | null {
  const [host, ...keys] = engines.get(engine) ?? []
  const found = host?.exec(address ?? '')
  if (!found) return null
  const rest = found.input.slice(found.index + found[0].length + 1)
  const word = keys.map((key) => key.exec(rest)?.[1]).find((value) => value !== undefined)
  return word === undefined ? null : decodeWord(word)
}

/** Some pages escape the words twice, and older ones write them in GBK. */
function decodeWord(word: string): string {
  const text = decodeEscapes(word.replaceAll('+', ' ')) ?? urlDecode(word)
  return decodeEscapes(text) ?? text
}

function decodeEscapes(text: string): string | undefined {
  const bytes: number[] = []
  const encoder = new TextEncoder()
  for (const part of text.match(/(?:%u[\da-f]{4})+|%[\da-f]{2}|[^%]+|%/gi) ?? []) {
    if (/^%[\da-f]{2}$/i.test(part)) bytes.push(Number.parseInt(part.slice(1), 16))
    // A bare "%" is no escape: asking what it stands for takes long where there are thousands.
    else bytes.push(...encoder.encode(part === '%' ? part : urlDecode(part)))
  }
  const data = Uint8Array.from(bytes)
  return decodeBytes('utf-8', data) ?? decodeBytes('gb18030', data)
}

function decodeBytes(encoding: string, data: Uint8Array): string | undefined {
  try {
    return new TextDecoder(encoding, { fatal: true }).decode(data)
  } catch {
    return undefined
  }
}
