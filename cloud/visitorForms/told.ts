import { chosenIn } from '@/contract/chosenIn'
import { ServiceError } from '@/contract/serviceError'
import { choicesIn } from '@/contract/settings/customers'
import type { AskedField } from '@/contract/visitorLink'
import type { LiveSession } from '../chat/liveSessions'
import { fieldOf } from '../customers/fields'
import { maskAnswer } from '../sensitiveWords/answers'
import type { Store } from '../store/store'

const CHOICE = 3
const CHOICES = 4

/**
 * A question as it is asked now: the choices of a customer's field can have changed since it came into the form, and the
 * record takes no others.
 */
export function askedNow(store: Store, field: AskedField): AskedField {
  const known = field.kind >= CHOICE ? fieldOf(store, field.key) : undefined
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
    const isChosen = field.kind === CHOICE || field.kind === CHOICES
    return { ...field, value: isChosen ? value : maskAnswer(store, accessway, field, value) }
  })

function valueOf({ kind, must, items }: AskedField, given = ''): string {
  const value = given.trim()
  const isKnown = kind === CHOICE ? items.includes(value) : kind !== CHOICES || chosenIn(items, value)
  if (value ? !isKnown : must) throw new ServiceError('param_error')
  return value
}
