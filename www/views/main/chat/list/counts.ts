import { api } from '@/www/common/requests/api'
import { oneAtATime } from '@/www/common/requests/oneAtATime'
import { badges } from '@/www/views/main/frame/badges'
import { navBar } from '../navigation/navBar'

const REST = 500

/** Asks how many conversations and unread messages each list has, for the strip and the sidebar. */
export const refreshSessionAndUnreadCount = oneAtATime(async () => {
  const counts = await api.invoke('hostChat', 'statisticUnreadData')
  navBar.counts = Object.fromEntries(counts.map((count) => [count.type, count]))
  badges.chat = navBar.counts.myChat?.msgCount ?? 0
}, REST)
