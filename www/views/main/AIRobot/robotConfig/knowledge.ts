import { PROMPT_MOST, storePrompt } from '@/contract/models'
import { usualAnswering } from '@/contract/robots'
import type { SettingValue } from '@/contract/settings'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import { findById } from '@/www/common/ids'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { refuseOutside } from '@/www/shared/settings/numbers'
import { robotList } from '../robots'
import { models, usualModel } from './models'

/** How an AI employee answers from its knowledge bases. */
export type AnsweringSet = SettingValue<'dialog_prepare'>['kbset']

type Knowledge = SettingValue<'dialog_prepare'>

/** Others may have deleted a base or the flow since it was chosen. The open AI employee is in the list, so its bases are too. */
export const finishKnowledge = (knowledge: Knowledge): Knowledge => ({
  ...knowledge,
  kbs: knowledge.kbs.filter(({ id }) => findById(robotList.bases, id)),
  fid: findById(robotList.flows, knowledge.fid) ? knowledge.fid : 0,
})

/** How it answers, with what holds where nothing was set. */
export const wholeSet = (set: AnsweringSet) => ({
  ...usualAnswering,
  ...set,
  aiset: set.aiset ?? usualModel(),
  prompt: set.prompt || storePrompt(models.system.ragpmt),
  contextrounds: set.contextrounds || usualAnswering.contextrounds,
})

/** What is stored of it. What is switched off stays as it was, whatever stands half typed there. */
export const finishSet = (set: ReturnType<typeof wholeSet>, kept: AnsweringSet): AnsweringSet => ({
  ...set,
  prompt: set.prompt.trim(),
  // An emptied field holds nothing.
  contextrounds: (set.contextrounds as number | null | undefined) ?? 0,
  ...(!set.faqclarifyenabled && { faqclarifycount: wholeSet(kept).faqclarifycount }),
})

export function checkSet(set: ReturnType<typeof wholeSet>): Refusal | undefined {
  const { getLngStr } = RobotConfig_MultiLang
  if (!set.aiset.platform) return { field: 'aiset', text: getLngStr('platform_missing') }
  if (!set.aiset.model) return { field: 'aiset', text: getLngStr('model_missing') }
  const recall = refuseOutside(set.recall, 'recall', [1, 10], getLngStr('range_10'))
  if (recall) return recall
  if (set.prompt.trim().length > PROMPT_MOST) return { field: 'prompt', text: getLngStr('prompt_long') }
  if (!set.faqclarifyenabled) return undefined
  if (!set.faqclarifytip.trim()) return { field: 'faqclarifytip', text: getLngStr('clarify_tip_missing') }
  return refuseOutside(set.faqclarifycount, 'faqclarifycount', [1, 10], getLngStr('range_10'))
}
