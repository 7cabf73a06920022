import { onScopeDispose, ref, watch, type Ref } from 'vue'
import { recall, remember } from './memory'

/** What all tabs of the visitor know alike: it changes in each of them when it does in one. */
export function keptInBrowser<Value>(name: string): Ref<Value | undefined> {
  const value = ref(recall<Value>(name)) as Ref<Value | undefined>
  watch(value, (now) => remember(name, now ?? null))
  const follow = ({ key }: StorageEvent) => {
    if (key === name) value.value = recall<Value>(name)
  }
  addEventListener('storage', follow)
  onScopeDispose(() => removeEventListener('storage', follow))
  return value
}
