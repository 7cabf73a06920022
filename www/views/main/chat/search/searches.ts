import type { Message } from '@/contract/message'
import type { FastReply } from '@/contract/quickReplies'
import type { Session } from '@/contract/session'
import type { Id } from '@/contract/sharedConfig'
import { api } from '@/www/common/requests/api'
import { toDate } from '@/www/common/util/toDate'

export const searchTabs = ['visitor', 'chathistory', 'quickreply'] as const
export type SearchTab = (typeof searchTabs)[number]

/** What narrows each kind of search; 0 stands for everything. */
export const newFilters = () => ({
  /** The agent who serves the visitor. */
  oid: 0 as Id,
  /** 1 agents, 2 visitors. */
  sender: 0 as 0 | 1 | 2,
  /** 1 files, 2 links. */
  type: 0 as 0 | 1 | 2,
  /** As YYYY-MM-DD. */
  days: null as [first: string, last: string] | null,
  /** 1 the agent's own, 2 the company's. */
  replies: 0 as 0 | 1 | 2,
})
export type SearchFilters = ReturnType<typeof newFilters>

export const filtersOf: Record<SearchTab, readonly (keyof SearchFilters)[]> = {
  visitor: ['oid'],
  chathistory: ['sender', 'type', 'days'],
  quickreply: ['replies'],
}

/** A line that the search shows and that Enter or a click confirms. */
export type SearchRow =
  | { kind: 'recent'; key: string }
  | { kind: 'visitor'; key: string; session: Session }
  /** A visitor of whose conversation messages were found. */
  | { kind: 'talk'; key: string; session: Session; messages: readonly Message[] }
  | { kind: 'message'; key: string; session: Session; message: Message }
  | { kind: 'reply'; key: string; reply: FastReply & { op: number } }

export type TalkRow = Extract<SearchRow, { kind: 'talk' }>

const midnight = (day: string) => toDate(day).getTime()

/** Mini-program cards are no quick replies that an agent could send. */
const isShown = ({ contenttype }: FastReply) => contenttype <= 5

export const searches: Record<SearchTab, (keyword: string, filters: SearchFilters) => Promise<SearchRow[]>> =
  {
    async visitor(keyword, { oid }) {
      const sessions = await api.invoke('hostChat', 'visitorSearch', { keyword, oid })
      return sessions.map((session) => ({ kind: 'visitor', key: session.visitorid, session }))
    },

    async chathistory(keyword, { sender, type, days }) {
      const [starttime, endtime] = days ? [midnight(days[0]), midnight(days[1])] : [0, 0]
      const query = { keyword, sender, type, starttime, endtime }
      const { sessions, maps } = await api.invoke('hostChat', 'chatHistorySearch', query)
      return sessions.map((session) => {
        const { visitorid } = session
        return { kind: 'talk', key: visitorid, session, messages: maps[visitorid] ?? [] }
      })
    },

    async quickreply(keyword, { replies: type }) {
      const replies = await api.invoke('hostChat', 'quickReplySearch', { keyword, type })
      return replies.filter(isShown).map((reply) => ({ kind: 'reply', key: String(reply.id), reply }))
    },
  }
