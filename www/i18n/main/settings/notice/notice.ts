import { languageTable } from '@/www/i18n/languageTable'
import type cn from './notice_cn.json'

/** Texts of the page for announcements. */
export const Settings_notice_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./notice_*.json'))
