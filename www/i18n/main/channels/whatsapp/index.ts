import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './whatsapp_cn.json'

/** Texts of all pages of the WhatsApp channel. */
export const WhatsApp_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./whatsapp_*.json'))
