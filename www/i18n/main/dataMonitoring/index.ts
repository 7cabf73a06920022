import { languageTable } from '@/www/i18n/languageTable'
import type cn from './dataMonitoring_cn.json'

/** Texts of the monitoring board. */
export const Monitoring_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./dataMonitoring_*.json'),
)
