/*
 * Answers a chat window's requests for its conversation lists, unread counts, pins and selection.
 * The agent's watcher in `chat.sync` serves as the viewer for the filter and holds the pins;
 * without one, the lists come back empty and the counts stay at zero.
 */
import { sessionTab } from '@/contract/session'
import { fitsList } from '@/contract/sessionFilter'
import { answers } from '../../area'
import type { Desk } from '../../office'
import type { LiveSession } from '../liveSessions'

/** Of the conversations that the agent may see, with the agent's own pins. */
export function visibleSessions(
  { chat, agent }: Desk,
  fits: (session: ReturnType<typeof chat.sync.forAgent>) => boolean,
) {
  // `forAgent` runs before the filter, so `fits` already sees this agent's own `istop`. `map` and
  // `filter` build new arrays, so the in-place sort leaves the live collection's order alone.
  return chat.live
    .all()
    .map((session) => chat.sync.forAgent(session, agent.id))
    .filter(fits)
    .sort((a, b) => activity(a) - activity(b))
}

/** The page puts each one above those before it, so the oldest comes first. */
const activity = ({ lastmsgtime, createtime }: Pick<LiveSession, 'lastmsgtime' | 'createtime'>) =>
  lastmsgtime || createtime

export const listOperations = answers('hostChat', {
  reloadSessions(desk, { type, rules }) {
    const viewer = desk.chat.sync.watcher(desk.agent.id)
    return viewer ? visibleSessions(desk, (session) => fitsList(session, viewer, type, rules)) : []
  },

  loadSessions(desk) {
    const viewer = desk.chat.sync.watcher(desk.agent.id)
    return viewer ? visibleSessions(desk, (session) => fitsList(session, viewer, 'allChat')) : []
  },

  statisticUnreadData({ chat, agent }) {
    const viewer = chat.sync.watcher(agent.id)
    // The diy tab is left out; the count below hands `fitsList` no rules.
    const tabs = sessionTab.options.filter((tab) => tab !== 'diy')
    const counts = tabs.map((type) => ({ type, msgCount: 0, sessionCount: 0 }))
    if (!viewer) return counts
    for (const session of chat.live.all()) {
      // A conversation counts under each tab it fits, so the tabs can't be added up to a total.
      for (const count of counts) {
        if (!fitsList(session, viewer, count.type)) continue
        count.sessionCount++
        count.msgCount += session.unread
      }
    }
    return counts
  },

  setTop({ store, chat, agent }, visitorid) {
    const pins = chat.sync.watcher(agent.id)?.pins ?? new Map<string, number>()
    // A pinned visitor gets 0, which unpins; another goes above the highest pin. With pins 1 and 3
    // the new one is 4, with none it is 1.
    const istop = pins.get(visitorid) ? 0 : Math.max(0, ...pins.values()) + 1
    const { query } = store
    store.run(query.deleteFrom('pins').where('agentid', '=', agent.id).where('visitorid', '=', visitorid))
    if (istop) store.run(query.insertInto('pins').values({ agentid: agent.id, visitorid, istop }))
    if (istop) pins.set(visitorid, istop)
    else pins.delete(visitorid)
    return { visitorid, istop }
  },

  clearSelected({ chat, agent }) {
    // Without a visitor id nothing is open, so `messageAdded` stops collecting message bodies for
    // this agent.
    chat.sync.setOpen(agent.id)
  },
})
