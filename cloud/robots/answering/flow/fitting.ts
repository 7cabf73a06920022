import type { RunningQuestion } from '@/contract/flows/dialogue/ask'
import { likenessOf } from '@/cloud/language/words/meaning/likenessOf'
import type { Correction } from '@/cloud/language/words/correcting'
import { haveInCommon, isAsked, isTold, resemblance, resemble } from '@/cloud/language/words/resembling'
import { isTime, tellsTime } from '@/cloud/language/words/times'
import { sameText } from '@/cloud/language/words/tokens'
import { hasForm, takenBy } from './answerIn'
import type { FlowNode } from './flowNodes'
import type { Surroundings } from './flowTurn'

/** How well a correction goes with a question, from not at all to by its very name. */
export const fits = { not: 0, badly: 1, some: 2, byForm: 3, alike: 4, named: 5 } as const

/** `said` is what was answered, or misunderstood, there before. */
export function fitOf(
  node: FlowNode,
  said: string | undefined,
  { meant, about = '', isSure, isGuess }: Correction,
  around: Surroundings,
): number {
  if (takenBy(node, meant, around) === undefined) return fits.not
  const isPicky = hasForm(node, around)
  // "周五，不对，周六" can be the first answer.
  if (said === undefined)
    return about && resemble(about, meant) === resemblance.much
      ? fits.alike
      : isPicky
        ? fits.byForm
        : fits.not
  const { messagecontent = '' } = node.data as RunningQuestion
  const [wrong, before] = [sameText(about), sameText(said)]
  const alike = node.type === 'askphone' ? resemblance.much : resemble(said, meant, messagecontent)
  // "See you on Friday" corrects no day, "we come on Friday" does.
  const isMeant = haveInCommon(meant, messagecontent) || (isAsked(meant, messagecontent) && !tellsTime(meant))
  if (isGuess && !isTime(meant) && !(isMeant && alike === resemblance.much)) return fits.not
  // "Friday is better" chooses from "Thursday or Friday".
  if (sameText(meant) !== before && before.includes(sameText(meant)) && isTime(meant)) return fits.named
  const isBefore =
    wrong.length > 1 &&
    (before.includes(wrong) || (before && wrong.includes(before)) || sameText(messagecontent).includes(wrong))
  if (isBefore || (isSure && haveInCommon(`${about} ${meant}`, messagecontent))) return fits.named
  const isSameName =
    node.type === 'askname' &&
    /\p{Script=Han}/u.test(meant) &&
    Array.from(sameText(meant)).some((sign) => said.includes(sign))
  // Of two days "we come on Friday" corrects the one of arrival.
  const isNearer = about || isTold(meant)
  const nearer = isNearer ? Math.max(0, likenessOf(`${about} ${meant}`, messagecontent)) : 0
  if (alike === resemblance.much || isSameName || isAsked(meant, messagecontent))
    return fits.alike + nearer / 2
  if (alike === resemblance.none) return fits.badly
  return isPicky ? fits.byForm : fits.some
}
