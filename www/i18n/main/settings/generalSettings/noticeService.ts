import { languageTable } from '@/www/i18n/languageTable'
import type cn from './noticeService_cn.json'

/** Texts of the page that keeps group bots. */
export const Settings_noticeService_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./noticeService_*.json'),
)
