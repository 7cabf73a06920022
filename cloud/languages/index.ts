import { accessway, contentType, msgType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { languageCode, type VisitorLanguage } from '@/contract/visitorLanguages'
import type { Area } from '../area'
import type { EventTypes } from '../events'
import { changeVisitor } from '../chat/visitors'
import type { Office } from '../office'
import { readSetting } from '../settings/records'
import { languageIn } from './detect'

const SHORTEST = 5

/** Whether the visitor has written something before that could have told the language. */
const WROTE = `SELECT 1 FROM messages WHERE visitorid = ? AND id < ? AND msgtype = ${msgType.visitormsg}
  AND contenttype = ${contentType.txt} AND length(json_extract(content, '$.content')) >= ${SHORTEST} LIMIT 1`

/** A visitor's first real words tell the language; where they don't, the company's own choice holds. */
function learnLanguage(office: Office, { visitorid, message }: EventTypes['message']): void {
  if (message.msgtype !== msgType.visitormsg || message.contenttype !== contentType.txt) return
  const { content } = JSON.parse(message.content) as MessageContents['txt']
  const session = office.chat.live.get(visitorid)
  if (!session || content.length < SHORTEST) return
  const { enable, deflang, otherlang = 'en' } = readSetting(office.store, 'lngdetect')
  if (!enable || office.store.statement(WROTE).get(visitorid, message.seqid)) return
  // By itself the browser tells the language of the web.
  const usual: VisitorLanguage | undefined =
    deflang !== 'auto' ? deflang : session.accessway === accessway.web ? undefined : otherlang
  const language = languageIn(content) ?? usual
  if (language && languageCode(language) !== session.lng)
    changeVisitor(office, visitorid, { lng: languageCode(language) })
}

/** In which language visitors write. */
export const languages: Area = { hears: { message: learnLanguage } }
