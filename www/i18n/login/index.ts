import { languageTable, type LanguageTable } from '@/www/i18n/languageTable'
import type cn from './login_cn.json'

export type LoginTexts = LanguageTable<keyof typeof cn>

const table = (): LoginTexts => languageTable(import.meta.glob('./login_*.json'))

/** Texts of the login window. */
export const MultiLang = table()

/** The same in another language than the window's. */
export async function textsIn(lng: string): Promise<LoginTexts> {
  const texts = table()
  await texts.load(lng)
  return texts
}
