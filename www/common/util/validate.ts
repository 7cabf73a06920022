/*
 * Offers the shared format checks together with presence and strict equality.
 */
import { equal as isEqual, isEmpty } from './values'

export * from '@/contract/text/formats'

export function required(value: unknown): boolean {
  return !isEmpty(value)
}

/**
 * Case, kind and list order all count here.
 */
export function equal(a: unknown, b: unknown): boolean {
  return isEqual(a, b)
}
