import { shallowRef } from 'vue'
import { api } from '@/www/modules/common/requests/api'
import { inputSection } from './inputSection'
import { translateShown } from '../stream/messages'
import { rewriteDraft } from './rewriting'
import { updateTransSettings, type TransSettings } from './transSettings'

export const translating = shallowRef(false)

/** Puts the typed text into the visitor's language. */
export async function translateDraft(): Promise<void> {
  if (translating.value || !inputSection.getValue().trim()) return
  const { srclang: to } = inputSection.getTransSettings()
  translating.value = true
  try {
    await rewriteDraft((content) => api.invoke('hostChat', 'translate', { content, from: 'auto', to }))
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
