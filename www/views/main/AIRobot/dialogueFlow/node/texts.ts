import type { Waiting } from '@/contract/flows/dialogue/waiting'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import type { Refusal } from '@/www/shared/settings/editBlock'

/** Seconds that a message waits before it goes out. */
export const isDelay = (seconds: number): boolean => seconds >= 0 && seconds <= 30
export const USUAL_DELAY = 1.5

export const waitingOf = ({ silentprobe = 0, silentopensecond, nonpush = 0 }: Partial<Waiting>): Waiting => ({
  silentprobe,
  silentopensecond: silentopensecond || 60,
  nonpush,
})

const MOST_SECONDS = 300

export function refusedWait({ silentprobe, silentopensecond }: Waiting): Refusal | undefined {
  const seconds = Math.trunc(silentopensecond)
  if (!silentprobe || (seconds > 0 && seconds <= MOST_SECONDS)) return undefined
  return { field: 'silentopensecond', text: DialogueFlow_MultiLang.getLngStr('silent_wrong') }
}

export function isPattern(text: string): boolean {
  try {
    return text.trim() !== '' && !!new RegExp(text.trim())
  } catch {
    return false
  }
}
