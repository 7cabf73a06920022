import { languageTable } from '@/www/i18n/languageTable'
import type cn from './redBook_cn.json'

/** Texts of the company's accounts on Xiaohongshu and of their cards. */
export const XiaoHongShu_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./redBook_*.json'))
