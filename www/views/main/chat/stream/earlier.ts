/*
 * Leads from the open conversation back to the visitor's previous ones, one per click. `addHead`
 * puts up a line that names the previous conversation, `loadPrevious` sends the request for it,
 * and the answer comes separately to `loadPreviousCompleted`, which swaps the line for messages
 * and, where there is one, a line to the conversation before those.
 */
import { shallowReactive } from 'vue'
import type { VisitorAnswer } from '@/contract/answers'
import { tellsPages } from '@/contract/channelRules'
import type { HistoryMessagePage } from '@/contract/history'
import { api } from '@/www/common/requests/api'
import { showFailed } from '@/www/shared/prompts'
import { openChat, type OpenSession } from '../openChat'
import { appendMessages } from './messages'
import { addEntries, nextKey, removeEntry, stream, type EarlierEntry } from './stream'

const WAIT = 500

const earlierLine = (visitorid: string, sessionid: string): EarlierEntry =>
  shallowReactive<EarlierEntry>({ key: nextKey(), kind: 'earlier', visitorid, sessionid, loading: false })

/** What stands above the messages: the way to the conversation before, and the pages through which the visitor came. */
export function addHead({ visitorid, lastsid, accessway: channel }: OpenSession): void {
  if (tellsPages(channel)) addEntries([{ key: nextKey(), kind: 'pages' }], 'top')
  // Added second and also at the top, so this line stands above the pages.
  if (lastsid) addEntries([earlierLine(visitorid, lastsid)], 'top')
}

/** Asks for the conversation before the first one shown; a second click while it loads does nothing. */
export function loadPrevious(line: EarlierEntry): void {
  if (line.loading) return
  line.loading = true
  const { visitorid, sessionid } = line
  setTimeout(
    () =>
      api.send(
        'hostMain',
        'loadHistorySessionMessage',
        'JSChat.loadPreviousCompleted',
        visitorid,
        sessionid,
        'previous',
      ),
    WAIT,
  )
}

export function loadPreviousCompleted({ visitorid, code, data }: VisitorAnswer<HistoryMessagePage>): void {
  // The agent may have opened another visitor since asking; a late answer must not enter that
  // stream.
  if (openChat.current?.visitorid !== visitorid) return
  const line = stream.value.find((entry) => entry.kind === 'earlier')
  if (code !== 0) {
    if (line) line.loading = false
    return showFailed()
  }
  if (line) removeEntry(line)
  if (!data.sessions.length) return
  // Each step adds above the last: divider, then messages with an `id`, then the next line.
  addEntries([{ key: nextKey(), kind: 'divider' }], 'top')
  appendMessages(data.messages)
  const previous = data.sessions.find(({ navtype }) => navtype === 'previous')
  if (previous) addEntries([earlierLine(previous.visitorid, previous.sessionid)], 'top')
}
