import { computed, inject, provide, type ComputedRef, type InjectionKey } from 'vue'

const key: InjectionKey<ComputedRef<boolean>> = Symbol('editing')

export function provideEditing(isEditing: () => boolean): void {
  provide(key, computed(isEditing))
}

/** Whether the fields of the surrounding block can be changed; outside a block they always can. */
export const useEditing = (): ComputedRef<boolean> => inject(key, () => computed(() => true), true)
