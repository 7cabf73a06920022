import { shallowReactive } from 'vue'
import { msgType } from '@/contract/enums'
import { api } from '@/www/common/requests/api'
import { mayReplace } from '@/www/shared/dialogs/replacing'
import { showDone, showFailed } from '@/www/shared/prompts'
import { openChat } from '../openChat'
import { isMessage, stream } from '../stream/stream'

/** The last summary that shows in the open conversation. */
const lastSummary = () =>
  stream.value.findLast((entry) => isMessage(entry) && entry.message.msgtype === msgType.sessionsummary)?.key
let seen: number | undefined

/** The summary of a conversation, written by the agent or drafted by the service. */
export const sessionSummary = shallowReactive({
  open: false,
  text: '',
  /** Which conversation it sums up, also when another one is opened or begins meanwhile. */
  of: { visitorid: '', sessionid: '', accessway: 0 },

  /** Opens with a draft, or with what could not be saved of this conversation's summary. */
  show(draft = '', session = openChat.current): void {
    if (!session) return
    const { visitorid, sessionid, accessway } = session
    if (draft || sessionid !== sessionSummary.of.sessionid) sessionSummary.text = draft
    sessionSummary.of = { visitorid, sessionid, accessway }
    sessionSummary.open = true
    seen = lastSummary()
  },

  cancel: (): void => void Object.assign(sessionSummary, { open: false, text: '' }),

  async confirm(): Promise<void> {
    const { text: summary, of } = sessionSummary
    const isNewer = openChat.current?.sessionid === of.sessionid && lastSummary() !== seen
    if (summary && !(await mayReplace(isNewer))) return
    sessionSummary.open = false
    if (!summary) return
    const { code } = await api.invoke('hostChat', 'setSessionSummary', {
      ...of,
      accessway: of.accessway as 100,
      summary,
    })
    if (code !== 0) return showFailed()
    if (sessionSummary.text === summary) sessionSummary.text = ''
    showDone()
  },
})
