import { shallowReactive } from 'vue'
import type { FastReplyPage } from '@/contract/quickReplies'

/** The quick replies beside the conversation. */
export const quickReply = shallowReactive({
  page: { groups: [], replys: [] } as FastReplyPage,

  setPage(page: FastReplyPage): void {
    quickReply.page = page
  },
})
