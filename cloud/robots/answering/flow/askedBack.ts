import { asksWhat, mayAsk, proposes } from '@/cloud/language/words/asking'
import { asksForKind, isAsked } from '@/cloud/language/words/resembling'
import { smallTalkIn } from '@/cloud/language/words/smallTalk'
import { proposesTime } from '@/cloud/language/words/times'
import { anyOf, anyWord, pattern } from '@/cloud/language/words/wording'
import { questionOf, takesAny, type FlowNode } from './flowNodes'
import type { Surroundings } from './flowTurn'

/** A company that says this wants to hear questions and stories, so that whatever is said answers it. */
const inviting = pattern(anyOf`
  问题|咨询|了解|说说|描述|发生|帮|需求|要求|备注|留言|其他|别的|情况|想法
  ${anyWord`
    questions?|help|happen(?:ed)?|describe|tell|else|anything|notes?|comments?|requests?
    wrong|problems?|issues?|about|know|message
  `}
`)

/** Who writes more tells something as well. */
const LONGEST = 50

/** Asks about what was said just before. */
const tag = pattern(String.raw`^\s*(?:可以|[行好对能成])(?:不(?:可以|[行好对能])|[吗嘛么])[?？]*$`)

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

const onlyThanks = (text: string) => /[谢謝]|thx|than[kx]/i.test(text) && smallTalkIn(text) === 'thanks'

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
