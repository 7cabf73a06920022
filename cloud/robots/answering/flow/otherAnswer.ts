import { asksNumber, asksYesOrNo, mayAsk } from '@/cloud/language/words/asking'
import { correctionIn, type Correction } from '@/cloud/language/words/correcting'
import { inDigits } from '@/cloud/language/words/digits'
import { isAsked, isCount, isTold } from '@/cloud/language/words/resembling'
import { isClosing, smallTalkIn } from '@/cloud/language/words/smallTalk'
import { isTime, proposesTime, tellsTime, timeIn } from '@/cloud/language/words/times'
import { anyOf, anyWord, pattern } from '@/cloud/language/words/wording'
import { fitOf, fits } from './fitting'
import { questionOf, takesAny, type FlowNode } from './flowNodes'
import type { Step, Surroundings } from './flowTurn'

/** Whether somebody wants something beside what they have told. */
const more = pattern(anyOf`[再加又还]|${anyWord`another|more|extra|also|too`}`)

/** "No, I asked about the guarantee" takes back no answer. */
const toCompany = pattern(anyOf`[你您]|我[是想要]?[问说]|${anyWord`you|i (?:asked|said|was asking)`}`)

const denial = pattern(String.raw`^\W*(?:不[是对]|not?\b)`)

/** Where somebody stands who says something. */
export interface Told {
  text: string
  /** The open question. */
  waiting?: FlowNode
  /** It was repeated below an answer that others gave, which can be what they mean. */
  isRepeated?: boolean
  /** What was asked, and answered, on this way. */
  steps?: readonly Step[]
  known: ReadonlyMap<string, FlowNode>
  around: Surroundings
}

/**
 * What a message answers anew that was asked before: what it resembles most, and else the last. It takes an excuse alone for a
 * correction only where the answer is much like it, or the open question has no use for it: `isLeft`.
 */
export function otherAnswerIn(told: Told, isLeft: boolean): { node: FlowNode; meant: string } | undefined {
  const { text, waiting, steps = [], known, around } = told
  const question = questionOf(waiting)
  const correction = correctionIn(text) ?? misplaced(told, isLeft)
  if (!correction) return undefined
  const { isSure, isMusing, isGuess } = correction
  const isAsking = mayAsk(correction.meant)
  if (isClosing(correction.meant) || (isAsking && !proposesTime(correction.meant))) return undefined
  const meant = isAsking ? timeIn(correction.meant) : correction.meant
  if (isMusing && isAsked(meant, question)) return undefined
  let best: { node?: FlowNode; fit: number } = { fit: fits.not }
  for (const { id, said } of steps) {
    const node = known.get(id)
    const fit = node ? fitOf(node, said, correction, around) : fits.not
    if (fit >= best.fit) best = { node, fit }
  }
  const { node, fit } = best
  const isUnsure = isGuess || !isSure || toCompany.test(meant) || (denial.test(text) && asksYesOrNo(question))
  const least = isUnsure ? (isLeft && !isGuess ? fits.byForm : fits.alike) : fits.badly
  if (!node || fit < least) return undefined
  // A number is kept as the customer's own, unless they have answered with one.
  if (fit === fits.badly && smallTalkIn(meant) === 'contact') return undefined
  return { node, meant }
}

/** A day or a number of something that the open question has no use for corrects the one that was told, without a word about that. */
function misplaced({ text, waiting }: Told, isLeft: boolean): Correction | undefined {
  const question = questionOf(waiting)
  const isOpen = waiting && (takesAny(waiting) || asksNumber(question))
  // Who writes a number once all is asked has given another one before.
  const isOff = isOpen
    ? (isTime(text) || isCount(text)) && !isAsked(text, question)
    : !waiting && smallTalkIn(text) === 'contact'
  const isKind = tellsTime(text) || /\d/.test(inDigits(text))
  const isLabelled = isLeft && isKind && isTold(text) && !more.test(text)
  return isOff || isLabelled ? { meant: text, isSure: true, isGuess: true } : undefined
}
