import { isString } from './values'

export { hasSpecialSymbol } from '@/contract/text/names'

type Text = string | null | undefined

/** Fills {0}, {1} … one after the other, so a place inside an earlier value is filled as well. */
export function format(template: string, ...values: unknown[]): string {
  return values.reduce<string>((text, value, n) => text.replaceAll(`{${n}}`, () => String(value)), template)
}

const sameText = (a: string, b: string, ignoreCase: boolean) =>
  ignoreCase ? a.toLowerCase() === b.toLowerCase() : a === b

export function isStartWith(text: Text, prefix: string, ignoreCase = false): boolean {
  return isString(text) && sameText(text.slice(0, prefix.length), prefix, ignoreCase)
}

export function isEndWith(text: Text, suffix: string, ignoreCase = false): boolean {
  if (!isString(text) || suffix.length > text.length) return false
  return sameText(text.slice(text.length - suffix.length), suffix, ignoreCase)
}

export function firstLowerCase(text: Text): string {
  return text ? text.charAt(0).toLowerCase() + text.slice(1) : ''
}

export function firstUpperCase(text: Text): string {
  return text ? text.charAt(0).toUpperCase() + text.slice(1) : ''
}

export function reverse(text: Text): string {
  return text ? text.split('').reverse().join('') : ''
}

/** The code after one made of letters and digits: A001 gives A002. Leading zeros stay, so A009 gives A0010. */
export function getNext(code: string): string {
  const prefix = (code.match(/[a-z]/gi) ?? []).join('')
  const [, zeros = '', number = 0] = /^(0*)(\d+)/.exec(code.slice(prefix.length)) ?? []
  return `${prefix}${zeros}${Number(number) + 1}`
}

export function isJSON(value: unknown): boolean {
  if (!isString(value)) return false
  try {
    JSON.parse(value)
    return true
  } catch {
    return false
  }
}
