type Empty = null | undefined | '' | readonly never[] | Record<string, never>

/** The outcome of the latest `equal`; it means something only right after that call. */
export let prop_equal: boolean | undefined

export function isString(value: unknown): value is string {
  return typeof value === 'string'
}

export function isArray(value: unknown): value is unknown[] {
  return Array.isArray(value)
}

/** True for a plain record: no list, date, page element or instance of a class. */
export function isObject(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false
  const prototype = Object.getPrototypeOf(value)
  return prototype === null || Object.getPrototypeOf(prototype) === null
}

export function isFunction(value: unknown): value is (...args: unknown[]) => unknown {
  return typeof value === 'function'
}

/** True for nothing, '', [] and {}; 0 and false are values. */
export function isEmpty(value: unknown): value is Empty {
  if (value === null || value === undefined) return true
  if (isObject(value)) return Object.values(value).every((item) => item === undefined || isFunction(item))
  return isArray(value) ? value.length === 0 : String(value) === ''
}

/** Walks a list, a text or a record until the callback returns false. */
export function forEach<T>(
  list: ArrayLike<T> | null | undefined,
  callback: (index: number, element: T) => unknown,
): void
export function forEach<T extends object>(
  record: T | null | undefined,
  callback: (key: string, value: T[keyof T]) => unknown,
): void
export function forEach(collection: unknown, callback: unknown): void {
  if (collection === null || collection === undefined || !isFunction(callback)) return
  if (isObject(collection)) {
    Object.keys(collection).some((key) => callback(key, collection[key]) === false)
    return
  }
  const list = collection as ArrayLike<unknown>
  for (let index = 0, { length } = list; index < length; index++) {
    if (callback(index, list[index]) === false) return
  }
}

/** Compares in depth. `sortLists` ignores the order of lists and leaves them sorted. */
export function equal(a: unknown, b: unknown, ignoreCase = false, sortLists = false): boolean {
  prop_equal = isEqual(a, b, ignoreCase, sortLists)
  return prop_equal
}

function isEqual(a: unknown, b: unknown, ignoreCase: boolean, sortLists: boolean): boolean {
  if (isArray(a) && isArray(b)) {
    if (a.length !== b.length) return false
    if (sortLists) [a, b].forEach((list) => list.sort())
    return a.every((item, index) => isEqual(item, b[index], ignoreCase, sortLists))
  }
  if (isObject(a) && isObject(b)) {
    const keys = Object.keys(a)
    if (keys.length !== Object.keys(b).length) return false
    return keys.every((key) => isEqual(a[key], b[key], ignoreCase, sortLists))
  }
  return ignoreCase ? String(a).toLowerCase() === String(b).toLowerCase() : a === b
}

/** Copies records and lists in depth; every other value is shared. */
export function copy<T>(value: T): T
export function copy(value: unknown): unknown {
  if (isArray(value)) return value.map((item) => copy(item))
  if (!isObject(value)) return value
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, copy(item)]))
}

/** Copies the keys of further records into `target`, the later ones over the earlier. */
export function extend<T>(target: T, ...records: unknown[]): T | undefined {
  if (!isObject(target)) return undefined
  return Object.assign(target, ...records.filter(isObject).map(copy))
}

export function length(value: unknown): number | undefined {
  if (value === null || value === undefined) return 0
  if (isString(value) || isArray(value)) return value.length
  return isObject(value) ? Object.keys(value).length : undefined
}

export function trim(text: string): string {
  return text.trim()
}

export function trimAll(text: string): string {
  return text.replace(/\s/g, '')
}
