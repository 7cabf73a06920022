/*
 * Turns the list chosen in navBar into its heading. A fixed list takes its label from the language
 * tables, an own group its name from customGroups. activeTitle is computed from both, so it
 * follows a switch of list or a renamed group, and is empty for a group id that isn't found.
 */
import { computed } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { customGroups } from './customGroups'
import { navBar, type ListType } from './navBar'

const titles: Record<ListType, () => string> = {
  myChat: () => Chat_MultiLang.getLngStr('chat_9'),
  colleagueChat: () => Main_MultiLang.getLngStr('colleague'),
  aiChat: () => Main_MultiLang.getLngStr('aigroup'),
  wait: () => Chat_MultiLang.getLngStr('chat_1'),
  myGroup: () => Chat_MultiLang.getLngStr('chat_2'),
  allChat: () => Main_MultiLang.getLngStr('all'),
}

export const titleOf = (type: ListType): string => titles[type]()

/** What the list shows now; its column repeats it. */
export const activeTitle = computed(() =>
  navBar.type === 'diy'
    ? (customGroups.value.find(({ id }) => id === navBar.groupid)?.name ?? '')
    : titleOf(navBar.type),
)
