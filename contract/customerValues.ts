import { contactsIn, firstContact, narrow } from './contacts'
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

/** What may be a phone number, or a part of one, as people write it. */
const isWrittenNumber = (text: string) => /^[+(]{0,2}\d[\d .()-]*$/.test(text)

/**
 * What somebody typed into a customer's field, as it is kept: a mobile number of the mainland as its 11 digits, one from abroad with
 * its country alone before its digits.
 */
export function keptValue(field: string, typed: string): string {
  const text = narrow(typed.trim())
  if (field !== 'phone' || !isWrittenNumber(text)) return typed.trim()
  const [number, ...more] = contactsIn(text)
  if (!number || more.length) return text
  const beside = text.slice(number.to) + (number.value.startsWith('+') ? '' : text.slice(0, number.from))
  return /\d/.test(beside) ? text : number.value
}

/** The same of a number that a company or an agent gives of their own, as they write it. */
export const isOwnNumber = (typed: string): boolean => canBeCalled(keptValue('phone', typed))

/** A fixed line of the mainland, its area first. */
const fixedLine = /^(010|02\d|0[3-9]\d\d)(\d{7,8})$/

const COUNTRY = /^\+(?:2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[124]|9[0-58]|(?![17]|86)\d{3})/

/** Numbers abroad begin with their country, or with a 0 for who is there. What follows stands in both. */
function elsewhere(number: string): string[] {
  if (/^0[1-9]\d{8,9}$/.test(number)) return [number.slice(1)]
  return COUNTRY.test(number) ? [number.replace(COUNTRY, '0')] : []
}

/**
 * The forms in which a number may be kept that somebody looks for: as typed, without the signs between its digits, and as people write
 * a fixed line, of which a caller shows the digits alone, or a number of another country.
 */
export function soughtNumbers(typed: string): string[] {
  const text = typed.trim()
  if (!isWrittenNumber(narrow(text))) return [text]
  const bare = keptValue('phone', text)
    .replace(/^00/, '+')
    .replace(/[^\d+]/g, '')
    .replace(/^\+86(?=1)/, '')
  const [, area, line] = fixedLine.exec(bare) ?? []
  return [
    ...new Set([text, bare, ...(area ? [`${area}-${line}`, `${area} ${line}`] : []), ...elsewhere(bare)]),
  ]
}
