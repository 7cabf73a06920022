import { contactsIn, firstContact } from './contacts'
import { email, mobile, phone, qq } from './text/formats'

/** A number with its area, or a mobile one of most other countries, as people there write it. */
const isNational = (text: string) => /^0(?:[ -]?\d){8,11}$/.test(text)

/** Customers also have numbers of other countries, and addresses that the usual form leaves out. */
const checks: Record<string, (value: string) => boolean> = {
  phone: (text) => mobile(text) || isNational(text) || firstContact('phone', text) === text,
  email: (text) => email(text) || firstContact('email', text) === text,
  qq,
}

/** Whether a customer's field can hold the value, as far as its form goes. */
export const isInForm = (field: string, value: string): boolean => checks[field]?.(value) ?? true

/** Whether a work order's new customer can be called there: they may have a fixed line alone. */
export const canBeCalled = (number: string): boolean => phone(number) || isInForm('phone', number)

/** What somebody typed into a customer's field, as it is kept: a number from abroad with its country alone before its digits. */
export function keptValue(field: string, typed: string): string {
  const text = typed.trim()
  if (field !== 'phone' || !/^[+(\d][\d .()-]+$/.test(text)) return text
  const [number, ...more] = contactsIn(text)
  return number?.value.startsWith('+') && !more.length && !/\d/.test(text.slice(number.to))
    ? number.value
    : text
}

/** The same of a number that a company or an agent gives of their own, as they write it. */
export const isOwnNumber = (typed: string): boolean => canBeCalled(keptValue('phone', typed))
