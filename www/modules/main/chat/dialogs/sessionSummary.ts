import { shallowReactive } from 'vue'
import { api } from '@/www/modules/common/requests/api'
import { msgType } from '@/contract/enums'
import { mayReplace } from '@/www/shared/dialogs/replacing'
import { showDone, showFailed } from '@/www/shared/prompts'
import { isOpen, openChat } from '../openChat'
import { isMessage, stream } from '../stream/stream'

/** The last summary that shows in the open conversation. */
const lastSummary = () =>
  stream.value.findLast((entry) => isMessage(entry) && entry.message.msgtype === msgType.sessionsummary)?.key
let seen: number | undefined

/** The summary of a conversation, written by the agent or drafted by the service. */
export const sessionSummary = shallowReactive({
  open: false,
  text: '',
  /** Whose conversation it sums up, also when another one is opened meanwhile. */
  visitor: { visitorid: '', accessway: 0 },

  /** Opens with a draft, or with what could not be saved of this visitor's summary. */
  show(draft = ''): void {
    const session = openChat.current
    if (!session) return
    const { visitorid, accessway } = session
    if (draft || visitorid !== sessionSummary.visitor.visitorid) sessionSummary.text = draft
    sessionSummary.visitor = { visitorid, accessway }
    sessionSummary.open = true
    seen = lastSummary()
  },

  cancel: (): void => void Object.assign(sessionSummary, { open: false, text: '' }),

  async confirm(): Promise<void> {
    const { text: summary, visitor } = sessionSummary
    const isNewer = isOpen(visitor.visitorid) && lastSummary() !== seen
    if (summary && !(await mayReplace(isNewer))) return
    sessionSummary.open = false
    if (!summary) return
    const request = { ...visitor, summary } as { visitorid: string; accessway: 100; summary: string }
    const { code } = await api.invoke('hostChat', 'setSessionSummary', request)
    if (code !== 0) return showFailed()
    if (sessionSummary.text === summary) sessionSummary.text = ''
    showDone()
  },
})
