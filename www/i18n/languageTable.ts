import { loadPart } from './loadPart'

/** A table of keyed texts in one language: the same member names on every screen. */
export interface LanguageTable<Key extends string> {
  /** Code of the language loaded last, empty before that. */
  readonly lng: string
  /** The text of a key, with {0}, {1} … replaced by `values`; a missing key gives no text. */
  getLngStr(key: Key, ...values: unknown[]): string
  /** The same for keys that are put together at run time, which the compiler can't check. */
  lookUp(key: string, ...values: unknown[]): string
  load(lng: string): Promise<void>
}

const COUNTED =
  'conversation|message|item|second|minute|hour|day|time|row|number|file|image|agent|character|passage|request|way'
const PLURAL = new RegExp(`^((?: [a-z]+)? (?:${COUNTED}))s\\b`)

/** English texts are written for several: of one there is "1 conversation". */
const ofOne = (rest: string): string => rest.replace(PLURAL, '$1').replace(/^ replies\b/, ' reply')

/** Puts the values into the places of a text. */
const filled = (text: string, lng: string, values: readonly unknown[]): string =>
  text.replace(/\{(\d+)\}([^{]*)/g, (_part, place: string, rest: string) => {
    const value = String(values[Number(place)] ?? `{${place}}`)
    return value + (lng === 'en' && value === '1' ? ofOne(rest) : rest)
  })

type TableFile = () => Promise<unknown>

/**
 * Makes a table from its files, one for each language, named `<table>_<lng>.json`:
 * `languageTable<keyof typeof cn>(import.meta.glob('./login_*.json'))`.
 * A language without a file falls back to English, so that no screen waits for ever.
 */
export function languageTable<Key extends string>(files: Record<string, TableFile>): LanguageTable<Key> {
  let texts: Record<string, string> = { lng: '' }
  const fileOf = (code: string) => Object.keys(files).find((path) => path.endsWith(`_${code}.json`))

  const lookUp = (key: string, ...values: unknown[]) => {
    const text = Object.hasOwn(texts, key) ? texts[key]! : ''
    return values.length ? filled(text, texts.lng!, values) : text
  }

  return {
    get lng() {
      return texts.lng!
    },
    getLngStr: lookUp,
    lookUp,
    async load(code) {
      const path = fileOf(code) ?? fileOf('en')
      if (!path) throw new Error(`No language table for ${code}`)
      const file = (await loadPart(files[path]!)) as { default: Record<string, string> }
      texts = { ...file.default, lng: code }
    },
  }
}
