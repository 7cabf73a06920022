import { PROMPT_MOST, storePrompt } from '@/contract/models'
import type { SettingValue } from '@/contract/settings'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { refuseOutside } from '@/www/shared/settings/numbers'
import { models, usualModel } from './models'

export type Opening = SettingValue<'dialog_start'>
export type Process = SettingValue<'dialog_process'>

export function checkOpening({ showhot, hottype, hotlist }: Opening): Refusal | undefined {
  const { getLngStr } = RobotConfig_MultiLang
  if (!showhot) return undefined
  if (hottype && hotlist.some(({ question }) => !question.trim()))
    return { field: 'question', text: getLngStr('hot_blank') }
  return hotlist.length ? undefined : { field: 'question', text: getLngStr('hot_missing') }
}

export const finishOpening = (opening: Opening): Opening => ({
  ...opening,
  prologue: opening.prologue.trim(),
  hottip: opening.hottip.trim(),
  hotlist: opening.hotlist.map((one) => ({ ...one, question: one.question.trim() })),
})

/** What pictures and voice messages get while nobody has written another reply: by whether they are understood. */
export const usualReplies = {
  img: ['in_writing', 'no_picture'],
  voice: ['in_writing', 'no_voice'],
} as const

export function checkProcess(process: Process): Refusal | undefined {
  const { getLngStr } = RobotConfig_MultiLang
  const image = process.imgenabled ? 'imgfailreply' : 'imgoffreply'
  const voice = process.voiceenabled ? 'voicefailreply' : 'voiceoffreply'
  for (const field of [image, voice] as const)
    if (!process[field]) return { field, text: getLngStr('reply_missing') }
  if (process.nomatch) {
    const { platform, model } = process.aiset ?? usualModel()
    if (!platform || !model) return { field: 'aiset', text: getLngStr('model_none') }
    if ((process.prompt ?? '').trim().length > PROMPT_MOST)
      return { field: 'prompt', text: getLngStr('prompt_long') }
  } else if (!process.msgs.length || process.msgs.includes('')) {
    return { field: 'msgs', text: getLngStr('phrase_missing') }
  }
  if (!process.fallbackenabled) return undefined
  return (
    refuseOutside(process.fallbacklimit, 'fallbacklimit', [1, 10], getLngStr('fallback_range')) ??
    (process.fallbackguide
      ? undefined
      : { field: 'fallbackguide', text: getLngStr('fallback_guide_missing') })
  )
}

/** The instruction to chat by, as it is stored; an empty one stays empty. */
export const chatPrompt = ({ prompt }: Process): string => prompt ?? storePrompt(models.system.chatpmt)

/** What is switched off stays as it was, whatever stands half typed there. */
export const finishProcess = (process: Process, kept: Process): Process => ({
  ...process,
  msgs: process.msgs.filter(Boolean),
  ...(process.nomatch
    ? { aiset: process.aiset ?? usualModel(), prompt: chatPrompt(process).trim() }
    : { aiset: kept.aiset, prompt: kept.prompt }),
  ...(!process.fallbackenabled && { fallbacklimit: kept.fallbacklimit }),
})
