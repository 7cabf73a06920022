import { shallowReactive } from 'vue'

/** Batch mode takes the place of the conversation list. */
export const batchSelect = shallowReactive({
  active: false,
  show: (): void => void (batchSelect.active = true),
  exit: (): void => void (batchSelect.active = false),
})
