import { ref, watch, type Ref } from 'vue'
import { recall, remember } from './memory'

/**
 * What somebody is writing: it is still there when they go on to another page of the site, or load this one anew. Each tab has
 * its own, as far as the browser lets it.
 */
export function keptInTab<Value>(name: string, empty: Value, kept = (value: Value) => value): Ref<Value> {
  const value = ref(read(name) ?? empty) as Ref<Value>
  watch(value, () => write(name, kept(value.value)), { deep: true })
  return value

  function read(key: string): Value | undefined {
    try {
      return JSON.parse(sessionStorage.getItem(key) ?? 'null') ?? undefined
    } catch {
      return recall<Value>(key)
    }
  }
}

function write(name: string, value: unknown): void {
  try {
    sessionStorage.setItem(name, JSON.stringify(value))
  } catch {
    remember(name, value)
  }
}
