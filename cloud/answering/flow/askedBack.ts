import { asksWhat, mayAsk, proposes } from '../words/asking'
import { questionOf, takesAny, type FlowNode } from './flowNodes'
import type { Surroundings } from './flowTurn'
import { asksForKind, isAsked } from '../words/resembling'
import { smallTalkIn } from '../words/smallTalk'
import { proposesTime } from '../words/times'

/** A company that says this wants to hear questions and stories, so that whatever is said answers it. */
const inviting =
  /[问問][题題]|[咨諮][询詢]|了解|[说說][说說]|描述|[发發]生|[帮幫]|需求|要求|[备備][注註]|留言|其他|[别別]的|情[况況]|想法|\b(?:questions?|help|happen(?:ed)?|describe|tell|else|anything|notes?|comments?|requests?|wrong|problems?|issues?|about|know|message)\b/i

/** Who writes more tells something as well. */
const LONGEST = 50

/** Asks about what was said just before. */
const tag = /^\s*(?:可以|行|好|[对對]|能|成)(?:不(?:可以|行|好|[对對]|能)|[吗嗎嘛么])[?？]*$/

/** What a message tells, and what it asks: "红色，有货吗？" does both. */
export function toldAndAsked(text: string): { told: string; asked: string } {
  const parts = text
    .split(/(?<=[?？])|[,，。;；!！\n]+|\.(?!\d)/)
    .filter((part) => /[\p{L}\p{N}]/u.test(part))
  const isAsking = parts.map((part, place) => mayAsk(part) || tag.test(parts[place + 1] ?? ''))
  if (!isAsking.includes(true)) return { told: text, asked: '' }
  const joined = (isAsked: boolean) =>
    parts
      .filter((part, place) => isAsking[place] === isAsked && !smallTalkIn(part))
      .join('，')
      .trim()
  return { told: joined(false), asked: joined(true) }
}

const onlyAsks = (text: string) => !toldAndAsked(text).told

/** Whether a question that nobody could answer tells nothing of what was asked. */
function tellsNothing(text: string, question: string): boolean {
  if (text.length > LONGEST || inviting.test(question) || isAsked(text, question)) return false
  return asksForKind(question) || (onlyAsks(text) && !proposes(text))
}

const onlyThanks = (text: string) => /[谢謝]|than[kx]|thx/i.test(text) && smallTalkIn(text) === 'thanks'

/**
 * Whether somebody asks something instead of answering an open question. Who asks what is known well has; where only some answers
 * fit, who asks "Is six inches enough?" has chosen none; and where any text does, a question is none, whether it is known or not.
 */
export function asksBack(waiting: FlowNode, text: string, around: Surroundings): boolean {
  if (waiting.type !== 'custom-questions') return false
  if (!mayAsk(text)) return takesAny(waiting) && onlyThanks(text) && asksForKind(questionOf(waiting))
  if (around.isAnswered?.()) return true
  if (!takesAny(waiting))
    return (asksWhat(text) || around.hasAnswer?.() === true) && onlyAsks(text) && !proposes(text)
  return !proposesTime(text) && (around.hasAnswer?.() || tellsNothing(text, questionOf(waiting)))
}
