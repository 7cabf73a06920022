import type cn from '@/contract/languages/quickReply/quickReply_cn.json'
import { languageTable } from '@/www/i18n/languageTable'

/** Texts of the page that keeps quick replies. */
export const Settings_quickReply_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('@/contract/languages/quickReply/quickReply_*.json'),
)
