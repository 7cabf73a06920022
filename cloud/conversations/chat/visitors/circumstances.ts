import type { Circumstances } from '@/contract/rules/conditions'
import { languageNames } from '@/contract/visitorLanguages'
import type { LiveSession } from '../liveSessions'

/** What conditions can ask of a visitor in a conversation: `meets(conditions, circumstancesOf(session))`. */
export const circumstancesOf = (session: LiveSession): Circumstances => ({
  account: { kind: session.accessway, appid: session.appid },
  landingPage: [session.pageurl, session.pagetitle],
  chatPage: [session.chatpage, session.chatpagetitle],
  sourcePage: [session.pagerefer],
  place: [session.country, session.province, session.city],
  language: languageNames(session.lng),
})
