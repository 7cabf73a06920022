import { languageTable } from '@/www/i18n/languageTable'
import type cn from './evaluationservice_cn.json'

/** Texts of the page for the rating that visitors are asked for. */
export const Settings_evaluation_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./evaluationservice_*.json'),
)
