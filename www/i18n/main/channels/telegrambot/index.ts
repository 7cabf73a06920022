import { languageTable } from '@/www/i18n/languageTable'
import type cn from './telegrambot_cn.json'

/** Texts of every page of Telegram bots. */
export const TelegramBot_MultiLang = languageTable<keyof typeof cn>(import.meta.glob('./telegrambot_*.json'))
