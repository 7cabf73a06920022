import { languageTable } from '@/www/i18n/languageTable'
import type cn from './robotconfig_cn.json'

/** Texts of the pages on which one AI employee is set up. */
export const RobotConfig_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./robotconfig_*.json'))
