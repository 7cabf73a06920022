import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './messenger_cn.json'

/** Texts of all pages of the Messenger channel. */
export const Messenger_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./messenger_*.json'))
