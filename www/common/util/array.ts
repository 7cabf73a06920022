import { getValue } from './object'
import { equal, isArray, isEmpty, isObject } from './values'

type List<T> = readonly T[] | null | undefined
type OneOrMany<T> = T | readonly T[]
type Dict = Record<string, unknown>

const many = <T>(items: OneOrMany<T>): readonly T[] => (Array.isArray(items) ? items : [items as T])

const isBlank = (value: unknown) => (value ?? '') === ''

const fieldOf = (element: unknown, field: string) => (element as Dict | null | undefined)?.[field]

const pick = (element: unknown, fields: readonly string[]) =>
  Object.fromEntries(fields.map((field) => [field, fieldOf(element, field)]))

/**
 * Finds an item by value. A record finds the first element that holds at least its keys,
 * so `indexOf(agents, { id: 3 })` works; a key without a value is never found.
 */
export function indexOf(list: List<unknown>, item: unknown): number {
  if (isObject(item)) {
    const wanted = Object.entries(item)
    return (list ?? []).findIndex((element) =>
      wanted.every(([key, value]) => {
        const own = fieldOf(element, key) ?? null
        return own !== null && equal(own, value)
      }),
    )
  }
  return (list ?? []).findIndex((element) => (isArray(item) ? equal(element, item) : element === item))
}

/** Appends in place and returns the new length; without items the list itself. */
export function push<T>(list: T[], items: OneOrMany<T>): number | T[] {
  return isEmpty(items) ? list : list.push(...many(items))
}

/** A copy sorted by a field, ascending unless another order is given. */
export function sort<T>(list: List<T>, field: keyof T, order: 'asc' | 'desc' = 'asc'): T[] {
  const direction = order === 'asc' ? 1 : -1
  return [...(list ?? [])].sort((a, b) => {
    if (a[field] < b[field]) return -direction
    return b[field] < a[field] ? direction : 0
  })
}

/** A copy without duplicates, compared by the key fields when there are any. */
export function unique<T>(list: List<T>, keyFields?: OneOrMany<string>, sortInner = false): T[] {
  const result: T[] = []
  for (const element of list ?? []) {
    const byKeys = !isEmpty(keyFields) && isObject(element)
    if (!byKeys && sortInner && isArray(element)) element.sort()
    const item = byKeys ? pick(element, many(keyFields!)) : element
    if (indexOf(result, item) < 0) result.push(element)
  }
  return result
}

type Condition<T> = { readonly [K in keyof T]?: OneOrMany<T[K]> }

/** The elements whose fields hold one of the allowed values each, or with `invert` the others. */
export function filter<T>(list: List<T>, condition: Condition<T>, invert = false): T[] {
  return matching(list, condition, invert, (value, allowed) => many(allowed).includes(value))
}

/** As `filter`, for fields whose text contains the text of the condition. */
export function like<T>(list: List<T>, condition: Condition<T>, invert = false): T[] {
  return matching(
    list,
    condition,
    invert,
    (value, part) => typeof value === 'string' && value.includes(String(part)),
  )
}

function matching<T>(
  list: List<T>,
  condition: Condition<T>,
  invert: boolean,
  test: (value: unknown, wanted: unknown) => boolean,
): T[] {
  if (isEmpty(list) || isEmpty(condition)) return []
  const wanted = Object.entries(condition)
  return list.filter(
    (element) => wanted.every(([field, value]) => test(fieldOf(element, field), value)) !== invert,
  )
}

/** The values of one field, or records of several; `a.b` reads a nested value. */
export function select<T, K extends keyof T>(list: readonly T[], field: K): T[K][]
export function select<T, K extends keyof T>(list: readonly T[], fields: readonly K[]): Pick<T, K>[]
export function select(list: readonly unknown[], fields: OneOrMany<string>): unknown[]
export function select(list: readonly unknown[], fields: OneOrMany<string>): readonly unknown[] {
  if (isEmpty(list) || isEmpty(fields)) return list
  if (typeof fields === 'string') return list.map((element) => getValue(element, fields))
  return list.map((element) => Object.fromEntries(fields.map((field) => [field, getValue(element, field)])))
}

/** Joins two lists without duplicates. */
export function concat<T>(first: T[], second: T[], keyFields?: OneOrMany<string>, sortInner = false): T[] {
  if (isEmpty(first)) return second
  return isEmpty(second) ? first : unique([...first, ...second], keyFields, sortInner)
}

/** Groups elements by their key fields; null for an empty list. */
export function group<T>(list: List<T>, keyFields: OneOrMany<string>): (Dict & { group: T[] })[] | null {
  if (isEmpty(list) || isEmpty(keyFields)) return null
  const groups: (Dict & { group: T[] })[] = []
  for (const element of list) {
    const key = pick(element, many(keyFields))
    const known = groups[indexOf(groups, key)]
    if (known) known.group.push(element)
    else groups.push({ ...key, group: [element] })
  }
  return groups
}

/** Takes the first match of each item out of the list, or without items all empty entries. */
export function remove<T>(list: T[], items?: unknown): void {
  if (items === undefined || items === null) {
    for (let n = list.length - 1; n >= 0; n--) if (isBlank(list[n])) list.splice(n, 1)
  } else {
    for (const item of many(items).slice()) takeOut(list, indexOf(list, item))
  }
}

/** Takes out the first element that holds each value in the field; 5 and "5" are the same there. */
export function removebykey(list: unknown[], field: string, values: unknown): void {
  for (const value of many(values)) {
    const present = list.findIndex((element) => {
      const own = fieldOf(element, field) ?? null
      return own !== null && own == value
    })
    takeOut(list, present)
  }
}

function takeOut(list: unknown[], index: number): void {
  if (index >= 0) list.splice(index, 1)
}

export function clear(list: unknown[] | null | undefined): void {
  list?.splice(0)
}
