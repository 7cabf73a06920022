/*
 * Decides whether a template draft can go to the service, and sends it. refusalOf first looks for
 * what is missing, then lets templateFault judge the components as they would be sent.
 * saveTemplate runs it before asking the agent, and turns a failed answer into the same kind of
 * refusal, so that both point at a field by name.
 */
import { templateFault, templateLimits, variablesIn, type TemplateFault } from '@/contract/whatsAppTemplates'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { api } from '@/www/common/requests/api'
import { isConfirmed, showDone } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { isConfirmedFor } from './massSends'
import {
  componentsOf,
  exampleOf,
  isForCodes,
  otherOf,
  type ButtonDraft,
  type ButtonKind,
  type TemplateDraft,
} from './templateDraft'
import { templatePlatform } from './templates'

const { getLngStr, lookUp } = WhatsApp_MultiLang

/** Why no template can have all these buttons. */
export function tooManyButtons(buttons: readonly ButtonDraft[]): string | undefined {
  const count = (kind: ButtonKind) => buttons.filter((button) => button.kind === kind).length
  // Each limit is itself still allowed. The total is checked before the kinds, so its text wins
  // when both are exceeded.
  const { buttons: most, calls, links, replies } = templateLimits
  if (buttons.length > most) return getLngStr('template_14')
  if (count('PHONE_NUMBER') > calls) return getLngStr('template_15')
  if (count('URL') > links) return getLngStr('template_34')
  return count('QUICK_REPLY') > replies ? getLngStr('template_19') : undefined
}

const hasValue = ({ kind }: ButtonDraft) => kind === 'URL' || kind === 'PHONE_NUMBER'

/** The names of a button's fields, by the group in which it stands and its place there. */
export const buttonField = (group: 'action' | 'reply', place: number) => `${group}-${place}`
export const valueField = (place: number) => `action-${place}-value`

function buttonRefusal({ actions, replies }: TemplateDraft): Refusal | undefined {
  const text = getLngStr('template_32')
  for (const [place, button] of actions.entries()) {
    if (!button.text.trim()) return { field: buttonField('action', place), text }
    if (hasValue(button) && !button.value.trim()) return { field: valueField(place), text }
  }
  // Places count from 0 within each group: a blank second reply gives reply-1, whatever actions
  // there are. The number of buttons is judged only once all are filled in.
  const unnamed = replies.findIndex((reply) => !reply.text.trim())
  if (unnamed >= 0) return { field: buttonField('reply', unnamed), text }
  const tooMany = tooManyButtons([...actions, ...replies])
  return tooMany ? { field: 'buttons', text: tooMany } : undefined
}

export const sampleField = (variable: string) => `sample-${variable}`

/**
 * A file is needed even when each sending brings its own, since exampleOf then uses it as the
 * sample.
 */
function contentRefusal(draft: TemplateDraft): Refusal | undefined {
  const { format, header, file, body, samples } = draft
  // Finds the first variable whose sample is missing or blank: with name1 'Omar' and name2 ' ' it
  // gives name2.
  const unsampled = (text: string) => variablesIn(text).find((name) => !samples[name]?.trim())
  if (format === 'TEXT') {
    if (!header.trim()) return { field: 'header', text: getLngStr('template_27') }
    const name = unsampled(header)
    if (name) return { field: sampleField(name), text: getLngStr('template_28') }
  } else if (format !== 'NONE' && !file) {
    return { field: 'file', text: getLngStr('template_29') }
  }
  if (!body.trim()) return { field: 'body', text: getLngStr('template_30') }
  const name = unsampled(body)
  if (name) return { field: sampleField(name), text: getLngStr('template_31') }
  return buttonRefusal(draft)
}

/**
 * A template in review has no field to correct, hence the empty name.
 */
const faultFields: Record<TemplateFault, string> = {
  name: 'name',
  nameTaken: 'name',
  header: 'header',
  bareLine: 'body',
  inReview: '',
}

const faultText = (fault: TemplateFault): string =>
  fault === 'name' ? getLngStr('template_73') : lookUp(`fault_${fault}`)

/** The first thing that is missing or against the rules. */
export function refusalOf(draft: TemplateDraft): Refusal | undefined {
  // Only a new template, with id 0, is asked for these; an edit doesn't send the name.
  if (!draft.id) {
    if (!draft.name) return { field: 'name', text: getLngStr('template_23') }
    if (!draft.sender) return { field: 'sender', text: getLngStr('template_25') }
  }
  const { actions } = draft
  // For codes componentsOf leaves out the typed header, body and footer, so just the text of the
  // one button is checked.
  const refusal = isForCodes(draft)
    ? actions[0]?.text.trim()
      ? undefined
      : { field: buttonField('action', 0), text: getLngStr('template_36') }
    : contentRefusal(draft)
  if (refusal) return refusal
  const fault = templateFault(componentsOf(draft), draft.id ? undefined : draft.name)
  return fault && { field: faultFields[fault], text: faultText(fault) }
}

/** Hands a template in for review, once the agent has agreed. */
export async function saveTemplate(draft: TemplateDraft): Promise<boolean | Refusal> {
  // A refusal is an object and so truthy: callers must compare with true to know that the template
  // was saved.
  const refusal = refusalOf(draft)
  if (refusal) return refusal
  const { id, name, category, language } = draft
  const isAgreed = id
    ? await isConfirmedFor({ tempid: id }, 'template_22', 'template_waiting_review')
    : await isConfirmed(getLngStr('template_22'))
  if (!isAgreed) return false
  const other = JSON.stringify(otherOf(draft))
  const components = JSON.stringify(componentsOf(draft))
  const example = JSON.stringify(exampleOf(draft))
  // An edit carries no category or language, so changes to these would not reach the service.
  const answer = id
    ? await api.invoke('hostWhatsApp', 'post edittemp', { id, components, example, other })
    : await api.invoke('hostWhatsApp', 'post addtemp', {
        platform: templatePlatform,
        other,
        name,
        category,
        language,
        components,
        example,
      })
  if (!answer.error_code) {
    showDone()
    return true
  }
  // A named fault such as nameTaken leads to the name field with its own text; without one the
  // field is empty and only the general text shows.
  const { description } = answer as { description?: TemplateFault }
  return {
    field: description ? faultFields[description] : '',
    text: getLngStr('template_37') + (description ? faultText(description) : ''),
  }
}
