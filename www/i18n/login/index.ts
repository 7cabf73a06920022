import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './login_cn.json'

/** Texts of the login window. */
export const MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./login_*.json'))
