import { languageTable } from '@/www/i18n/languageTable'
import type cn from './channel_cn.json'

/** Texts that the pages of all channels share. */
export const Channels_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./channel_*.json'))
