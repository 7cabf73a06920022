import { shallowReactive } from 'vue'

/** The agent's frequent colleagues. */
export const collaborate = shallowReactive({
  open: false,
  show: (): void => void (collaborate.open = true),
})
