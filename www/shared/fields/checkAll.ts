import { computed, type Ref } from 'vue'
import type { Id } from '@/contract/sharedConfig'

/**
 * The box above a list that ticks every row: `chosen` holds the ticked ids and may hold others, such as those of
 * another group. Newly ticked ones come last.
 */
export function useCheckAll(ids: () => Id[], chosen: Ref<Id[]>) {
  const keys = computed(() => new Set(chosen.value.map(String)))
  const isChosen = (id: Id) => keys.value.has(String(id))
  const count = computed(() => ids().filter(isChosen).length)

  function tick(some: Id[], on: boolean) {
    const touched = new Set(some.map(String))
    chosen.value = on
      ? [...chosen.value, ...some.filter((id) => !isChosen(id))]
      : chosen.value.filter((id) => !touched.has(String(id)))
  }

  return {
    count,
    all: computed(() => count.value > 0 && count.value === ids().length),
    partial: computed(() => count.value > 0 && count.value < ids().length),
    isChosen,
    tick: (id: Id, on: boolean) => tick([id], on),
    tickAll: (on: boolean) => tick(ids(), on),
  }
}
