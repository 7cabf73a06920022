import { contentType, msgType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { languageCode } from '@/contract/visitorLanguages'
import type { EventTypes } from '../../../events'
import { hasTold, languageBy, leastTelling } from '@/cloud/language/languages/learnt'
import type { Office } from '../../../office'
import { storedText } from '@/cloud/ground/settings/records'
import type { LiveSession } from '../liveSessions'
import { changeVisitor } from './visitors'

/** Those whose language is settled: most messages come after that. */
const settled = new WeakSet<LiveSession>()

/** A visitor's first real words tell the language; where they don't or nobody looks, the company's own choice holds. */
export function learnLanguage(office: Office, { visitorid, message }: EventTypes['message']): void {
  if (message.msgtype !== msgType.visitormsg || message.contenttype !== contentType.txt) return
  const { store, chat } = office
  const session = chat.live.get(visitorid)
  if (!session || settled.has(session)) return
  const { content } = JSON.parse(message.content) as MessageContents['txt']
  if (content.length < leastTelling(store)) return
  settled.add(session)
  if (hasTold(store, visitorid, message.seqid)) return
  // As long as the company has chosen nothing, what the platform tells of the customer counts.
  if (session.lng && storedText(store, 'lngdetect') === undefined) return
  const language = languageBy(store, content, session.accessway, session.lng)
  if (language && languageCode(language) !== session.lng)
    changeVisitor(office, visitorid, { lng: languageCode(language) })
}
