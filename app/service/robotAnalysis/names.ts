import big5 from '@/www/i18n/main/AIRobot/airobot_big5.json'
import cn from '@/www/i18n/main/AIRobot/airobot_cn.json'
import en from '@/www/i18n/main/AIRobot/airobot_en.json'
import kr from '@/www/i18n/main/AIRobot/airobot_kr.json'
import th from '@/www/i18n/main/AIRobot/airobot_th.json'
import vi from '@/www/i18n/main/AIRobot/airobot_vi.json'

const tables = new Map(Object.entries({ big5, cn, en, kr, th, vi }))

/** How the workbooks of the analyses are called: as their pages. */
export function analysisNames(language: string): { talks: string; questions: string } {
  const texts = tables.get(language) ?? en
  return { talks: texts.menu_dialogue, questions: texts.menu_message }
}
