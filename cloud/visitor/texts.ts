/*
 * Holds the texts of the visitor's page in all its languages for use by the service, and falls
 * back to English for a language that has no table.
 */
import big5 from '@/www/i18n/visitor/visitor_big5.json'
import bn from '@/www/i18n/visitor/visitor_bn.json'
import cn from '@/www/i18n/visitor/visitor_cn.json'
import de from '@/www/i18n/visitor/visitor_de.json'
import en from '@/www/i18n/visitor/visitor_en.json'
import id from '@/www/i18n/visitor/visitor_id.json'
import ja from '@/www/i18n/visitor/visitor_ja.json'
import kr from '@/www/i18n/visitor/visitor_kr.json'
import pt from '@/www/i18n/visitor/visitor_pt.json'
import ru from '@/www/i18n/visitor/visitor_ru.json'
import th from '@/www/i18n/visitor/visitor_th.json'
import tr from '@/www/i18n/visitor/visitor_tr.json'
import vi from '@/www/i18n/visitor/visitor_vi.json'

/**
 * Keys are the language codes that visitors' sessions use, which is why Korean stands under ko
 * though its file is named kr. English is left out, as it is the fallback. The type makes a table
 * that lacks a key of the English one fail to compile.
 */
const tables: Record<string, typeof en> = { big5, bn, cn, de, id, ja, ko: kr, pt, ru, th, tr, vi }

/** A text of the visitor's page, for what the service writes in a visitor's language. */
export const visitorText = (key: keyof typeof en, lng = ''): string => (tables[lng] ?? en)[key]
