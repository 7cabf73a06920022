/*
 * Holds the state of the chat search and moves it on as tabs, filters, keys and chosen rows
 * demand. Changes to the keyword, tab or filters run through search(), which stores the answer to
 * the tab's request in found. rows() derives the visible list from the state, and the arrow keys
 * and Enter count on that same list, so active has to be reset when another list takes its place.
 */
import { shallowReactive } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { SearchPage_MultiLang } from '@/www/i18n/main/chat/searchPage'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showLoadFailed } from '@/www/shared/prompts'
import { jumpTo } from '../dialogs/jump'
import { isText } from '@/www/shared/quickReplies/quickReplyPanel'
import { fastreplyActions } from '../panels/quickReply'
import { fastreplyCanSend } from '../sending/quickReplies'
import { recentSearches } from './recentSearches'
import {
  filtersOf,
  newFilters,
  searches,
  searchTabs,
  type SearchRow,
  type SearchTab,
  type TalkRow,
} from './searches'

const take = newestAnswer()

/** The search for visitors, messages and quick replies; its keys work while the search box has the focus. */
export const searchPage = shallowReactive({
  open: false,
  tab: 'visitor' as SearchTab,
  keyword: '',
  filters: newFilters(),
  /** Shown while there is no keyword. */
  recent: [] as readonly string[],
  /** The results for the keyword; none before the first answer. */
  found: undefined as readonly SearchRow[] | undefined,
  /** The visitor whose messages are listed one by one. */
  detail: undefined as TalkRow | undefined,
  /** The row that Enter confirms. */
  active: -1,

  // The texts are loaded before the page opens. Tab and filters stay as they were last left; the
  // keyword alone starts empty, so the recent searches come first.
  async show(): Promise<void> {
    if (searchPage.open) return
    await SearchPage_MultiLang.load(Main_MultiLang.lng)
    Object.assign(searchPage, { keyword: '', open: true })
    await searchPage.search()
  },

  // An open detail wins over results, and results over recent words. A keyword of mere spaces
  // counts as none, and a keyword without an answer yet gives an empty list.
  rows(): readonly SearchRow[] {
    const { detail, keyword, recent, found = [] } = searchPage
    if (detail) {
      const { session, messages } = detail
      return messages.map((message) => ({ kind: 'message', key: message.msgid, session, message }))
    }
    if (keyword.trim()) return found
    return recent.map((word) => ({ kind: 'recent', key: word }))
  },

  /** Searches for the word, or shows the recent searches without one. */
  async search(keyword = searchPage.keyword): Promise<void> {
    const { tab, filters } = searchPage
    const recent = recentSearches.of(tab)
    // Found is left alone here, so the former results stay visible until the new answer replaces
    // them.
    Object.assign(searchPage, { keyword, recent, detail: undefined, active: -1 })
    const word = keyword.trim()
    const asked = word ? searches[tab](word, filters) : Promise.resolve(undefined)
    await take(asked, (found) => (searchPage.found = found)).catch(showLoadFailed)
  },

  chooseTab(tab: SearchTab): Promise<void> {
    // Emptied at once, or rows of the former kind would stand under the new tab while its request
    // runs.
    Object.assign(searchPage, { tab, found: undefined })
    return searchPage.search()
  },

  filter(changes: Partial<ReturnType<typeof newFilters>>): Promise<void> {
    // A new object is assigned because shallowReactive doesn't notice changes inside filters.
    searchPage.filters = { ...searchPage.filters, ...changes }
    return searchPage.search()
  },

  /** Takes back what narrows this kind of search; the others keep theirs. */
  resetFilters(): Promise<void> {
    const usual = newFilters()
    return searchPage.filter(Object.fromEntries(filtersOf[searchPage.tab].map((name) => [name, usual[name]])))
  },

  /** Goes on with what the row stands for. */
  confirm(row: SearchRow): void {
    switch (row.kind) {
      case 'recent':
        recentSearches.add(searchPage.tab, row.key)
        return void searchPage.search(row.key)
      case 'talk':
        return void Object.assign(searchPage, { detail: row, active: -1 })
      case 'visitor':
        searchPage.leave()
        return void jumpTo(row.session.visitorid)
      case 'message':
        searchPage.leave()
        return void jumpTo(row.session.visitorid, row.message.msgid)
      case 'reply':
        // What can't be sent is copied if it is text; otherwise nothing happens and the search
        // stays open.
        if (fastreplyCanSend(row.reply.contenttype)) searchPage.useReply('send', row.reply.id)
        else if (isText(row.reply)) searchPage.useReply('copy', row.reply.id)
    }
  },

  useReply(act: 'send' | 'copy', id: number): void {
    searchPage.leave()
    void fastreplyActions(act, id)
  },

  /** Closes the search, which has found something. */
  leave(): void {
    recentSearches.add(searchPage.tab, searchPage.keyword.trim())
    searchPage.open = false
  },

  clearRecent(): void {
    recentSearches.clear(searchPage.tab)
    void searchPage.search()
  },

  keydown(event: KeyboardEvent): void {
    // While an input method composes, Enter and the arrows belong to it; with Shift, keys such as
    // Shift+Tab keep their usual effect.
    if (event.isComposing || event.shiftKey) return
    const act = keys[event.key]
    if (!act) return
    event.preventDefault()
    act()
  },
})

function move(step: 1 | -1): void {
  const { length } = searchPage.rows()
  if (!length) return
  // Without a marked row, ArrowUp starts from 0 to reach the last one: of 5 rows, (0 - 1 + 5) % 5
  // is 4, while -1 would give 3. ArrowDown from -1 gives 0.
  const from = searchPage.active < 0 && step < 0 ? 0 : searchPage.active
  searchPage.active = (from + step + length) % length
}

const keys: Record<string, () => void> = {
  ArrowDown: () => move(1),
  ArrowUp: () => move(-1),
  Enter() {
    const row = searchPage.rows()[searchPage.active]
    if (row) searchPage.confirm(row)
  },
  Tab() {
    const next = searchTabs[(searchTabs.indexOf(searchPage.tab) + 1) % searchTabs.length]!
    void searchPage.chooseTab(next)
  },
}
