/*
 * Turns the stored settings of an asking node into a draft, finds the first fault in it and turns
 * it back into settings. The ready questions and the custom one share the draft; `custom` decides
 * whether the target and the check of the answer count. Repeated questions count only while
 * `replytype` is set.
 */
import type { NodeData } from '@/contract/flows/document'
import { askedBy, checkTypes, type AskAgain, type AskSettings } from '@/contract/flows/dialogue/ask'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import type { Waiting } from '@/contract/flows/dialogue/waiting'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { isGone, type ValueTarget } from './choices'
import { isDelay, isPattern, refusedWait, USUAL_DELAY, waitingOf } from './texts'

interface Draft
  extends Waiting, Pick<AskSettings, 'messagecontent' | 'replytype' | 'judgebranch' | 'custom'> {
  again: AskAgain[]
  target: ValueTarget
  checktype: 0 | 1 | 2
  entityid: number
  entityname: string
  checkrule: string
  /** Ready flows ask for what agents need to read only in the conversation. */
  isKeptNowhere: boolean
}

export const MOST_AGAIN = 3
export const newAgain = (): AskAgain => ({ delay: USUAL_DELAY, content: '' })

/**
 * Fills every gap with a default and copies the repeated questions, so edits stay in the draft.
 * `isKeptNowhere` needs a stored text without a storage field; a new custom node has no text yet,
 * so it gets false and must choose a target.
 */
export function askDraftOf(data: NodeData): Draft {
  const stored = askedBy(data)
  return {
    messagecontent: stored.messagecontent ?? '',
    replytype: stored.replytype ?? 0,
    again: (stored.backaskdata ?? []).map((one) => ({ ...one })),
    judgebranch: stored.judgebranch ?? 0,
    custom: data.type === 'custom-questions' ? 1 : 0,
    target: { kind: stored.storagetype ?? targetKinds.field, id: stored.storagefield ?? '', name: '' },
    checktype: stored.checktype ?? checkTypes.none,
    entityid: stored.entityid ?? 0,
    entityname: stored.entityname ?? '',
    checkrule: stored.checkrule ?? '',
    isKeptNowhere: !!stored.messagecontent && !stored.storagefield,
    ...waitingOf(stored),
  }
}

const { getLngStr } = DialogueFlow_MultiLang

function refusedAnswer(draft: Draft): Refusal | undefined {
  const { target, checktype, entityid, checkrule, isKeptNowhere } = draft
  // A chosen target must still exist; a missing one passes only if the node was already stored
  // without it.
  if (target.id ? isGone(target) : !isKeptNowhere)
    return { field: 'target', error: getLngStr('target_missing') }
  if (checktype === checkTypes.entity && !entityid)
    return { field: 'entity', error: getLngStr('entity_missing') }
  if (checktype === checkTypes.pattern && !isPattern(checkrule))
    return { field: 'pattern', error: getLngStr('pattern_wrong') }
  return undefined
}

/**
 * Without `replytype` the repeated questions aren't looked at, as `askSettings` then saves null in
 * their place.
 */
function refusedAgain({ replytype, again }: Draft): Refusal | undefined {
  if (!replytype) return undefined
  if (!again.length) return { field: 'again', text: getLngStr('again_missing') }
  for (const [place, { delay, content }] of again.entries()) {
    const text = getLngStr('again_incomplete')
    // The delay comes before the text, and places count from 0: a wrong delay in the second one
    // gives "delay 1".
    if (!isDelay(delay)) return { field: `delay ${place}`, text, error: getLngStr('delay_wrong') }
    if (!content) return { field: `again ${place}`, text, error: getLngStr('text_missing') }
  }
  return undefined
}

/** The first thing that is wrong with a question. */
export function refusedAsk(draft: Draft): Refusal | undefined {
  if (!draft.messagecontent) return { field: 'issue', error: getLngStr('text_missing') }
  // The first refusal wins: answer, repeated questions, then waiting. Ready questions skip the
  // answer.
  return (draft.custom ? refusedAnswer(draft) : undefined) ?? refusedAgain(draft) ?? refusedWait(draft)
}

/**
 * Only what the choice needs is saved. A custom question without a check keeps its target and
 * `checktype` but neither entity nor pattern; a ready one has none of these. Seconds lose their
 * fraction, so 2.7 becomes 2 and NaN becomes 0.
 */
export function askSettings(draft: Draft): Omit<AskSettings, 'name'> & Record<string, unknown> {
  const { messagecontent, replytype, judgebranch, silentprobe, nonpush, custom, target, checktype } = draft
  const { entityid, entityname } = draft
  return {
    messagecontent,
    replytype,
    backaskdata: replytype ? draft.again : null,
    judgebranch,
    silentprobe,
    nonpush,
    silentopensecond: Math.trunc(draft.silentopensecond) || 0,
    custom,
    ...(custom && { storagetype: target.kind, storagefield: target.id, checktype }),
    ...(custom && checktype === checkTypes.entity && { entityid, entityname }),
    ...(custom && checktype === checkTypes.pattern && { checkrule: draft.checkrule.trim() }),
  }
}
