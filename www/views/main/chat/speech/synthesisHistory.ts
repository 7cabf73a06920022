/*
 * Keeps the list of voices synthesised earlier, for the agent to look through, delete from or send
 * again. show opens it and loads the entries, which read turns from stored JSON into records with
 * a usable address. send then passes such a record to the open conversation under the same length
 * limit as a new voice.
 */
import { shallowReactive } from 'vue'
import type { SynthesisContent, SynthesisEntry } from '@/contract/voices'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { formatUrl } from '@/www/shared/config/lookups'
import { showDone, showFailed } from '@/www/shared/prompts'
import { openChat } from '../openChat'
import { sendVoice } from '../sending/send'
import { canSend, currentTarget } from '../sending/target'
import { isTooLong } from './speech'
import { samplePlayer } from './voices'

export interface Synthesis extends SynthesisContent {
  id: number
  createtime: number
}

const take = newestAnswer()

const read = ({ id, createtime, content }: SynthesisEntry): Synthesis => {
  const record = JSON.parse(content) as SynthesisContent
  // The id and createtime come last, so those of the entry win over any of the same name in the
  // content.
  return { ...record, audio: formatUrl(record.audio), id, createtime }
}

/** What was read aloud earlier, the newest first. */
export const synthesisHistory = shallowReactive({
  open: false,
  state: 'loading' as 'loading' | 'loaded' | 'failed',
  list: [] as readonly Synthesis[],

  async show(): Promise<void> {
    // The old list is emptied first, so a failed load leaves nothing outdated on show.
    Object.assign(synthesisHistory, { open: true, state: 'loading', list: [] })
    await take(api.invoke('hostChat', 'loadSynthesisHistory'), ({ code, data }) => {
      synthesisHistory.state = code === 0 ? 'loaded' : 'failed'
      if (code === 0) synthesisHistory.list = data.map(read)
      else showFailed()
    })
  },

  close(): void {
    synthesisHistory.open = false
    samplePlayer.reset()
  },

  async remove(id: number): Promise<void> {
    const { code } = await api.invoke('hostChat', 'deleteSynthesisHistory', { id })
    if (code !== 0) return showFailed()
    // The entry goes only after the service has confirmed. A new array is assigned because
    // shallowReactive doesn't notice changes inside the list.
    synthesisHistory.list = synthesisHistory.list.filter((entry) => entry.id !== id)
    showDone()
  },

  /** Sends one to the open conversation, where the agent may write and the visitor isn't blocked. */
  send({ audio, duration }: Synthesis): void {
    const target = currentTarget()
    if (!target || !canSend() || openChat.current?.isblack) return showFailed()
    // It shows its own tip; exactly 60 seconds still pass.
    if (isTooLong(duration)) return
    sendVoice(target, audio, duration)
    showDone()
  },
})
