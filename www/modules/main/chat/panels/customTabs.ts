import { shallowReactive } from 'vue'
import type { Session } from '@/contract/session'

/** The company's own pages beside the conversation. */
export const customTabs = shallowReactive({
  session: null as Session | null,

  setPage(session: Session): void {
    customTabs.session = session
  },
})
