import type { Session, SessionTab } from '@/contract/session'
import { isVisible } from '@/contract/sessionFilter'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { batchSelect } from '../dialogs/batchSelect'
import { loadCustomGroups } from '../navigation/customGroups'
import { activeRules, navBar } from '../navigation/navBar'
import { selectNone } from '../opening'
import { refreshSessionAndUnreadCount } from './counts'
import { fillList, listsChosen, newItem } from './items'
import { searchWord } from './search'
import { viewer } from './viewer'

const take = newestAnswer()

/** Fills the list with the conversations of the active type or group. */
export async function reloadSession(): Promise<void> {
  const request = { type: navBar.type, rules: activeRules() }
  await take(api.invoke('hostChat', 'reloadSessions', request), (sessions) => {
    // None came: what stands there stays until the line is back.
    if (!sessions) return
    fillList(inOrder(sessions).map(newItem))
    batchSelect.exit()
    refreshSessionAndUnreadCount()
  })
}

/** The sessions come oldest first and each stands above the ones before, the pinned ones above all. */
export function inOrder(sessions: readonly Session[]): Session[] {
  const shown = sessions.filter((session) => isVisible(session, viewer())).toReversed()
  const pinned = shown.filter(({ istop }) => istop)
  const others = shown.filter(({ istop }) => !istop)
  if (navBar.type === 'myChat') pinned.sort((a, b) => b.istop - a.istop)
  else pinned.reverse()
  return [...pinned, ...others]
}

/** Closes the open conversation and asks for all of the agent's conversations once more. */
export function refresh(): void {
  selectNone()
  loadCustomGroups()
  api.send('hostChat', 'loadSessions', 'JSChat.loadSessionsCompleted')
}

/** Shows another list: one of the fixed types, or a group of the agent's own. */
export async function chooseList(type: SessionTab, groupid = ''): Promise<void> {
  // A word that was forgotten there would hide what is here.
  searchWord.value = ''
  Object.assign(navBar, { type, groupid })
  await reloadSession()
  listsChosen.value++
}
