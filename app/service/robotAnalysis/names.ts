/*
 * Picks the names for the workbooks of the analyses from the menu texts of the agent's language,
 * so that a renamed menu entry renames its workbook too.
 */
import big5 from '@/contract/languages/airobot/airobot_big5.json'
import cn from '@/contract/languages/airobot/airobot_cn.json'
import en from '@/contract/languages/airobot/airobot_en.json'
import kr from '@/contract/languages/airobot/airobot_kr.json'
import th from '@/contract/languages/airobot/airobot_th.json'
import vi from '@/contract/languages/airobot/airobot_vi.json'

const tables = new Map(Object.entries({ big5, cn, en, kr, th, vi }))

/** How the workbooks of the analyses are called: as their pages. */
export function analysisNames(language: string): { talks: string; questions: string } {
  // A language without a table here falls back to English.
  const texts = tables.get(language) ?? en
  return { talks: texts.menu_dialogue, questions: texts.menu_message }
}
