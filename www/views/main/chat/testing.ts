import { vi } from 'vitest'
import { signIn } from '@/www/shared/messages/testing'
import { prompts } from '@/www/shared/prompts'
import { draftOf } from './input/drafts'
import { fillList } from './list/items'
import { navBar } from './navigation/navBar'
import { selectNone } from './opening'
import { scrolling } from './stream/scrolling'

/**
 * The workbench of agent 1 without page and host. `sent` holds what it told or asked the host; calls are answered from
 * `answers`, by the operation's name.
 */
export async function openWorkbench(rights = 'k1,k5,k6,k11') {
  const { sent, answers, told } = await signIn(rights)
  localStorage.clear()
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  scrolling.isShown = true
  selectNone()
  for (const visitorid of 'abcd')
    Object.assign(draftOf(visitorid), { text: '', tab: 'normal', banner: undefined, before: undefined })
  fillList([])
  Object.assign(navBar, { type: 'myChat', groupid: '', counts: {} })
  prompts.toast = undefined
  prompts.question = undefined
  sent.length = 0
  return { sent, answers, told }
}
