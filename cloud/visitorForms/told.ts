import { ServiceError } from '@/contract/serviceError'
import type { AskedField } from '@/contract/visitorLink'
import type { LiveSession } from '../chat/liveSessions'
import { maskAnswer } from '../sensitiveWords/answers'
import type { Store } from '../store/store'

const CHOICE = 3
const CHOICES = 4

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
  // Choices may hold commas themselves.
  const isChosen = (choice: string) => `,${value},`.includes(`,${choice},`)
  const isKnown =
    kind === CHOICE ? items.includes(value) : kind !== CHOICES || items.filter(isChosen).join(',') === value
  if (value ? !isKnown : must) throw new ServiceError('param_error')
  return value
}
