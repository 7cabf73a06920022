import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './airobot_cn.json'

/** The menu of the AI area, and what its pages share. */
export const AIRobot_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./airobot_*.json'))
