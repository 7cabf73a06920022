import type { NodeData, NodeSettings } from '@/contract/flows/document'
import { settingsOf } from '@/contract/flows/shapes'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import type { Refusal } from '@/www/shared/settings/editBlock'

/** What is said when the knowledge bases hold nothing: words of the AI employee, or always the same. */
export const answerTypes = { generated: 0, fixed: 1 } as const

interface QaSettings {
  type: 0 | 1
  /** Markup of the fixed answer. */
  content: string
  /** Seconds of silence after which the flow goes on. */
  time: number
}

export const qaOf = (data: NodeData) => settingsOf(data) as Partial<QaSettings>

export const qaDraftOf = (data: NodeData): QaSettings => {
  const { type = answerTypes.fixed, content = '', time = 30 } = qaOf(data)
  return { type, content, time: Number(time) }
}

const LONGEST = 300
const { getLngStr } = DialogueFlow_MultiLang

export function refusedQa({ type, content, time }: QaSettings): Refusal | undefined {
  if (type === answerTypes.fixed && !content) return { field: 'content', error: getLngStr('qa_text_missing') }
  if (!Number.isFinite(time)) return { field: 'time', text: getLngStr('qa_time_missing') }
  const seconds = Math.trunc(time)
  return seconds < 0 || seconds > LONGEST ? { field: 'time', text: getLngStr('qa_time_wrong') } : undefined
}

export const qaSettings = ({ type, content, time }: QaSettings): NodeSettings => ({
  type,
  time: Math.trunc(time),
  content: type === answerTypes.fixed ? content : '',
})
