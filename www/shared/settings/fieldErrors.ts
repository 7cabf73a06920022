import { inject, provide, shallowRef, type InjectionKey, type ShallowRef } from 'vue'
import type { Refusal } from './editBlock'

const key: InjectionKey<ShallowRef<Refusal | undefined>> = Symbol('refused field')

/** For a form: what it refused last, which the row of that field then tells. */
export function provideRefusal(): ShallowRef<Refusal | undefined> {
  const refused = shallowRef<Refusal>()
  provide(key, refused)
  return refused
}

/** What is wrong with the field of a name, until it is changed. */
export function useFieldError(name: () => unknown): () => string | undefined {
  const refused = inject(key, undefined)
  return () => (refused?.value?.field === name() ? refused?.value?.error : undefined)
}
