import { languageTable } from '@/www/modules/common/languageTable'
import type cn from './quickReply_cn.json'

/** Texts of the page that keeps quick replies. */
export const Settings_quickReply_MultiLang = languageTable<keyof typeof cn>(
  import.meta.glob('./quickReply_*.json'),
)
