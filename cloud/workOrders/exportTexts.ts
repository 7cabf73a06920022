import type { ProgramLanguage } from '@/contract/programLanguages'
import big5 from '@/www/i18n/main/workorder/workorder_big5.json'
import cn from '@/www/i18n/main/workorder/workorder_cn.json'
import en from '@/www/i18n/main/workorder/workorder_en.json'
import kr from '@/www/i18n/main/workorder/workorder_kr.json'
import th from '@/www/i18n/main/workorder/workorder_th.json'
import vi from '@/www/i18n/main/workorder/workorder_vi.json'

/** An export speaks the language of the machine that asked for it. */
export const exportTexts: Record<ProgramLanguage, typeof cn> = { big5, cn, en, kr, th, vi }
