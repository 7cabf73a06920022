import { accessway, contentType, visitorStatus } from '@/contract/enums'
import { languageCoded, textFor } from '@/contract/visitorLanguages'
import type { LeaveForm } from '@/contract/visitorLink'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { route } from '@/cloud/conversations/chat/routing/route'
import { findsAgentGone } from '@/cloud/conversations/distribution/steps'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { anyoneOnline } from '@/cloud/company/agents/status'
import { askedNow } from '../visitorForms/told'
import { isUnserved } from './recording'

/** The company's form in the language of the visitor's device, or where it has none a text and pictures. */
export function readForm({ store }: Office, lng = ''): LeaveForm {
  const form = readSetting(store, 'lmform')
  if (!form) return { tip: '', fields: [], pictures: true }
  const fields = form.fields.map(({ field, name, kind, must, items }) =>
    askedNow(store, { key: field, title: name, kind, must: must === 1, items }),
  )
  return { tip: textFor(form.tip, languageCoded(lng)), fields, pictures: form.upload === 1 }
}

const FILLED_IN = `SELECT 1 FROM messages WHERE sessionid = ? AND contenttype = ${contentType.leaveform}`

/** What somebody is asked for who finds nobody; nothing for who has told it already. */
export const formFor = (office: Office, { sessionid }: LiveSession, lng = ''): LeaveForm | undefined =>
  office.store.statement(FILLED_IN).get(sessionid) ? undefined : readForm(office, lng)

/**
 * Whether what a visitor of the web chat writes now would only be a left message. Whoever hasn't written yet learns it
 * while nobody is there. With anybody there it is found out by writing, and over once somebody would take the conversation.
 */
export const findsNobody = (office: Office, session: LiveSession): boolean =>
  session.accessway === accessway.web &&
  session.status === visitorStatus.visit &&
  (isUnserved(session) || !anyoneOnline(office) || findsAgentGone(office, session)) &&
  route(office, session, { kinds: ['entry', 'robots', 'agents', 'rest'], isTrial: true }).to ===
    'leaveMessage'
