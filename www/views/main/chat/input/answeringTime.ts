import { closedAfter } from '@/contract/channelRules'
import { serviceTime } from '@/www/common/util/clock'
import { openChat } from '../openChat'
import { inputSection } from './inputSection'

/**
 * After how many hours of silence the platform has stopped taking answers for this customer; nothing as long as it takes
 * them. Colleagues can still leave notes.
 */
export function hoursClosed(now = serviceTime()): number | undefined {
  const { current } = openChat
  if (!current || inputSection.tab === 'inside') return undefined
  return closedAfter(current, now)
}
