import { shallowReactive } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { api } from '@/www/common/requests/api'
import { getGuid } from '@/www/common/util/text'
import { formatUrl } from '@/www/shared/config/lookups'
import { showErrorTip } from '@/www/shared/prompts'
import { aiAssistant } from '../input/aiAssistant'
import { inputSection } from '../input/inputSection'
import { openChat } from '../openChat'
import { sendVoice } from '../sending/send'
import { canSend, currentTarget } from '../sending/target'

/** In seconds. */
const LONGEST = 60

/** Tells that a voice can't be sent for its length, in seconds. */
export function isTooLong(duration: number): boolean {
  if (duration > LONGEST) showErrorTip(Chat_MultiLang.getLngStr('voice_toolong', LONGEST))
  return duration > LONGEST
}

/** A reply read by a voice, as it waits above the text box. */
interface Spoken {
  readonly text: string
  readonly voice: string
  /** It was written as a note, and never goes to the visitor. */
  readonly isNote: boolean
  state: 'running' | 'ready' | 'failed'
  url: string
  duration: number
}

export const speech = shallowReactive({
  spoken: undefined as Spoken | undefined,

  /** Reads what the text box holds. */
  async textToSpeech(voice: string): Promise<void> {
    if (!openChat.current) return
    const text = inputSection.getValue().trim()
    if (!text) return showErrorTip(Main_MultiLang.getLngStr('string132'))
    const isNote = inputSection.tab === 'inside'
    await aiAssistant.run(() => synthesise({ text, voice, isNote }))
  },

  async retry(): Promise<void> {
    if (speech.spoken) await synthesise(speech.spoken)
  },

  /** The result belongs to the conversation that it was made in: another one begins without it. */
  close: (): void => void (speech.spoken = undefined),

  send(): void {
    const { spoken } = speech
    const target = currentTarget()
    if (!spoken || !target || !canSend()) return
    if (isTooLong(spoken.duration)) return
    speech.close()
    const extra = spoken.isNote ? { ...target.extra, replytype: 1 as const } : target.extra
    sendVoice({ ...target, extra }, spoken.url, spoken.duration)
  },
})

type Wanted = Pick<Spoken, 'text' | 'voice' | 'isNote'>

async function synthesise({ text, voice, isNote }: Wanted): Promise<void> {
  const spoken = shallowReactive<Spoken>({ text, voice, isNote, state: 'running', url: '', duration: 0 })
  speech.spoken = spoken
  try {
    const answer = await api.invoke('hostChat', 'synthesisVoice', { taskid: getGuid(), text, voice })
    if (answer.code !== 0) spoken.state = 'failed'
    else {
      const { url, duration } = answer.data
      Object.assign(spoken, { state: 'ready', url: formatUrl(url), duration })
    }
  } catch (error) {
    console.error(error)
    spoken.state = 'failed'
  }
}
