import big5 from '@/www/i18n/visitor/visitor_big5.json'
import cn from '@/www/i18n/visitor/visitor_cn.json'
import en from '@/www/i18n/visitor/visitor_en.json'
import kr from '@/www/i18n/visitor/visitor_kr.json'
import th from '@/www/i18n/visitor/visitor_th.json'
import vi from '@/www/i18n/visitor/visitor_vi.json'

const tables: Record<string, typeof en> = { cn, big5, ko: kr, th, vi }

/** A text of the visitor's page, for what the service writes in a visitor's language. */
export const visitorText = (key: keyof typeof en, lng = ''): string => (tables[lng] ?? en)[key]
