/*
 * Finds knowledge entries whose questions fit what a visitor is typing. `suggested` starts from
 * the visitor's live session, lets `suggestsQuestions` decide whether its chat gets any, then
 * searches the bases set for the AI employee who answers and gives back the questions' text.
 */
import { accessway, visitorStatus } from '@/contract/enums'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import type { FaqEntry } from '../../knowledge/entries'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { askedIn, knowledgeOf } from '../lookup/knowledge'

/** Questions that somebody who types may want to ask. */
export function questionsFor(store: Store, robotid: number, typed: string): FaqEntry[] {
  const { recenabled, recscore, recmax } = readSetting(store, 'dialog_process', robotid)
  if (!recenabled || !recmax) return []
  const { kbs } = readSetting(store, 'dialog_prepare', robotid)
  const { faqs } = knowledgeOf(
    store,
    kbs.map(({ id }) => Number(id)),
  )
  // The limit `recmax` goes into the search, before weak scores drop out, so nothing fills the
  // gaps: of five hits with two below `recscore`, three remain. A score equal to `recscore` stays.
  return askedIn(faqs.search(typed, recmax), typed)
    .filter(({ score }) => score >= recscore)
    .map(({ entry }) => entry)
}

/** Whether questions are suggested to a visitor who types: on websites, while an AI employee answers who does it. */
export function suggestsQuestions({ store }: Office, session: LiveSession | undefined): true | undefined {
  if (session?.status !== visitorStatus.chat || session.currentoperatortype !== 1) return undefined
  if (session.accessway !== accessway.web) return undefined
  const { recenabled, recmax } = readSetting(store, 'dialog_process', session.currentoperatorid)
  return recenabled && recmax ? true : undefined
}

export function suggested(office: Office, visitorid: string, typed: string): string[] {
  const session = office.chat.live.get(visitorid)
  if (!session || !suggestsQuestions(office, session)) return []
  return questionsFor(office.store, session.currentoperatorid, typed).map(({ question }) => question)
}
