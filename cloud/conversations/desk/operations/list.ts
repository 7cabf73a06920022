/*
 * Gives an agent's window its lists of conversations, the unread counts on its tabs, and its pins.
 * All of these rest on the agent's watcher in `sync`, which also holds the pins and the open
 * conversation; without one, lists are empty and counts are zero.
 */
import { sessionTab, type SessionTab, type UnreadCount } from '@/contract/session'
import { fitsList, fitsTab, isVisible } from '@/contract/sessionFilter'
import { answers } from '../../../area'
import type { Chat } from '../../chat/chat'
import { sessionFor } from '../access'
import { chosenBy, wholeList } from '../lists'

export const listOperations = answers('hostChat', {
  reloadSessions(desk, { type, rules }) {
    const viewer = desk.chat.sync.watcher(desk.agent.id)
    return viewer ? wholeList(desk, (session) => fitsList(session, viewer, type, rules)) : []
  },

  loadSessions: (desk) => wholeList(desk, () => true),

  statisticUnreadData: ({ chat, agent }) => countByTab(chat, agent.id),

  /** A new pin stands above the agent's others. */
  setTop(desk, visitorid) {
    const { store, chat, agent } = desk
    sessionFor(desk, visitorid)
    const { pins } = chat.sync.watcher(agent.id)!
    // A pinned conversation goes to 0. With pins at 1 and 3 a new one gets 4, and the first ever
    // gets 1.
    const istop = pins.get(visitorid) ? 0 : Math.max(0, ...pins.values()) + 1
    store
      .statement('INSERT INTO pins VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET istop = excluded.istop')
      .run(agent.id, visitorid, istop)
    // The watcher's copy must follow the table, since the next pin is reckoned from it.
    pins.set(visitorid, istop)
    return { visitorid, istop }
  },

  clearSelected({ chat, agent }) {
    chat.sync.setOpen(agent.id)
  },
})

type Tab = Exclude<SessionTab, 'diy'>
const tabs = sessionTab.options.filter((tab) => tab !== 'diy') as Tab[]

/** Asked after every push, so nothing is copied that needn't be. */
function countByTab({ live, sync }: Chat, agentid: number): UnreadCount[] {
  const counts = tabs.map((type) => ({ type, msgCount: 0, sessionCount: 0 }))
  const viewer = sync.watcher(agentid)
  if (!viewer) return counts
  for (const session of live.all()) {
    if (!isVisible(session, viewer)) continue
    const shown = chosenBy(sync, session, agentid)
    // A conversation may fit several tabs and counts in each.
    for (const count of counts) {
      if (!fitsTab[count.type as Tab](shown, viewer)) continue
      count.sessionCount++
      count.msgCount += shown.unread
    }
  }
  return counts
}
