import type { DialogueTagQuery, DialogueTagReport } from '@/contract/reports/dialogueTags'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import { readTags } from '@/cloud/conversations/tags/sessionTags'
import { countChatsBy } from '@/cloud/conversations/figures/chats'
import type { Store } from '@/cloud/ground/store/store'
import { wantedBy } from './query'

/** The table has no more rows, and its total adds up what stands there. */
const MOST = 100

/** What the conversations were about: each tag with those that carry it. */
export function dialogueTagReport(store: Store, query: DialogueTagQuery): DialogueTagReport {
  const wanted = wantedBy(query)
  const { labels = [] } = wanted
  // Conversations with a chosen tag can have others, which nobody asked for.
  const tags = readTags({ store }).tags.filter(({ id }) => !labels.length || labels.includes(id))
  const figures = ['chats', 'valid', 'missed', 'visitorMessages', 'agentMessages'] as const
  const rows = countChatsBy(store, 'label', figures, wanted).flatMap((counted) => {
    const tag = tags.find(({ id }) => id === counted.tagid)
    if (!tag || !counted.chats) return []
    return {
      tagid: tag.id,
      tagname: tag.name,
      color: tag.op,
      sumchatcount: counted.chats,
      chatnum: counted.chats,
      validchatcount: counted.valid,
      omissionchatcount: counted.missed,
      vcount: counted.visitorMessages,
      ocount: counted.agentMessages,
    }
  })
  return { list: rows.slice(0, MOST), thirds: boundAccounts(store) }
}
