import { queueText } from '@/contract/queueText'
import { languageCoded, textFor } from '@/contract/visitorLanguages'
import { anyoneToCome } from '@/cloud/company/agents/status'
import { companyOf } from '@/cloud/company/profile/shown'
import { visitorText, worded } from '@/cloud/language/languages/visitorTexts'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import type { LiveSession } from './liveSessions'
import { waitingOnes } from './queue'

/** What visitors read who wait. Where everybody is away by now it can take long until it is their turn, whatever their place. */
export function placeInQueue(office: Office, session: LiveSession, lng: string) {
  const waiting = waitingOnes(office).indexOf(session)
  if (!anyoneToCome(office))
    return { online: false, waiting, queueText: visitorText('leave_done', lng || companyOf(office).language) }
  const { tip } = readSetting(office.store, 'queueset')
  const text = worded(['queue_tip'], textFor(tip, languageCoded(lng)), lng)
  return { online: true, waiting, queueText: queueText(text, waiting + 1) }
}
