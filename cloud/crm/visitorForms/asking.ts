import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import { languageCoded, textFor } from '@/contract/visitorLanguages'
import type { FirstForm, FirstQuestion } from '@/contract/visitorLink'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { toldBy, type Told } from '../customers/contacts'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { askedNow } from './told'

const FILLED_IN = `SELECT content FROM messages WHERE sessionid = ? AND msgtype = ${msgType.collectmsg}
  AND contenttype = ${contentType.form}`

/** Whoever has talked with the company before, or has told of themselves; `clientmsgid` leads to the index. */
const KNOWN = `SELECT 1 FROM sessions WHERE visitorid = @visitorid AND accepttime > 0 UNION ALL
  SELECT 1 FROM messages WHERE visitorid = @visitorid AND clientmsgid <> '' AND msgtype = ${msgType.collectmsg}
  AND contenttype = ${contentType.form} LIMIT 1`

/** Whether the visitor has told of themselves before this conversation, which is no word of it yet. */
const hasFilledIn = (store: Store, { sessionid }: Pick<LiveSession, 'sessionid'>): boolean =>
  Boolean(store.statement(FILLED_IN).get(sessionid))

/** What they told of themselves there, by the fields of customers. */
export function filledIn(store: Store, { sessionid }: Pick<LiveSession, 'sessionid'>): Told {
  const content = store.statement(FILLED_IN).pluck().get(sessionid) as string | undefined
  return content ? toldBy(store, contentType.form, content) : {}
}

/** What the visitor still has to tell before the conversation, in the language of the device. */
export function askedForm({ store }: Office, session: LiveSession, lng = ''): FirstForm | undefined {
  const form = readSetting(store, 'ccollectform')
  if (!form?.enable || !form.fields.length || !isBeforeChat(session)) return undefined
  if (hasFilledIn(store, session)) return undefined
  if (form.onlynew && store.statement(KNOWN).get({ visitorid: session.visitorid })) return undefined
  const fields = form.fields.map(({ name, title, kind, must, items }) =>
    askedNow(store, { key: name, title, kind, must: must === 1, items }),
  )
  return { tip: textFor(form.tip, languageCoded(lng)), fields }
}

/** The question by whose answer the visitor comes to a group or agent; not for who came for one of them already. */
export function askedQuestion({ store }: Office, session: LiveSession, lng = ''): FirstQuestion | undefined {
  const question = readSetting(store, 'callotform')
  if (!question?.enable || !question.items.length || !isBeforeChat(session)) return undefined
  if (session.wantedoid || session.wantedgid) return undefined
  const language = languageCoded(lng)
  return {
    tip: textFor(question.tip, language),
    answers: question.items.map(({ label }) => textFor(label, language)),
  }
}

/** Whoever found nobody is asked by the form for left messages instead. */
const isBeforeChat = ({ accessway: channel, status, endtime, unserved }: LiveSession) =>
  channel === accessway.web && status === visitorStatus.visit && !endtime && !unserved

/** Whether the conversation has to wait until the visitor has told something. */
export const isAsked = (office: Office, session: LiveSession): boolean =>
  Boolean(askedForm(office, session) ?? askedQuestion(office, session))
