/*
 * Sends the draft or the conversation to the AI operations of the host and puts the answers to
 * use. The tasks go through run(), whose one flag makes a second task lapse while the first still
 * waits; it isn't queued. The three that rewrite differ only in the request they give to
 * rewriteDraft, while the summary opens in its own dialog.
 */
import { shallowReactive } from 'vue'
import { api } from '@/www/common/requests/api'
import { showFailed } from '@/www/shared/prompts'
import { sessionSummary } from '../dialogs/sessionSummary'
import { isOpen, openChat } from '../openChat'
import { rewriteDraft } from './rewriting'

export const tones = ['kind', 'politeness', 'major', 'soothe', 'concise', 'relaxed'] as const
export type Tone = (typeof tones)[number]

/** Helps to write the reply and sums the conversation up, one request at a time. */
export const aiAssistant = shallowReactive({
  busy: false,

  async run(task: () => Promise<void>): Promise<void> {
    if (aiAssistant.busy) return
    aiAssistant.busy = true
    try {
      // An error ends here in the console, so callers get no rejection. The flag is cleared in any
      // case, or one error would block all later tasks.
      await task()
    } catch (error) {
      console.error(error)
    } finally {
      aiAssistant.busy = false
    }
  },

  adjustTone: (target: Tone): Promise<void> =>
    aiAssistant.run(() =>
      rewriteDraft((content) => api.invoke('hostChat', 'adjustTone', { target, content })),
    ),

  simplifyLanguage: (): Promise<void> =>
    aiAssistant.run(() => rewriteDraft((content) => api.invoke('hostChat', 'simplifyLanguage', { content }))),

  correctGrammar: (): Promise<void> =>
    aiAssistant.run(() => rewriteDraft((content) => api.invoke('hostChat', 'correctGrammar', { content }))),

  chatSummary: (): Promise<void> =>
    aiAssistant.run(async () => {
      const session = openChat.current
      if (!session) return
      const { visitorid, sessionid } = session
      const { code, data } = await api.invoke('hostChat', 'sessionSummary', { visitorid, sessionid })
      // If another visitor is open by now, the draft is dropped, and a failure isn't told either.
      if (!isOpen(visitorid)) return
      if (code === 0) sessionSummary.show(data.content, session)
      else showFailed()
    }),
})
