import { computed, inject, provide, ref, type ComputedRef, type InjectionKey, type Ref } from 'vue'
import { useTyped } from './unsaved'

const key: InjectionKey<Ref<number>> = Symbol('files on their way')

/**
 * For a component that brings files: what saves its value waits for them.
 * `const bring = useUploads()`, then `const file = await bring(uploadOne('picture'))`.
 */
export function useUploads() {
  const running = inject(key, undefined)
  return async <File>(upload: Promise<File>): Promise<File> => {
    if (running) running.value++
    return upload.finally(() => running && running.value--)
  }
}

/** For what saves the components inside: whether a file is still on its way to one of them. */
export function useUploadsInside(): ComputedRef<boolean> {
  const running = ref(0)
  provide(key, running)
  useTyped(() => running.value > 0)
  return computed(() => running.value > 0)
}
