import { languageTable } from '@/www/i18n/languageTable'
import type cn from './kuaishouEA_cn.json'

/** Texts of the company's accounts on Kuaishou and of their cards. */
export const KuaiShou_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./kuaishouEA_*.json'))
