import { languageTable } from '@/www/i18n/languageTable'
import type cn from './consultingform_cn.json'

/** Texts of the page for what visitors are asked before a conversation. */
export const Settings_consultingForm_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./consultingform_*.json'),
)
