import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './main_cn.json'

/** Texts that the main window's frame and all its screens share. */
export const Main_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./main_*.json'))
