import { shallowReactive } from 'vue'

/** The work order for the open conversation. */
export const createWorkOrder = shallowReactive({
  open: false,
  show: (): void => void (createWorkOrder.open = true),
})
