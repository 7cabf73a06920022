import type cn from '@/contract/languages/robotphrases/robotphrases_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** What AI employees say to visitors by themselves, until somebody writes it anew. */
export const RobotPhrases_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/robotphrases/robotphrases_*.json'),
)
