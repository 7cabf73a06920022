import { shallowReactive } from 'vue'

/** The summary of the open conversation. */
export const sessionSummary = shallowReactive({
  open: false,
  show: (): void => void (sessionSummary.open = true),
})
