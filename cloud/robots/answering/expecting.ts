import { contentType, visitorStatus } from '@/contract/enums'
import type { Message, MessageContents } from '@/contract/message'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { awaitingAgent } from '@/cloud/conversations/chat/turn/lastWord'
import { nodeAbove } from '@/cloud/conversations/chat/messages/nodeAbove'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { visitorOf } from './live/carryOut'
import { known, type Known } from './lookup/known'
import { forget, keepInMind, remember } from './memory'
import { besideFlow } from './order'
import type { FlowMemory } from './flow/flowTurn'
import { flowOf } from './flow/following'

// What the AI employee who serves has to do with a message, before anybody answers it.

/** The text that an AI employee reads; nothing where none serves. */
function heard(
  { status, currentoperatortype }: LiveSession,
  { contenttype, content }: Message,
): string | undefined {
  const isServed = status === visitorStatus.chat && currentoperatortype === 1
  if (!isServed || contenttype !== contentType.txt) return undefined
  return (JSON.parse(content) as MessageContents['txt']).content
}

/** What its knowledge says, looked up once. */
function knowing({ store }: Office, { currentoperatorid, lng }: LiveSession, text: string): () => Known {
  let found: Known | undefined
  return () => (found ??= known(store, currentoperatorid, { text, contenttype: contentType.txt }, lng))
}

/** Whether it is sure of an answer. */
export function isKnown(office: Office, session: LiveSession, message: Message): boolean {
  const text = heard(session, message)
  return text !== undefined && knowing(office, session, text)().sure !== undefined
}

/** What a flow that stands there makes of a message. */
function flowFor(office: Office, session: LiveSession, message: Message, text: string, flow: FlowMemory) {
  const { store } = office
  const { currentoperatorid: robotid } = session
  const { mode } = readSetting(store, 'dialog_process', robotid)
  const visitor = {
    ...visitorOf(office, session),
    ...besideFlow(knowing(office, session, text), mode),
    above: nodeAbove(store, message),
  }
  return flowOf(store, robotid, text, flow, visitor)
}

/** Whether its flow has asked just that, or shows a button that says it. */
export function isExpected(office: Office, session: LiveSession, message: Message): boolean {
  const text = heard(session, message)
  if (text === undefined) return false
  const { flow } = remember(office.store, session.sessionid)
  if (!flow?.at && !flow?.wrong && !flow?.menus?.length) return false
  return flowFor(office, session, message, text, flow)?.isMeant() ?? false
}

/** Whoever answers what its flow has asked before a rule ended the conversation goes on there. */
export function takeUpFlow(office: Office, session: LiveSession, message: Message): void {
  const { store } = office
  const { sessionid, lastsid, currentoperatorid } = session
  const text = heard(session, message)
  const memory = remember(store, sessionid)
  if (text === undefined || memory.heard) return
  const { flow, leads } = remember(store, lastsid)
  if (!flow || leads?.robotid !== currentoperatorid || awaitingAgent(office, session)) return
  if (flowFor(office, session, message, text, flow)?.isMeantLate())
    keepInMind(store, sessionid, { ...memory, flow })
  forget(store, lastsid)
}
