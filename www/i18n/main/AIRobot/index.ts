import type cn from '@/contract/languages/airobot/airobot_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** The menu of the AI area, and what its pages share. */
export const AIRobot_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/airobot/airobot_*.json'),
)
