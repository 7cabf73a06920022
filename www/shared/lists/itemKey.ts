import { toRaw } from 'vue'

const keys = new WeakMap<object, number>()
let newest = 0

/** Tells records without an id apart while a page shows them, however they are changed or moved. */
export function itemKey(item: object): number {
  const record = toRaw(item)
  if (!keys.has(record)) keys.set(record, ++newest)
  return keys.get(record)!
}
