import { languageTable } from '@/www/i18n/languageTable'
import type cn from './messenger_cn.json'

/** Texts of all pages of the Messenger channel. */
export const Messenger_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./messenger_*.json'))
