/** Forms that typed values must have; pages check them at once, the service before it stores them. */

const matches = (pattern: RegExp) => (value: unknown) => pattern.test(String(value ?? ''))

export const mobile = matches(/^1[3-9]\d{9}$/)
export const fixedPhone = matches(/^0\d{2,3}-\d{7,8}(?:-\d{3,})?$/)

const serviceNumber = (prefix: number) =>
  matches(new RegExp(`^${prefix}(?:-\\d{3}-\\d{4}(?:.\\d{1,4})?|\\d{7}|-\\d{4}-\\d{3})$`))
export const centerPhone1 = serviceNumber(400)
export const centerPhone2 = serviceNumber(800)

export function phone(value: unknown): boolean {
  return [mobile, fixedPhone, centerPhone1, centerPhone2].some((check) => check(value))
}

/** The ending of a domain in another script, such as "公司". Words in Chinese can follow an address without a blank. */
const foreign = String.raw`(?:(?!\w)[\p{L}\p{M}]){2,63}`
const suffix = String.raw`\.(?:[\w-]{2,63}|${foreign})`
export const email = matches(
  new RegExp(`^(?!.@)[a-z\\d]+(?:[._-][a-z\\d]+)*@[\\w\\p{L}\\p{M}-]+(?:${suffix}){1,2}$`, 'iu'),
)
export const qq = matches(/^[1-9]\d{4,9}$/)
export const age = matches(/^(?:[1-9]\d?|1[01]\d|120)$/)

const birthday = String.raw`(?:0\d|1[0-2])(?:[0-2]\d|3[01])`
/** A resident identity number in its old form of 15 digits or the present one of 18 characters. */
export const IDcard = matches(
  new RegExp(`^[1-9]\\d{5}(?:\\d{2}${birthday}\\d{3}|[1-9]\\d{3}${birthday}\\d{3}[\\dX])$`),
)

const user = String.raw`[a-zA-Z\d.-]+(?::[a-zA-Z\d.&%$-]+)*@`
const byte = String.raw`(?:25[0-5]|2[0-4]\d|1\d\d|[1-9]?\d)`
const ending = String.raw`(?:[a-zA-Z]{2,63}|xn--[a-zA-Z\d-]{2,59}|${foreign})`
const host = String.raw`(?:(?!0)${byte}(?:\.${byte}){3}|(?:[\p{L}\p{M}\d-]+\.)+${ending})`
const path = String.raw`(?:\/[\w.,?'\\+&%$#=~-]+)*\/?`
export const url = matches(new RegExp(`^(?:https?|ftp)://(?:${user})*${host}(?::\\d+)*${path}$`, 'u'))

export const number = matches(/^[+-]?(?:0|[1-9]\d*)(?:\.\d+)?$/)
export const integer = matches(/^[+-]?[1-9]\d*$/)
export const positiveInteger = matches(/^\+?[1-9]\d*$/)
export const positive = matches(/^(?:[1-9]\d*|(?:0|[1-9]\d*)\.\d+)$/)

/** A positive number that is whole or has exactly that many decimals. */
export function positiveToFixed(value: unknown, decimals?: number): boolean {
  const fraction = String(value ?? '').split('.')[1]
  return positive(value) && (fraction === undefined || fraction.length === (decimals || 2))
}

export const isLetter = matches(/^[a-z]+$/i)
export const isNumberOrLetter = matches(/^[a-z\d]+$/i)
export const isNumber = matches(/^\d+$/)
export const isSign = matches(/^[a-z\d\u4e00-\u9fa5]+$/i)
/** True when the text holds a character that has a meaning in patterns. */
export const isChars = matches(/[$^*()+?{}.[\]|]/)

/** At least 8 characters of three kinds: digits, letters and others. */
export function verifyPassword(value: unknown): boolean {
  const text = String(value ?? '')
  return text.length >= 8 && [/\d/, /[a-z]/i, /[^a-z\d]/i].every((kind) => kind.test(text))
}

export function isIP(value: unknown): boolean {
  const text = String(value ?? '')
  return /^\d+(?:\.\d+){3}$/.test(text) && text.split('.').every((part) => Number(part) < 256)
}

const label = String.raw`[\p{L}\d*](?:[\w\p{L}\p{M}-]{0,62}[\p{L}\p{M}\d])?`
export const isDomain = matches(new RegExp(`^(?:${label}\\.)+(?:[a-z*]{2,63}|${ending})$`, 'iu'))
