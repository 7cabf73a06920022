import { shallowRef } from 'vue'
import type { MessageExtra } from '@/contract/message'
import { identity } from '@/www/shared/config/identity'
import { storage } from '@/www/shared/config/storage'
import { isOwn } from '../list/viewer'
import { openChat } from '../openChat'

/** How the agent wants messages translated, in every conversation. */
export interface TransSettings {
  /** The visitor's language. */
  srclang: string
  /** The agent's own. */
  tgtlang: string
  /** 1: what the agent sends goes out in the visitor's language. */
  sendtr: number
  /** 1: what the visitor sends shows in the agent's language as well. */
  recvtr: number
}

const KEY = 'transSettings'

export const transLanguages = ['cn', 'big5', 'en', 'ja', 'ko'] as const

/** Read again from the storage after each change. */
const changes = shallowRef(0)

const usual = (): TransSettings => ({
  srclang: openChat.current?.lng || 'en',
  // Translations know Korean by its language, the program by its country.
  tgtlang: identity.lng === 'kr' ? 'ko' : identity.lng,
  sendtr: 0,
  recvtr: 0,
})

/** A conversation may bring a choice of its own, which holds for the agent who serves it. */
function ownChoice(): Partial<TransSettings> {
  const { current } = openChat
  if (!current?.trsettings || !isOwn(current)) return {}
  try {
    return JSON.parse(current.trsettings) as Partial<TransSettings>
  } catch {
    return {}
  }
}

/** The choice that holds in the open conversation. */
export function getTransSettings(): TransSettings {
  void changes.value
  return { ...(storage.get<TransSettings>(KEY) ?? usual()), ...ownChoice() }
}

/** The options of a text, with the language that it goes out in by the present choice. */
export function withLanguage(extra: MessageExtra): MessageExtra {
  const { srclang, sendtr } = getTransSettings()
  return { ...extra, to_lang: sendtr ? srclang : undefined }
}

export function updateTransSettings(changed: Partial<TransSettings>): void {
  storage.set(KEY, { ...getTransSettings(), ...changed })
  changes.value++
}
