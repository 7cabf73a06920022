/*
 * Merges the main and history tables of a program language into one, and hands out a lookup
 * function bound to that language. A caller picks the language once through `textsIn`, then asks
 * by key as often as it needs. The tables are built once, when the module loads.
 */
import type { ProgramLanguage } from '@/contract/programLanguages'
import historyBig5 from '@/contract/languages/history/history_big5.json'
import historyCn from '@/contract/languages/history/history_cn.json'
import historyEn from '@/contract/languages/history/history_en.json'
import historyKr from '@/contract/languages/history/history_kr.json'
import historyTh from '@/contract/languages/history/history_th.json'
import historyVi from '@/contract/languages/history/history_vi.json'
import mainBig5 from '@/contract/languages/main/main_big5.json'
import mainCn from '@/contract/languages/main/main_cn.json'
import mainEn from '@/contract/languages/main/main_en.json'
import mainKr from '@/contract/languages/main/main_kr.json'
import mainTh from '@/contract/languages/main/main_th.json'
import mainVi from '@/contract/languages/main/main_vi.json'

/**
 * The Chinese tables set the keys, so another language that lacks one of them does not compile.
 */
type Texts = typeof mainCn & typeof historyCn

/** An export speaks the language of the screen that asked for it. */
const tables: Record<ProgramLanguage, Texts> = {
  big5: { ...mainBig5, ...historyBig5 },
  cn: { ...mainCn, ...historyCn },
  en: { ...mainEn, ...historyEn },
  kr: { ...mainKr, ...historyKr },
  th: { ...mainTh, ...historyTh },
  vi: { ...mainVi, ...historyVi },
}

/** Gives the text of a key, with {0}, {1} … replaced by `values`. */
export type TextOf = (key: keyof Texts, ...values: unknown[]) => string

export const textsIn = (lng: ProgramLanguage): TextOf => {
  const table = tables[lng]
  // Null or undefined leaves the placeholder standing, while 0 and an empty text are filled in:
  // "{0} of {1}" with only 3 gives "3 of {1}".
  return (key, ...values) => table[key].replace(/\{(\d+)\}/g, (place, n) => String(values[n] ?? place))
}
