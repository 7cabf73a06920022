import { shallowReactive } from 'vue'
import type { VisitorAnswer } from '@/contract/answers'
import type {
  HistoryMessagePage,
  HistorySessionList,
  PastSession,
  SessionNeighbour,
} from '@/contract/history'
import type { Message } from '@/contract/message'
import type { Session } from '@/contract/session'
import { api } from '@/www/common/requests/api'
import { format } from '@/www/common/util/date'
import { getOperatorName } from '@/www/shared/config/lookups'
import { showFailed } from '@/www/shared/prompts'

const WAIT = 500

export interface PastConversation {
  session: Session
  messages: readonly Message[]
}

type Side = 'previous' | 'next'
type Place = Pick<PastSession, 'visitorid' | 'sessionid'>

/** When a conversation began and who served it last. */
export const describePast = ({ createtime, lastchatoid }: PastSession) => ({
  time: format(createtime, 'YYYY-MM-DD hh:mm:ss'),
  agent: lastchatoid > 0 ? getOperatorName(lastchatoid) : '-',
})

/**
 * A visitor's past conversations: a list with further pages, and a viewer that steps from one to the next.
 * `PastConversationList.vue` and `ConversationViewer.vue` show them. The answers arrive at the members of the object
 * that is published under `entryPoint`.
 */
export function pastConversations(entryPoint: string) {
  const records = shallowReactive({
    visitorid: '',
    sessions: [] as readonly PastSession[],
    /** Empty when there is no further page. */
    nextcursor: '',
    loadingMore: false,

    /** The conversation that the viewer was opened with; none while it is closed. */
    wanted: undefined as Place | undefined,
    state: 'loading' as 'loading' | 'ready' | 'failed',
    /** From the earliest to the latest. */
    shown: [] as readonly PastConversation[],
    previous: undefined as Place | undefined,
    next: undefined as Place | undefined,
    stepping: undefined as Side | undefined,

    setPage(page: HistorySessionList | null): void {
      if (!page?.sessions.length) return records.reset()
      records.visitorid = page.visitorid
      records.bindList(page)
    },

    bindList(page: HistorySessionList): void {
      records.sessions = []
      records.appendList(page)
    },

    appendList({ sessions, hasmore, nextcursor }: HistorySessionList): void {
      records.sessions = [...records.sessions, ...sessions]
      records.nextcursor = hasmore ? nextcursor : ''
      records.loadingMore = false
    },

    reset(): void {
      Object.assign(records, { visitorid: '', sessions: [], nextcursor: '', loadingMore: false })
    },

    loadMore(): void {
      if (records.loadingMore) return
      records.loadingMore = true
      const { visitorid, nextcursor } = records
      setTimeout(() => {
        if (records.visitorid !== visitorid) return
        api.send('hostMain', 'loadHistorySessions', `${entryPoint}.loadMoreCompleted`, visitorid, nextcursor)
      }, WAIT)
    },

    loadMoreCompleted({ visitorid, code, data }: VisitorAnswer<HistorySessionList>): void {
      if (visitorid !== records.visitorid || !records.loadingMore) return
      if (code === 0) return records.appendList(data)
      records.loadingMore = false
      showFailed()
    },

    loadSessionMessage(visitorid: string, sessionid: string): void {
      records.resetHistory()
      records.wanted = { visitorid, sessionid }
      const answered = `${entryPoint}.loadSessionMessageCompleted`
      api.send('hostMain', 'loadHistorySessionMessage', answered, visitorid, sessionid)
    },

    loadSessionMessageCompleted(answer: VisitorAnswer<HistoryMessagePage>): void {
      const { visitorid, code, data } = answer
      if (records.state !== 'loading' || !isWanted(visitorid, data, records.wanted)) return
      records.state = code === 0 ? 'ready' : 'failed'
      if (code !== 0) return showFailed()
      records.shown = conversationOf(data)
      records.previous = sessionOf(data, 'previous')
      records.next = sessionOf(data, 'next')
    },

    /** Reads the latest of them again, which goes on while it is read. */
    follow(): void {
      const { state, shown, wanted } = records
      const last = shown.at(-1)?.session
      if (state !== 'ready' || !wanted) return
      if (!last) return records.loadSessionMessage(wanted.visitorid, wanted.sessionid)
      const answered = `${entryPoint}.followCompleted`
      api.send('hostMain', 'loadHistorySessionMessage', answered, last.visitorid, last.sessionid)
    },

    /** Where it fails, the next message asks again. */
    followCompleted({ code, data }: VisitorAnswer<HistoryMessagePage>): void {
      const [newer] = code === 0 ? conversationOf(data) : []
      const isLast = newer && records.shown.at(-1)?.session.sessionid === newer.session.sessionid
      if (!isLast) return
      const { remark } = newer.session
      const earlier = records.shown.slice(0, -1)
      // Agents may have given them another name, which stands at all their messages.
      records.shown = [...earlier.map((one) => ({ ...one, session: { ...one.session, remark } })), newer]
      if (records.stepping !== 'next') records.next = sessionOf(data, 'next')
    },

    loadPrevious: (visitorid: string, sessionid: string) => step('previous', { visitorid, sessionid }),
    loadPreviousCompleted: (answer: VisitorAnswer<HistoryMessagePage>) => arrive('previous', answer),
    loadNext: (visitorid: string, sessionid: string) => step('next', { visitorid, sessionid }),
    loadNextCompleted: (answer: VisitorAnswer<HistoryMessagePage>) => arrive('next', answer),

    /** Empties the viewer. */
    resetHistory(): void {
      Object.assign(records, {
        wanted: undefined,
        state: 'loading',
        shown: [],
        previous: undefined,
        next: undefined,
        stepping: undefined,
      })
    },
  })

  function step(side: Side, place: Place): void {
    if (records.stepping) return
    records.stepping = side
    const { wanted } = records
    const answered = `${entryPoint}.${side === 'previous' ? 'loadPreviousCompleted' : 'loadNextCompleted'}`
    const { visitorid, sessionid } = place
    setTimeout(() => {
      if (records.wanted === wanted)
        api.send('hostMain', 'loadHistorySessionMessage', answered, visitorid, sessionid, side)
    }, WAIT)
  }

  function arrive(side: Side, { visitorid, code, data }: VisitorAnswer<HistoryMessagePage>): void {
    if (records.stepping !== side || !isWanted(visitorid, data, records[side])) return
    records.stepping = undefined
    if (code !== 0) return showFailed()
    records[side] = sessionOf(data, side)
    const found = conversationOf(data)
    records.shown = side === 'previous' ? [...found, ...records.shown] : [...records.shown, ...found]
  }

  return records
}

/** Stands in place of a conversation's id where the latest one is meant. */
const LATEST = 'customer'

const sessionOf = ({ sessions }: HistoryMessagePage, wanted: SessionNeighbour) =>
  sessions.find(({ navtype }) => navtype === wanted)

/** Whether an answer is the one to the newest request. A failure only tells of which visitor it is. */
function isWanted(visitorid: string, page: HistoryMessagePage | undefined, place: Place | undefined) {
  const current = page && sessionOf(page, 'current')
  const isSame = !current || place?.sessionid === LATEST || place?.sessionid === current.sessionid
  return visitorid === place?.visitorid && isSame
}

function conversationOf(page: HistoryMessagePage): PastConversation[] {
  const session = sessionOf(page, 'current')
  return session ? [{ session, messages: page.messages }] : []
}

export type PastConversations = ReturnType<typeof pastConversations>
