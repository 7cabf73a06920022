import type { ProgramLanguage } from '@/contract/programLanguages'
import big5 from '@/contract/languages/workorder/workorder_big5.json'
import cn from '@/contract/languages/workorder/workorder_cn.json'
import en from '@/contract/languages/workorder/workorder_en.json'
import kr from '@/contract/languages/workorder/workorder_kr.json'
import th from '@/contract/languages/workorder/workorder_th.json'
import vi from '@/contract/languages/workorder/workorder_vi.json'

/** An export speaks the language of the machine that asked for it. */
export const exportTexts: Record<ProgramLanguage, typeof cn> = { big5, cn, en, kr, th, vi }
