import { shallowReactive } from 'vue'

/** The search for visitors, messages and quick replies. */
export const searchPage = shallowReactive({
  open: false,
  show: (): void => void (searchPage.open = true),
})
