/*
 * Rates how well a correction suits one earlier question, so that `corrected` in the flow can
 * compare all steps and take the highest, the later one on a tie. The first check that holds
 * decides.
 */
import type { RunningQuestion } from '@/contract/flows/dialogue/ask'
import { hasForm, takenBy } from './answerIn'
import type { Correction } from './correcting'
import type { FlowNode } from './flowNodes'
import type { Surroundings } from './flowTurn'
import { haveInCommon, resemblance, resemble } from './resembling'
import { sameText } from './tokens'

/** How well a correction goes with a question, from not at all to by its very name. */
export const fits = { not: 0, badly: 1, some: 2, byForm: 3, alike: 4, named: 5 } as const

/** `said` is what was answered, or misunderstood, there before. */
export function fitOf(
  node: FlowNode,
  said: string | undefined,
  { meant, about = '', isSure }: Correction,
  around: Surroundings,
): number {
  if (takenBy(node, meant, around) === undefined) return fits.not
  const ofForm = hasForm(node, around)
  // Without a former answer there is nothing to compare, so only a question with a form can still
  // score.
  if (said === undefined) return ofForm ? fits.byForm : fits.not
  const { messagecontent = '' } = node.data as RunningQuestion
  const isNamed = isSure && haveInCommon(about, `${messagecontent} ${said}`)
  if (about && (isNamed || sameText(about).endsWith(sameText(said)))) return fits.named
  const alike = resemble(said, meant, messagecontent)
  // One shared sign is enough for a name: "汪伟" after "王伟" shares 伟 and gives 4.
  const isSameName =
    node.type === 'askname' && Array.from(sameText(meant)).some((sign) => said.includes(sign))
  if (alike === resemblance.much || isSameName) return fits.alike
  // Comes before the form, so an unlike answer gets 1 even where the form fits.
  if (alike === resemblance.none) return fits.badly
  return ofForm ? fits.byForm : fits.some
}
