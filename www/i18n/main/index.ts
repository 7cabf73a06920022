import type cn from '@/contract/languages/main/main_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts that the main window's frame and all its screens share. */
export const Main_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/main/main_*.json'),
)
