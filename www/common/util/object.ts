import { urlEncode } from '@/contract/text/urlEncoding'
import { equal, forEach, isEmpty, isObject } from './values'

type Dict = Record<string, unknown>
type Keys = string | readonly string[]

const listOf = (keys: Keys): readonly string[] => (typeof keys === 'string' ? [keys] : keys)

export function keys(record: object | null | undefined): string[] {
  return isEmpty(record) ? [] : Object.keys(record)
}

export function values(record: object | null | undefined): unknown[] {
  return isEmpty(record) ? [] : Object.values(record)
}

export function assign(target: unknown, ...others: unknown[]): void {
  if (isObject(target)) Object.assign(target, ...others)
}

export function select(record: Dict | null | undefined, names: Keys): Dict {
  if (isEmpty(record) || isEmpty(names)) return {}
  return Object.fromEntries(listOf(names).map((key) => [key, record[key]]))
}

/** Moves a value to another key, or copies it there with `keepOld`. Empty values, 0 and false stay. */
export function rename(record: Dict, from: string, to: string, keepOld = false): void {
  if (isEmpty(record) || !record[from]) return
  record[to] = record[from]
  if (!keepOld) remove(record, from)
}

/** Reads the value at a path such as `customer.name`; null when there is none. */
export function getValue(record: unknown, path: string, ignoreCase = false): unknown {
  if (!record || isEmpty(path)) return null
  const point = path.indexOf('.')
  if (point >= 0) {
    const step = path.slice(0, point)
    const next = Object.hasOwn(record, step) ? (record as Dict)[step] : null
    return getValue(next, path.slice(point + 1), ignoreCase)
  }
  let found: unknown = null
  forEach(record as Dict, (key, value) => {
    if (!equal(key, path, ignoreCase)) return true
    found = value
    return false
  })
  return found
}

/** Writes a record as the query of an address; lists and records become `key[0]`, `key[name]`. */
export function serialize(record: Dict): string {
  const pairs = Object.entries(record).flatMap(([key, value]) => {
    if (value === null || value === undefined) return []
    if (typeof value !== 'object') return `${urlEncode(key)}=${urlEncode(String(value))}`
    return Object.entries(value).map(([inner, item]) => serialize({ [`${key}[${inner}]`]: item }))
  })
  return pairs.join('&')
}

/** Deletes the given keys, or without any those that hold nothing. */
export function remove<T extends object>(record: T, names?: Keys): T {
  if (isEmpty(record)) return record
  const fields = record as Dict
  const blank = () => Object.keys(fields).filter((key) => (fields[key] ?? '') === '')
  for (const key of names ? listOf(names) : blank()) delete fields[key]
  return record
}

/** Sets the given keys, or without any all of them, to ''. */
export function clear(record: Dict, names?: Keys): Dict {
  if (isEmpty(record)) return {}
  for (const key of names ? listOf(names) : Object.keys(record)) record[key] = ''
  return record
}
