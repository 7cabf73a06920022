import { mayAsk } from './asking'
import { takesAny, type FlowNode } from './flowNodes'
import type { Surroundings } from './flowTurn'
import { proposesTime } from './times'

/**
 * Whether somebody asks something instead of answering an open question. Who asks what is known well has, and where any text is an
 * answer, who asks what has one.
 */
export function asksBack(waiting: FlowNode, text: string, around: Surroundings): boolean {
  if (waiting.type !== 'custom-questions' || !mayAsk(text)) return false
  return around.isAnswered?.() || (takesAny(waiting) && !proposesTime(text) && around.hasAnswer?.()) || false
}
