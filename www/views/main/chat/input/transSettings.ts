import { computed, shallowRef } from 'vue'
import type { MessageExtra } from '@/contract/message'
import type { Session } from '@/contract/session'
import { identity } from '@/www/shared/config/identity'
import { storage } from '@/www/shared/config/storage'
import { isOwn } from '../list/viewer'
import { openChat } from '../openChat'
import { draftOf } from './drafts'

/** How the agent wants messages translated: the same in every conversation, but for the visitor's language. */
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
  srclang: 'en',
  // Translations know Korean by its language, the program by its country.
  tgtlang: identity.lng === 'kr' ? 'ko' : identity.lng,
  sendtr: 0,
  recvtr: 0,
})

const stored = () => storage.get<TransSettings>(KEY) ?? usual()

type Visitor = Pick<Session, 'visitorid' | 'lng'>

/** The visitor's language: the one that the agent chose for them, else their own, if it is known. */
function visitorsLanguage(visitor: Visitor | null): Partial<TransSettings> {
  const srclang = visitor && (draftOf(visitor.visitorid).language || visitor.lng)
  return srclang ? { srclang } : {}
}

/** Those that can be chosen for the open visitor. */
export const visitorLanguages = computed((): string[] => {
  const own = openChat.current?.lng
  return [...new Set([...transLanguages, ...(own ? [own] : [])])]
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
  return { ...stored(), ...visitorsLanguage(openChat.current), ...ownChoice() }
}

/** The language in which a text goes out by a choice; none where the agent writes in that. */
const languageBy = ({ srclang, tgtlang, sendtr }: TransSettings): string | undefined =>
  sendtr && srclang !== tgtlang ? srclang : undefined

/** The options of a text, with the language that it goes out in by the present choice. */
export const withLanguage = (extra: MessageExtra): MessageExtra => ({
  ...extra,
  to_lang: languageBy(getTransSettings()),
})

/** The language in which an answer goes out that is written outside the chat, in a work order, say. */
export const languageFor = (visitor: Visitor): string | undefined =>
  languageBy({ ...stored(), ...visitorsLanguage(visitor) })

/** A language chosen for a visitor is for that one alone, and else for all whose language isn't known. */
export function updateTransSettings({ srclang, ...changed }: Partial<TransSettings>): void {
  const { current } = openChat
  if (srclang && current) draftOf(current.visitorid).language = srclang
  storage.set(KEY, { ...stored(), ...changed, ...(srclang && !current?.lng && { srclang }) })
  changes.value++
}
