import type cn from '@/contract/languages/whatsapp/whatsapp_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts of all pages of the WhatsApp channel. */
export const WhatsApp_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/whatsapp/whatsapp_*.json'),
)
