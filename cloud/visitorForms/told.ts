import { ServiceError } from '@/contract/serviceError'
import type { AskedField } from '@/contract/visitorLink'

const CHOICE = 3
const CHOICES = 4

/** What a visitor told in each field of a form, by the fields' keys; the page lets nothing else pass. */
export const toldIn = (fields: readonly AskedField[], told: Record<string, string>) =>
  fields.map((field) => ({ ...field, value: valueOf(field, told[field.key]) }))

function valueOf({ kind, must, items }: AskedField, given = ''): string {
  const value = given.trim()
  // Choices may hold commas themselves.
  const isChosen = (choice: string) => `,${value},`.includes(`,${choice},`)
  const isKnown =
    kind === CHOICE ? items.includes(value) : kind !== CHOICES || items.filter(isChosen).join(',') === value
  if (value ? !isKnown : must) throw new ServiceError('param_error')
  return value
}
