import { chosenIn } from '@/contract/chosenIn'
import { ServiceError } from '@/contract/serviceError'
import { choicesIn } from '@/contract/settings/customers'
import type { AskedField } from '@/contract/visitorLink'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { fieldKinds, fieldOf } from '../customers/fields'
import { maskAnswer } from '@/cloud/conversations/sensitiveWords/answers'
import type { Store } from '@/cloud/ground/store/store'

/**
 * A question as it is asked now: the choices of a customer's field can have changed since it came into the form, and the
 * record takes no others.
 */
export function askedNow(store: Store, field: AskedField): AskedField {
  const known = field.kind >= fieldKinds.choice ? fieldOf(store, field.key) : undefined
  return known?.kind === field.kind ? { ...field, items: choicesIn(known.fdata) } : field
}

/**
 * What a visitor told in each field of a form, by the fields' keys, as agents may read it; the page lets nothing else
 * pass.
 */
export const toldIn = (
  store: Store,
  { accessway }: Pick<LiveSession, 'accessway'>,
  fields: readonly AskedField[],
  told: Record<string, string>,
) =>
  fields.map((field) => {
    const value = valueOf(field, told[field.key])
    const isChosen = field.kind === fieldKinds.choice || field.kind === fieldKinds.choices
    return { ...field, value: isChosen ? value : maskAnswer(store, accessway, field, value) }
  })

function valueOf({ kind, must, items }: AskedField, given = ''): string {
  const value = given.trim()
  const isKnown =
    kind === fieldKinds.choice ? items.includes(value) : kind !== fieldKinds.choices || chosenIn(items, value)
  if (value ? !isKnown : must) throw new ServiceError('param_error')
  return value
}
