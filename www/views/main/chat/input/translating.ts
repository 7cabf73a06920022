import { shallowRef } from 'vue'
import { api } from '@/www/common/requests/api'
import { isOpen, openChat } from '../openChat'
import { inputSection } from './inputSection'
import { translateShown } from '../stream/messages'
import { rewriteDraft } from './rewriting'
import { updateTransSettings, type TransSettings } from './transSettings'

export const translating = shallowRef(false)

/** What was put into a visitor's language last, as it stood in the text box then. */
let translation: { visitorid: string; text: string } | undefined

const chinese = /\p{Script=Han}/u
/** Signs without which a text isn't written in the agent's own language. */
const ownSigns: Record<string, RegExp> = {
  cn: chinese,
  big5: chinese,
  ja: /\p{Script=Han}|\p{Script=Hiragana}|\p{Script=Katakana}/u,
  ko: /\p{Script=Hangul}/u,
}

/** Whether a text that is sent now was translated in the text box already; the agent may have corrected it there. */
export function wasTranslated(visitorid: string, text: string): boolean {
  const last = translation
  translation = undefined
  if (last?.visitorid !== visitorid) return false
  const signs = ownSigns[inputSection.getTransSettings().tgtlang]
  return text === last.text || (signs !== undefined && !signs.test(text))
}

/** Puts the typed text into the visitor's language. */
export async function translateDraft(): Promise<void> {
  if (translating.value || !inputSection.getValue().trim()) return
  const { srclang: to } = inputSection.getTransSettings()
  translating.value = true
  try {
    const before = inputSection.getValue()
    const visitorid = openChat.selected
    await rewriteDraft((content) => api.invoke('hostChat', 'translate', { content, from: 'auto', to }))
    const text = inputSection.getValue()
    if (isOpen(visitorid) && text !== before) translation = { visitorid, text }
  } catch (error) {
    console.error('textTrans:', error)
  } finally {
    translating.value = false
  }
}

/** Holds for what stands there already as well: that is why the agent chooses. */
export function chooseTranslation(changed: Partial<TransSettings>): void {
  updateTransSettings(changed)
  translateShown()
}
