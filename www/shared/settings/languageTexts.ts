import { languageCode, visitorLanguages } from '@/contract/visitorLanguages'
import { Main_MultiLang } from '@/www/i18n/main'
import type { Refusal } from './editBlock'

/** A text and its translations by language, in the order in which they were added. */
export type TextsByLanguage = Record<string, string | undefined>

export interface LanguageName {
  key: string
  name: string
}

/** The languages of visitors in the agent's own. */
export const languageNames = (): LanguageName[] =>
  visitorLanguages.map((key) => ({ key, name: Main_MultiLang.lookUp(`syslng_${languageCode(key)}`) }))

const isBlank = (text?: string) => !text?.trim()

/** Refuses texts without a default one; with `every` also those with a language that was added and left empty. */
export function refuseBlank(
  texts: TextsByLanguage,
  field: string,
  text: string,
  every = false,
): Refusal | undefined {
  const keys = every ? ['default', ...Object.keys(texts)] : ['default']
  const blank = keys.find((key) => isBlank(texts[key]))
  return blank ? { field: `${field}.${blank}`, text } : undefined
}

/** The texts as they are stored: the default one first, and no language that was left empty. */
export const withoutBlanks = <Texts extends TextsByLanguage>({ default: first, ...others }: Texts): Texts =>
  ({
    default: first,
    ...Object.fromEntries(Object.entries(others).filter(([, text]) => !isBlank(text))),
  }) as unknown as Texts
