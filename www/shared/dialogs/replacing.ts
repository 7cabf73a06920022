import { Main_MultiLang } from '@/www/i18n/main'
import { isLossConfirmed } from '@/www/shared/prompts'

/**
 * Before something is saved whole that colleagues can save too: asks whether their newer work may be replaced, and answers at
 * once where there is none. `if (!(await mayReplace(stored !== seen))) return`
 */
export async function mayReplace(isNewer: boolean): Promise<boolean> {
  const { getLngStr } = Main_MultiLang
  if (!isNewer) return true
  return isLossConfirmed(getLngStr('replace_newer_tip'), {
    confirm: getLngStr('replace_newer'),
    cancel: getLngStr('unsaved_keep'),
  })
}
