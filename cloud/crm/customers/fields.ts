import { chosenIn } from '@/contract/chosenIn'
import { phoneIn } from '@/contract/contacts'
import { isInForm } from '@/contract/customerValues'
import { choicesIn, leftOf } from '@/contract/settings/customers'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { customerColumns, type CustomerColumn } from './schema'

type Field = ReturnType<typeof readFields>[number]

export const LONGEST_VALUE = 500
export const fieldKinds = { number: 1, choice: 3, choices: 4 } as const

const isColumn = (key: string): key is CustomerColumn => customerColumns.includes(key as CustomerColumn)
const readFields = (store: Store) => readSetting(store, 'customerfields')

export const fieldOf = (store: Store, key: string): Field | undefined =>
  readFields(store).find((known) => known.field === key)

/**
 * Whether a field of customers can hold the text. An empty one takes its value away, which the name always needs. What a customer
 * had before stays possible for them when it is no choice any more.
 */
export function canHold(store: Store, key: string, value: string, before = ''): boolean {
  if (value.length > LONGEST_VALUE) return false
  if (key === 'name') return Boolean(value.trim())
  const field = fieldOf(store, key)
  if (!isColumn(key) || !field) return false
  return !value || ((isInForm(key, value) || isNumberLeft(key, value)) && isOfKind(field, value, before))
}

/** Customers leave numbers of other forms too by which they can be called, such as that of a house. */
const isNumberLeft = (key: string, value: string) =>
  key === 'phone' && /^\+?\d[\d\s-]+$/.test(value) && phoneIn(value) !== undefined

function isOfKind({ field, kind: of, fdata }: Field, value: string, before: string): boolean {
  if (field === 'remark') return true
  if (of === fieldKinds.number) return /^\d{1,10}$/.test(value)
  if (of === fieldKinds.choice) return choicesIn(fdata).includes(value)
  if (of !== fieldKinds.choices) return true
  const choices = choicesIn(fdata)
  return !!chosenIn([...choices, leftOf(choices, before)].filter(Boolean), value)
}
