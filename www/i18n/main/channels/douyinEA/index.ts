import { languageTable } from '@/www/i18n/languageTable'
import type cn from './douyinEA_cn.json'

/** Texts of the company's accounts on Douyin and of their cards. */
export const DouYin_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./douyinEA_*.json'))
